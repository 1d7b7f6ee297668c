#include "questions/choice/ChoiceUI.h"

#include "engine/ui/Image.h"
#include "foundation/Languages.h"
#include "launch/QuillDebug.h"
#include "lesson/OptionCard.h"
#include "lesson/SingleLogic.h"
#include "resources/KiteResManager.h"
#include "screens/Random.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(ChoiceUI, QSimpleBaseUI, Parent, Item, ShowTsMsg, text, ImageQuestion, afterWrong, stopsSound, countsRepeats,
    waitsForQuestion)

// ---- Laying out the question

void ChoiceUI::Build()
{
    if (!SimpleData->GetAnswer())
        throw std::runtime_error("none of the options is right");
    isAsked = false;
    wrongCard = nullptr;
    SetQuestionText();
    if (ImageQuestion) {
        const std::string& own = SimpleData->QuestionImage;
        ImageQuestion->SetSprite(KiteResManager::Instance()->LoadCourseSprite(
            this, own.empty() ? SimpleData->GetAnswer()->PicName : own, ImageQuestion));
    }
    const auto options = Random(randomSeed).Shuffle(SimpleData->GetOptionList());
    itemList = Utils::AddChildrenInLayoutGroup<OptionCard>(Parent, Item, int(options.size()));
    for (size_t i = 0; i < options.size(); ++i) {
        itemList[i]->Init(options[i], int(i));
        itemList[i]->tapped.Add(Bind(this, &ChoiceUI::OnTap));
    }
}

void ChoiceUI::SetQuestionText()
{
    if (!ShowTsMsg)
        return;
    ShowTsMsg->GetNode().SetShown(text != ToRead::Nothing);
    ShowTsMsg->SetText(
        Utils::InItsOwnMarks(text == ToRead::Question ? SimpleData->Question : SimpleData->ConfigAnswer));
}

// ---- Choosing

void ChoiceUI::OnTap(Ptr<OptionCard> card)
{
    if (CanChoose() && (countsRepeats || card != wrongCard))
        Judge(card);
}

Task<> ChoiceUI::Judge(Ptr<OptionCard> card)
{
    if (stopsSound)
        StopSoundPlay();
    if (SimpleLogic->CheckResult(card->OptionData)) {
        card->SetLook(CardLook::Right);
        co_await Finish();
    } else {
        card->PlayShake();
        co_await OnWrong(card);
    }
}

Task<> ChoiceUI::OnWrong(Ptr<OptionCard> card)
{
    wrongCard = card;
    QuillDebug::Log("开始播放错误音效");
    co_await PlayErrorSound();
    QuillDebug::Log("播放完错误音效");
    if (wrongCard == card) // else another one was tried meanwhile
        wrongCard = nullptr;
    if (!ThisQIsOver)
        PlayAudio(Sound(afterWrong));
}

// ---- What is heard

Task<> ChoiceUI::PlayAudio(std::string source)
{
    if (source.empty())
        co_return;
    co_await QSimpleBaseUI::PlayAudio(source);
    co_await Delay(200ms);
}

Task<> ChoiceUI::PlayStemAudio()
{
    isAsked = true;
    return QSimpleBaseUI::PlayStemAudio();
}

}

#include "questions/choice/ChoiceUI.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "foundation/Languages.h"
#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"
#include "lesson/OptionCard.h"
#include "lesson/SingleLogic.h"
#include "lesson/Twins.h"
#include "screens/Random.h"
#include "screens/SoundManager.h"
#include "screens/elements/Children.h"
#include "screens/elements/SoundSign.h"

namespace QuillbayTemplate {

FIELDS(ChoiceUI, QSimpleBaseUI, Parent, Item, CommitBtn, ShowTsMsg, text, ImageQuestion, picture, afterWrong,
    stopsSound, countsRepeats, waitsForQuestion, saysChoice, announcesItself)

// Fixed names of screens whose templates say all that differs.
ALSO_NAMED(ChoiceUI, NewEnglishSinglePictureUI, ClassInEnglishSoundSinglePictureUI, EvaEnglishSoundSinglePictureUI)
ALSO_NAMED(ChoiceUI, TextTopictureUI, NewTextTopictureUI, ClassInTextToPictureUI, EvaTextToPictureUI,
    EnglishTextToPictureUI, ClassInEnglishSinglePictureUI, EvaEnglishSinglePictureUI)
ALSO_NAMED(ChoiceUI, SentenceToPicUI, ClassInSentenceToPicUI, EvaSentenceToPicUI)
ALSO_NAMED(ChoiceUI, WordToWordUI, ClassInWordToWordUI, EvaWordToWordUI)
ALSO_NAMED(ChoiceUI, SingleWordUI, NewSingleWordUI, ClassInSoundToTextUI, EvaSoundToTextUI)
ALSO_NAMED(ChoiceUI, EnglishSingleWordUI, NewEnglishSingleWordUI, ClassInEnglishSingleWordUI, EvaEnglishSingleWordUI)
ALSO_NAMED(ChoiceUI, SingleMoreWordUI, NewSingleMoreWordUI, ClassInSingleMoreWordUI, EvaSingleMoreWordUI)
ALSO_NAMED(ChoiceUI, EnSingleMoreWordUI, NewEnSingleMoreWordUI, ClassInEnSingleMoreWordUI, EvaEnSingleMoreWordUI)

// ---- Laying out the question

void ChoiceUI::Build()
{
    if (!SimpleLogic.As<SingleLogic>())
        throw std::runtime_error("its logic is not for questions with one right option");
    if (!SimpleData->GetAnswer())
        throw std::runtime_error("none of the options is right");
    isAsked = false;
    curSelectItem = nullptr;
    ShowSoundButton();
    ShowQuestion();
    const auto options = Random(randomSeed).Shuffle(SimpleData->GetOptionList());
    itemList = Utils::AddChildrenInLayoutGroup<OptionCard>(Parent, Item, int(options.size()));
    for (size_t i = 0; i < options.size(); ++i) {
        itemList[i]->Init(options[i], int(i));
        itemList[i]->tapped.Add(Bind(this, &ChoiceUI::OnTap));
    }
    ShareAnswer(itemList);
    Layout::Mark(*Parent);
}

void ChoiceUI::ShowQuestion()
{
    if (ImageQuestion) {
        const std::string &own = SimpleData->QuestionImage, &answer = SimpleData->GetAnswer()->PicName;
        ShowCoursePicture(ImageQuestion,
            picture == ToSee::Question                 ? own
                : picture == ToSee::Answer             ? answer
                : picture == ToSee::QuestionElseAnswer ? Either(own, answer)
                                                       : Either(answer, own));
    }
    if (ShowTsMsg) {
        std::string words = TextToRead();
        const std::string sound = Sound(Heard::QuestionElseAnswer);
        if (words.empty() && !ImageQuestion && !SoundManager::Instance().HasCourseSound(sound))
            words = SimpleData->Question; // what nobody would hear is read, or it could only be guessed
        ShowTsMsg->SetText(Utils::InItsOwnMarks(words));
        ShowTsMsg->GetNode().SetShown(!words.empty() && !(ImageQuestion && ImageQuestion->GetSprite()));
    }
}

std::string ChoiceUI::TextToRead() const
{
    const std::string& question = SimpleData->Question;
    const std::string answer = Either(SimpleData->ConfigAnswer, SimpleData->OfAnswer(&OptionData::Option));
    switch (text) {
    case ToRead::Nothing:
        return {};
    case ToRead::Question:
        return question;
    case ToRead::QuestionElseAnswer:
        return Either(question, answer);
    case ToRead::AnswerIfTyped: // without a type it is heard. The right option's own word would tell
        return SimpleData->PanelType == ToText(int(QuillbayConstant::SubQuestionType::TextToPicture))
            ? SimpleData->ConfigAnswer
            : "";
    default:
        return answer;
    }
}

// ---- Choosing

void ChoiceUI::OnTap(Ptr<OptionCard> card)
{
    if (!CanChoose() || !Select(card))
        return;
    Judge(card);
    if (saysChoice)
        choice = Say(card);
}

bool ChoiceUI::Select(Ptr<OptionCard> card)
{
    if (card == curSelectItem && !countsRepeats) {
        QuillDebug::Log("选择了相同的");
        return false;
    }
    QuillDebug::Log(card->OptionData->Option + "——选中");
    if (curSelectItem)
        QuillDebug::Log(curSelectItem->OptionData->Option + "——取消选中");
    curSelectItem = card;
    return true;
}

void ChoiceUI::OnCommitBtn()
{
    QuillDebug::Log("点击了提交--------");
    if (CanChoose() && curSelectItem)
        Judge(curSelectItem);
}

void ChoiceUI::SetCommitBtn(bool enable)
{
    if (CommitBtn)
        CommitBtn->interactable = enable;
}

void ChoiceUI::SetCommitBtnState()
{
    if (CommitBtn)
        CommitBtn->GetNode().SetShown(false);
    SetCommitBtn(false);
}

void ChoiceUI::SetCanMoveScrollRect()
{
    if (const Ptr<ScrollView> list = Parent->Parent()->Get<ScrollView>())
        list->vertical = list->IsBarShown();
}

Task<> ChoiceUI::Say(Ptr<OptionCard> card)
{
    StopSoundPlay();
    if (card->Sound)
        card->Sound->ShowPlaying(true);
    co_await PlayQuestionSound(card->OptionData->AudioName);
    if (card->Sound)
        card->Sound->ShowPlaying(false);
}

Task<> ChoiceUI::Judge(Ptr<OptionCard> card)
{
    if (stopsSound)
        StopSoundPlay();
    if (SimpleLogic->CheckResult(card->OptionData)) {
        OnRight(card);
        Send(QuillEventName::CanClickOption, std::make_shared<QuillEventBoolParams>(false));
        co_await Finish();
    } else {
        card->PlayShake();
        co_await OnWrong(card);
    }
}

// The praise waits for the words of the choice.
Task<> ChoiceUI::PlaySuccessSound()
{
    co_await QSimpleBaseUI::PlaySuccessSound();
    co_await Until([this] { return choice.IsDone(); });
}

void ChoiceUI::OnRight(Ptr<OptionCard> card) { card->SetLook(CardLook::Right); }

Task<> ChoiceUI::OnWrong(Ptr<OptionCard> card)
{
    QuillDebug::Log("开始播放错误音效");
    co_await PlayErrorSound();
    QuillDebug::Log("播放完错误音效");
    if (curSelectItem == card) // else another one was tried meanwhile
        curSelectItem = nullptr;
    if (!ThisQIsOver)
        PlayAudio(Sound(afterWrong));
}

// ---- What is heard

Task<> ChoiceUI::PlayIntroduceSound()
{
    return announcesItself ? PlayAudio(SimpleData->IntroduceSound) : QSimpleBaseUI::PlayIntroduceSound();
}

Task<> ChoiceUI::PlayStemAudio()
{
    isAsked = true;
    Send(QuillEventName::CanClickOption, std::make_shared<QuillEventBoolParams>(true));
    return QSimpleBaseUI::PlayStemAudio();
}

// There is a moment more for what was read.
Task<> ChoiceUI::PlayEndAudio()
{
    co_await QSimpleBaseUI::PlayEndAudio();
    if (!TextToRead().empty() && end != Heard::Nothing)
        co_await Delay(200ms);
}

}

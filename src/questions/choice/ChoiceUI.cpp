#include "questions/choice/ChoiceUI.h"

#include "engine/ui/Button.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "lesson/SingleLogic.h"
#include "questions/choice/ChoiceItem.h"
#include "screens/Random.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(ChoiceUI, QSimpleBaseUI, Parent, Item, SoundBtn, SoundPlay, SoundImage, ShowTsMsg)

// ---- Laying out the question

void ChoiceUI::InitUI(Shared<QuillbayTemplate::DataBase> dataBase)
{
    QSimpleBaseUI::InitUI(dataBase);
    Logic = SimpleLogic.As<SingleLogic>();
    int panelType = 0;
    if (!SimpleData || !Logic || !SimpleData->GetAnswer() || !ParseValue(SimpleData->PanelType, panelType))
        throw std::runtime_error("it needs a panel type, a right option and a logic for choices");
    nowQuestionType = QuillbayConstant::SubQuestionType(panelType);
    SetIntroduceText(*SimpleData);
    SetQuestionText();
    ShowSoundActive(!IsRead());
    InitAnswerList();
    SoundBtn->click.RemoveAll();
    SoundBtn->click.Add(Bind(this, &ChoiceUI::OnSoundBtn));
}

void ChoiceUI::SetQuestionText()
{
    if (!ShowTsMsg)
        return;
    ShowTsMsg->SetText(QuestionText());
    ShowTsMsg->GetNode().SetShown(IsRead());
    Utils::ResizeContent(ShowTsMsg->GetNode().Parent());
}

void ChoiceUI::InitAnswerList()
{
    const auto options = Random(randomSeed).Shuffle(SimpleData->OptionDataList);
    const auto items = Utils::AddChildrenInLayoutGroup<ChoiceItem>(Parent, Item, int(options.size()));
    for (size_t i = 0; i < options.size(); ++i)
        items[i]->Init(options[i], this);
}

// ---- Choosing

void ChoiceUI::CheckResult(Ptr<ChoiceItem> item)
{
    if (CanChoose())
        OnCheckResult(item);
}

Task<> ChoiceUI::OnCheckResult(Ptr<ChoiceItem> item)
{
    StopSoundPlay();

    if (Logic->CheckResult(item->OptionData)) {
        IsCanCtrl = false;
        ThisQIsOver = true;
        item->SetSelect();
        co_await PlaySuccessSound();
        co_await OpenStarUi();
        co_await PlayEndAudio();
        OnAnswerEnd();
        LogicMng::Instance()->QuestionSuccessFunc();
    } else {
        item->PlayShake();
        QuillDebug::Log("开始播放错误音效");
        co_await PlayErrorSound();
        QuillDebug::Log("播放完错误音效");
        if (!ThisQIsOver)
            PlayAudio(AfterWrongAudio());
    }
}

Task<> ChoiceUI::OpenStarUi()
{
    const int stars = Logic->CalculateStarNum();
    PlayGoodAudio(stars);
    co_await PlayStarUI(stars);
}

// ---- What is heard

std::string ChoiceUI::StemAudio() const
{
    return IsRead() ? SimpleData->QuestionSound : SoundOrAnswer(SimpleData->QuestionSound, *SimpleData);
}
std::string ChoiceUI::RepeatAudio() const { return IsRead() ? SimpleData->QuestionSound : AnswerAudio(); }
std::string ChoiceUI::AfterWrongAudio() const { return IsRead() ? "" : AnswerAudio(); }
std::string ChoiceUI::EndAudio() const { return SoundOrAnswer(SimpleData->EndAudioName, *SimpleData); }

// The sound button shows that something is heard. Where the question is read, it appears with the first sound.
Task<> ChoiceUI::PlayAudio(std::string source)
{
    if (source.empty())
        co_return;
    const int number = ++soundsPlayed;
    ShowSoundActive(true);
    DoSoundAnimation(true);
    co_await QSimpleBaseUI::PlayAudio(source);
    if (number == soundsPlayed) // else the next one plays already
        DoSoundAnimation(false);
    co_await Delay(200ms);
}

Task<> ChoiceUI::PlayIntroduceSound() { return QSimpleBaseUI::PlayAudio(SimpleData->IntroduceSound); }

Task<> ChoiceUI::PlayEndAudio()
{
    co_await PlayAudio(EndAudio());
    if (IsRead())
        co_await Delay(200ms);
}

void ChoiceUI::StopSoundPlay()
{
    DoSoundAnimation(false);
    QSimpleBaseUI::StopSoundPlay();
}

void ChoiceUI::OnSoundBtn()
{
    SendSoundBtnEvent();
    SetSoundBtEvent();
}

void ChoiceUI::SetSoundBtEvent()
{
    if (!ThisQIsOver)
        PlayAudio(RepeatAudio());
}

void ChoiceUI::ShowSoundActive(bool isOpen) const
{
    SoundBtn->GetNode().SetShown(isOpen);
    DoSoundAnimation(false);
}

void ChoiceUI::DoSoundAnimation(bool isOpen) const
{
    SoundPlay->SetShown(isOpen);
    SoundImage->SetShown(!isOpen);
}

}

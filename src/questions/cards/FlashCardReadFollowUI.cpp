#include "questions/cards/FlashCardReadFollowUI.h"

#include "engine/core/Clock.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "questions/cards/PreviewFlashCardUI.h"
#include "questions/cards/ShowIconCtrl.h"
#include "questions/games/InGameLogics.h"
#include "reporting/PreviewReport.h"
#include "screens/SoundManager.h"
#include "screens/animation/SpineAniPlayCtrl.h"
#include "screens/dialogs/Toasts.h"
#include "screens/elements/SoundSign.h"

namespace QuillbayTemplate {

FIELDS(FlashCardReadFollowUI, ReadFollowBase, CardParent, Card, TsBg, CtrlPanelCanvasGroup, PlaySoundBtn,
    ReadFollowSoundBtn, LastCardBtn, NextCardBtn, StartRecordBtn, RecordPanel, Microphone, RecordProgress,
    StopThisQuestionBtn, MoveOutCurve, MoveInCurve, &FlashCardReadFollowUI::LastCard, &FlashCardReadFollowUI::NextCard,
    &FlashCardReadFollowUI::OnMicrophone, &FlashCardReadFollowUI::StopThisQuestion)

void FlashCardReadFollowUI::SetUiType(bool isReadFollow, bool isFunModule, Ptr<PreviewFlashCardUI> baseUi)
{
    IsReadFollow = isReadFollow;
    IsFunModule = isFunModule;
    ParentBaseUI = baseUi;
    const bool comesByItself = !isReadFollow && !isFunModule;
    SoundBtn = isReadFollow ? ReadFollowSoundBtn : PlaySoundBtn;
    PlaySoundBtn->GetNode().SetShown(!isReadFollow);
    ReadFollowSoundBtn->GetNode().SetShown(isReadFollow);
    LastCardBtn->GetNode().SetShown(comesByItself);
    NextCardBtn->GetNode().SetShown(comesByItself);
    RecordPanel->SetShown(isReadFollow);
    TsBg->SetShown(isReadFollow);
    StopThisQuestionBtn->GetNode().SetShown(!comesByItself);
}

Ptr<ReadFollowLogic> FlashCardReadFollowUI::FindLogic()
{
    return LogicMng::Instance()->FindLogic("GameReadFollowLogic").As<QuillbayTemplate::ReadFollowLogic>();
}

void FlashCardReadFollowUI::Build()
{
    ReadFollowBase::Build();
    uiName.clear(); // the template is its screen's
    isOpenMuteVoice = IsPlayChangeOtherAni = false;
    customRecordTime = 15;
    IsCanTouchAudioOrMic = true;
    NowShowIndex = ParentBaseUI->GameData->QuestionList.IndexOf(SimpleData);
    CardParent->DestroyChildren();
    ShowIconCtrl = MakeCard();
    Tween::KillAll(*CtrlPanelCanvasGroup);
    CtrlPanelCanvasGroup->alpha = 1;
    ShowWayBack();
    SetNormal();
}

void FlashCardReadFollowUI::WhenDisabled()
{
    QuillDebug::Log("清理自动");
    SimpleProcessCts.Cancel();
    ReadFollowBase::WhenDisabled();
}

// ---- The card

Ptr<ShowIconCtrl> FlashCardReadFollowUI::MakeCard()
{
    if (IsReadFollow) {
        NowReadFollowNum = 0;
        ReadFollowLogic->StartLogic(SimpleData);
        ReadFollowLogic.As<GameReadFollowLogic>()->SetPlace(NowShowIndex, ParentBaseUI->GameData->GetQNum());
    }
    const Ptr<QuillbayTemplate::ShowIconCtrl> card
        = Card->Clone(CardParent.Get())->Get<QuillbayTemplate::ShowIconCtrl>();
    card->Init(*SimpleData, ParentBaseUI, ParentBaseUI->PreData->ShowQuestionSpine);
    card->ThisBtn->click.Add(Bind(this, &FlashCardReadFollowUI::HitCard));
    card->ExampleSoundPlay->click.Add(Bind(this, &FlashCardReadFollowUI::PlayExampleSentence));
    return card;
}

void FlashCardReadFollowUI::ShowWayBack() { LastCardBtn->interactable = NowShowIndex > 0; }

Task<> FlashCardReadFollowUI::PlaySimpleProcess()
{
    const CancelToken now = SimpleProcessCts.Renew(Ct());
    co_await Speak(now);
    QuillDebug::Log("开始翻页");
    co_await TurnCard(now);
}

Task<> FlashCardReadFollowUI::Speak(CancelToken now)
{
    const double start = Clock::Time();
    PlayAudio(Sound(Heard::Answer));
    const SoundManager& sounds = SoundManager::Instance();
    co_await engine::Until(
        [&sounds] { return !sounds.GetQuestionSoundAudioResource(sounds.GetQuestionSoundCode()); }, now);
    if (Clock::Time() - start < 0.1) // it has no sound, and can be looked at as long as if it had
        co_await engine::Delay(1.5s, now);
}

Task<> FlashCardReadFollowUI::TurnCard(CancelToken now)
{
    PlayUISound(ParentBaseUI->PreData->ShowCardChangeAudio);
    co_await ShowIconCtrl->PlayTransLateAni();
    if (now.IsCancelled() || !IsCanTouchAudioOrMic)
        co_return;
    co_await Speak(now);
    if (!IsReadFollow && !IsFunModule)
        NextCard();
    else if (!ParentBaseUI->ClickGuide)
        ParentBaseUI->GuideTo(ShowIconCtrl->GuidePoint);
}

void FlashCardReadFollowUI::HitCard()
{
    if (ThisQIsOver || IsPlayChangeOtherAni || Pointer::IsSecondTap()) // else it would be turned back at once
        return;
    ParentBaseUI->ClickGuide = true;
    ParentBaseUI->CancelGuide();
    TurnCard(SimpleProcessCts.Renew(Ct()));
}

void FlashCardReadFollowUI::SetSoundBtEvent()
{
    if (ThisQIsOver || !IsCanTouchAudioOrMic)
        return;
    ParentBaseUI->AddPlayOptionAudioNum(*SimpleData);
    PlayAudio(Sound(Heard::Answer));
}

Task<> FlashCardReadFollowUI::PlayExampleSentence()
{
    if (ThisQIsOver || !IsCanTouchAudioOrMic)
        co_return;
    const Ptr<SoundSign> sign = ShowIconCtrl->ExampleSoundPlay->Get<SoundSign>();
    StopSoundPlay();
    sign->ShowPlaying(true);
    co_await PlayQuestionSound(SimpleData->IntroduceSound);
    if (sign)
        sign->ShowPlaying(false);
}

// ---- To the next one

Task<> FlashCardReadFollowUI::ChangeNextCard(int index)
{
    if (ThisQIsOver || IsPlayChangeOtherAni || !IsCanTouchAudioOrMic || NowShowIndex + index < 0)
        co_return;
    SimpleProcessCts.Cancel();
    StopSoundPlay();
    ParentBaseUI->CancelGuide();
    if (IsReadFollow)
        ReadFollowLogic->SendReportData();
    const Shared<DataSimple> next = ParentBaseUI->GameData->GetSimpleData(NowShowIndex + index);
    if (!next) {
        ThisQIsOver = true;
        QuillDebug::Log("做完最后一题了");
        ParentBaseUI->AllAreRead();
        co_return;
    }

    IsPlayChangeOtherAni = true;
    NowShowIndex += index;
    SimpleData = next;
    const Ptr<Node> old = &ShowIconCtrl->GetNode();
    ShowIconCtrl->ThisBtn->interactable = false;
    ShowIconCtrl = MakeCard();
    const Ptr<Node> made = &ShowIconCtrl->GetNode();
    PlayUISound(ParentBaseUI->PreData->ShowCardMoveNextAudio);
    Sequence::Start(CtrlPanelCanvasGroup.Get())
        ->Then(FadeTo(CtrlPanelCanvasGroup, 0, 0.3s))
        ->ThenCall(Bind(this, &FlashCardReadFollowUI::ShowWayBack))
        ->Then(FadeTo(CtrlPanelCanvasGroup, 1, 0.3s));
    const float way = float(index) * (engine::Screen::CanvasSize().x + made->Width()) / 2;
    made->SetLocalPosition({ way, 0 });
    MoveXTo(old, -way, 0.6s)->SetEase(MoveOutCurve);
    co_await MoveXTo(made, 0, 0.6s)->SetEase(MoveInCurve)->End(Ct());
    old->Destroy();
    IsPlayChangeOtherAni = false;
    PlaySimpleProcess();
}

void FlashCardReadFollowUI::StopThisQuestion()
{
    if (!IsFunModule)
        return NextCard();
    if (ThisQIsOver || !IsCanTouchAudioOrMic)
        return;
    SimpleProcessCts.Cancel();
    StopSoundPlay();
    if (IsReadFollow)
        ReadFollowLogic->SendReportData();
    ParentBaseUI->BackToItemList(SimpleData);
}

// ---- Reading aloud

void FlashCardReadFollowUI::EnableSoundUi(bool isEnable) { SoundBtn->interactable = isEnable; }

void FlashCardReadFollowUI::EnableMicroIphone(bool isEnable)
{
    StartRecordBtn->interactable = StopThisQuestionBtn->interactable = isEnable;
    Microphone->PlayOneAni(isEnable ? "anniu2_kedian" : "anniu2_bukedian", isEnable);
}

void FlashCardReadFollowUI::OpenMicroIphone(bool isOpen)
{
    Tween::KillAll(*RecordProgress);
    RecordProgress->GetNode().SetShown(isOpen);
    if (!isOpen)
        return;
    Microphone->PlayOneAni("anniu2_jindutiao", true);
    RecordProgress->amount = 1;
    FillTo(RecordProgress, 0, Seconds(customRecordTime))->SetEase(Eases::Linear);
}

void FlashCardReadFollowUI::OnMicrophone()
{
    if (ThisQIsOver)
        return;
    if (ReadFollowLogic->IsRecording)
        StopReading();
    else if (IsCanTouchAudioOrMic && !IsPlayChangeOtherAni)
        Record();
}

Task<> FlashCardReadFollowUI::Record()
{
    IsCanTouchAudioOrMic = isTryOver = false;
    SimpleProcessCts.Cancel();
    ParentBaseUI->CancelGuide();
    StopSoundPlay();
    if (ReadFollowLogic->GetReadFollowTimes())
        ReadFollowLogic->GameAgainData();
    QuillDebug::Log(" 提示音播放完成 1111111");
    co_await StartRecord();
    if (!ReadFollowLogic->IsRecording) { // it is not allowed, yet
        IsCanTouchAudioOrMic = true;
        co_return;
    }
    QuillDebug::Log(Format("播放完开始录音 ----  {0}", TiSoundHadPlayOver));
    SoundBtn->interactable = StopThisQuestionBtn->interactable = StartRecordBtn->interactable = false;
    co_await Delay(1s);
    StartRecordBtn->interactable = true;
}

Task<> FlashCardReadFollowUI::PlayRecord()
{
    PlayRecordInit();
    isTryOver = true;
    co_await Delay(500ms);
    co_await WaitForData(0, 1);
    ReadFollowLogic->SetThisPreViewReadFollowData();
    ReportScore();
    QuillDebug::Log(Format("starNum: {0}", ReadFollowLogic->CalculateStarNum()));
    co_await OpenStarUi();
    SetNormal();
    IsCanTouchAudioOrMic = true;
}

void FlashCardReadFollowUI::ReportScore()
{
    if (++NowReadFollowNum > 3)
        return;
    const auto result = ReadFollowLogic->VoiceResultData();
    if (!result)
        return QuillDebug::Log("没有接到评测消息所以没有上报");
    QuillDebug::Log("埋点-- VoiceScore");
    PreviewReport::ReportData(QuillbayConstant::PreviewEventName::VoiceScore,
        VoiceScore(result->TotalScore, ReadFollowLogic->CalculateStarNum()));
}

void FlashCardReadFollowUI::AppCallIn()
{
    if (ReadFollowLogic->IsRecording)
        ReadFollowBase::AppCallIn();
}

Task<> FlashCardReadFollowUI::StartPlaySound(std::string)
{
    StopCheckMuilt();
    return Record();
}

// The pupil goes on by itself.
void FlashCardReadFollowUI::AutoNext() { closeToast({}); }

}

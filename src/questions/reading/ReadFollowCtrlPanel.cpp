#include "questions/reading/ReadFollowCtrlPanel.h"

#include "engine/ui/Keys.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(ReadFollowGuideCtrl, Component, SpineCtrl, MoveCurve)
FIELDS(ReadFollowMicrophoneCtrl, Component, SpineCtrl, ReadFollowGuideCtrl, RecordProgress, ThisBtn)
FIELDS(ReadFollowSoundPlayCtrl, Component, SpineCtrl, ThisBtn)
FIELDS(ReadFollowPlayRecordCtrl, Component, SpineCtrl)
FIELDS(ReadFollowCtrlPanel, Component, ReadFollowSoundPlayCtrl, ReadFollowMicrophoneCtrl, ReadFollowPlayRecordCtrl)

void ReadFollowCtrlPanel::Init(Callback<void(bool)> playSoundAction, Callback<void(RecordType)> microphoneAction)
{
    ReadFollowMicrophoneCtrl->Init(std::move(microphoneAction));
    ReadFollowPlayRecordCtrl->Init();
    ReadFollowSoundPlayCtrl->Init(std::move(playSoundAction));
}

void ReadFollowCtrlPanel::PlayQuestionSound()
{
    ReadFollowMicrophoneCtrl->PlayIdleAni();
    ReadFollowPlayRecordCtrl->PlayIdleAni();
    ReadFollowSoundPlayCtrl->PlaySoundAni();
}

// ---- The microphone

void ReadFollowMicrophoneCtrl::Init(Callback<void(RecordType)> clickAction)
{
    ClickAction = std::move(clickAction);
    PlayIdleAni();
    ReadFollowGuideCtrl->Init();
    ThisBtn->click.Set(Bind(this, &ReadFollowMicrophoneCtrl::Press));
}

Task<> ReadFollowMicrophoneCtrl::PlayIdleAni()
{
    StopGuide();
    SetRecordProgress(false);
    recordType = RecordType::Nothing;
    co_await SpineCtrl->PlayOneAni("anniu2_bukedian", false);
}

Task<> ReadFollowMicrophoneCtrl::PlayCanClickAni()
{
    recordType = RecordType::Start;
    StartGuide();
    co_await SpineCtrl->PlayOneAni("anniu2_bukedian_kedian", false);
    SpineCtrl->PlayOneAni("anniu2_kedian", true);
}

Task<> ReadFollowMicrophoneCtrl::PlayClickAni()
{
    StopGuide();
    recordType = RecordType::Stop;
    co_await SpineCtrl->PlayOneAni("anniu2_dianji", false);
}

Task<> ReadFollowMicrophoneCtrl::PlayRecordAni(float time)
{
    co_await PlayClickAni();
    SetRecordProgress(true);
    SpineCtrl->PlayOneAni("anniu2_jindutiao", true);
    RecordProgress->amount = 1;
    ProgressTween = FillTo(RecordProgress, 0, Seconds(time))->SetEase(Eases::Linear);
    ProgressTween->OnEnd(Bind(this, &ReadFollowMicrophoneCtrl::PlayIdleAni));
}

void ReadFollowMicrophoneCtrl::SetRecordProgress(bool active)
{
    if (!active && ProgressTween)
        ProgressTween->Kill();
    RecordProgress->GetNode().SetShown(active);
}

void ReadFollowMicrophoneCtrl::StartGuide()
{
    QuillDebug::Log("开始引导");
    CancelGuideTime();
    Guidetime = KiteTimer::RegisterOnceTime(
        2, Bind(ReadFollowGuideCtrl.Get(), &QuillbayTemplate::ReadFollowGuideCtrl::PlayGuide));
}

void ReadFollowMicrophoneCtrl::StopGuide()
{
    ReadFollowGuideCtrl->PlayHideAni();
    CancelGuideTime();
}

void ReadFollowMicrophoneCtrl::CancelGuideTime()
{
    if (Guidetime)
        Guidetime->Cancel();
}

// ---- What is to be read

void ReadFollowSoundPlayCtrl::Init(Callback<void(bool)> clickAction)
{
    CanClick = false;
    ClickAction = std::move(clickAction);
    Type = SoundPlayType::FirstIdle;
    PlayIdleAni();
    ThisBtn->click.Set(Bind(this, &ReadFollowSoundPlayCtrl::Press));
}

Task<> ReadFollowSoundPlayCtrl::PlaySoundAni()
{
    CanClick = false;
    if (Type != SoundPlayType::FirstIdle)
        co_await SpineCtrl->PlayOneAni("anniu1_dianjichongbo", false);
    Type = SoundPlayType::PlaySound;
    SpineCtrl->PlayOneAni("anniu1_bofang", true);
}

Task<> ReadFollowSoundPlayCtrl::PlaySoundOver()
{
    CanClick = true;
    const bool isOverAgain = std::exchange(Type, SoundPlayType::PlaySoundOver) == SoundPlayType::PlaySoundOver;
    co_await SpineCtrl->PlayOneAni(isOverAgain ? "anniu1_chongbo" : "anniu1_bofanghou", false);
}

// ---- The recording

Task<> ReadFollowPlayRecordCtrl::PlayRecordSound()
{
    co_await PlayToCanClickAni();
    co_await PlayClickAni();
    SpineCtrl->PlayOneAni("anniu3_bofang", true);
}

// For whoever draws its figure.
void ReadFollowPlayRecordCtrl::EveryFrame()
{
    if (Keys::WentUp('A'))
        Init();
    if (Keys::WentUp('S'))
        PlayRecordSound();
    if (Keys::WentUp('F'))
        PlayIdleAni();
}

// ---- The hand

void ReadFollowGuideCtrl::StopMoving()
{
    Tween::KillAll(SpineCtrl->GetNode());
    Tween::KillAll(*SpineCtrl->SkeletonAni());
}

Ptr<Tween> ReadFollowGuideCtrl::Fade(float alpha)
{
    StopMoving();
    return ColourTo(SpineCtrl->SkeletonAni(), { 1, 1, 1, alpha }, 200ms);
}

void ReadFollowGuideCtrl::PlayGuide()
{
    const Ptr<Node> hand = &SpineCtrl->GetNode();
    PlayIdleAni();
    hand->SetLocalPosition({ 0, -250, 0 });
    Fade(1)->OnEnd(On(this, [this, hand] {
        MoveYTo(hand, 0, 500ms)->SetEase(MoveCurve)->OnEnd(Bind(this, &ReadFollowGuideCtrl::PlayClickAni));
    }));
}

void ReadFollowGuideCtrl::PlayHideAni() { Fade(0)->OnEnd(Bind(this, &ReadFollowGuideCtrl::PlayIdleAni)); }

void ReadFollowGuideCtrl::StopGuide()
{
    StopMoving();
    SpineCtrl->SkeletonAni()->colour = { 1, 1, 1, 0 };
}

}

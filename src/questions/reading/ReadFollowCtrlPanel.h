#pragma once
#include "engine/core/Enum.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "screens/animation/SpineAniPlayCtrl.h"

// The buttons below a text that is read aloud: hear it, read it, hear yourself. They only show whose turn it is, and
// tell what was pressed; the screen says what happens. Each is a figure, and a new step of it ends the one before.
namespace QuillbayTemplate {

// The hand that points at the microphone when nobody begins: it fades in below, rises, and taps.
class ReadFollowGuideCtrl : public Component {
    HAS_FIELDS
public:
    Ptr<SpineAniPlayCtrl> SpineCtrl;
    Curve MoveCurve;

    void Init() { StopGuide(); }
    void PlayIdleAni() { SpineCtrl->PlayOneAni("shou", false); }
    Task<> PlayClickAni() { return SpineCtrl->PlayOneAni("dianji", true); }
    void PlayGuide();
    void PlayHideAni();
    void StopGuide(); // at once

private:
    void StopMoving();
    Ptr<Tween> Fade(float alpha);
};

// What a press on the microphone does now.
NAMED_ENUM(RecordType, Nothing, Start, Stop)

class ReadFollowMicrophoneCtrl : public Component {
    HAS_FIELDS
public:
    Ptr<SpineAniPlayCtrl> SpineCtrl;
    Ptr<QuillbayTemplate::ReadFollowGuideCtrl> ReadFollowGuideCtrl;
    Ptr<Image> RecordProgress; // the time that is left
    Ptr<Button> ThisBtn;
    RecordType recordType {};

    void Init(Callback<void(RecordType)> clickAction);
    Task<> PlayIdleAni();
    Task<> PlayCanClickAni(); // may be pressed from its first moment on
    Task<> PlayClickAni();
    Task<> PlayRecordAni(float time);

    void WhenDestroyed() override { CancelGuideTime(); }

private:
    void Press() { ClickAction(recordType); }
    void SetRecordProgress(bool active);
    void StartGuide();
    void StopGuide();
    void CancelGuideTime();

    Callback<void(RecordType)> ClickAction;
    Ptr<Tween> ProgressTween;
    KiteTimer::Timer Guidetime;
};

class ReadFollowSoundPlayCtrl : public Component {
    HAS_FIELDS
public:
    Ptr<SpineAniPlayCtrl> SpineCtrl;
    Ptr<Button> ThisBtn;

    void Init(Callback<void(bool)> clickAction); // told whether it may be heard again
    Task<> PlayIdleAni() { return SpineCtrl->PlayOneAni("anniu1_jingzhi", false); }
    Task<> PlaySoundAni();
    Task<> PlaySoundOver();

private:
    enum class SoundPlayType { FirstIdle, PlaySound, PlaySoundOver };

    void Press() { ClickAction(CanClick); }

    SoundPlayType Type {};
    bool CanClick = false;
    Callback<void(bool)> ClickAction;
};

// Only shows that the pupil hears itself.
class ReadFollowPlayRecordCtrl : public Component {
    HAS_FIELDS
public:
    Ptr<SpineAniPlayCtrl> SpineCtrl;

    void Init() { PlayIdleAni(); }
    Task<> PlayIdleAni() { return SpineCtrl->PlayOneAni("anniu3_bukedian", false); }
    Task<> PlayToCanClickAni() { return SpineCtrl->PlayOneAni("anniu3_bukedian_kedian", false); }
    Task<> PlayCanClickAni() { return SpineCtrl->PlayOneAni("anniu3_kedian", false); }
    Task<> PlayClickAni() { return SpineCtrl->PlayOneAni("anniu3_dianji", false); }
    Task<> PlayRecordSound();

    void EveryFrame() override;
};

class ReadFollowCtrlPanel : public Component {
    HAS_FIELDS
public:
    Ptr<QuillbayTemplate::ReadFollowSoundPlayCtrl> ReadFollowSoundPlayCtrl;
    Ptr<QuillbayTemplate::ReadFollowMicrophoneCtrl> ReadFollowMicrophoneCtrl;
    Ptr<QuillbayTemplate::ReadFollowPlayRecordCtrl> ReadFollowPlayRecordCtrl;

    void Init(Callback<void(bool)> playSoundAction, Callback<void(RecordType)> microphoneAction);

    void PlayQuestionSound(); // the text is heard
    void PlayQuestionSoundOver() { ReadFollowSoundPlayCtrl->PlaySoundOver(); }
    Task<> PlayCanRecordAni() { return ReadFollowMicrophoneCtrl->PlayCanClickAni(); }
    void PlayRecordAni(float maxTime) { ReadFollowMicrophoneCtrl->PlayRecordAni(maxTime); }
    void StopRecordAni() { ReadFollowMicrophoneCtrl->PlayIdleAni(); }
    void PlayRecordSoundAni() { ReadFollowPlayRecordCtrl->PlayRecordSound(); }
    void StopRecordSoundAni() { ReadFollowPlayRecordCtrl->PlayIdleAni(); }
};

}

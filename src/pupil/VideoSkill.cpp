#include "engine/ui/Button.h"
#include "pupil/ChoosingSkill.h"
#include "pupil/SpeakingSkill.h"
#include "questions/video/VideoChoices.h"
#include "questions/video/VideoReading.h"

namespace QuillbayTemplate {

static const Pupil::Learns choosing(NewVideoSingleSelectUI::ThisClass(), &Choose);

// Wrongly: it lets the time pass.
static Task<> TapPlace(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> question, bool rightly)
{
    if (rightly)
        co_await pupil->Tap(&question.As<NewVideoUIHint>()->HintColliderBtn->GetNode());
}
static const Pupil::Learns tapping(NewVideoUIHint::ThisClass(), &TapPlace);

// The pupil says again what it has heard, and that it has finished.
static Task<> ReadAloud(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> question, bool)
{
    const Seconds time = GetReadyToSpeak(question);
    const Ptr<Button> stop = question.As<NewVideoReadFollowUI>()->StopMicroIphoneBtn;
    co_await Until([stop] { return !stop || stop->interactable; });
    co_await Delay(time);
    if (stop)
        co_await pupil->Tap(&stop->GetNode());
}
static const Pupil::Learns reading(NewVideoReadFollowUI::ThisClass(), &ReadAloud);

}

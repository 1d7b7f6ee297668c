#include "pupil/SpeakingSkill.h"

#include "data/DataSimple.h"
#include "engine/sound/Microphone.h"
#include "engine/ui/Button.h"
#include "pupil/Pupil.h"
#include "questions/reading/ReadFollowCtrlPanel.h"
#include "questions/reading/ReadFollowLogic.h"
#include "questions/reading/StoryReadFollowUI.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

// The button that begins or ends a recording, while it can be pressed.
static Ptr<Node> ButtonOf(const Ptr<ReadFollowBase>& screen)
{
    if (!screen || !screen->IsCanTouchAudioOrMic)
        return nullptr;
    if (const auto current = screen.As<NewStoryReadFollowUI>()) {
        const ReadFollowMicrophoneCtrl& microphone = *current->ReadFollowCtrlPanel->ReadFollowMicrophoneCtrl;
        return microphone.recordType == RecordType::Nothing ? nullptr : &microphone.ThisBtn->GetNode();
    }
    return screen->ReadFollowLogic->IsRecording ? &screen->MicroIphoneBtn->GetNode() : nullptr;
}

Seconds GetReadyToSpeak(Ptr<QSimpleBaseUI> question)
{
    const Shared<OptionData> answer = question->SimpleData->GetAnswer();
    const Ptr<AudioClip> words = answer && !answer->AudioName.empty()
        ? KiteResManager::Instance()->LoadAudioClip(question, "Course/" + answer->AudioName)
        : nullptr;
    if (words)
        Microphone::Hear(words);
    return Seconds(words ? words->Length() : 1) + 500ms;
}

Task<> SayAgain(Ptr<Pupil> pupil, Ptr<QSimpleBaseUI> question, bool rightly)
{
    const Ptr<ReadFollowBase> screen = question.As<ReadFollowBase>();
    const auto IsAsked = [screen] { return !screen || !screen->IsCanCtrl || ButtonOf(screen); };
    do {
        const Seconds time = GetReadyToSpeak(question);
        co_await Until(IsAsked);
        if (screen && !screen->IsCanCtrl) // it was passed over, since nothing may be recorded
            co_return;
        if (screen && !screen->ReadFollowLogic->IsRecording)
            co_await pupil->Tap(ButtonOf(screen));
        co_await Delay(time);
        if (const Ptr<Node> button = screen ? ButtonOf(screen) : nullptr;
            button && screen->ReadFollowLogic->IsRecording)
            co_await pupil->Tap(button);
        co_await Until(IsAsked);
    } while (rightly && screen && screen->IsCanCtrl);
}
static const Pupil::Learns reading(StoryReadFollowUI::ThisClass(), &SayAgain);

}

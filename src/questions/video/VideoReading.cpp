/*
 * Lets the pupil read a text aloud at a stop of the film and makes stars of the score. Read is the
 * whole course: time to read, recording, a short wait for the score, report, stars. OnStop and
 * WhenDisabled merely end the recording early, and Read notices that by watching IsRecording.
 */
#include "questions/video/VideoReading.h"

#include "engine/core/Clock.h"
#include "engine/ui/Button.h"
#include "foundation/Languages.h"

namespace QuillbayTemplate {

FIELDS(VideoReadFollowLogic, ReadFollowLogic)
FIELDS(NewVideoReadFollowUI, VideoPanel, MicroIphoneNormal, MicroIphonePlay, StopMicroIphoneBtn)

int VideoReadFollowLogic::CalculateStarNum()
{
    const auto result = VoiceXfResultData();
    // Without a result MuteType itself is the number of stars, and zero stays zero whatever the
    // score.
    if (!MuteType || !result)
        return MuteType;
    // A score of 70 gives 3 stars, 69 gives 2 and 39 gives 1.
    return result->TotalScore >= 70 ? 3 : result->TotalScore >= 40 ? 2 : 1;
}

void NewVideoReadFollowUI::Build()
{
    Logic = SimpleLogic.As<VideoReadFollowLogic>();
    const Shared<OptionData> answer = SimpleData->GetAnswer();
    if (!Logic || !answer)
        throw std::runtime_error("there is nothing to read in it, or its logic is another one");
    const std::string& text = Logic->Character.LangCharacter; // without signs for the speech service
    // The base's Build is not called, as it would show the question and not the text to read.
    ShowQuestion->SetText(Utils::InItsOwnMarks(text.empty() ? answer->Option : text));
    StopMicroIphoneBtn->click.Set(Bind(this, &NewVideoReadFollowUI::OnStop));
    Read();
}

// Whoever leaves in the middle is no longer heard.
void NewVideoReadFollowUI::WhenDisabled()
{
    // Logic is still empty if the panel is disabled before its first Build.
    if (Logic && Logic->IsRecording) {
        Logic->CancelTimer();
        Logic->StopRecord(false);
    }
    VideoPanel::WhenDisabled();
}

Task<> NewVideoReadFollowUI::Read()
{
    IsCanCtrl = true; // nothing but the reading is asked
    OpenMicroIphone(false);
    co_await Delay(ReadingTime(*SimpleData));
    Logic->StartRecord();
    Logic->IsMuteVoice({}, int(WaitAnswerTime.count()), true);
    OpenMicroIphone(true);
    co_await Until([this] { return !Logic->IsRecording; });
    IsCanCtrl = false;
    OpenMicroIphone(false);
    const double end = Clock::Time() + 2;
    // The score is awaited for two seconds at most; then the report and the stars go ahead without
    // it, so a silent service cannot hold the film.
    co_await Until([this, end] { return Logic->IsXfResultBack() || Clock::Time() >= end; });
    Logic->SendReportData();
    co_await ShowStars();
}

void NewVideoReadFollowUI::OnStop()
{
    if (!Logic->CanBeHandedIn())
        return;
    Logic->CancelTimer();
    Logic->ResetData();
    Logic->RecordStopItAndSave();
}

void NewVideoReadFollowUI::OpenMicroIphone(bool isOpen)
{
    StopMicroIphoneBtn->interactable = isOpen;
    MicroIphoneNormal->SetShown(!isOpen);
    MicroIphonePlay->SetShown(isOpen);
}

}

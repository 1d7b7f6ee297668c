/*
 * What the questions inside a film share: the time to read, the way to their panel, the logic of a
 * single try, and the end of a panel. OpenInVideo sends an event in place of opening a screen. A
 * panel ends through ShowStars, whose closing event lets the film's screen go on.
 */
#include "questions/video/VideoPanel.h"

#include "foundation/Languages.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"
#include "resources/CoursePictures.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

FIELDS(VideoPanel, QSimpleBaseUI, ShowQuestion)
FIELDS(VideoSingleSelectLogic, CountingLogic)
ALSO_NAMED(VideoSingleSelectLogic, VideoHintLogic)

Seconds ReadingTime(const DataSimple& question)
{
    const Shared<OptionData> answer = question.GetAnswer();
    // An answer of 9 letters gives 3 s, one of 10 gives 5 s, and without an answer there is no
    // wait.
    return !answer ? 0s : Length(answer->Option) > 9 ? 5s : 3s;
}

void OpenInVideo(const std::string& panel, Shared<DataBase> question)
{
    Send(KiteEventName::OpenVideoUIQuestion, std::make_shared<OpenCourseEventParams>(panel, std::move(question)));
}

// ---- The logic

void VideoSingleSelectLogic::ResetCheckData()
{
    CountingLogic::ResetCheckData();
    // Else the choice of an earlier try could get into the next report.
    _curSelectOption = nullptr;
    _singleSelectReport = Make<SingleSelectReport>();
    _singleSelectReport->StartGame();
}

bool VideoSingleSelectLogic::CheckResult(Shared<OptionData> optionData)
{
    _curSelectOption = optionData;
    // No option means that the place itself was tapped, which is right.
    const bool isRight = Count(!optionData || optionData->IsAnswer);
    ReportData();
    return isRight;
}

// No answer gives 0 stars, a wrong one 1, a right one 3.
int VideoSingleSelectLogic::CalculateStarNum() { return !SelectNum ? 0 : _wrongNumber ? 1 : 3; }

void VideoSingleSelectLogic::ReportData()
{
    // A report that fails is only logged, so the pupil still gets the stars and the film goes on.
    try {
        _singleSelectReport->SetData(*CurrentData, *this);
        _singleSelectReport->AddSendData();
    } catch (const std::exception& problem) {
        QuillDebug::LogError(Format("an answer is not reported: {0}", problem.what()));
    }
}

std::string VideoSingleSelectLogic::GetReportPicPath()
{
    return _curSelectOption ? Utils::GetReportSpritePath(_curSelectOption->PicName) : "";
}

// ---- The screen

void VideoPanel::InitUI(Shared<QuillbayTemplate::DataBase> question)
{
    IsSetOrder = false;
    SetUseProgress(false);
    QSimpleBaseUI::InitUI(question);
}

void VideoPanel::Build() { ShowQuestion->SetText(Utils::InItsOwnMarks(SimpleData->Question)); }

Task<> VideoPanel::ShowStars()
{
    // An answer and the end of the time both call this; the first one wins, so the stars and the
    // event come once.
    if (std::exchange(ThisQIsOver, true))
        co_return;
    co_await OpenStarUi();
    Send(QuillEventName::VideoShowStarOver, std::make_shared<BaseEventParams>());
}

}

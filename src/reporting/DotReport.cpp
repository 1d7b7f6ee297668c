/*
 * Posts progress marks of a homework to the server as JSON and reports the homework done once the
 * last question's mark is accepted. InitData stores the launch parameters and the starting index;
 * ReportData then chooses the question number for each mark and starts the coroutine Post. Two
 * fields tie the marks together: startQNum tells which question counts as the first, and
 * _firstIsOverSend lets the finish mark through.
 */
#include "reporting/DotReport.h"

#include "engine/net/Http.h"
#include "foundation/events/KiteEventManager.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "reporting/ReportOutbox.h"
#include "reporting/ReportedLesson.h"
#include "server/ABHttpManager.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

struct DotReportData : Record {
    HAS_FIELDS
    std::string encodeParams;
    int appId = 0, questionNum = 0, platformType = 0, dotType = 0;
};
FIELDS(DotReportData, Record, encodeParams, appId, questionNum, platformType, dotType)

DotReport::DotReport()
{
    KiteEventManager& events = KiteEventManager::Instance();
    // The finish mark hangs on this handler, so the singleton must exist before GameOver is
    // raised.
    events.RegisterEventMessage(
        KiteEventName::GameOver, On(this, [this](EventParams) { ReportData(ReportType::finish); }));
    events.RegisterEventMessage(QuillEventName::UnloadOrvix, On(this, [this](EventParams) { Dispose(); }));
    QuillDebug::Log("DotReport----_reportURL=" + ServerUrlManager::DotReportUrl());
}

void DotReport::InitData(const std::string& encodeParams, int appid, int startQuestionNum)
{
    AppParams& launch = LessonData::instance().AppParams;
    launch.encodeParams = encodeParams;
    launch.appId = appid;
    Instance().startQNum = startQuestionNum;
}

// Goes on when the pupil leaves meanwhile.
static Task<> Post(ReportType reportType, DotReportData dot, std::string finishUrl)
{
    // Both dot and finishUrl are taken by value: they live in the coroutine's frame and are still
    // needed after the co_await, when ReportData has long returned.
    const std::string json = ToJson(dot);
    QuillDebug::Log(Format("打点数据发送-----{0}----{1}", dot.dotType, json));
    const auto answer = co_await Http::Post(ServerUrlManager::DotReportUrl(), json).Answered();
    // Three checks follow one another: the HTTP status, a readable body, and the code inside that
    // body. The done message goes out only when all three pass.
    if (answer->status != 200) {
        QuillDebug::Log(Format("打点数据上报失败...{0}", reportType));
        co_return;
    }
    const std::string text = answer->Text();
    const Shared<SerRespondData> read = SerRespondData::ReadAnswer(text);
    if (!read) {
        QuillDebug::Log(Format("打点数据上报---{0}--服务器返回为空:{1}", reportType, text));
    } else if (read->code != 200) {
        QuillDebug::Log(Format("打点数据上报--{0}--上报失败,server code :{1}", reportType, read->code));
    } else {
        QuillDebug::Log(Format("打点数据上报--{0}--上报成功:{1}", reportType, text));
        // Empty for every mark but the gameOver of the last question.
        if (finishUrl.empty())
            co_return;
        QuillDebug::Log("打点数据上报-------发送做完作业");
        ReportOutbox::instance().SendFinishDataToServer(finishUrl, dot.encodeParams);
    }
}

void DotReport::ReportData(ReportType reportType, int gameQuestionNum)
{
    const AppParams& launch = Launch();
    // Leaves before the switch, so startQNum and _firstIsOverSend do not change either.
    if (launch.courseType != CourseType::Homework || !RemoteConstants::dotOnOff)
        return;

    const ReportedLesson lesson = ReportedLesson::Now();
    DotReportData dot;
    dot.encodeParams = launch.encodeParams;
    dot.appId = launch.appId;
    // The current index is the default; some marks replace it below.
    dot.questionNum = lesson.NowIndex;
    dot.platformType = int(QuillbayConstant::QuillbayPlatform::ANDROID_SDK);
    dot.dotType = int(reportType);
    switch (reportType) {
    case ReportType::startDownLoad:
        dot.questionNum = startQNum;
        break;
    case ReportType::downLoadOver:
        // Sets the question that doFirstQuestionOver is compared with. If the download ends at
        // index 3, that mark is sent at index 3 and dropped at index 4.
        startQNum = lesson.NowIndex;
        break;
    case ReportType::doFirstQuestionOver:
        if (lesson.NowIndex != startQNum)
            return;
        // Set before the post starts, so finish does not depend on the server's answer.
        _firstIsOverSend = true;
        break;
    case ReportType::finish:
        // Needs the first question's mark beforehand and a lesson without skipped questions.
        if (!_firstIsOverSend || LessonData::instance().HasSkippedQuestions)
            return;
        dot.questionNum = -1;
        break;
    case ReportType::gamePlaying:
        dot.questionNum = gameQuestionNum;
        break;
    default:
        break;
    }
    // It is gameOver, not finish, that closes the homework.
    const bool isDone = reportType == ReportType::gameOver && lesson.IsLastQuestion;
    Post(reportType, std::move(dot), isDone ? ServerUrlManager::InitReportUrl().finishDataUrl : "");
}

}

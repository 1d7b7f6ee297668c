#include "reporting/DotReport.h"

#include "engine/net/Http.h"
#include "foundation/RemoteConstants.h"
#include "foundation/events/KiteEventManager.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "reporting/ReportedLesson.h"
#include "server/ABHttpManager.h"
#include "server/QuillDebug.h"
#include "server/ServerUrlManager.h"
#include "startup/LessonData.h"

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
    events.RegisterEventMessage(
        KiteEventName::GameOver, On(this, [this](EventParams) { ReportData(ReportType::finish); }));
    events.RegisterEventMessage(QuillEventName::UnloadOrvix, On(this, [this](EventParams) { Dispose(); }));
}

Task<> DotReport::ReportData(ReportType reportType, int gameQuestionNum)
{
    const AppParams& launch = LessonData::instance().AppParams;
    if (launch.courseType != CourseType::Homework || !RemoteConstants::dotOnOff)
        co_return;

    const int now = ReportedLesson::Now().NowIndex;
    int questionNum = now;
    switch (reportType) {
    case ReportType::startDownLoad:
        questionNum = startQNum;
        break;
    case ReportType::downLoadOver:
        startQNum = now;
        break;
    case ReportType::doFirstQuestionOver:
        if (now != startQNum)
            co_return;
        _firstIsOverSend = true;
        break;
    case ReportType::finish:
        if (!_firstIsOverSend)
            co_return;
        questionNum = -1;
        break;
    case ReportType::gamePlaying:
        questionNum = gameQuestionNum;
        break;
    default:
        break;
    }

    DotReportData dot;
    dot.encodeParams = launch.encodeParams;
    dot.appId = launch.appId;
    dot.questionNum = questionNum;
    dot.platformType = int(QuillbayConstant::QuillbayPlatform::ANDROID_SDK);
    dot.dotType = int(reportType);
    const std::string json = ToJson(dot);
    QuillDebug::Log(Format("打点数据发送-----{0}----{1}", dot.dotType, json));

    const auto answer = co_await Http::Post(ServerUrlManager::DotReportUrl(), json).Answered();
    if (answer->status != 200) {
        QuillDebug::Log(Format("打点数据上报失败...{0}", reportType));
        co_return;
    }
    const std::string text = answer->Text();
    const std::shared_ptr<SerRespondData> read = SerRespondData::ReadAnswer(text);
    if (!read) {
        QuillDebug::Log(Format("打点数据上报---{0}--服务器返回为空:{1}", reportType, text));
    } else if (read->code != 200) {
        QuillDebug::Log(Format("打点数据上报--{0}--上报失败,server code :{1}", reportType, read->code));
    } else {
        QuillDebug::Log(Format("打点数据上报--{0}--上报成功:{1}", reportType, text));
        if (reportType == ReportType::gameOver)
            SendFinishDataToServer(dot.encodeParams);
    }
}

Task<> DotReport::SendFinishDataToServer(std::string encodeParams)
{
    if (!ReportedLesson::Now().IsLastQuestion)
        co_return;
    QuillDebug::Log("打点数据上报-------发送做完作业");
    const auto answer = co_await Http::Send({ .url = ServerUrlManager::FinishDataUrl() + encodeParams,
                                                .method = "PUT",
                                                .body = encodeParams,
                                                .headers = { "Content-Type: application/json" } })
                            .Answered();
    const std::shared_ptr<SerRespondData> read
        = answer->status == 200 ? SerRespondData::ReadAnswer(answer->Text()) : nullptr;
    QuillDebug::LogWarning(read && read->code == 200 ? "打点数据----作业完成发送成功" : "打点数据----作业完成发送失败");
}

}

#include "reporting/Reporters.h"

#include "bundles/HomeWorkResDownLoadMgr.h"
#include "engine/core/Clock.h"
#include "foundation/DateTimeUtil.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "server/ABDownLoader.h"
#include "server/ServerUrlManager.h"
#include "speech/XVoice.h"

#include <cmath>

namespace QuillbayTemplate {

FIELDS(BaseErrorUpData, BaseRequestData, studentUserId, appVersion, sdkVersion, errMessage)
FIELDS(ErrorAssetUpData, BaseErrorUpData, serverUrl, errCode, lessonNo, encodeParams)
FIELDS(XfReportData, BaseRequestData, appId, encodeParams)
FIELDS(ECInfo, Record, appId, lessonNum, platformType, sdkVersion, appVersion, studentUserId, serialNumber,
    encodeParams, enterClassUseTime, courseType)
FIELDS(EnterClassInfoData, BaseRequestData, encodeParams, data, bizName)
FIELDS(LogReportData, BaseRequestData, appId, lessonNum, platformType, sdkVersion, appVersion, studentUserId,
    serialNumber, msg, encodeParams)

std::string ErrorReporter::ReportUrl() const { return ServerUrlManager::ServerUploadErrorUrl(); }
std::string XfReporter::ReportUrl() const { return ServerUrlManager::ServerUploadXfUrl(); }
std::string EnterClassInfoReport::ReportUrl() const { return ServerUrlManager::EnterClassInfoReportUrl(); }
std::string LogReporter::ReportUrl() const { return ServerUrlManager::ServerUploadLogUrl(); }

std::string ErrorAssetUpData::ToString() const
{
    return Format("studentUserId:{0},appVersion:{1},sdkVersion:{2},errMessage:{3},serverUrl:{4},errCode:{5}",
        studentUserId, appVersion, sdkVersion, errMessage.value_or(""), serverUrl.value_or(""), errCode.value_or(""));
}

void ErrorReporter::Fill(ErrorAssetUpData& data)
{
    const AppParams& launch = Launch();
    data.appVersion = launch.appVersion;
    data.studentUserId = launch.studentUserId;
    data.sdkVersion = LessonData::instance().GameConfig.Version;
    data.lessonNo = launch.serialNumber;
    data.encodeParams = launch.encodeParams;
}

void XfReporter::Fill(XfReportData& data)
{
    data.appId = Launch().appId;
    data.encodeParams = Launch().encodeParams;
}

template<class T>
static void SetLesson(T& data)
{
    const LessonData& lesson = LessonData::instance();
    data.appId = lesson.AppParams.appId;
    data.lessonNum = lesson.AppParams.serialNumber;
    data.platformType = lesson.PlatformType;
    data.sdkVersion = lesson.GameConfig.Version;
    data.appVersion = lesson.AppParams.appVersion;
    data.studentUserId = lesson.AppParams.studentUserId;
}

void EnterClassInfoReport::Fill(EnterClassInfoData& data)
{
    data.encodeParams = Launch().encodeParams;
    SetLesson(data.data);
    data.data.enterClassUseTime = std::trunc(Clock::RealTime() * 1000);
    data.data.courseType = int(Launch().courseType);
}

void EnterClassInfoReport::ReportSuccess(Shared<BaseRequestData> data)
{
    if (const auto sent = data.As<EnterClassInfoData>())
        QuillDebug::Log(Format("上报成功，进课用时：{0} ms", sent->data.enterClassUseTime));
}

void LogReporter::Fill(LogReportData& data)
{
    SetLesson(data);
    data.serialNumber = count++;
    data.encodeParams = Launch().encodeParams;
}

void LogReporter::ReportSuccess(Shared<BaseRequestData> data)
{
    if (const auto sent = data.As<LogReportData>())
        QuillDebug::Log(Format("Report->日志上报成功：{0} - {1}", sent->serialNumber, sent->msg));
}

static void Upload(const std::string& line)
{
    auto data = std::make_shared<LogReportData>();
    data->msg = line;
    ReportManager::instance().Report<LogReporter>(std::move(data));
}
[[maybe_unused]] static const auto uploader = QuillDebug::Upload = &Upload;

static void ReportMissing(const std::string& address, const std::string& message, std::optional<std::string> code)
{
    auto data = std::make_shared<ErrorAssetUpData>();
    data->serverUrl = address;
    data->errMessage = message;
    data->errCode = std::move(code);
    ReportManager::instance().Report<ErrorReporter>(std::move(data));
}
[[maybe_unused]] static const auto packagedReporter = ABDownLoader::ReportError
    = [](const AssetErrorData& error) { ReportMissing(error.serverUrl(), error.errMessage, error.errCode); };
[[maybe_unused]] static const auto streamedReporter = HomeWorkResDownLoadMgr::ReportError
    = [](const std::string& address, const std::string& message) { ReportMissing(address, message, {}); };

static void ReportSpeechService()
{
    if (!ServerUrlManager::ServerUploadXfUrl().empty()) // else nobody wants reports
        ReportManager::instance().Report<XfReporter>();
}
[[maybe_unused]] static const auto speechReporter = XVoice::ReportUse = &ReportSpeechService;

void ReportEnterClassInfo()
{
    EnterClassInfoReport::EnterClassTime = Clock::Now();
    QuillDebug::Log(Format("上报进课信息... {0}", Utils::ToIsoString(Clock::Now())));
    ReportManager::instance().Report<EnterClassInfoReport>();
}

}

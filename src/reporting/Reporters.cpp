#include "reporting/Reporters.h"

#include "download/ResConfigData.h"
#include "engine/core/Clock.h"
#include "server/QuillDebug.h"
#include "server/ServerUrlManager.h"
#include "startup/LessonData.h"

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

void ErrorReporter::Fill(ErrorAssetUpData& data)
{
    const AppParams& launch = LessonData::instance().AppParams;
    data.appVersion = launch.appVersion;
    data.studentUserId = launch.studentUserId;
    data.sdkVersion = LessonData::instance().GameConfig.Version;
    data.lessonNo = launch.serialNumber;
    data.encodeParams = launch.encodeParams;
}

void XfReporter::Fill(XfReportData& data)
{
    data.appId = LessonData::instance().AppParams.appId;
    data.encodeParams = LessonData::instance().AppParams.encodeParams;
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
    data.encodeParams = LessonData::instance().AppParams.encodeParams;
    SetLesson(data.data);
    data.data.enterClassUseTime = std::trunc(Clock::RealTime() * 1000);
    data.data.courseType = int(LessonData::instance().AppParams.courseType);
}

void EnterClassInfoReport::ReportSuccess(std::shared_ptr<BaseRequestData> data)
{
    if (const auto sent = std::dynamic_pointer_cast<EnterClassInfoData>(data))
        QuillDebug::Log(Format("上报成功，进课用时：{0} ms", sent->data.enterClassUseTime));
}

void LogReporter::Fill(LogReportData& data)
{
    SetLesson(data);
    data.serialNumber = count++;
    data.encodeParams = LessonData::instance().AppParams.encodeParams;
}

void LogReporter::ReportSuccess(std::shared_ptr<BaseRequestData> data)
{
    if (const auto sent = std::dynamic_pointer_cast<LogReportData>(data))
        QuillDebug::Log(Format("Report->日志上报成功：{0} - {1}", sent->serialNumber, sent->msg));
}

static void Upload(const std::string& line)
{
    auto data = std::make_shared<LogReportData>();
    data->msg = line;
    ReportManager::instance().Report<LogReporter>(std::move(data));
}
[[maybe_unused]] static const auto uploader = QuillDebug::Upload = &Upload;

std::string AssetErrorData::serverUrl() const { return resConfig->DownUrl(); }
std::string AssetErrorData::ToString() const
{
    return Format("第{0}次下载失败,name:{1},errmessage:{2},errcode:{3},下载地址:{4}", resConfig->tryLoadCount,
        resConfig->ResName, errMessage, errCode, serverUrl());
}

}

#pragma once
#include "reporting/ReportManager.h"

namespace QuillbayTemplate {

// Something could not be loaded.
struct BaseErrorUpData : BaseRequestData {
    HAS_FIELDS
    int64_t studentUserId = 0;
    std::string appVersion, sdkVersion;
    std::optional<std::string> errMessage;
};
struct ErrorAssetUpData : BaseErrorUpData {
    HAS_FIELDS
    std::optional<std::string> serverUrl, errCode;
    int lessonNo = 0;
    std::string encodeParams;

    std::string ToString() const;
};
class ErrorReporter : public ReporterOf<ErrorAssetUpData> {
    std::string ReportUrl() const override;
    void Fill(ErrorAssetUpData& data) override;
};

// The speech service on the web was used.
struct XfReportData : BaseRequestData {
    HAS_FIELDS
    int appId = 0;
    std::string encodeParams;
};
class XfReporter : public ReporterOf<XfReportData> {
    std::string ReportUrl() const override;
    void Fill(XfReportData& data) override;
};

// How long it took until the lesson began.
struct ECInfo : Record {
    HAS_FIELDS
    int appId = 0, lessonNum = 0, platformType = 0;
    std::string sdkVersion, appVersion;
    int64_t studentUserId = 0;
    int serialNumber = 0; // not used
    std::optional<std::string> encodeParams; // not used: it stands outside
    double enterClassUseTime = 0; // in milliseconds, since the program started
    int courseType = 0;
};
struct EnterClassInfoData : BaseRequestData {
    HAS_FIELDS
    std::string encodeParams;
    ECInfo data;
    std::string bizName = "enterClassUseTime";
};
class EnterClassInfoReport : public ReporterOf<EnterClassInfoData> {
public:
    static inline std::chrono::system_clock::time_point LaunchTime, EnterClassTime;

private:
    std::string ReportUrl() const override;
    void Fill(EnterClassInfoData& data) override;
    void ReportSuccess(Shared<BaseRequestData> data) override;
};

// A line of the log.
struct LogReportData : BaseRequestData {
    HAS_FIELDS
    int appId = 0, lessonNum = 0, platformType = 0;
    std::string sdkVersion, appVersion;
    int64_t studentUserId = 0;
    int serialNumber = 0; // of the line
    std::string msg;
    std::string encodeParams;
};
class LogReporter : public ReporterOf<LogReportData> {
    std::string ReportUrl() const override;
    void Fill(LogReportData& data) override;
    void ReportSuccess(Shared<BaseRequestData> data) override;

    int count = 0;
};

void ReportEnterClassInfo(); // the lesson begins

}

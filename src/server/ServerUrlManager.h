#pragma once
#include <string>

namespace QuillbayTemplate {

struct ReqLessonData;

// The address of everything that we reach, worked out anew each time from the launch's environment and the game
// configuration.
namespace ServerUrlManager {

// Each server: the record that holds its addresses, and its address while we develop (also when no environment is set),
// on the stage, for everybody, and in the new development environment.
#define SERVERS(DO)                                                                                                    \
    DO(EnvServerDownUrl, SdkServerConfig, down_develop_url, down_stage_url, down_release_url, down_Newdevelop_url)     \
    DO(EnvServerUpUrl, SdkServerConfig, up_develop_url, up_stage_url, up_release_url, up_Newdevelop_url)               \
    DO(EnvServerH5Url, SdkServerConfig, h5_develop_url, h5_stage_url, h5_release_url, h5_develop_url)                  \
    DO(EnvServerH5L2Url, SdkServerConfig, homework_develop_url, homework_stage_url, homework_release_url,              \
        homework_develop_url)                                                                                          \
    DO(EnvPreviewQuestionUrl, SdkServerConfig, preview_develop_url, preview_stage_url, preview_release_url,            \
        preview_Newdevelop_url)                                                                                        \
    DO(EnvClassInQuestionUrl, SdkServerConfig, down_develop_url, preview_stage_url, preview_release_url,               \
        down_Newdevelop_url)                                                                                           \
    DO(EnvServerUpReportUrl, SdkReportConfig, develop_url, stage_url, release_url, newdevelop_url)                     \
    DO(EnvPreviewReportUrl, SdkReportConfig, develop_preview_url, stage_url, release_preview_url, newdevelop_url)      \
    DO(EnvClassInReportUrl, SdkReportConfig, develop_classin_url, stage_classin_url, release_classin_url,              \
        newdevelop_url)                                                                                                \
    DO(EnvEvaReportUrl, SdkReportConfig, develop_Eva_url, stage_Eva_url, release_Eva_url, Newdevelop_Eva_url)          \
    DO(EnvEvaUnitOverUpReportUrl, SdkReportConfig, develop_eva_unit_url, stage_eva_unit_url, release_eva_unit_url,     \
        newDevelop_eva_unit_url)

// What they are asked for: the server, and the path there.
#define ENDPOINTS(DO)                                                                                                  \
    DO(ServerConfigUrl, EnvServerDownUrl, config.SdkServerConfig.config_api)                                           \
    DO(ServerCheckUpdateUrl, EnvServerDownUrl, config.SdkServerConfig.checkupdate_api)                                 \
    DO(QuestionDataUrl, EnvClassInQuestionUrl, "/contentManager/question/data/query")                                  \
    DO(HomeWorkDataUrl, EnvServerDownUrl, "/contentManager/question/data/query")                                       \
    DO(ServerUploadErrorUrl, EnvServerDownUrl, config.SdkServerConfig.upload_error_api)                                \
    DO(ServerUploadLogUrl, EnvNewDevelopServerUpReportUrl, config.SdkReportConfig.log_upload)                          \
    DO(ServerUploadXfUrl, EnvNewDevelopServerUpReportUrl, config.SdkReportConfig.xf_upload)                            \
    DO(DotReportUrl, EnvNewDevelopServerUpReportUrl, config.SdkReportConfig.dot_api)                                   \
    DO(EnterClassInfoReportUrl, EnvNewDevelopServerUpReportUrl, "/homeworkUserLog/buried/point/add")                   \
    DO(EnvJumpQuestionReportFullUrl, EnvNewDevelopServerUpReportUrl, "/homeworkUserLog/buried/point/add")              \
    DO(EnvQuestionReportFullUrl, EnvServerUpReportUrl, "/report/question/answer/data")                                 \
    DO(EnvXfQuestionReportFullUrl, EnvServerUpReportUrl, "/report/voice/test/connection/data")                         \
    DO(EvaOverReportFullUrl, EnvServerUpReportUrl, "/evaluation/finish")                                               \
    DO(EvaUnitOverReportFullUrl, EnvEvaReportUrl, config.SdkReportConfig.eva_unit_api)                                 \
    DO(EnvEvaReportFullUrl, EnvEvaReportUrl, config.SdkReportConfig.Eva_api)                                           \
    DO(EnvClassInReportFullUrl, EnvClassInReportUrl, config.SdkReportConfig.classin_api)                               \
    DO(EnvPreviewReportFullUrl, EnvPreviewReportUrl, config.SdkReportConfig.preview_report_api)

#define DECLARE(name, ...) std::string name();
SERVERS(DECLARE)
ENDPOINTS(DECLARE)
#undef DECLARE

std::string EnvNewDevelopServerUpReportUrl(); // without the homework's own part
std::string EnvServerUpReportApi();
std::string StreamServerH5Url();
std::string LiveReportUrl(); // the same in every environment

// Where the records of the lesson's course type go, and the notice that a homework is done, which appends its pupil.
struct ReportUrls {
    std::string reportDataUrl, finishDataUrl;
};
ReportUrls InitReportUrl();

// The host's parameters come ready for an address. Only what would end them there is escaped.
std::string EscapeParams(const std::string& encodeParams);

inline std::string ReqCheckUpdateUrl() { return ServerCheckUpdateUrl(); }
std::string ReqConAndRecUrl(const ReqLessonData& reqLessonData);

}

}

#include "server/ServerUrlManager.h"

#include "engine/net/Address.h"
#include "launch/LessonData.h"
#include "launch/ReqLessonData.h"

namespace QuillbayTemplate::ServerUrlManager {

static const GameConfig& Config() { return LessonData::instance().GameConfig; }

template<class T>
static const T& Pick(const T& develop, const T& stage, const T& release, const T& newDevelop)
{
    switch (Launch().envType) {
    case EnvType::Stage:
        return stage;
    case EnvType::Release:
        return release;
    case EnvType::NewDevelop:
        return newDevelop;
    default:
        return develop;
    }
}

#define SERVER(name, record, develop, stage, release, newDevelop)                                                      \
    std::string name()                                                                                                 \
    {                                                                                                                  \
        const auto& addresses = Config().record;                                                                       \
        return Pick(addresses.develop, addresses.stage, addresses.release, addresses.newDevelop);                      \
    }
SERVERS(SERVER)
#undef SERVER

// Without the server there is no address, so that callers need not look at its parts.
static std::string At(const std::string& server, const std::string& path)
{
    return server.empty() ? server : server + path;
}

#define ENDPOINT(name, server, path)                                                                                   \
    std::string name()                                                                                                 \
    {                                                                                                                  \
        [[maybe_unused]] const GameConfig& config = Config();                                                          \
        return At(server(), path);                                                                                     \
    }
ENDPOINTS(ENDPOINT)
#undef ENDPOINT

std::string EnvNewDevelopServerUpReportUrl()
{
    const std::string address = EnvServerUpReportUrl();
    return Launch().envType == EnvType::NewDevelop ? Replace(address, "/orvixhomework", "") : address;
}

std::string EnvServerUpReportApi()
{
    const SDKReportConfig& config = Config().SdkReportConfig;
    return Launch().courseType == CourseType::Preview ? config.pre_report_api : config.report_api;
}

std::string StreamServerH5Url()
{
    const SDKServerConfig& config = Config().SdkServerConfig;
    return Launch().envType == EnvType::Release ? At(config.cdn_release_url, "/teach/pro/OrvixHomeWork/index.html")
                                                : At(config.cdn_test_url, "/teach/dev/OrvixHomeWork/");
}

std::string LiveReportUrl() { return At(Config().SdkReportConfig.kidlive_url, "/kidlive/student/data"); }

static std::string AppUrl(const std::string& api)
{
    return At(EnvServerUpReportUrl(), Format("/{0}{1}", Launch().appId, api));
}

static std::string ReportDataUrl()
{
    switch (Launch().courseType) {
    case CourseType::Evaluation:
        return EnvEvaReportFullUrl();
    case CourseType::ClassIn:
        return EnvClassInReportFullUrl();
    default:
        return AppUrl(EnvServerUpReportApi());
    }
}

ReportUrls InitReportUrl() { return { ReportDataUrl(), AppUrl(Config().SdkReportConfig.finish_api) }; }

std::string EscapeParams(const std::string& encodeParams)
{
    return Replace(Replace(Replace(encodeParams, "#", "%23"), "&", "%26"), "?", "%3F");
}

std::string ReqConAndRecUrl(const ReqLessonData& data)
{
    // The servers take our own version for both.
    return At(ServerConfigUrl(),
        Format("?appId={0}&platformType={1}&appVersion={2}&studentUserId={3}&serialNumber={4}&questionNum={5}"
               "&sdkVersion={2}&encodeParams={6}&courseType={7}&model={8}"
               "&useSdkVersion=true&useNewConfig=true&speechRecOnOff=true",
            data.appId, data.platformType, EscapeValue(data.sdkVersion), data.studentUserId, data.serialNumber,
            data.questionNum, EscapeParams(data.encodeParams), data.courseType, EscapeValue(data.model)));
}

}

#include "bundles/BundleResManager.h"
#include "bundles/HomeWorkResDownLoadMgr.h"
#include "bundles/WebGLBundleManager.h"
#include "data/ResLessonData.h"
#include "launch/ReqLessonData.h"
#include "launch/SDKReportData.h"
#include "reporting/DotReport.h"
#include "server/ABHttpManager.h"
#include "server/ServerUrlManager.h"
#include "speech/XVoice.h"
#include "startup/StartupStates.h"

namespace QuillbayTemplate {

// The server knows the lesson's language, and may tune this run.
static void Apply(int langType, const Shared<SdkGameRunConfig>& settings)
{
    LessonData& lesson = LessonData::instance();
    QuillDebug::Log(Format("ReqLessonDataState set BusinessLanguage: {0}", langType));
    const auto language = LessonData::Language(langType);
    if (std::exchange(lesson.BusinessLanguage, language) != language)
        LangManager::instance().LoadLangConfig();
    RemoteConstants::RemoteConfig(settings);
    if (settings && settings->speechRecOnOff)
        XVoice::UseXsRemoteConfig = *settings->speechRecOnOff;
}

// ---- Streamed: questions and their files, one by one

static Task<bool> FetchStreamedConfig()
{
    KiteResManager::Install(Make<WebGLBundleManager>());
    HomeWorkResDownLoadMgr::Install(Make<HomeWorkResDownLoadMgr>());
    const Ptr<HomeWorkResDownLoadMgr> downloads = HomeWorkResDownLoadMgr::Instance();
    try {
        co_return co_await downloads->StartDownLoadConfig(
            On(downloads.Get(), [](Shared<ResConfig> file, int progress, int total) {
                QuillDebug::Log(Format("{0}--{1} / {2}", file->FileName, progress, total));
            }));
    } catch (const std::exception& error) {
        QuillDebug::LogError(error.what());
    }
    co_return false;
}

static Task<bool> HasStreamedLesson()
{
    if (!co_await FetchStreamedConfig()) {
        QuillDebug::LogError("请求线上化课程配置数据失败！");
        co_return false;
    }
    const Shared<QuillAIContainer> lesson = RemoteDataMgr::instance().QuillAiContainer;
    const bool isWhole = lesson && !lesson->WorkList.empty();
    if (!isWhole)
        QuillDebug::LogError("线上化课程配置缺少关键数据！");
    co_return isWhole;
}

static Shared<HomeRemoteData> StreamedConfig()
{
    return ReadRecord<HomeRemoteData>(KiteResManager::Instance()->LoadConfig("RemoteDataConfig"), "RemoteDataConfig");
}

static bool ReadStreamed()
{
    const Shared<HomeRemoteData> read = StreamedConfig();
    if (!read)
        return false;
    LessonData::instance().RemoteLessonData = read;
    Apply(read->langType, read->resourcesFrontConfig);
    return true;
}

// ---- Preset packages

static ReqLessonData Request()
{
    const LessonData& lesson = LessonData::instance();
    const AppParams& launch = lesson.AppParams;
    return { .appId = launch.appId,
        .platformType = lesson.PlatformType,
        .appVersion = launch.appVersion,
        .studentUserId = launch.studentUserId,
        .serialNumber = launch.serialNumber,
        .lessonId = launch.lessonID,
        .sdkVersion = lesson.GameConfig.Version,
        .encodeParams = launch.encodeParams,
        .courseType = int(launch.courseType),
        .model = DeviceInfo().deviceModel };
}

static Task<bool> RequestPackages()
{
    KiteResManager::Install(Make<BundleResManager>());
    const std::string address = ServerUrlManager::ReqConAndRecUrl(Request());
    QuillDebug::LogNet("课程配置服务器地址：" + address);
    const Shared<SerRespondData> answer = co_await ABHttpManager::GetDataByServer(address);
    const Shared<ResLessonData> found
        = answer && answer->HasData() ? ReadRecord<ResLessonData>(answer->data.text, "the lesson's packages") : nullptr;
    if (!found || found->configResources.empty()) {
        QuillDebug::LogErrorNet("拉取课程配置失败！");
        co_return false;
    }
    LessonData& lesson = LessonData::instance();
    lesson.ResLessonData = found;
    if (const std::optional<int> number = found->configResources[0]->serialNumber) {
        const int asked = std::exchange(lesson.AppParams.serialNumber, *number);
        QuillDebug::LogNet(Format("课程号：client:{0},server:{1}", asked, *number));
    }
    Apply(found->langType, found->resourcesFrontConfig);
    co_return true;
}

// ----

Task<bool> ReqLessonDataState::Run()
{
    ShowStatus(LMap::PULL_LESSON_DATA);
    const bool isStreamed = co_await HasStreamedLesson();
    LessonData& lesson = LessonData::instance();
    lesson.CurrentClassType = isStreamed && ReadStreamed() ? ClassType::Stream : ClassType::PresetBundle;
    QuillDebug::Log(Format("检测是否使用流数据模式-{0}", lesson.CurrentClassType));
    if (lesson.CurrentClassType == ClassType::PresetBundle && !co_await RequestPackages()) {
        QuillDebug::LogError("获取配置失败，无法进课！");
        Fail(ClassErrorStatus::ERR_TIP_LESSON_DATA_FAIL);
        co_return false;
    }
    QuillDebug::Log(Format("离线评测工具开关:{0}", XVoice::UseXsRemoteConfig));
    DotReport::Instance().ReportData(ReportType::startDownLoad);
    co_return true;
}

Task<bool> CheckClassTypeState::Run()
{
    ClassType& type = LessonData::instance().CurrentClassType;
    type = ClassType::PresetBundle;
    if (!co_await FetchStreamedConfig()) {
        QuillDebug::LogErrorNet("请求课程配置失败！");
    } else if (const Shared<HomeRemoteData> read = StreamedConfig(); read && !read->questionDataResources.empty()) {
        type = ClassType::Stream;
    } else {
        QuillDebug::LogErrorNet("拉取课程配置失败！");
    }
    if (IsCurrent())
        sm.lock()->ChangeState<InitState>();
    co_return false;
}

}

#include "startup/LessonStart.h"

#include "app/AppResponse.h"
#include "bundles/BundleResManager.h"
#include "bundles/BundleUtils.h"
#include "engine/core/Log.h"
#include "engine/graphics/Window.h"
#include "engine/host/Host.h"
#include "engine/scene/Scenes.h"
#include "lesson/EvaluationMgr.h"
#include "reporting/DataReportManager.h"
#include "resources/LangManager.h"
#include "screens/stack/UIBaseManager.h"
#include "server/FPBundleConfigData.h"
#include "server/ServerUrlManager.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

FIELDS(LessonStart, QuillbayStart)

void PackagedLesson::Init()
{
    InitGameStartIndex(Launch().questionNum);
    LogicMainMng::Init();
}

static std::string LessonName() { return Files::Stem(LessonData::instance().LessonConfigName()); }

static std::string LessonText() // empty when there is none
{
    const Ptr<BaseUI> screens = UIBaseManager::Instance();
    AssetBundleLoader& packages = AssetBundleLoader::instance();
    const Ptr<TextAsset> lesson = packages.LoadAssetInBundle<TextAsset>(screens, "Configs/" + LessonName());
    const std::string text = lesson ? lesson->text : "";
    packages.UnUseAssetByBaseUI(screens, LessonName());
    return text;
}

Task<> PackagedLesson::LoadData()
{
    if (Launch().courseType == CourseType::Evaluation)
        co_return co_await LogicMainMng::LoadData();
    const std::string text = LessonText();
    if (text.empty())
        Log::Error("there is no lesson " + LessonName());
    else
        SetAiContainer(ConfigParse::ParseJson(text, LessonName()));
}

// What a host app and the servers tell when they start the player.
static void FillLessonData()
{
    LessonData& lesson = LessonData::instance();
    AppParams& launch = lesson.AppParams;
    if (launch.envType == EnvType())
        launch.envType = EnvType::Release;
    const std::string config = BundleUtils::ReadFileFromStreamAsset(LessonConst::GameconfigName);
    if (!config.empty())
        FromJson(lesson.GameConfig, config, LessonConst::GameconfigName);
    lesson.FpBundleConfigData
        = ReadRecord<FPBundleConfigData>(BundleUtils::ReadFileFromStreamAssetBundle(LessonConst::FPBundleConfig));
    lesson.CurrentClassType = ClassType::PresetBundle;
    launch.courseType = CourseType::Homework;
    if (!launch.serialNumber)
        launch.serialNumber = 1;
    launch.IsPreView |= ServerUrlManager::EnvServerUpReportUrl().empty(); // nobody wants reports
}

Task<> LessonStart::Init()
{
    FillLessonData();
    LangManager::instance().LoadLangConfig();
    KiteResManager::Install(Make<BundleResManager>());
    if (EvaluationMgr::instance().SetDataConfig(LessonText()))
        LessonData::instance().AppParams.courseType = CourseType::Evaluation;
    LogicMng::Install(Make<PackagedLesson>());
    DataReportManager::Instance().Init();
    co_await QuillbayStart::Init();
    co_await NextFrame(); // the screens' manager is ready
    LogicMng::Instance()->StartFirstQuestion();
}

// ---- The program

static void Start(const std::string& launchParameters)
{
    if (!Window::Open("Courseware", true))
        throw std::runtime_error("there is nothing to draw on");
    Scenes::SetList({ "Scenes/Lesson" });
    Scenes::Load(0);
    if (!launchParameters.empty())
        Scenes::Find<AppResponse>()->RecesiveAppMsg(launchParameters);
}

static void End()
{
    LogicMng::Install(nullptr);
    KiteResManager::Install(nullptr);
    KiteEventManager::Instance().UnRegisterAllEvent();
    GearLib::Slot::DisposeAll();
    XVoice::Clear();
}

static const Host::Entry entry(&Start, &End);

}

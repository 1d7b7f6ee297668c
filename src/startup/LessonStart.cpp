#include "startup/LessonStart.h"

#include "bundles/BundleResManager.h"
#include "engine/core/Log.h"
#include "launch/LessonData.h"
#include "launch/RemoteConstants.h"
#include "reporting/DataReportManager.h"
#include "resources/LangManager.h"
#include "screens/stack/UIBaseManager.h"
#include "server/ServerUrlManager.h"
#include "startup/PackagedConfig.h"

namespace QuillbayTemplate {

FIELDS(LessonStart, QuillbayStart)

Task<> PackagedLesson::LoadData()
{
    const std::string name = Files::Stem(LessonData::instance().LessonConfigName());
    const Ptr<BaseUI> screens = UIBaseManager::Instance();
    AssetBundleLoader& packages = AssetBundleLoader::instance();
    if (const Ptr<TextAsset> lesson = packages.LoadAssetInBundle<TextAsset>(screens, "Configs/" + name))
        SetAiContainer(ConfigParse::ParseJson(lesson->text, name));
    else
        Log::Error("there is no lesson " + name);
    packages.UnUseAssetByBaseUI(screens, name);
    co_return;
}

// What a host app and the servers tell when they start the player.
static void FillLessonData()
{
    PackagedConfig::Load();
    LessonData& lesson = LessonData::instance();
    AppParams& launch = lesson.AppParams;
    if (launch.envType == EnvType())
        launch.envType = EnvType::Release;
    lesson.CurrentClassType = ClassType::PresetBundle;
    launch.courseType = CourseType::Homework;
    if (!launch.serialNumber)
        launch.serialNumber = 1;
    RemoteConstants::xfVoiceOnOff = lesson.GameConfig.SpeechConfig.HasWebSocket(); // no server switches it on
    launch.IsPreView |= ServerUrlManager::EnvServerUpReportUrl().empty(); // nobody wants reports
}

Task<> LessonStart::Init()
{
    FillLessonData();
    LangManager::instance().LoadLangConfig();
    KiteResManager::Install(Make<BundleResManager>());
    LogicMng::Install(Make<PackagedLesson>());
    DataReportManager::Instance().Init();
    co_await QuillbayStart::Init();
    co_await NextFrame(); // the screens' manager is ready
    LogicMng::Instance()->StartFirstQuestion();
}

}

#include "startup/LessonStart.h"

#include "bundles/BundleResManager.h"
#include "engine/core/Log.h"
#include "launch/LessonData.h"
#include "launch/RemoteConstants.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "reporting/DataReportManager.h"
#include "resources/LangManager.h"
#include "screens/stack/UIBaseManager.h"
#include "server/ServerUrlManager.h"
#include "startup/CommonToolUI.h"
#include "startup/PackagedConfig.h"

namespace QuillbayTemplate {

FIELDS(LessonStart, QuillbayStart)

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
        co_return co_await LogicMng::LoadData();
    const std::string text = LessonText();
    if (text.empty()) {
        Log::Error("there is no lesson " + LessonName());
        co_return;
    }
    SetAiContainer(ConfigParse::ParseJson(text, LessonName()));
    if (AiContainerData()->langType) {
        LessonData::instance().BusinessLanguage = *AiContainerData()->langType;
        LangManager::instance().LoadLangConfig();
    }
}

// What a host app and the servers tell when they start the player.
static void FillLessonData()
{
    PackagedConfig::Load();
    LessonData& lesson = LessonData::instance();
    AppParams& launch = lesson.AppParams;
    // A launch that names no environment is in development, unless only everybody's server is known, or none.
    if (launch.envType == EnvType() && ServerUrlManager::EnvServerUpReportUrl().empty())
        launch.envType = EnvType::Release;
    lesson.CurrentClassType = ClassType::PresetBundle;
    if (launch.courseType != CourseType::ClassIn && launch.courseType != CourseType::Preview)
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
    if (EvaluationMgr::instance().SetDataConfig(LessonText(), LessonName())) { // else it is a lesson like most
        LessonData::instance().AppParams.courseType = CourseType::Evaluation;
        LangManager::instance().LoadLangConfig();
    }
    LogicMng::Install(Make<PackagedLesson>());
    DataReportManager::Instance().Init();
    co_await QuillbayStart::Init();
    CommonToolUI::Instance()->InitUI();
    co_await NextFrame(); // the screens' manager is ready
    LogicMng::Instance()->StartLesson();
}

}

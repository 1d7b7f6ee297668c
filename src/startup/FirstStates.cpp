/*
 * Prepares the device and the module step by step: unpacks the speech tool, reads the packaged
 * config, installs the managers, waits for the host's data, clears stale files and opens the first
 * screens. The steps share their state through LessonData, the installed managers and the start-up
 * context, so their order matters: the check of stored files needs the version, language and
 * lesson names, and the screens need the resource manager. Only PreloadConfigState can return
 * false.
 */
#include "bundles/ABUtils.h"
#include "bundles/BundleResManager.h"
#include "bundles/BundleUtils.h"
#include "engine/storage/Archive.h"
#include "foundation/UIName.h"
#include "launch/TaskCancelManager.h"
#include "server/StreamAssets.h"
#include "speech/SpeechRecoUtils.h"
#include "speech/XVoice.h"
#include "startup/CommonToolUI.h"
#include "startup/InClassErrorManager.h"
#include "startup/LoadingUI.h"
#include "startup/LogicSDKMng.h"
#include "startup/PackagedConfig.h"
#include "startup/PatchUtils.h"
#include "startup/StartupStates.h"

// The steps before the first request.
namespace QuillbayTemplate {

// ---- What the player carries

static void UnpackSpeechTool()
{
    using namespace SpeechRecoUtils;
    QuillDebug::Log("把离线包拷贝到沙盒中");
    const std::string archive = PersistentXsSdkPath();
    QuillTool::CopyFileFromStreamAsset(StreamXsSdkPath(), archive);
    // A player that carries no tool leaves no archive here, and the start-up goes on without one.
    if (!Files::Exists(archive))
        return;
    ArchiveReader(archive).Unpack(RootPath());
    // Once unpacked, the archive would only take up space.
    Files::Delete(archive);
}

Task<bool> MoveStreamingAssetState::Run()
{
    // The stored config marks a tool as present. Unpacking regardless could put the carried tool
    // over a newer one that LoadSpeechSdkState has fetched.
    if (SpeechRecoUtils::ReadConfig())
        QuillDebug::Log("已存在离线包！");
    else
        UnpackSpeechTool();
    // After the unpacking, so that a tool just put there is found. XsVoice hands this path over
    // when it is set up.
    XVoice::OffLineResourcePath = SpeechRecoUtils::SpeechSDKPath();
    QuillDebug::Log("离线评测工具路径：" + XVoice::OffLineResourcePath);
    co_return true;
}

Task<bool> PreloadConfigState::Run()
{
    if (!PackagedConfig::Load()) {
        QuillDebug::LogError("读取配置文件失败！");
        co_return false;
    }
    const LessonData& lesson = LessonData::instance();
    QuillDebug::LogNet("读取配置文件成功,当前SDK版本号：" + lesson.GameConfig.Version);
    QuillDebug::LogNet(Format("读取语言配置，type:{0}", lesson.BusinessLanguage));
    LangManager::instance().LoadLangConfig();
    co_return true;
}

// ---- The lesson's managers

Task<bool> InitState::Run()
{
    // OpenInitUiState loads its prefabs through this manager, so it must be installed by then.
    KiteResManager::Install(Make<BundleResManager>());
    LogicMng::Install(Make<LogicSDKMng>());
    InClassErrorManager::instance().Init();
    TaskCancelManager::instance().Init();

    // The lesson data comes from the host in its own time. If it is already there, the step does
    // not wait at all; otherwise the token from TaskCancelManager can end the wait, which is why
    // that is set up first.
    const auto isLaunched = [] { return LessonData::instance().ReceiveAppDataOver; };
    if (!isLaunched())
        co_await Until(isLaunched, TaskCancelManager::instance().Ct());
    co_return true;
}

// ---- What is stored

// Before lessons lay in a folder of their course type.
static void DeleteOldLessons()
{
    for (const std::string& folder : Files::FoldersIn(ABUtils::RootPath())) {
        const std::string name = Files::Name(folder);
        // The words count anywhere in the name and in any case: "CommonRes" and "old_Lesson_3" are
        // deleted, "english" stays.
        if (Contains(name, "common", Case::Ignored) || Contains(name, "lesson", Case::Ignored))
            Files::Delete(folder);
    }
}

static void CheckLesson()
{
    QuillDebug::Log("检测本地文件是否有效");
    const LessonData& lesson = LessonData::instance();
    const std::string folder = ABUtils::LocalLessonPath();
    const std::string list = ABUtils::LocalResourceConfigPath(lesson.CourseName(), lesson.ResourceConfigName());
    // One failed check or one file marked as badly downloaded is enough to drop the whole lesson
    // folder, so that it is fetched afresh instead of being mended.
    if (!BundleUtils::CheckResourceConfig(folder, list, lesson.GameConfig.Version)
        || BundleUtils::HasDownLoadErrFile(folder)) {
        QuillDebug::LogNet("当前课程资源有问题，重新下载！");
        Files::Delete(folder);
    }
    // What an interrupted download left behind goes in either case, also when the lesson itself is
    // in order.
    Files::Delete(ABUtils::LocalLessonTempPath(lesson.CourseName()));
}

static void CheckPatches()
{
    const std::string& version = LessonData::instance().GameConfig.Version;
    PatchUtils::DelOtherVersionPatch(version);
    PatchUtils::CheckDownFailPatch(version);
    PatchUtils::DelTempPath(version);
}

static void CheckSpeechTool()
{
    const Shared<SpeechRecConfigData> tool = SpeechRecoUtils::ReadConfig();
    // Also false when no config can be read. Files without one, say from an unpacking cut short,
    // are then deleted as well; the log speaks only of a wrong language.
    const bool fits = tool && tool->langType == int(LessonData::instance().BusinessLanguage);
    if (tool && !fits)
        QuillDebug::Log("本地离线包语言类型和当前课的语言类型不一致，删除本地离线包！");
    if (!fits)
        SpeechRecoUtils::DelLocal();
    SpeechRecoUtils::DelTemp();
}

Task<bool> CheckLocalResState::Run()
{
    DeleteOldLessons();
    CheckLesson();
    CheckPatches();
    CheckSpeechTool();
    co_return true;
}

// ---- The screens

template<class Screen>
static Ptr<Screen> Open(const char* name, const Ptr<Node>& parent)
{
    // Null when the prefab cannot be loaded, so callers have to test the screen they get.
    const Ptr<Node> original = KiteResManager::Instance()->LoadUiPrefab(name);
    return original ? original->Clone(parent.Get())->Get<Screen>() : nullptr;
}

Task<bool> OpenInitUiState::Run()
{
    // Start-up goes on without this screen if it cannot be opened.
    if (const Ptr<CommonToolUI> tools
        = Open<CommonToolUI>(UIName::CommonToolUI, context->UiContainerData.CommonTiConTrans))
        tools->InitUI();
    // Kept in the context for the steps that follow. A missing one is logged but does not stop the
    // start-up, so it can be null there.
    context->LoadingUiLogic = Open<LoadingUI>(UIName::LoadingUI, context->UiContainerData.LoadingConTrans);
    if (!context->LoadingUiLogic)
        QuillDebug::LogError("获取不到loading资源！！！");
    co_return true;
}

}

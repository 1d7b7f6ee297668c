#include "startup/SDKManager.h"

#include "app/NativeBridge.h"
#include "bundles/HomeWorkResDownLoadMgr.h"
#include "engine/host/Patch.h"
#include "engine/motion/Tween.h"
#include "engine/storage/Resources.h"
#include "foundation/events/KiteEventManager.h"
#include "foundation/events/QuillEventName.h"
#include "foundation/gearlib/Tick.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "reporting/ReportOutbox.h"
#include "speech/XVoice.h"
#include "startup/PackagedConfig.h"
#include "startup/SdkUiManager.h"

namespace QuillbayTemplate {

FIELDS(SDKManager, Component)

void PlayerScenes::SetList() { Scenes::SetList({ "Scenes/Launch", "Scenes/SdkLesson", "Scenes/Lesson" }); }

// ---- The launch

void SDKManager::WhenCreated() { QuillDebug::Log("NativeLinke --- QuillbayTemplate.NativeLinker"); }

Task<> SDKManager::StartLoadQuillbay()
{
    QuillDebug::Log("StartScene");
    co_await Until([] { return LessonData::instance().ReceiveAppDataOver; });
    co_await LoadQuillbayScene();
}

Task<> SDKManager::LoadQuillbayScene()
{
    const bool hasConfig = PackagedConfig::Load(), isServed = PackagedConfig::HasContentServers();
    if (hasConfig && !isServed) {
        QuillDebug::LogWarning(
            Format("the game configuration names no content server for the environment {0}", Launch().envType));
    }
    if (isServed)
        co_await Delay(500ms);
    NativeLinker::HideLaunchSplash();
    QuillDebug::LogWarning("LaunchScene---加载Quillbay scene");
    Scenes::Load(isServed ? PlayerScenes::SdkLesson : PlayerScenes::PackagedLesson);
}

// ---- The end

void SDKManager::ReleaseAndUnload()
{
    ReleaseOrvix();
    NativeLinker::NoticeAppUnloadOrvix();
}

void SDKManager::ReleaseOrvix()
{
    QuillDebug::Log("释放orvix资源！");
    Send(QuillEventName::UnloadOrvix);
    if (const Ptr<SdkUiManager> screens = UIBaseManager::Instance().As<SdkUiManager>())
        screens->UnloadOrvix();
    Scenes::Clear();
    const EnvType environment = Launch().envType;
    ReleaseModule(true);
    LessonData::instance().AppParams.envType = environment; // the log says no more than before, until the next launch
    Scenes::Load(PlayerScenes::Launch);
}

void ReleaseModule(bool keepsReports)
{
    XVoice::OffLineInstance().Dispose(); // the host's tool, while there are settings that lead to it
    LogicMng::Install(nullptr);
    HomeWorkResDownLoadMgr::Install(nullptr);
    KiteResManager::Install(nullptr);
    KiteEventManager::Instance().UnRegisterAllEvent();
    Tween::KillEverything();
    GearLib::Tick::ClearAllCallback();
    GearLib::Slot::DisposeAll(keepsReports ? &ReportOutbox::instance() : nullptr);
    XVoice::Clear();
    Patch::Revert();
    Resources::Clear();
}

}

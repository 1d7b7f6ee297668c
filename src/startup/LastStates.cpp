#include "bundles/ABUtils.h"
#include "bundles/SDKABDownload.h"
#include "bundles/SDKStreamABDownload.h"
#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/host/Device.h"
#include "engine/host/Window.h"
#include "lesson/LogicMng.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "reporting/DataReportManager.h"
#include "reporting/Reporters.h"
#include "screens/SoundManager.h"
#include "screens/stack/UIBaseManager.h"
#include "startup/InClassErrorManager.h"
#include "startup/LoadingUI.h"
#include "startup/StartupStates.h"

// From the lesson's files to its first question.
namespace QuillbayTemplate {

// ---- The files

static Task<ClassErrorStatus> Download(Ptr<LoadingUI> screen)
{
    if (LessonData::instance().CurrentClassType == ClassType::PresetBundle)
        return SDKABDownload::StartDownload(Bind(screen.Get(), &LoadingUI::LoadProgress));
    return SDKStreamABDownload::StartDownload(
        On(screen.Get(), [screen](const Shared<ResConfig>& item, int index, int count) {
            screen->LoadProgress(index, count, item ? item->FileName : "");
        }));
}

Task<bool> LoadAssetState::Run()
{
    _listenerState = true;
    ShowStatus(LMap::DOWNLOAD_RES);
    const ClassErrorStatus status = co_await Download(context->LoadingUiLogic);
    QuillDebug::LogNet(Format("资源下载结束：{0}", status));
    if (!std::exchange(_listenerState, false)) { // the network was gone, and that was told
        if (status != ClassErrorStatus::SUCCESS)
            co_return false;
        InClassErrorManager::instance().TakeBack();
    }
    LessonData& lesson = LessonData::instance();
    lesson.CurrentStatus = status;
    if (status == ClassErrorStatus::SUCCESS) {
        if (!context->LoadingUiLogic)
            co_return true;
        context->LoadingUiLogic->LoadComplete();
        co_return false;
    }
    if (lesson.CurrentClassType == ClassType::PresetBundle)
        SDKABDownload::DelTempDir(lesson.CourseName());
    GiveUp(status == ClassErrorStatus::NONE ? ClassErrorStatus::ERR_TIP_DOWNLOAD_ASSET_FAIL : status);
    co_return false;
}

void LoadAssetState::GiveUp(ClassErrorStatus status)
{
    _listenerState = false;
    Fail(status);
}

void LoadAssetState::OnUpdate()
{
    constexpr double interval = 2;
    if (!_listenerState || (timer += Clock::FrameTime()) < interval)
        return;
    timer = 0;
    if (Device::Network() != Reachability::None)
        return;
    ABDownLoadManager::instance().StopDownLoader();
    GiveUp(ClassErrorStatus::ERR_TIP_NETERROR);
}

// ---- The class

static void FollowMuteSwitch()
{
    QuillDebug::LogNet(Format("静音模式:{0}", Device::IsMuted()));
    Device::MuteChanged().Add(
        On(&TotalFlowMag::instance(), [](bool muted) { QuillDebug::LogNet(Format("设置静音状态改变:{0}", muted)); }));
}

// Without its list, the next start fetches all of it anew: what came may have been something else.
static void ForgetStoredLesson()
{
    const LessonData& lesson = LessonData::instance();
    if (lesson.CurrentClassType == ClassType::PresetBundle)
        Files::Delete(ABUtils::LocalResourceConfigPath(lesson.CourseName(), lesson.ResourceConfigName()));
}

Task<bool> EnterClassState::Run()
{
    QuillDebug::Log(Format(" 帧率： {0} 屏幕刷新率： {1} 垂直同步: {2}", Loop::TargetRate(), Loop::DisplayRate(),
        int(Window::WaitsForDisplay())));
    FollowMuteSwitch();
    QuillDebug::Log("初始化当前汇报数据类型  " + ToText(Launch().courseType)); // a streamed lesson has said it by now
    if (!DataReportManager::Instance().Queue()) // else a patch has brought its own
        DataReportManager::Instance().Init();
    LogicMng& lesson = *LogicMng::Instance();
    lesson.Init();
    if (!lesson.CanBePlayed() && !EvaluationMgr::instance().CanBePlayed()) { // which needs no first group
        ForgetStoredLesson();
        Fail(ClassErrorStatus::ERR_TIP_LESSON_DATA_FAIL);
        co_return false;
    }
    if (context->LoadingUiLogic)
        context->LoadingUiLogic->CloseAndDestory();
    UIBaseManager::Instance()->Init();
    SoundManager::Instance().Init();
    QuillDebug::LogWarning("开始答题");
    lesson.StartLesson();
    ReportEnterClassInfo();
    co_return false;
}

}

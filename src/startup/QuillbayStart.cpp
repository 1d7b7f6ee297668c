#include "startup/QuillbayStart.h"

#include "foundation/events/KiteEventName.h"
#include "foundation/gearlib/Tick.h"
#include "launch/FrameRate.h"
#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"
#include "reporting/Reporters.h"
#include "screens/SoundManager.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

FIELDS(QuillbayStart, Component, UiCanvas, TopUiCanvas, SDKUIContainerCanvas, LoadingLayer, MainCamera2D, MainCamera3D)

void QuillbayStart::Set2DCamera()
{
    QuillDebug::Log("Set2DCamera=========");
    SetCamera(MainCamera2D, MainCamera3D);
}

void QuillbayStart::SetCamera(Ptr<Camera> used, Ptr<Camera> resting)
{
    if (used)
        used->GetNode().SetShown(true);
    if (resting)
        resting->GetNode().SetShown(false);
    for (const Ptr<Canvas>& canvas : { UiCanvas, TopUiCanvas, SDKUIContainerCanvas }) {
        if (canvas)
            canvas->camera = used;
    }
}

Task<> QuillbayStart::Init()
{
    Set2DCamera();
    Utils::SetTargetFrame(QuillbayConstant::LowTargetFrameRate);
    LogicMng::Instance()->Init();
    UIBaseManager::Instance()->Init();
    SoundManager::Instance().Init();
    co_return;
}

Task<> QuillbayStart::StartLesson()
{
    QuillDebug::Log("开始答题");
    co_await LogicMng::Instance()->LoadData();
    LogicMng::Instance()->StartLesson();
    ReportEnterClassInfo();
}

void QuillbayStart::EveryFrame() { GearLib::Tick::RunFrame(); }
void QuillbayStart::AfterFrame() { GearLib::Tick::RunLateFrame(); }
void QuillbayStart::EveryStep() { GearLib::Tick::RunPhysicsStep(); }

void QuillbayStart::WhenInBackground()
{
    QuillDebug::LogNet("切到了后台运行！");
    Send(KiteEventName::EventInBack, std::make_shared<BaseEventParams>());
}

void QuillbayStart::WhenInForeground()
{
    QuillDebug::LogNet("切到了前台运行！");
    Send(KiteEventName::EventInMain, std::make_shared<BaseEventParams>());
}

}

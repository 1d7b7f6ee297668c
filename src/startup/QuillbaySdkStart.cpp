#include "startup/QuillbaySdkStart.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "foundation/DateTimeUtil.h"
#include "launch/QuillDebug.h"
#include "reporting/Reporters.h"
#include "startup/StartupStates.h"

namespace QuillbayTemplate {

FIELDS(QuillbaySdkStart, QuillbayStart, SDKUIContainer)

Task<> QuillbaySdkStart::Init()
{
    QuillDebug::Log(Format("QuillbaySdkStart... {0}", Utils::ToIsoString(Clock::Now())));
    EnterClassInfoReport::LaunchTime = Clock::Now();
    Loop::SetTargetRate(30);
    Set2DCamera();
    const auto context = std::make_shared<TotalFlowContext>();
    context->UiContainerData = { LoadingLayer, SDKUIContainer };
    TotalFlowMag& flow = TotalFlowMag::instance();
    flow.InitStateMachine(context);
    flow.StateMachine->ChangeState<MoveStreamingAssetState>();
    co_return;
}

void QuillbaySdkStart::EveryFrame()
{
    QuillbayStart::EveryFrame();
    if (const Shared<TotalFlow> machine = TotalFlowMag::instance().StateMachine)
        machine->Update();
}

}

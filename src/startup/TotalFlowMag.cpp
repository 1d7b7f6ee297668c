#include "startup/TotalFlowMag.h"

#include "foundation/events/QuillEventName.h"
#include "startup/LoadingUI.h"
#include "startup/StartupStates.h"

namespace QuillbayTemplate {

template<class S>
static void Add(const Shared<TotalFlow>& machine, void (*log)(std::string_view) = &QuillDebug::LogNet)
{
    auto state = std::make_shared<S>();
    state->sm = machine;
    state->context = machine->context;
    state->name = ClassMaker::FullName<S>();
    state->log = log;
    machine->AddState(std::move(state));
}

void TotalFlowMag::InitStateMachine(Shared<TotalFlowContext> context)
{
    StateMachine = std::make_shared<TotalFlow>(std::move(context));
    StateMachine->changeType = GearLib::StateChangeType::Immediately;
    // Each goes on to the next.
    Add<MoveStreamingAssetState>(StateMachine, &QuillDebug::Log); // no server is known yet that could want the line
    Add<PreloadConfigState>(StateMachine, &QuillDebug::Log);
    Add<InitState>(StateMachine);
    Add<CheckLocalResState>(StateMachine);
    Add<OpenInitUiState>(StateMachine);
    Add<CheckUpdateSdkState>(StateMachine);
    Add<ReqLessonDataState>(StateMachine);
    Add<LoadPatchState>(StateMachine);
    Add<LoadSpeechSdkState>(StateMachine);
    Add<LoadAssetState>(StateMachine);
    Add<EnterClassState>(StateMachine);
    KiteEventManager::Instance().RegisterEventMessage(
        QuillEventName::UnloadOrvix, Bind(this, &TotalFlowMag::UnloadOrvix));
}

void TotalFlowMag::EnterClass()
{
    if (StateMachine)
        StateMachine->ChangeState<EnterClassState>();
}

bool TotalFlowMag::IsInClass() const
{
    return StateMachine && std::dynamic_pointer_cast<EnterClassState>(StateMachine->currentState());
}

Ptr<LoadingUI> TotalFlowMag::Screen() const { return StateMachine ? StateMachine->context->LoadingUiLogic : nullptr; }

void TotalFlowMag::UnloadOrvix(EventParams)
{
    Destory();
    KiteEventManager::Instance().UnRegisterEventMessage(
        QuillEventName::UnloadOrvix, Bind(this, &TotalFlowMag::UnloadOrvix));
}

void TotalFlowMag::Destory()
{
    if (const Shared<TotalFlow> machine = std::exchange(StateMachine, nullptr))
        machine->Destroy();
    QuillDebug::Log("释放状态机！");
}

}

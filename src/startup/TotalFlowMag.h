#pragma once
#include "engine/scene/Node.h"
#include "foundation/events/KiteEventManager.h"
#include "foundation/gearlib/Singleton.h"
#include "foundation/gearlib/StateMachine.h"

namespace QuillbayTemplate {

using namespace engine;

class LoadingUI;

// Where the screens of the start-up are placed.
struct UIContainerData {
    Ptr<Node> LoadingConTrans, CommonTiConTrans;
};

// What its steps share, beside LessonData.
struct TotalFlowContext {
    QuillbayTemplate::UIContainerData UiContainerData;
    Ptr<LoadingUI> LoadingUiLogic; // from the fifth step on; a start-up without one goes on all the same
};

using TotalFlow = GearLib::StateMachine<Shared<TotalFlowContext>>;

// Owns the start-up of a lesson that comes from the servers. Its steps: StartupStates.h.
class TotalFlowMag : public GearLib::Singleton<TotalFlowMag> {
public:
    Shared<TotalFlow> StateMachine; // none before a launch, and after the module was released

    void InitStateMachine(Shared<TotalFlowContext> context);
    void EnterClass(); // the last step, from wherever it stands
    bool IsInClass() const;
    Ptr<LoadingUI> Screen() const; // while it is shown

    void UnloadOrvix(EventParams);
    void Destory();
};

}

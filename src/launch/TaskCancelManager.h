#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Task.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

using namespace engine;

// The one token that the waits and requests of the start-up share. Unloading the module cancels it; the next use makes
// a new one.
class TaskCancelManager : public GearLib::Singleton<TaskCancelManager> {
public:
    TaskCancelManager();

    const CancelToken& Ct() const { return cts.Token(); }
    void Init() { cts.Renew(); } // for a new launch
    void Dispose() override;

private:
    CancelSource cts;
};

namespace Utils {
CancelSource StartActionFunc(Action action); // in the next frame, unless it is cancelled before
inline CancelSource StartActionFunc(Task<>) { return {}; } // it runs already, whatever is cancelled
}

}

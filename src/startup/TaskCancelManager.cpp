#include "startup/TaskCancelManager.h"

#include "foundation/events/KiteEventManager.h"
#include "foundation/events/QuillEventName.h"

namespace QuillbayTemplate {

TaskCancelManager::TaskCancelManager()
{
    KiteEventManager::Instance().RegisterEventMessage(
        QuillEventName::UnloadOrvix, On(this, [this](EventParams) { Dispose(); }));
}

void TaskCancelManager::Init()
{
    cts.Cancel();
    cts = CancelSource();
}

void TaskCancelManager::Dispose()
{
    cts.Cancel();
    Singleton::Dispose();
}

}

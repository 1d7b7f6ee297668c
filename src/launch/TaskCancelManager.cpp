#include "launch/TaskCancelManager.h"

#include "foundation/events/KiteEventManager.h"
#include "foundation/events/QuillEventName.h"

namespace QuillbayTemplate {

TaskCancelManager::TaskCancelManager()
{
    KiteEventManager::Instance().RegisterEventMessage(
        QuillEventName::UnloadOrvix, On(this, [this](EventParams) { Dispose(); }));
}

void TaskCancelManager::Dispose()
{
    cts.Cancel();
    Singleton::Dispose();
}

static Task<> Start(Action action, CancelToken token)
{
    co_await NextFrame(token);
    action();
}
CancelSource Utils::StartActionFunc(Action action)
{
    CancelSource source;
    Start(std::move(action), source.Token());
    return source;
}

}

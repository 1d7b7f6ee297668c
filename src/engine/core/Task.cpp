/*
 * Ends tasks and runs the waits that resume them. A wait enters one of two lists; Run tests it
 * there and resumes its coroutine once it is over, and a finished task passes control to its
 * waiter through End. Errors are stored on the way, in the wait or the promise, until somebody
 * awaits the result or it is logged.
 */
#include "engine/core/Task.h"

#include "engine/core/Callback.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"

namespace engine {

// Call it inside a catch block: the bare throw raises the current exception again to learn its
// type. A cancellation leaves no line.
void LogFailure(const char* where)
{
    try {
        throw;
    } catch (const Cancelled&) {
    } catch (const std::exception& error) {
        Log::Write(LogLevel::Exception, std::string(where) + ": " + error.what());
    }
}

void PromiseBase::LogUnawaited(const std::exception_ptr& error) noexcept
{
    if (!error)
        return;
    try {
        std::rethrow_exception(error);
    } catch (...) {
        LogFailure("task");
    }
}

std::coroutine_handle<> PromiseBase::End(std::coroutine_handle<> frame) noexcept
{
    ended = true;
    if (Object* object = std::exchange(self, nullptr))
        Object::Unhold(*object);
    // Returned, not resumed here, so that a long chain of tasks does not deepen the stack.
    if (waiter)
        return waiter;
    // The Task that owned this frame is gone, so the frame has to free itself.
    if (abandoned) {
        LogUnawaited(error);
        frame.destroy();
    }
    return std::noop_coroutine();
}

static std::vector<Wait*> frameWaits, endWaits;

void Wait::Enlist()
{
    since = Clock::Frame();
    (endOfFrame ? endWaits : frameWaits).push_back(this);
}

void Wait::GoLast()
{
    auto& list = endOfFrame ? endWaits : frameWaits;
    if (const auto found = std::find(list.begin(), list.end(), this); found != list.end())
        std::rotate(found, found + 1, list.end());
}

bool Wait::Test()
{
    // A frame wait begun in this frame is not tested before the next; an end wait may end in the
    // frame it began in.
    if (!endOfFrame && since == Clock::Frame())
        return false;
    if (token.IsCancelled() || (object && object->IsDestroyed()))
        return cancelled = true;
    try {
        return IsOver();
    } catch (...) {
        error = std::current_exception();
        return true;
    }
}

void Wait::Run(std::vector<Wait*>& list)
{
    // Those that come meanwhile stand behind and wait for the next time.
    const size_t count = list.size();
    for (size_t i = 0; i < count; ++i) {
        if (i + detail::ahead < count)
            detail::Fetch(list[i + detail::ahead]);
        // Cleared before resuming, because the coroutine may destroy the wait. It may also add
        // waits and move the list's memory, hence the index.
        if (list[i]->Test())
            std::exchange(list[i], nullptr)->frame.resume();
    }
    std::erase(list, nullptr);
}

void Wait::RunFrameWaits() { Run(frameWaits); }
void Wait::RunEndWaits() { Run(endWaits); }
size_t Wait::Count() { return frameWaits.size() + endWaits.size(); }

void Wait::CancelAll()
{
    for (auto* list : { &frameWaits, &endWaits }) {
        while (!list->empty()) {
            Wait* wait = list->back();
            // Removed first, since the resumed task may enlist a new wait, which this loop then
            // cancels too.
            list->pop_back();
            wait->cancelled = true;
            wait->frame.resume();
        }
    }
}

bool detail::AtTime::operator()() const { return Clock::Time() >= time; }
detail::AtTime detail::After(Seconds delay) { return { Clock::Time() + delay.count() }; }

Task<> All(std::vector<Task<>> tasks)
{
    // The tasks started when they were made, so awaiting them in turn takes no longer than the
    // slowest.
    for (Task<>& task : tasks)
        co_await task;
}

Task<> All(Task<> one, Task<> other)
{
    co_await one;
    co_await other;
}

}

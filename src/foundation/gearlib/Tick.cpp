/*
 * Calls functions at intervals, driven by the frame, late frame and physics step. AddCallback
 * fills an entry of a reusable list; each Run method starts a new pass, in which Run walks its
 * list and Do calls the entries that are due. An entry goes back to its list when its repeats are
 * used up or it is removed. The lists and the pass counter have no lock, so all calls belong on
 * one thread.
 */
#include "foundation/gearlib/Tick.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"

namespace GearLib {

using namespace engine;

bool Tick::isRunning = true;

namespace {

struct CallBackData {
    int id = 0;
    Action fun;
    float interval = 0;
    // A repeat of 0 means without end.
    uint32_t repeat = 0, curRepeat = 0;
    double lastTime = 0;
    bool ignoreTimeScale = true;
};

struct TickItem : ReuseItem {
    int64_t tickDoFlag = -1; // the last pass in which it ran
    CallBackData data;

    void OnInit() override;
    void OnRecycle() override
    {
        ReuseItem::OnRecycle();
        // Lets go of the function and whatever it holds, rather than keeping it until the entry is
        // reused.
        data = {};
    }
};

// One list for each pass of the frame. Only the frame's own has callbacks of the program.
struct TickItemList : ReuseList<TickItem> {
    const char *label, *colour;
    TickItemList(const char* label, const char* colour) : label(label), colour(colour) { }
};

TickItemList callbacks("AddCallback", "white"), frames("AddUpdate", "yellow"), lateFrames("AddLateUpdate", "green"),
    physicsSteps("AddFixUpdate", "orange");
int64_t pass = 0;
// Taken once at the start of a frame, so that all entries of the pass compare with the same time.
double realtimeSinceStartup = 0;
int nextId = 0;

void TickItem::OnInit()
{
    ReuseItem::OnInit();
    tickDoFlag = pass; // one that is added in a pass runs in the next
}

void Do(TickItemList& list, const Shared<TickItem>& item)
{
    CallBackData& data = item->data;
    const double now = data.ignoreTimeScale ? realtimeSinceStartup : Clock::Time();
    // With an interval of 0.5 and a last run at 10.0, nothing happens at 10.4. A run at 10.6 makes
    // 10.6 the new start, so delays add up and missed runs are not made up for.
    if (data.interval != 0 && data.interval > now - data.lastTime)
        return;
    ++data.curRepeat;
    // A copy, because a callback that removes itself clears data while it is still running.
    const Action fun = data.fun;
    try {
        fun();
    } catch (...) {
        // A callback that throws does not stop the others, and the run still counts as a repeat.
        LogFailure("tick callback");
    }
    if (item->IsFree()) // it has removed itself
        return;
    if (data.repeat != 0 && data.curRepeat >= data.repeat)
        list.Recycle(*item);
    else
        data.lastTime = now;
}

void Run(TickItemList& list)
{
    // Callbacks add and remove others: when the list has changed, the walk starts again, and each runs once a pass.
    for (size_t i = 0; i < list.Count();) {
        const Shared<TickItem> item = list[i];
        if (!item->IsFree() && item->tickDoFlag != pass) {
            // Marked before the call, so that a walk which starts again skips this entry.
            item->tickDoFlag = pass;
            Do(list, item);
        }
        i = i < list.Count() && list[i] == item ? i + 1 : 0;
        if (!i && !list.Count())
            break;
    }
}

template<class F>
void Remove(F matches)
{
    // Ends at the first match from the back. That need not be the latest one added, since new
    // callbacks take the first free entry.
    for (size_t i = callbacks.Count(); i-- > 0;) {
        // Free entries are passed over because their cleared data has id 0, which is also the
        // first id given out.
        if (!callbacks[i]->IsFree() && matches(callbacks[i]->data))
            return callbacks.Recycle(*callbacks[i]);
    }
}

}

void Tick::RunFrame()
{
    if (!isRunning)
        return;
    realtimeSinceStartup = Clock::RealTime();
    ++pass;
    // Both lists share one pass and one time.
    Run(frames);
    Run(callbacks);
}

void Tick::RunLateFrame()
{
    if (!isRunning)
        return;
    ++pass;
    Run(lateFrames);
}

void Tick::RunPhysicsStep()
{
    if (!isRunning)
        return;
    ++pass;
    Run(physicsSteps);
}

int Tick::AddCallback(Action fun, float interval, uint32_t repeat, bool ignoreTimeScale)
{
    // Must be the same clock that Do compares with. The first call comes after one interval, not
    // at once.
    const double now = ignoreTimeScale ? Clock::RealTime() : Clock::Time();
    callbacks.GetFreeItem().data = { nextId, std::move(fun), interval, repeat, 0, now, ignoreTimeScale };
    return nextId++;
}

void Tick::RemoveCallback(const Action& fun)
{
    Remove([&](const CallBackData& data) { return data.fun == fun; });
}

void Tick::RemoveCallback(int id)
{
    Remove([&](const CallBackData& data) { return data.id == id; });
}

void Tick::ClearAllCallback()
{
    for (TickItemList* list : { &callbacks, &frames, &lateFrames, &physicsSteps }) {
        Log::Information(Format("{0} : {1}", list->label, list->Count()));
        // From the back, so that a removal does not shift the entries still to come. RemoveAt
        // stands in the loop header and thus also runs after the continue.
        for (size_t i = list->Count(); i-- > 0; list->RemoveAt(i)) {
            const Action& fun = (*list)[i]->data.fun;
            if (!fun)
                continue;
            char method[32];
            std::snprintf(method, sizeof method, "%p", fun.Code());
            Log::Information(Format("<color={0}>[{1}] Target : {2}, Method : {3}</color>", list->colour, list->label,
                fun.Target()->GetClass().fullName, method));
        }
    }
}

}

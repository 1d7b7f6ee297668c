/*
 * Calls the frame hooks of the enabled components from one list per hook, run by the phases of the
 * main loop. Join enters a component only for hooks its class overrides, and Run drops it once it
 * is found disabled or gone.
 */
#include "engine/scene/Hooks.h"

#include "engine/core/Loop.h"

namespace engine {

// Indexed by the bit itself, so no bit may exceed 8.
std::vector<Ptr<Component>> Hooks::lists[9];

static const Loop::Join frame(Loop::Phase::Frame, &Hooks::Frame);
static const Loop::Join late(Loop::Phase::Late, &Hooks::Late);
static const Loop::Join step(Loop::Phase::Step, &Hooks::Step);

void Hooks::Join(Component& component)
{
    const uint32_t overridden = component.GetClass().hooks;
    // Without a WhenStarted of its own it counts as started at once.
    component.started |= !(overridden & OnStart);
    for (Bit bit : { OnFrame, OnLate, OnStep, OnStart }) {
        if (!(overridden & bit) || (component.listed & bit) || (bit == OnStart && component.started))
            continue;
        component.listed |= bit;
        lists[bit].push_back(&component);
    }
}

void Hooks::Run(Bit bit, void (Component::*hook)(), const char* name)
{
    std::vector<Ptr<Component>>& list = lists[bit];
    bool gone = false;
    // Indexed, since a hook may make the list grow.
    for (size_t i = 0, count = list.size(); i < count; ++i) { // those that come meanwhile run next time
        if (i + detail::ahead < count)
            detail::Fetch(list[i + detail::ahead].Get());
        Component* component = list[i].Get();
        if (component && component->enabled) {
            if (bit != OnStart) {
                if (component->started)
                    component->Call(hook, name);
                // One enabled during EveryFrame of frame 7 waits here until WhenStarted has run in
                // frame 8.
                continue;
            }
            component->started = true;
            component->Call(hook, name);
        }
        // With the bit cleared, Join can list it again.
        if (component)
            component->listed &= ~bit;
        list[i] = nullptr;
        gone = true;
    }
    if (gone)
        std::erase(list, Ptr<Component>());
}

void Hooks::Frame()
{
    Run(OnStart, &Component::WhenStarted, "WhenStarted");
    Run(OnFrame, &Component::EveryFrame, "EveryFrame");
}

void Hooks::Late() { Run(OnLate, &Component::AfterFrame, "AfterFrame"); }
void Hooks::Step() { Run(OnStep, &Component::EveryStep, "EveryStep"); }

}

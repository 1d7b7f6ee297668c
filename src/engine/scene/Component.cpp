/*
 * Drives a component's hooks from its own switch and its node's state. Refresh compares what is
 * wanted with enabled and runs the hooks for the difference, so it may be called at any time once
 * Join has set the node.
 */
#include "engine/scene/Component.h"

#include "engine/core/Log.h"
#include "engine/core/Task.h"
#include "engine/scene/Hooks.h"

namespace engine {

FIELDS(Component, Object, on)

// Code may go on in a component that destroyed its node, so the node's memory stays as long.
void Component::Join(Node& owner)
{
    node = &owner;
    Hold(owner);
}

Component::~Component()
{
    if (node)
        Unhold(*node);
}

void Component::Call(void (Component::*hook)(), const char* name)
{
    // A failing hook is logged and goes no further, so the steps after it still run.
    try {
        (this->*hook)();
    } catch (...) {
        LogFailure((GetClass().fullName + "::" + name + " on " + (node ? node->Path() : "no node")).c_str());
    }
}

void Component::SetOn(bool value)
{
    on = value;
    Refresh();
}

void Component::Refresh()
{
    const auto wanted = [this] { return on && !IsDying(*this) && node->active; };
    if (!created && node->active && !IsDying(*this)) {
        created = true;
        Call(&Component::WhenCreated, "WhenCreated");
    }
    // Worked out after WhenCreated, which may itself have switched the component off.
    if (wanted() == enabled)
        return;
    enabled = !enabled;
    if (enabled) {
        Hooks::Join(*this);
        Call(&Component::WhenEnabled, "WhenEnabled");
        return;
    }
    Call(&Component::WhenDisabled, "WhenDisabled");
    // The list is emptied first, so an undo that calls AtDisable adds to the next round.
    for (const std::function<void()>& undo : std::exchange(undos, {}))
        undo();
}

void Component::End()
{
    Refresh();
    if (std::exchange(created, false))
        Call(&Component::WhenDestroyed, "WhenDestroyed");
}

void Component::BeforeDestroy()
{
    if (!node)
        return;
    End();
    std::erase_if(node->components, [this](Own<Component>& own) { return own.Get() == this && own.LetGo(); });
}

}

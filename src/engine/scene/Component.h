#pragma once
#include "engine/core/Callback.h"

namespace engine {

class DrawList;
class Node;

// A part of a node: a picture, a button, a screen.
class Component : public Object {
    HAS_FIELDS
public:
    ~Component() override;

    Node& GetNode() const { return *node; }
    template<class T>
    Ptr<T> Get() const; // beside it on the node

    bool IsOn() const { return on; }
    void SetOn(bool on);
    bool IsActive() const { return enabled; } // on, and its node is visible in the tree

    // A number that no other live component has.
    uint32_t Number() const { return Id().slot; }

    // Once, when it first becomes visible in the tree, inside the call that made or showed it.
    virtual void WhenCreated() { }
    // Each time it becomes active, and each time it stops, also through an ancestor or by being destroyed.
    virtual void WhenEnabled() { }
    virtual void WhenDisabled() { }
    // Once, before its first frame, hence after the call that made it has returned.
    virtual void WhenStarted() { }
    virtual void EveryFrame() { }
    virtual void AfterFrame() { } // after all EveryFrame, waits and motion, before layout
    virtual void EveryStep() { } // of physics
    // Once, if it was created.
    virtual void WhenDestroyed() { }

    virtual void WhenInBackground() { }
    virtual void WhenInForeground() { }
    virtual void WhenQuitting() { }

    // The rectangle of its node has changed; a child came, went, moved in the order, was shown, hidden or resized.
    virtual void WhenResized() { }
    virtual void WhenChildrenChanged() { }

    // Runs once when it is disabled next: for subscriptions that end by themselves.
    void AtDisable(std::function<void()> undo) { undos.push_back(std::move(undo)); }

    // What it adds to the picture of its node.
    virtual void ShowIn(DrawList&) { }

protected:
    void BeforeDestroy() override;

private:
    friend class Node;
    friend class Hooks;
    friend class Scenes;
    void Refresh(); // runs the hooks that the state of the node asks for
    void End();
    void Join(Node& owner);
    void Call(void (Component::*hook)(), const char* name);

    Node* node = nullptr;
    uint8_t listed = 0; // for which frame hooks
    bool on = true, created = false, started = false, enabled = false; // beside what else each frame reads
    std::vector<std::function<void()>> undos;
};

}

#include "engine/scene/Node.h"

#pragma once
#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class b2Body;

namespace engine {

// A box that can be pushed: it slides, slows down and bumps into others of its kind. It never turns, and its node never
// leaves the rectangle of its parent. Code may move the node, too. Forces, masses and speeds count in world units.
class Body final : public Component {
    HAS_FIELDS
public:
    Vec2 size { 100, 100 }, offset; // of the box, in the node's own units
    float drag = 0, mass = 1, bounce = 0, friction = 0.4f;
    Event<Ptr<Body>> touched; // once for each contact

    void Push(Vec2 force); // for one step
    Vec2 Speed() const;

    void WhenEnabled() override;
    void WhenDisabled() override;
    void AfterFrame() override;

private:
    friend class Bodies;
    void Make();
    void Drop();
    void BeforeStep();
    void AfterStep();
    Vec2 Inside(Vec2 place) const;
    bool IsMovedByCode() const;

    uint64_t order = 0; // in which they came
    b2Body* body = nullptr; // from the first step on: by then, a layout has placed the node
    Vec2 before, now; // where the last two steps left it, in canvas units of the root
    Vec2 shown; // between them
};

}

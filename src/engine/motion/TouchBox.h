#pragma once
#include "engine/core/Geometry.h"
#include "engine/scene/Component.h"

namespace engine {

// A box around a node that code moves, which tells when it touches another. Both are followed along their way, so the
// fastest miss nothing. One contact is told once; it ends when they part, or when either is hidden, however short.
class TouchBox final : public Component {
    HAS_FIELDS
public:
    Vec3 size { 100, 100, 100 }, offset; // in units of its node; offset: of the middle from the pivot

    Event<Ptr<TouchBox>> touched; // for those who listen; runs after the step of physics in which it happens

    void WhenEnabled() override;
    void WhenDisabled() override;

    static void CompareAll(); // once a step, for the loop

private:
    struct Place {
        Vec3 middle, half; // along the axes of the root, also for one that lies down
    };
    Place Find() const;
    bool Meets(const TouchBox& other, bool onTheWay) const;

    Place before, now;
    bool isNew = true; // it came from nowhere
    std::vector<const TouchBox*> inContact; // those that were told
};

}

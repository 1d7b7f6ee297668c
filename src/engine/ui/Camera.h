#pragma once
#include "engine/graphics/View.h"
#include "engine/scene/Component.h"

namespace engine {

// The eye that a canvas is seen with. It stands where its node stands: on the canvas it sees flat, in front of it,
// where z is below 0, it sees how far away things are.
class Camera final : public Component {
    HAS_FIELDS
public:
    float sight = 0; // in canvas units; 0: as far as it goes

    View GetView() const { return { GetNode().RootPosition(), sight }; }
    Vec2 ToScreen(Vec3 worldPosition) const; // in pixels, from the lower left corner
    Vec3 ToWorld(Vec2 pixel) const; // in the plane of the canvas

    static View ViewOf(const Node& node); // of the canvas that it belongs to
    static Vec2 PixelOf(const Node& node); // where its middle is seen
};

}

#pragma once
#include "engine/scene/Component.h"

namespace engine {

// The eye that canvases are seen with. This one looks straight from the front, so that a canvas fills the screen;
// another kind decides for itself where the places of the scene appear.
class Camera : public Component {
    HAS_FIELDS
public:
    virtual Vec2 ToScreen(Vec3 worldPosition) const; // in pixels, from the lower left corner
    virtual Vec3 ToWorld(Vec2 pixel) const; // in the plane of the canvas
};

}

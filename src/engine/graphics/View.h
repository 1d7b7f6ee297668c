#pragma once
#include "engine/core/Geometry.h"

#include <optional>

namespace engine {

// From where a canvas is seen. What lies on it, at z = 0, looks the same from everywhere; an eye on the canvas itself
// sees flat. Places and distances in canvas units.
struct View {
    Vec3 eye; // in front of the canvas, where z is below 0
    float sight = 0; // nothing farther is seen, and things fade in over its last eighth; 0: as far as it goes

    bool IsFlat() const { return eye.z >= 0; }
    float DistanceTo(Vec3 point) const { return point.z - eye.z; }
    bool IsTooNear(float distance) const { return !IsFlat() && distance < -eye.z / 4; } // beside the eye, or behind it
    float Clearness(float distance) const; // 0 to 1

    Vec2 OnCanvas(Vec3 point) const; // where it is seen
    // The local point of a node that is seen at a point of the canvas, however the node stands.
    std::optional<Vec2> Under(Vec2 point, const Matrix& toRoot) const;
};

}

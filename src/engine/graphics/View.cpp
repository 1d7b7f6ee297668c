#include "engine/graphics/View.h"

#include <algorithm>

namespace engine {

float View::Clearness(float distance) const
{
    return IsFlat() || sight <= 0 ? 1 : std::clamp((sight - distance) * 8 / sight, 0.f, 1.f);
}

Vec2 View::OnCanvas(Vec3 point) const
{
    return IsFlat() ? point.XY() : eye.XY() + (point - eye).XY() * (-eye.z / DistanceTo(point));
}

std::optional<Vec2> View::Under(Vec2 point, const Matrix& toRoot) const
{
    const Matrix toLocal = toRoot.Inverse();
    const Vec3 there = toLocal * Vec3(point);
    if (IsFlat())
        return there.XY();
    const Vec3 from = toLocal * eye;
    const float part = from.z / (from.z - there.z);
    if (!(part > 0)) // the node's plane is behind the eye
        return {};
    return Mix(from, there, part).XY();
}

}

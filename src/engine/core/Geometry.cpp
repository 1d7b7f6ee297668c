#include "engine/core/Geometry.h"

#include <algorithm>
#include <numbers>

namespace engine {

static constexpr float degree = std::numbers::pi_v<float> / 180;

static Vec3 Cross(Vec3 a, Vec3 b) { return { a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x }; }
static float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

Matrix Matrix::Of(Vec3 position, Vec3 rotation, Vec3 scale)
{
    if (rotation == Vec3())
        return { { scale.x, 0, 0 }, { 0, scale.y, 0 }, { 0, 0, scale.z }, position };
    const float cz = std::cos(rotation.z * degree), sz = std::sin(rotation.z * degree);
    const float cx = std::cos(rotation.x * degree), sx = std::sin(rotation.x * degree);
    const float cy = std::cos(rotation.y * degree), sy = std::sin(rotation.y * degree);
    return {
        Vec3(cy * cz + sy * sx * sz, cx * sz, cy * sx * sz - sy * cz) * scale.x,
        Vec3(sy * sx * cz - cy * sz, cx * cz, sy * sz + cy * sx * cz) * scale.y,
        Vec3(sy * cx, -sx, cy * cx) * scale.z,
        position,
    };
}

Matrix Matrix::Inverse() const
{
    const Vec3 depth = z == Vec3() ? Cross(x, y) : z; // a scale of (1, 1, 0) loses nothing that is seen
    const Vec3 yz = Cross(y, depth), zx = Cross(depth, x), xy = Cross(x, y);
    const float volume = Dot(x, yz);
    const float f = volume ? 1 / volume : 0;
    Matrix inverse { { yz.x * f, zx.x * f, xy.x * f }, { yz.y * f, zx.y * f, xy.y * f },
        { yz.z * f, zx.z * f, xy.z * f }, {} };
    inverse.origin = -inverse.Turn(origin);
    return inverse;
}

Vec3 Matrix::Scale() const { return { x.Length(), y.Length(), Dot(x, Cross(y, z)) < 0 ? -z.Length() : z.Length() }; }

Vec3 Matrix::Rotation() const
{
    const Vec3 scale = Scale();
    const auto unit = [](Vec3 v, float length) { return length ? v / length : v; };
    const Vec3 ux = unit(x, scale.x), uy = unit(y, scale.y), uz = unit(z, scale.z);
    const float sx = std::clamp(-uz.y, -1.f, 1.f);
    if (std::abs(sx) > 0.99999f) // looking straight up or down, only the sum of the other two counts
        return { std::asin(sx) / degree, 0, std::atan2(-uy.x, ux.x) / degree };
    return { std::asin(sx) / degree, std::atan2(uz.x, uz.z) / degree, std::atan2(ux.y, uy.y) / degree };
}

}

#include "foundation/Angles.h"

#include <cmath>

namespace QuillbayTemplate {

using namespace engine;

constexpr float degree = 3.1415927f / 180;

float Utils::GetLineAngle(Vec3 start, Vec3 end) { return std::atan2(start.y - end.y, end.x - start.x) / degree; }

float Utils::angle_180(Vec2 form, Vec2 to)
{
    const float angle = std::abs(std::atan2(to.y - form.y, to.x - form.x)) / degree;
    return form.y >= to.y ? -angle : angle;
}

Vec2 Utils::DrawRound(const Node& transform, float angel, float lenth)
{
    return transform.LocalPosition().XY() + Vec2 { std::cos(angel * degree), std::sin(angel * degree) } * lenth;
}

float Utils::PointToLine(Vec2 to, Vec2 from, Vec2 position)
{
    const Vec2 line = to - from, way = position - from;
    const float length = line.Length();
    return length > 0 ? std::abs(line.x * way.y - line.y * way.x) / length : way.Length();
}

}

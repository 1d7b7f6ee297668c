#include "engine/motion/Ease.h"

#include <numbers>

namespace engine {

namespace Eases {

float Linear(float t) { return t; }
float OutQuad(float t) { return t * (2 - t); }
float InOutCubic(float t) { return t < 0.5f ? 4 * t * t * t : 1 - 4 * (1 - t) * (1 - t) * (1 - t); }
float InBack(float t) { return t * t * (2.70158f * t - 1.70158f); }
float OutBack(float t) { return 1 - InBack(1 - t); }

float OutElastic(float t)
{
    if (t <= 0 || t >= 1)
        return t <= 0 ? 0 : 1;
    return std::pow(2.f, -10 * t) * std::sin((t - 0.075f) * 2 * std::numbers::pi_v<float> / 0.3f) + 1;
}

}

float Curve::At(float x, bool restsAtEnds) const
{
    if (points.empty())
        return x;
    size_t next = 0;
    while (next < points.size() && points[next].x < x)
        ++next;
    if (next == 0 || next == points.size())
        return points[next ? next - 1 : 0].y;
    const Vec2 a = points[next - 1], b = points[next];
    const auto rise = [this](size_t i) { // to the next point
        const Vec2 step = points[i + 1] - points[i];
        return step.x > 0 ? step.y / step.x : 0;
    };
    const auto slope = [&](size_t i) {
        if (i == 0 || i + 1 == points.size())
            return restsAtEnds ? 0 : rise(i ? i - 1 : 0);
        const float before = rise(i - 1), after = rise(i);
        return before * after > 0 ? 2 * before * after / (before + after) : 0; // level at each turn
    };
    const float width = b.x - a.x, t = width > 0 ? (x - a.x) / width : 1, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * a.y + (t3 - 2 * t2 + t) * width * slope(next - 1) + (3 * t2 - 2 * t3) * b.y
        + (t3 - t2) * width * slope(next);
}

bool ParseValue(std::string_view text, Curve& value)
{
    return TypeOf<List<Vec2>>().Parse(&value.points, text, nullptr);
}
std::string PrintValue(const Curve& value)
{
    std::vector<std::string> points;
    for (const Vec2& point : value.points)
        points.push_back(PrintValue(point));
    return Join(points, ", ");
}
bool ReadValue(const Json& json, Curve& value)
{
    std::string text;
    return ReadValue(json, text) && ParseValue(text, value);
}
void WriteValue(const Curve& value, Json& json) { WriteValue(PrintValue(value), json); }

}

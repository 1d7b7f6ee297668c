#include "engine/motion/Way.h"

namespace engine {

Way::Way(List<Vec3> through) : points(std::move(through)), lengths { 0 }
{
    for (size_t cut = 1; cut <= (points.size() - 1) * cuts; ++cut)
        lengths.push_back(lengths.back() + (AtCut(cut) - AtCut(cut - 1)).Length());
}

Vec3 Way::Between(size_t i, float t) const
{
    const auto at = [&](size_t index) { return points[std::min(index, points.size() - 1)]; };
    const Vec3 a = i ? points[i - 1] : points[0] * 2 - at(1), b = points[i], c = at(i + 1);
    const Vec3 d = i + 2 < points.size() ? points[i + 2] : c * 2 - b;
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

Vec3 Way::At(float part) const
{
    const float length = std::clamp(part, 0.f, 1.f) * lengths.back();
    const size_t next = std::min(
        size_t(std::lower_bound(lengths.begin(), lengths.end(), length) - lengths.begin()), lengths.size() - 1);
    if (!next)
        return points[0];
    const float step = lengths[next] - lengths[next - 1];
    return Mix(AtCut(next - 1), AtCut(next), step > 0 ? (length - lengths[next - 1]) / step : 1);
}

}

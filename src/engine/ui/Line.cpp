#include "engine/ui/Line.h"

#include "engine/graphics/Ribbon.h"
#include "engine/graphics/Screen.h"

namespace engine {

FIELDS(Line, Graphic, points, width)

static Vec2 Direction(Vec2 way) { return way == Vec2() ? way : way / way.Length(); }

void Line::Draw(Painter& painter)
{
    const float growth = GetNode().ToRoot().x.Length();
    if (points.size() < 2 || !growth)
        return;
    const float pixel = 1 / (Screen::Scale() * growth);
    mesh.Clear();
    Ribbon ribbon(mesh);
    for (size_t i = 0; i < points.size(); ++i) {
        // A bend is cut half-way between its two directions, where the line is wider across.
        const Vec2 before = Direction(points[std::max<size_t>(i, 1)] - points[std::max<size_t>(i, 1) - 1]);
        const Vec2 after = i + 1 < points.size() ? Direction(points[i + 1] - points[i]) : before;
        const Vec2 along = Direction(before + after);
        const float wider = 1 / std::max(0.3f, along.x * after.x + along.y * after.y);
        ribbon.Cut(points[i], { -along.y, along.x }, std::max(0.f, width - pixel) / 2 * wider,
            (width + pixel) / 2 * wider, Shade());
    }
    painter.Draw(nullptr, mesh);
}

}

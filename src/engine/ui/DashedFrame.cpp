/*
 * Builds one untextured mesh, a rounded ground with a ring of round-ended dashes, and paints it.
 * An outline turns a distance along its edge into a place and an outward direction, and both
 * ground and dashes are laid out with it. Draw first works out how large a pixel is in local
 * units, since the soft edges are one pixel wide, then adds the ground before the dashes so that
 * these lie on top.
 */
#include "engine/ui/DashedFrame.h"

#include "engine/graphics/Ribbon.h"
#include "engine/graphics/Screen.h"

#include <array>
#include <numbers>

namespace engine {

FIELDS(DashedFrame, Graphic, ground, corner, line, dash, gap)

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// The way around a rectangle with round corners, clockwise from the middle of its upper side.
class Outline {
public:
    struct Spot {
        Vec2 place, outward;
    };

    Outline(const Rect& rect, float corner)
        : centre(rect.Centre()), half(rect.Size() / 2), radius(std::clamp(corner, 0.f, std::min(half.x, half.y)))
    {
    }
    // From the middle of one side to the middle of the next: halves of 100 and 50 with radius 36
    // give 150 - 72 + 56.5 = 134.5.
    float Quarter() const { return half.x + half.y - 2 * radius + Bend(); }
    Spot AtCorner(int quarter, float part) const
    {
        return At(float(quarter) * Quarter() + Ahead(quarter) + part * Bend());
    }
    Spot At(float way) const
    {
        // Floor and the mask let a way below 0 or past the full round wrap: -5 falls in quarter
        // -1, which is side 3. The first dash starts below 0.
        const int quarter = int(std::floor(way / Quarter()));
        way -= float(quarter) * Quarter();
        const Vec2 outward = std::array<Vec2, 4> { { { 0, 1 }, { 1, 0 }, { 0, -1 }, { -1, 0 } } }[quarter & 3];
        const Vec2 along { outward.y, -outward.x };
        const float ahead = Ahead(quarter), aside = Ahead(quarter + 1);
        // The angle turned so far: 0 on the straight, pi / 2 once past the bend. Radius 0 must not
        // be divided by, so there the corner turns at once.
        const float turn = radius > 0 ? std::clamp((way - ahead) / radius, 0.f, pi / 2) : way > ahead ? pi / 2 : 0;
        const Vec2 facing = along * std::sin(turn) + outward * std::cos(turn);
        const float back = std::max(0.f, way - ahead - Bend()); // behind the corner
        return { centre + along * std::min(way, ahead) + outward * (aside - back) + facing * radius, facing };
    }

private:
    float Bend() const { return radius * pi / 2; }
    float Ahead(int quarter) const { return (quarter & 1 ? half.y : half.x) - radius; } // up to the corner

    Vec2 centre, half;
    float radius;
};

Colour Faded(Colour colour, float alpha) { return { colour.r, colour.g, colour.b, colour.a * alpha }; }

// All edges fade over one pixel, which keeps them smooth at any size.
void AddGround(Mesh& mesh, const Outline& outline, Vec2 centre, float pixel, Colour colour)
{
    constexpr int cuts = 8; // of a corner
    // Counted from the middle, spot i owns vertex 1 + 2i inside and 2 + 2i outside; the modulo
    // below joins the last spot to the first.
    const int middle = mesh.Add({ centre, colour, {} }), count = 4 * (cuts + 1);
    for (int i = 0; i < count; ++i) {
        const Outline::Spot spot = outline.AtCorner(i / (cuts + 1), float(i % (cuts + 1)) / cuts);
        mesh.Add({ spot.place - spot.outward * (pixel / 2), colour, {} });
        mesh.Add({ spot.place + spot.outward * (pixel / 2), Faded(colour, 0), {} });
        const int now = middle + 1 + 2 * i, next = middle + 1 + 2 * ((i + 1) % count);
        mesh.AddTriangle(middle, now, next);
        mesh.AddTriangle(now, now + 1, next);
        mesh.AddTriangle(now + 1, next + 1, next);
    }
}

void AddDash(Mesh& mesh, const Outline& outline, float from, float to, float width, float pixel, Colour colour)
{
    // Half the width of the opaque core, and of the line with its fade: width 6 and pixel 1 give
    // 2.5 and 3.5.
    const float solid = std::max(0.f, width - pixel) / 2, all = (width + pixel) / 2;
    Ribbon ribbon(mesh);
    // Beyond its end, the line is as narrow as a round end is there.
    const auto cut = [&](float way, float beyond) {
        const Outline::Spot spot = outline.At(way);
        const auto reach
            = [beyond](float radius) { return std::sqrt(std::max(0.f, radius * radius - beyond * beyond)); };
        const Colour middle = Faded(colour, std::clamp((all - beyond) / pixel, 0.f, 1.f));
        ribbon.Cut(spot.place, spot.outward, reach(solid), reach(all), middle);
    };
    constexpr int capCuts = 4, cuts = 4;
    // The cap starts at its tip, so that the cuts follow each other along the way. Even angles set
    // them closer near the tip, where the width changes fastest.
    for (int i = capCuts; i > 0; --i) {
        const float beyond = all * std::sin(float(i) / capCuts * pi / 2);
        cut(from - beyond, beyond);
    }
    for (int i = 0; i <= cuts; ++i)
        cut(Mix(from, to, float(i) / cuts), 0);
    for (int i = 1; i <= capCuts; ++i) {
        const float beyond = all * std::sin(float(i) / capCuts * pi / 2);
        cut(to + beyond, beyond);
    }
}

}

void DashedFrame::Draw(Painter& painter)
{
    const Rect rect = GetNode().LocalRect();
    const float growth = std::max(GetNode().ToRoot().x.Length(), GetNode().ToRoot().y.Length());
    // Without growth, the division below would be by zero.
    if (std::min(rect.width, rect.height) <= line || !growth)
        return;
    const float pixel = 1 / (Screen::Scale() * growth);
    mesh.Clear();
    AddGround(mesh, { rect, corner }, rect.Centre(), pixel, ground);

    // A dash in the middle of each side, and as many between them on every quarter of the way.
    const Rect middle { rect.x + line / 2, rect.y + line / 2, rect.width - line, rect.height - line };
    // Inset by half the line, with the corner reduced alike, the line's outer edge meets that of
    // the ground: 36 - 3 = 33.
    const Outline outline(middle, corner - line / 2);
    const int count = std::max(1, int(std::lround(outline.Quarter() / (dash + gap))));
    // A quarter of 130 with dash 25 and gap 7 holds 4 steps of 32.5. The dash gets 25 / 32 of a
    // step, 25.4, less the line's width, since each round end adds half of that again.
    const float step = outline.Quarter() / float(count), half = (step * dash / (dash + gap) - line) / 2;
    for (int i = 0; i < 4 * count; ++i)
        AddDash(mesh, outline, float(i) * step - half, float(i) * step + half, line, pixel, Shade());
    painter.Draw(nullptr, mesh);
}

}

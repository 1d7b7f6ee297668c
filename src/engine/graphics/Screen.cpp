#include "engine/graphics/Screen.h"

namespace engine::Screen {

static Vec2 size = reference;

Vec2 Size() { return size; }

void SetSize(Vec2 pixels)
{
    if (pixels == size || pixels.x < 1 || pixels.y < 1)
        return;
    size = pixels;
    Changed()();
}

float Scale() { return std::min(size.x / reference.x, size.y / reference.y); }

Vec2 CanvasSize()
{
    if (size.x * reference.y < size.y * reference.x) // narrower than the reference
        return { reference.x, reference.x * size.y / size.x };
    return { reference.y * size.x / size.y, reference.y };
}

Vec2 ToCanvas(Vec2 pixel) { return (pixel - size / 2) / Scale(); }
Vec2 FromCanvas(Vec3 point) { return point.XY() * Scale() + size / 2; }

Event<>& Changed()
{
    static Event<> changed;
    return changed;
}

}

#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Geometry.h"

// The screen in pixels, from its lower left corner, and the canvas on it, in units from its centre. The canvas is never
// smaller than the reference of 1920 × 1080: a tablet adds height, a long phone adds width.
namespace engine::Screen {

constexpr Vec2 reference { 1920, 1080 };

Vec2 Size();
void SetSize(Vec2 pixels);
Vec2 CanvasSize();
float Scale(); // pixels in a canvas unit

Vec2 ToCanvas(Vec2 pixel);
Vec2 FromCanvas(Vec3 point);

Event<>& Changed();

}

#include "engine/ui/Camera.h"

#include "engine/graphics/Screen.h"

namespace engine {

FIELDS(Camera, Component)

Vec2 Camera::ToScreen(Vec3 worldPosition) const { return Screen::FromCanvas(worldPosition * Node::unitsInWorldUnit); }
Vec3 Camera::ToWorld(Vec2 pixel) const { return Vec3(Screen::ToCanvas(pixel)) / Node::unitsInWorldUnit; }

}

#include "engine/ui/Camera.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Canvas.h"

namespace engine {

FIELDS(Camera, Component, sight)

Vec2 Camera::ToScreen(Vec3 worldPosition) const
{
    return Screen::FromCanvas(GetView().OnCanvas(worldPosition * Node::unitsInWorldUnit));
}
Vec3 Camera::ToWorld(Vec2 pixel) const { return Vec3(Screen::ToCanvas(pixel)) / Node::unitsInWorldUnit; }

View Camera::ViewOf(const Node& node)
{
    for (Ptr<Canvas> canvas = node.GetAbove<Canvas>(); canvas;) {
        if (canvas->camera)
            return canvas->camera->GetView();
        const Ptr<Node> around = canvas->GetNode().Parent();
        canvas = around ? around->GetAbove<Canvas>() : nullptr;
    }
    return {};
}

Vec2 Camera::PixelOf(const Node& node)
{
    return Screen::FromCanvas(ViewOf(node).OnCanvas(node.FromLocal(node.LocalRect().Centre())));
}

}

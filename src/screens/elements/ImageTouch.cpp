#include "screens/elements/ImageTouch.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointer.h"

namespace QuillbayTemplate {

using namespace engine;

FIELDS(ImageTouch, Component, needListen)

void ImageTouch::EveryFrame()
{
    if (!needListen || !Pointer::WentUp() || Pointer::Fingers() || !Pointer::Under(Pointer::Position()))
        return;
    const Vec2 point = GetNode().ToLocal(Screen::ToCanvas(Pointer::Position())).XY();
    const Rect rect = GetNode().LocalRect();
    if (point.x >= rect.x && point.x <= rect.Right() && point.y >= rect.y && point.y <= rect.Top())
        Get<Button>()->click();
}

}

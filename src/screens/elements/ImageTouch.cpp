#include "screens/elements/ImageTouch.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointer.h"

namespace QuillbayTemplate {

using namespace engine;

FIELDS(ImageTouch, Component, CameraM, needListen)

void ImageTouch::EveryFrame()
{
    const bool isChosen = Pointer::Touches() ? Pointer::Touches() == 1 && Pointer::WentUp() : Pointer::WentDown();
    if (!needListen || !isChosen || !Pointer::Under(Pointer::Position()))
        return;
    const View view = CameraM ? CameraM->GetView() : Camera::ViewOf(GetNode());
    const std::optional<Vec2> point = view.Under(Screen::ToCanvas(Pointer::Position()), GetNode().ToRoot());
    const Rect rect = GetNode().LocalRect();
    if (point && point->x >= rect.x && point->x <= rect.Right() && point->y >= rect.y && point->y <= rect.Top())
        Get<Button>()->click();
}

}

#include "screens/elements/ImageTouch.h"

#include "engine/graphics/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointer.h"

namespace QuillbayTemplate {

using namespace engine;

FIELDS(ImageTouch, Component, CameraM, needListen)

void ImageTouch::EveryFrame()
{
    const std::vector<PointerEvent>& steps = Pointer::Steps();
    const auto chosen = std::ranges::find_if(
        steps, [](const PointerEvent& step) { return step.isTouch ? step.wentUp && !step.isCutOff : step.wentDown; });
    const bool isSingle
        = std::ranges::all_of(steps, [&](const PointerEvent& step) { return step.finger == steps[0].finger; });
    if (!needListen || !isSingle || chosen == steps.end() || !Pointer::Under(chosen->position))
        return;
    const View view = CameraM ? CameraM->GetView() : Camera::ViewOf(GetNode());
    const std::optional<Vec2> point = view.Under(Screen::ToCanvas(chosen->position), GetNode().ToRoot());
    const Rect rect = GetNode().LocalRect();
    if (point && point->x >= rect.x && point->x <= rect.Right() && point->y >= rect.y && point->y <= rect.Top())
        Get<Button>()->click();
}

}

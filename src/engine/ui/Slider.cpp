#include "engine/ui/Slider.h"

namespace engine {

FIELDS(Slider, Component, handle, fill, changed, value)

void Slider::SetValue(float wanted)
{
    wanted = std::clamp(wanted, 0.f, 1.f);
    if (wanted == value)
        return;
    value = wanted;
    Show();
    changed(value);
}

void Slider::Follow(const PointerEvent& event)
{
    const Rect rect = GetNode().LocalRect();
    if (rect.width > 0)
        SetValue((event.On(GetNode()).x - rect.x) / rect.width);
}

void Slider::Show()
{
    if (handle)
        handle->SetAnchors({ { value, 0.5f }, { value, 0.5f } });
    if (fill)
        fill->SetAnchors({ { 0, 0 }, { value, 1 } });
}

}

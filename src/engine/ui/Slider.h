#pragma once
#include "engine/core/Callback.h"
#include "engine/ui/Pointer.h"

namespace engine {

// From 0 to 1 by drag or tap; the notice also comes when code sets another value.
class Slider : public Component, public TakesDrags, public TakesPresses {
    HAS_FIELDS
public:
    Ptr<Node> handle; // moves along the node
    Ptr<Node> fill; // reaches from the left to the handle
    Event<float> changed;

    float Value() const { return value; }
    void SetValue(float value);

    void OnPointerDown(const PointerEvent& event) override { Follow(event); }
    void OnDrag(const PointerEvent& event) override { Follow(event); }
    void WhenEnabled() override { Show(); }
    void WhenResized() override { Show(); }

private:
    void Follow(const PointerEvent& event);
    void Show();
    float value = 0;
};

}

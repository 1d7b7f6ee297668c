#pragma once
#include "engine/ui/Pointer.h"

namespace engine {

// Moves its content below the finger and lets it glide on. Its node is what one sees of it, usually with a ClipRect.
class ScrollView : public Component, public TakesDrags {
    HAS_FIELDS
public:
    Ptr<Node> content;
    bool horizontal = false, vertical = true;
    Ptr<Node> bar; // for the vertical direction; it hides by itself when everything fits
    Ptr<Node> handle; // the part of the bar that shows where one is

    bool IsBarShown() const { return bar && bar->IsShown(); }
    bool IsDragged() const { return finger.has_value(); }
    Vec2 Position() const; // 0 to 1: from the left, and from the top
    void ScrollTo(Vec2 position);
    void StopMovement() { speed = {}; }

    float Slip(Vec2 from) const override; // buttons lie on it
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override; // an override can call it and then stop the movement
    void WhenDisabled() override { finger.reset(); } // in the middle of a drag, whose end it will not hear
    void AfterFrame() override;

private:
    Vec2 Overlap() const; // how far the content reaches beyond the view, 0 where it fits
    Vec2 Offset() const; // of the content's upper left corner from the view's, to the right and upwards
    void SetOffset(Vec2 offset);
    void Limit();
    void UpdateBar();

    Vec2 speed, grabbed, offsetAtGrab, last;
    std::optional<int> finger; // that drags it
};

}

#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Pointer.h"

namespace engine {

// Runs its listeners when it is tapped. Not interactable, it still swallows the tap.
class Button : public Component, public TakesClicks, public TakesPresses {
    HAS_FIELDS
public:
    Event<> click;
    bool interactable = true;

    // The part that sinks onto its foot while the button is pressed, and how far.
    Ptr<Node> face;
    float depth = 8;

    bool IsInteractable() const; // its own flag, and those of the groups above it
    virtual void Click(); // as a tap does it; code may call it, too

    void OnPointerClick(const PointerEvent&) override { Click(); }
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { pressed = false; }
    void WhenEnabled() override { SetSunk(0); } // a copy may have been made of a pressed one
    void WhenDisabled() override;

private:
    Task<> Sink();
    void SetSunk(float part);

    bool pressed = false, moving = false;
    float sunk = 0; // 0 to 1
};

}

#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Pointer.h"

namespace engine {

// Runs its listeners when it is tapped. While it can't be pressed, it still swallows the tap, and what belongs to it
// turns to the look that it has for that:
//
//     <Image sprite="Common/pill" colour="#FFA63D" waitingColour="#EEF3F8"/>
//     <Image sprite="Common/micFace" waitingSprite="Common/micWait"/>
class Button : public Component, public TakesClicks, public TakesPresses {
    HAS_FIELDS
public:
    Event<> click;
    bool interactable = true;

    // The part that sinks onto its foot while the button is pressed, and how far.
    Ptr<Node> face;
    float depth = 8;

    bool IsInteractable() const; // its own flag, and those of the groups above it
    float Waiting() const { return waiting; } // 0 to 1: how far it looks like one that can't be pressed
    virtual void Click(); // as a tap does it; code may call it, too

    void OnPointerClick(const PointerEvent&) override { Click(); }
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override { pressed = false; }
    void WhenEnabled() override;
    void WhenDisabled() override;
    void AfterFrame() override;

private:
    Task<> Sink();
    void SetSunk(float part);

    bool pressed = false, moving = false, seen = false;
    float sunk = 0, waiting = 0; // 0 to 1
};

}

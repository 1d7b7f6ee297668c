#include "engine/ui/Button.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Canvas.h"

namespace engine {

FIELDS(Button, Component, click, interactable, face, depth, sunk)

static constexpr double sinkTime = 0.08, waitTime = 0.15;

bool Button::IsInteractable() const { return interactable && AlphaGroup::IsInteractable(GetNode()); }

void Button::Click()
{
    if (IsActive() && IsInteractable())
        click();
}

void Button::OnPointerDown(const PointerEvent&)
{
    pressed = IsInteractable();
    if (pressed && !moving)
        Sink();
}

// Down while it is pressed, and up again; a quick tap is still seen to go all the way.
Task<> Button::Sink()
{
    moving = true;
    bool reached = false;
    while (pressed || !reached || sunk > 0) {
        co_await NextFrame();
        Loop::KeepMoving();
        const float step = float(Clock::RealFrameTime() / sinkTime); // also while the game stands still
        SetSunk(sunk + (pressed || !reached ? step : -step));
        reached |= sunk == 1;
    }
    moving = false;
}

void Button::SetSunk(float part)
{
    part = std::clamp(part, 0.f, 1.f);
    if (face)
        face->SetAnchoredPosition(face->AnchoredPosition() - Vec3(0, (part - sunk) * depth));
    sunk = part;
}

void Button::WhenEnabled()
{
    SetSunk(0); // a copy may have been made of a pressed one
    seen = false;
}

void Button::AfterFrame()
{
    const float wanted = IsInteractable() ? 0 : 1;
    const bool wasSeen = std::exchange(seen, AlphaGroup::IsSeen(GetNode()));
    if (waiting == wanted)
        return;
    const float step = wasSeen && seen ? float(Clock::RealFrameTime() / waitTime) : 1; // as it appears, at once
    waiting = std::clamp(wanted, waiting - step, waiting + step);
    Loop::KeepMoving();
}

void Button::WhenDisabled()
{
    pressed = false;
    SetSunk(0);
}

}

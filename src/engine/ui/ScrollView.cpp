#include "engine/ui/ScrollView.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"

namespace engine {

FIELDS(ScrollView, Component, content, horizontal, vertical, bar, handle)

// ---- Scroll view

Vec2 ScrollView::Overlap() const
{
    const Vec2 view = GetNode().Size(), size = content ? content->Size() * content->Scale().XY() : Vec2();
    return { std::max(0.f, size.x - view.x), std::max(0.f, size.y - view.y) };
}

static Vec2 UpperLeft(const Rect& rect) { return { rect.x, rect.Top() }; }

Vec2 ScrollView::Offset() const
{
    return content->LocalPosition().XY() + UpperLeft(content->LocalRect()) * content->Scale().XY()
        - UpperLeft(GetNode().LocalRect());
}

void ScrollView::SetOffset(Vec2 offset)
{
    const Vec2 now = Offset();
    const Vec2 by { horizontal ? offset.x - now.x : 0, vertical ? offset.y - now.y : 0 };
    if (by == Vec2())
        return;
    Loop::KeepMoving();
    content->SetLocalPosition(content->LocalPosition() + by);
}

Vec2 ScrollView::Position() const
{
    if (!content)
        return {};
    const Vec2 most = Overlap(), offset = Offset();
    return { most.x ? std::clamp(-offset.x / most.x, 0.f, 1.f) : 0,
        most.y ? std::clamp(offset.y / most.y, 0.f, 1.f) : 0 };
}

void ScrollView::ScrollTo(Vec2 position)
{
    StopMovement();
    if (content)
        SetOffset(Overlap() * Vec2 { -position.x, position.y });
}

// Where everything fits, nobody wants to scroll.
float ScrollView::Slip(Vec2) const
{
    const Vec2 most = Overlap();
    return (horizontal && most.x > 0) || (vertical && most.y > 0) ? 24 : 100;
}

void ScrollView::OnBeginDrag(const PointerEvent& event)
{
    if (!content)
        return;
    finger = event.finger; // the last one that begins: one before it may only hold the tablet, and have slid
    StopMovement();
    grabbed = event.On(GetNode());
    last = offsetAtGrab = Offset();
}

void ScrollView::OnDrag(const PointerEvent& event)
{
    if (finger != event.finger)
        return;
    // Beyond the end it follows at half the way.
    const Vec2 wanted = offsetAtGrab + event.On(GetNode()) - grabbed, most = Overlap();
    const auto soften = [](float value, float low, float high) {
        return value < low ? low + (value - low) / 2 : value > high ? high + (value - high) / 2 : value;
    };
    SetOffset({ soften(wanted.x, -most.x, 0), soften(wanted.y, 0, most.y) });
}

void ScrollView::OnEndDrag(const PointerEvent& event)
{
    if (finger == event.finger)
        finger.reset();
    if (event.isWheel && content)
        Limit();
}

void ScrollView::Limit()
{
    const Vec2 offset = Offset(), most = Overlap();
    SetOffset({ std::clamp(offset.x, -most.x, 0.f), std::clamp(offset.y, 0.f, most.y) });
}

void ScrollView::AfterFrame()
{
    if (!content)
        return;
    const float time = float(Clock::FrameTime());
    const Vec2 offset = Offset();
    if (finger && time > 0) {
        speed = Mix(speed, (offset - last) / time, std::min(1.f, time * 10));
    } else if (time > 0) {
        const Vec2 most = Overlap();
        const Vec2 home { std::clamp(offset.x, -most.x, 0.f), std::clamp(offset.y, 0.f, most.y) };
        if ((home - offset).Length() > 0.5f) { // back within a few frames
            speed = {};
            SetOffset(Mix(offset, home, 1 - std::pow(0.0001f, time)));
        } else if (speed.Length() > 5) {
            speed = speed * std::pow(0.135f, time);
            SetOffset(offset + speed * time);
        } else {
            speed = {};
            Limit();
        }
    }
    last = offset;
    UpdateBar();
}

void ScrollView::UpdateBar()
{
    if (!bar)
        return;
    const float most = Overlap().y;
    bar->SetShown(most > 0);
    if (!handle || !most)
        return;
    const float part = GetNode().Height() / (GetNode().Height() + most), top = 1 - Position().y * (1 - part);
    handle->SetAnchors({ { 0, top - part }, { 1, top } });
}

}

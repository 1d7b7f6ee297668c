#include "screens/elements/ScreenFit.h"

#include "engine/graphics/Screen.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(AnchorPointCtrl, Component, AnchorType, MaxRect)
FIELDS(BgResizeCtrl, Component, FixMaxRatio)

// Now, and whenever the canvas changes while the component is active.
template<class T>
static void WithScreen(T* component, void (T::*fit)())
{
    (component->*fit)();
    Screen::Changed().Add(Bind(component, fit));
    component->AtDisable([component, fit] { Screen::Changed().Remove(Bind(component, fit)); });
}

// From the centre, in parts of a rectangle.
static Vec2 FactorOf(QuillbayConstant::AnchorType anchor)
{
    using enum QuillbayConstant::AnchorType;
    const bool up = anchor == Up || anchor == UpLeft || anchor == UpRight;
    const bool down = anchor == Down || anchor == DownLeft || anchor == DownRight;
    const bool left = anchor == Left || anchor == UpLeft || anchor == DownLeft;
    const bool right = anchor == Right || anchor == UpRight || anchor == DownRight;
    return { (right - left) / 2.f, (up - down) / 2.f };
}

void AnchorPointCtrl::WhenCreated() { StartPos = GetNode().LocalPosition(); }
void AnchorPointCtrl::WhenEnabled() { WithScreen(this, &AnchorPointCtrl::Place); }

void AnchorPointCtrl::Place()
{
    const Vec2 factor = FactorOf(AnchorType);
    if (factor == Vec2())
        return;
    const Vec2 edge = Screen::CanvasSize() * factor, most = MaxRect / 2;
    const Vec2 held { std::clamp(edge.x, -most.x, most.x), std::clamp(edge.y, -most.y, most.y) };
    GetNode().SetLocalPosition(StartPos.XY() + held - Screen::reference * factor);
}

void BgResizeCtrl::WhenEnabled() { WithScreen(this, &BgResizeCtrl::Resize); }

void BgResizeCtrl::Resize()
{
    const Vec2 canvas = Screen::CanvasSize();
    QuillDebug::Log(Format("canvasWidth={0}canvasHeight={1}", canvas.x, canvas.y));
    if (_bgSize == Vec2())
        _bgSize = GetNode().Size();
    const float x = canvas.x / _bgSize.x, y = canvas.y / _bgSize.y;
    const Vec2 size = _bgSize * (FixMaxRatio ? std::max(x, y) : std::min(x, y));
    GetNode().SetSize(size);
    QuillDebug::Log(Format("width={0}height={1}", size.x, size.y));
}

}

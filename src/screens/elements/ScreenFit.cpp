#include "screens/elements/ScreenFit.h"

#include "engine/graphics/Screen.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(FitsScreen, Component)
FIELDS(AnchorPointCtrl, FitsScreen, AnchorType, MaxRect)
FIELDS(BgResizeCtrl, FitsScreen, FixMaxRatio)

void FitsScreen::WhenEnabled()
{
    Check();
    Screen::Changed().Add(Bind(this, &FitsScreen::Check));
    AtDisable([this] { Screen::Changed().Remove(Bind(this, &FitsScreen::Check)); });
}

void FitsScreen::Check()
{
    if (std::exchange(fitted, Screen::CanvasSize()) != fitted)
        Fit();
}

// An edge or a corner of a rectangle, from its centre.
static Vec2 GetPosByAnchorType(Vec2 size, QuillbayConstant::AnchorType anchor)
{
    using enum QuillbayConstant::AnchorType;
    const bool up = anchor == Up || anchor == UpLeft || anchor == UpRight;
    const bool down = anchor == Down || anchor == DownLeft || anchor == DownRight;
    const bool left = anchor == Left || anchor == UpLeft || anchor == DownLeft;
    const bool right = anchor == Right || anchor == UpRight || anchor == DownRight;
    return size * Vec2 { (right - left) / 2.f, (up - down) / 2.f };
}

void AnchorPointCtrl::WhenCreated() { StartPos = GetNode().LocalPosition(); }

void AnchorPointCtrl::Fit()
{
    const Vec2 edge = GetPosByAnchorType(Screen::CanvasSize(), AnchorType), most = MaxRect / 2;
    if (edge == Vec2())
        return;
    const Vec2 held { std::clamp(edge.x, -most.x, most.x), std::clamp(edge.y, -most.y, most.y) };
    GetNode().SetLocalPosition(StartPos.XY() + held - GetPosByAnchorType(Screen::reference, AnchorType));
}

void BgResizeCtrl::Fit()
{
    const Vec2 canvas = Screen::CanvasSize();
    QuillDebug::Log(Format("canvasWidth={0}canvasHeight={1}", canvas.x, canvas.y));
    if (_bgSize == Vec2())
        _bgSize = GetNode().Size();
    if (!_bgSize.x || !_bgSize.y)
        return QuillDebug::LogError("a background without a size: " + GetNode().Path());
    const float x = canvas.x / _bgSize.x, y = canvas.y / _bgSize.y;
    const Vec2 size = _bgSize * (FixMaxRatio ? std::max(x, y) : std::min(x, y));
    GetNode().SetSize(size);
    QuillDebug::Log(Format("width={0}height={1}", size.x, size.y));
}

}

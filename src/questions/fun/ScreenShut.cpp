#include "questions/fun/ScreenShut.h"

#include "engine/graphics/Screen.h"
#include "engine/host/Window.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(ScreenShut, Component, ShowScreen)

// In pixels, and no further than the screen goes.
static Rect OnScreen(const Node& node)
{
    const Rect local = node.LocalRect();
    const Vec2 from = Screen::FromCanvas(node.FromLocal(Vec2 { local.x, local.y }));
    const Vec2 to = Screen::FromCanvas(node.FromLocal(Vec2 { local.Right(), local.Top() }));
    const Vec2 size = Screen::Size();
    const float left = std::round(std::max(from.x, 0.f)), bottom = std::round(std::max(from.y, 0.f));
    return { left, bottom, std::round(std::min(to.x, size.x)) - left, std::round(std::min(to.y, size.y)) - bottom };
}

Task<Pixels> ScreenShut::GetScreenShut(Ptr<Node> item)
{
    const Vec2 canvas = Screen::CanvasSize();
    QuillDebug::Log(Format("canvasWidth={0}canvasHeight={1}", canvas.x, canvas.y));
    const Rect area = OnScreen(*item);
    co_await EndOfFrame();
    const Pixels shown = area.width >= 1 && area.height >= 1 ? Window::Capture(area) : Pixels();
    if (!shown) {
        QuillDebug::LogWarning("a picture cannot be read back from the screen");
        co_return Pixels();
    }
    if (ShowScreen) {
        picture = Make<Sprite>(Make<Texture>(shown));
        picture->pixelsPerUnit = Node::unitsInWorldUnit * Screen::Scale();
        ShowScreen->SetSprite(picture);
        ShowScreen->SetNativeSize();
    }
    constexpr float width = 500;
    co_return TextureCut(shown, width / float(shown.width));
}

void ScreenShut::Clear()
{
    if (ShowScreen)
        ShowScreen->SetSprite(nullptr);
    picture = nullptr;
}

Pixels ScreenShut::TextureCut(const Pixels& tex, float ratio)
{
    if (!tex || ratio <= 0)
        return tex;
    const float back = 1 / ratio;
    Pixels cut(int(float(tex.width) * ratio), int(float(tex.height) * ratio));
    for (int y = 0; y < cut.height; ++y) { // from the lower left corner
        for (int x = 0; x < cut.width; ++x) {
            const int column = std::min(int(float(x) * back), tex.width - 1);
            const int row = std::min(int(float(y) * back), tex.height - 1);
            std::copy_n(tex.At(column, tex.height - 1 - row), 4, cut.At(x, cut.height - 1 - y));
        }
    }
    return cut;
}

}

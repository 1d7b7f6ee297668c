#include "engine/graphics/Window.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Input.h"

#include <SDL.h>

namespace engine {

SDL_Window* Window::window;
SDL_Renderer* Window::renderer;
static std::vector<Ptr<Texture>> onCard;
static bool isDamaged; // what the window showed may be gone
static bool isDrawn; // a frame is drawn and not yet shown

// To make room for a large picture takes a card longer than a frame may, so what is given back is used again.
static std::vector<SDL_Texture*> spare;

static Painter& ThePainter()
{
    static Painter painter;
    return painter;
}

// For the loop that sleeps until there is input.
static void Wake()
{
    SDL_Event event { .type = SDL_USEREVENT };
    SDL_PushEvent(&event);
}

static void TakeSize()
{
    int width = 0, height = 0;
    SDL_GetWindowSizeInPixels(Window::Handle(), &width, &height);
    Screen::SetSize({ float(width), float(height) });
}

static bool HasDisplay()
{
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "offscreen" && std::string_view(driver) != "dummy";
}

// As large as the screen will be, or as the display lets it be in the same shape.
static Vec2 SizeOnDisplay(Vec2 size)
{
    SDL_Rect free;
    if (!HasDisplay() || SDL_GetDisplayUsableBounds(0, &free) != 0)
        return size;
    return size * std::min({ 1.f, float(free.w) / size.x, float(free.h) / size.y });
}

void Window::Create(const std::string& title, bool visible)
{
    if (window)
        return;
    Font::Context(); // the system reads its list of fonts on another thread meanwhile
    if (!visible)
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengl,opengles2,metal,direct3d11");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    // What is done to it before it has its card would be lost: that may need another window.
    const uint32_t flags = SDL_WINDOW_HIDDEN | (visible ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        return;
    const Vec2 size = SizeOnDisplay(Screen::Size());
    window = SDL_CreateWindow(
        title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, int(size.x), int(size.y), flags);
    if (window && visible)
        TakeSize();
}

bool Window::Open(const std::string& title, bool visible)
{
    if (renderer)
        return true;
    Create(title, visible);
    if (Device::FreeSpace(Folders::Cache()) < 16) // Mesa's cache of shaders would end the program
        SDL_setenv("MESA_SHADER_CACHE_DISABLE", "true", 0);
    if (window)
        renderer = SDL_CreateRenderer(
            window, -1, visible ? SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC : SDL_RENDERER_TARGETTEXTURE);
    if (!renderer) {
        Log::Error(Format("no window: {0}", SDL_GetError()));
        Close();
        return false;
    }
    SDL_RenderDrawPoint(renderer, -1, -1); // unseen: the driver makes the last of its tools when it first draws
    SDL_RenderFlush(renderer);
    if (visible) {
        SDL_ShowWindow(window);
        Loop::SetSleeper([](double seconds) { SDL_WaitEventTimeout(nullptr, int(seconds * 1000)); }, &Wake);
    }
    isDamaged = true;
    SDL_DisplayMode mode;
    if (SDL_GetWindowDisplayMode(window, &mode) == 0 && mode.refresh_rate)
        Loop::SetDisplayRate(mode.refresh_rate);
    return true;
}

bool Window::IsSeen() { return window && HasDisplay(); }

bool Window::WaitsForDisplay()
{
    SDL_RendererInfo info;
    return renderer && SDL_GetRendererInfo(renderer, &info) == 0 && info.flags & SDL_RENDERER_PRESENTVSYNC;
}

// What the window reports, for the frame that reads it.
static void TakeEvents()
{
    if (!Window::IsOpen())
        return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        switch (event.type) {
        case SDL_QUIT:
            Loop::Quit();
            break;
        case SDL_APP_WILLENTERBACKGROUND:
            Scenes::GoToBackground();
            break;
        case SDL_APP_DIDENTERFOREGROUND:
            isDamaged = true;
            Scenes::ComeToForeground();
            break;
        case SDL_RENDER_TARGETS_RESET:
        case SDL_RENDER_DEVICE_RESET:
            isDamaged = true;
            break;
        case SDL_WINDOWEVENT:
            isDamaged = true;
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
                TakeSize();
            break;
        }
        Input::Take(event);
    }
}
static const Loop::Join events(Loop::Phase::Window, &TakeEvents);

void Window::Close()
{
    Loop::SetSleeper();
    for (const Ptr<Texture>& texture : onCard) {
        if (!texture)
            continue;
        Pixels pixels = texture->GetPixels(); // it may be drawn in the next window
        texture->LeaveCard();
        texture->SetPixels(std::move(pixels));
    }
    onCard.clear();
    spare.clear(); // they go with the renderer
    if (renderer)
        SDL_DestroyRenderer(std::exchange(renderer, nullptr));
    if (window)
        SDL_DestroyWindow(std::exchange(window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

SDL_BlendMode Window::Blending()
{
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

// Such as fill the screen, and change: pages of small pictures are no wider than this, and stay.
static bool IsLarge(int width, int height) { return width > 2048 && width * height > 2048 * 1024; }

SDL_Texture* Window::MakeRoom(int width, int height)
{
    const auto fits = [&](SDL_Texture* room) {
        int w = 0, h = 0;
        SDL_QueryTexture(room, nullptr, nullptr, &w, &h);
        return w == width && h == height;
    };
    if (const auto found = std::find_if(spare.begin(), spare.end(), fits); found != spare.end()) {
        SDL_Texture* const room = *found;
        spare.erase(found);
        return room;
    }
    SDL_Texture* room = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    SDL_SetTextureBlendMode(room, Blending());
    SDL_SetTextureScaleMode(room, SDL_ScaleModeLinear);
    return room;
}

void Window::GiveBack(SDL_Texture* room)
{
    int width = 0, height = 0;
    SDL_QueryTexture(room, nullptr, nullptr, &width, &height);
    if (IsLarge(width, height))
        spare.push_back(room);
    else
        SDL_DestroyTexture(room);
    constexpr size_t most = 1;
    if (spare.size() > most) {
        SDL_DestroyTexture(spare.front());
        spare.erase(spare.begin());
    }
}

void Window::Remember(Texture& texture)
{
    std::erase_if(onCard, [](const Ptr<Texture>& known) { return !known; });
    onCard.push_back(&texture);
}

size_t Window::TexturesOnCard() { return size_t(std::ranges::count_if(onCard, &Ptr<Texture>::operator bool)); }

static void DrawIfChanged()
{
    Painter& painter = ThePainter();
    painter.Start();
    Canvas::DrawAll(painter);
    isDrawn |= painter.Finish(std::exchange(isDamaged, false));
}

void Window::Draw()
{
    isDamaged = true;
    if (renderer)
        DrawIfChanged();
}

static void Present()
{
    if (Window::IsOpen() && std::exchange(isDrawn, false))
        SDL_RenderPresent(Window::Renderer());
}
// Whoever waits for the end of the frame can still read what was drawn.
static const Loop::Join draw(Loop::Phase::Draw, [] {
    if (!Window::drawsFrames || !Window::IsOpen())
        return;
    DrawIfChanged();
    if (!isDrawn) // so there is time for what comes next
        Texture::BringOneToCard();
});
static const Loop::Join present(Loop::Phase::End, &Present);

size_t Window::DrawCalls() { return ThePainter().Calls(); }

Pixels Window::Capture(Rect pixels)
{
    int width = 0, height = 0;
    if (!renderer || SDL_GetRendererOutputSize(renderer, &width, &height) != 0)
        return {};
    if (!isDrawn) // a window forgets what it has shown
        Draw();
    if (pixels == Rect())
        pixels = { 0, 0, float(width), float(height) };
    const SDL_Rect area { int(pixels.x), height - int(pixels.Top()), int(pixels.width), int(pixels.height) };
    Pixels read(area.w, area.h);
    if (SDL_RenderReadPixels(renderer, &area, SDL_PIXELFORMAT_RGBA32, read.data.data(), area.w * 4) != 0)
        return {};
    return read;
}

}

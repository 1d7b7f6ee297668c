#include "engine/host/Window.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Card.h"
#include "engine/graphics/Font.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Device.h"
#include "engine/host/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"

#include <SDL.h>

namespace engine {

SDL_Window* Window::window;
static bool isDamaged; // what the window showed may be gone
static bool isDrawn; // a frame is drawn and not yet shown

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
    if (IsOpen())
        return true;
    Create(title, visible);
    if (Device::FreeSpace(Folders::Cache()) < 16) // Mesa's cache of shaders would end the program
        SDL_setenv("MESA_SHADER_CACHE_DISABLE", "true", 0);
    if (window)
        Card::Use(SDL_CreateRenderer(
            window, -1, visible ? SDL_RENDERER_ACCELERATED | SDL_RENDERER_PRESENTVSYNC : SDL_RENDERER_TARGETTEXTURE));
    SDL_Renderer* const renderer = Card::Renderer();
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
    return IsOpen() && SDL_GetRendererInfo(Card::Renderer(), &info) == 0 && info.flags & SDL_RENDERER_PRESENTVSYNC;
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
    Card::Leave();
    if (window)
        SDL_DestroyWindow(std::exchange(window, nullptr));
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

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
    if (IsOpen())
        DrawIfChanged();
}

static void Present()
{
    if (Window::IsOpen() && std::exchange(isDrawn, false))
        SDL_RenderPresent(Card::Renderer());
}
// Whoever waits for the end of the frame can still read what was drawn.
static const Loop::Join draw(Loop::Phase::Draw, [] {
    if (!Card::drawsFrames || !Window::IsOpen())
        return;
    DrawIfChanged();
    if (!isDrawn) // so there is time for what comes next
        Texture::BringOneToCard();
});
static const Loop::Join present(Loop::Phase::End, &Present);

size_t Window::DrawCalls() { return ThePainter().Calls(); }

Pixels Window::Capture(Rect pixels)
{
    SDL_Renderer* const renderer = Card::Renderer();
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

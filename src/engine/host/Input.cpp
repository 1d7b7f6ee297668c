#include "engine/host/Input.h"

#include "engine/graphics/Screen.h"
#include "engine/host/Window.h"
#include "engine/ui/Keys.h"
#include "engine/ui/Pointer.h"

#include <SDL.h>

#include <optional>

namespace engine::Input {

// The system numbers fingers as it likes; the first one that touches is 0, as the mouse is.
static std::vector<std::optional<SDL_FingerID>> fingers;
static int FingerNumber(SDL_FingerID id, bool gone = false)
{
    auto place = std::find(fingers.begin(), fingers.end(), id);
    if (place == fingers.end()) {
        place = std::find(fingers.begin(), fingers.end(), std::nullopt);
        place = place == fingers.end() ? fingers.insert(place, id) : place;
        *place = id;
    }
    if (gone)
        place->reset();
    return int(place - fingers.begin());
}

static Vec2 PlaceOf(const SDL_TouchFingerEvent& touch)
{
    const Vec2 size = Screen::Size();
    return { touch.x * size.x, size.y - touch.y * size.y };
}

static Vec2 PlaceOfMouse(int x, int y)
{
    const Vec2 size = Screen::Size();
    int width = 1, height = 1;
    SDL_GetWindowSize(Window::Handle(), &width, &height); // in points, of which a fine display has several pixels each
    return { x * size.x / width, size.y - y * size.y / height };
}

static int ButtonOf(const SDL_MouseButtonEvent& press)
{
    return press.button == SDL_BUTTON_RIGHT ? 1 : press.button == SDL_BUTTON_MIDDLE ? 2 : 0;
}

// 0 for those that nobody asks for.
static char KeyOf(const SDL_KeyboardEvent& press)
{
    const SDL_Keycode code = press.keysym.sym;
    return code == SDLK_LEFT         ? Keys::Left
        : code == SDLK_RIGHT         ? Keys::Right
        : code >= 'a' && code <= 'z' ? char(code - 32)
                                     : '\0';
}

void Take(const SDL_Event& event)
{
    switch (event.type) {
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
            Pointer::LetGo();
            fingers.clear();
        }
        break;
    case SDL_MOUSEBUTTONDOWN:
        Pointer::Press(PlaceOfMouse(event.button.x, event.button.y), 0, ButtonOf(event.button));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button != SDL_BUTTON_LEFT && SDL_GetMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK)
            break; // the left one still holds what it drags
        Pointer::Release(PlaceOfMouse(event.button.x, event.button.y));
        break;
    case SDL_MOUSEMOTION:
        Pointer::Move(PlaceOfMouse(event.motion.x, event.motion.y));
        break;
    case SDL_MOUSEWHEEL:
        Pointer::Turn(Pointer::Position(), Vec2(event.wheel.preciseX, event.wheel.preciseY) * (-60 * Screen::Scale()));
        break;
    case SDL_FINGERDOWN:
        Pointer::Press(PlaceOf(event.tfinger), FingerNumber(event.tfinger.fingerId), 0, true);
        break;
    case SDL_FINGERMOTION:
        Pointer::Move(PlaceOf(event.tfinger), FingerNumber(event.tfinger.fingerId));
        break;
    case SDL_FINGERUP:
        Pointer::Release(PlaceOf(event.tfinger), FingerNumber(event.tfinger.fingerId, true), true);
        break;
    case SDL_KEYDOWN:
        if (!event.key.repeat && KeyOf(event.key))
            Keys::Press(KeyOf(event.key));
        break;
    case SDL_KEYUP:
        if (KeyOf(event.key))
            Keys::Release(KeyOf(event.key));
        break;
    }
}

void Reset()
{
    fingers.clear();
    Pointer::Reset();
    Keys::Reset();
}

}

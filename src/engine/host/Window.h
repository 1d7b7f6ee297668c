#pragma once
#include "engine/graphics/Card.h"

struct SDL_Window;

namespace engine {

// The one window. It opens when something asks for it: a test that looks at no picture runs without.
class Window {
public:
    // Alone, still empty: it tells the screen's size at once. A card may take half a second to get ready for it.
    static void Create(const std::string& title, bool visible);
    static bool Open(const std::string& title, bool visible); // false, with a log line, when there is no way to draw
    static void Close();
    static bool IsOpen() { return Card::Renderer(); }
    static bool IsSeen(); // somebody may look at it: the machine has a display
    static bool WaitsForDisplay(); // a frame is presented when the display refreshes
    static SDL_Window* Handle() { return window; }

    // A rectangle of the finished frame, in pixels from the lower left corner; all of it unless told otherwise.
    static Pixels Capture(Rect pixels = {});
    static size_t DrawCalls(); // of the last frame; 0 when it showed nothing new

    static void Draw(); // the scene as it is now

private:
    static SDL_Window* window;
};

}

#pragma once
#include "engine/graphics/Texture.h"

#include <SDL_blendmode.h>

struct SDL_Renderer;

namespace engine {

// What draws for the window, and holds the pictures for that. It comes and goes with the window.
class Card {
public:
    static SDL_Renderer* Renderer() { return renderer; } // null while there is none
    static void Use(SDL_Renderer* ready) { renderer = ready; }
    static void Leave(); // its pictures may be drawn in the next window

    static SDL_BlendMode Blending(); // for colours that are multiplied by their alpha
    static void Remember(Texture& texture);
    static SDL_Texture* MakeRoom(int width, int height); // with anything in it
    static void GiveBack(SDL_Texture* room); // it leaves with the window
    static size_t Textures();

    static inline bool drawsFrames = true; // off: only when it is asked to

private:
    static inline SDL_Renderer* renderer = nullptr;
};

}

#pragma once
#include "engine/graphics/Window.h"

#include <SDL.h>

// Until all that it was given is drawn.
inline void WaitForTheCard()
{
    uint32_t pixel = 0;
    const SDL_Rect one { 0, 0, 1, 1 };
    SDL_RenderReadPixels(engine::Window::Renderer(), &one, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
}

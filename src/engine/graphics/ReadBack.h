#pragma once
#include "engine/graphics/Sprite.h"

// Pictures that may be on the card, as pixels again.
namespace engine {

Pixels ReadBack(SDL_Texture* onCard, const Rect& part); // in pixels from the upper left corner
Pixels PixelsOf(const Sprite& sprite); // only its own: its texture may be a page of many

}

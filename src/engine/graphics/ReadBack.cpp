#include "engine/graphics/ReadBack.h"

#include "engine/graphics/Card.h"

#include <SDL.h>

namespace engine {

Pixels ReadBack(SDL_Texture* onCard, const Rect& part)
{
    SDL_Renderer* renderer = Card::Renderer();
    const SDL_Rect area { int(part.x), int(part.y), int(part.width), int(part.height) };
    Pixels read(area.w, area.h);
    SDL_Texture* target = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, area.w, area.h);
    SDL_SetRenderTarget(renderer, target);
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
    SDL_RenderClear(renderer);
    SDL_RenderCopy(renderer, onCard, &area, nullptr);
    SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, read.data.data(), area.w * 4);
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_DestroyTexture(target);
    return read;
}

Pixels PixelsOf(const Sprite& sprite) { return sprite.texture->GetPixels(sprite.area); }

}

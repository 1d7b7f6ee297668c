#include "engine/graphics/Card.h"

#include <SDL.h>

namespace engine {

static std::vector<Ptr<Texture>> onCard;

// To make room for a large picture takes a card longer than a frame may, so what is given back is used again.
static std::vector<SDL_Texture*> spare;

void Card::Leave()
{
    for (const Ptr<Texture>& texture : onCard) {
        if (!texture)
            continue;
        Pixels pixels = texture->GetPixels();
        texture->LeaveCard();
        texture->SetPixels(std::move(pixels));
    }
    onCard.clear();
    spare.clear(); // they go with the renderer
    if (renderer)
        SDL_DestroyRenderer(std::exchange(renderer, nullptr));
}

SDL_BlendMode Card::Blending()
{
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

// Such as fill the screen, and change: pages of small pictures are no wider than this, and stay.
static bool IsLarge(int width, int height) { return width > 2048 && width * height > 2048 * 1024; }

SDL_Texture* Card::MakeRoom(int width, int height)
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

void Card::GiveBack(SDL_Texture* room)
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

void Card::Remember(Texture& texture)
{
    std::erase_if(onCard, [](const Ptr<Texture>& known) { return !known; });
    onCard.push_back(&texture);
}

size_t Card::Textures() { return size_t(std::ranges::count_if(onCard, &Ptr<Texture>::operator bool)); }

}

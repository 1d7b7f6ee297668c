#pragma once
#include "engine/graphics/Texture.h"
#include "engine/host/Window.h"

#include <SDL.h>
#include <benchmark/benchmark.h>
#include <fstream>
#include <malloc.h>

// Until all that it was given is drawn.
inline void WaitForTheCard()
{
    uint32_t pixel = 0;
    const SDL_Rect one { 0, 0, 1, 1 };
    SDL_RenderReadPixels(engine::Card::Renderer(), &one, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
}

// Where a program draws in place of a card, it compiles each way of drawing when that is first used. Memory comes from
// the system page by page, which in a virtual machine takes long, and again when the system itself first writes there.
// Either can take a tenth of a second, and a child's device knows neither.
inline void PrepareTheCard()
{
    using namespace engine;
    mallopt(M_MMAP_MAX, 0);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_ARENA_MAX, 1);
    std::vector<char> memory(256 << 20, 1);
    std::ifstream("/dev/zero").read(memory.data(), std::streamsize(memory.size()));
    benchmark::DoNotOptimize(memory.data());

    SDL_SetRenderDrawBlendMode(Card::Renderer(), Card::Blending());
    const SDL_Vertex triangle[] = { { { 0, 0 } }, { { 4, 0 }, {}, { 1, 0 } }, { { 0, 4 }, {}, { 0, 1 } } };
    SDL_RenderGeometry(Card::Renderer(), nullptr, triangle, 3, nullptr, 0);
    for (int width : { 3, 4 }) { // a side that is a power of two is a way of its own
        for (int height : { 3, 4 }) {
            const Own<Texture> picture = Make<Texture>(Pixels(width, height));
            SDL_RenderGeometry(Card::Renderer(), picture->OnCard(), triangle, 3, nullptr, 0);
            WaitForTheCard();
        }
    }
}

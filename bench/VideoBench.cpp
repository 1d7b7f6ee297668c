#include "Card.h"
#include "Ratio.h"

#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/host/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/sound/MediaReader.h"
#include "engine/video/VideoPlayer.h"

#include <SDL.h>

extern "C" {
#include <libavutil/frame.h>
#include <libswscale/swscale.h>
}

namespace engine {
namespace {

// A frame of the player while a film of 1280 × 720 plays, against a plain loop that decodes and draws its pictures.
void AFrameWithAFilm(benchmark::State& state)
{
    Log::ToTerminal(false);
    Window::Open("bench", false);
    const std::string path = Folders::Assets() + "/Video/boat.mp4";

    const Ptr<Node> screen = Templates::Read(R"(<Node name="ui"><Canvas/>
        <Node name="film" size="1920, 1080"><RawImage/><VideoPlayer/></Node></Node>)",
        "bench")
                                 ->Clone();
    const Ptr<VideoPlayer> player = screen->GetBelow<VideoPlayer>();
    const Task<bool> opening = player->Open(path);
    while (!opening.IsDone())
        Loop::RunFrame(0.001);
    player->Play();
    const auto playerFrame = [&] {
        Loop::RunFrame(1.0 / 60);
        WaitForTheCard();
    };

    MediaReader reader(path, MediaKind::Pictures, "mov");
    const FromLibrary<AVFrame> frame(av_frame_alloc());
    Pixels pixels(1280, 720);
    const FromLibrary<SwsContext> colours(sws_getContext(pixels.width, pixels.height, AV_PIX_FMT_YUV420P, pixels.width,
        pixels.height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    SDL_Texture* const texture = SDL_CreateTexture(
        Card::Renderer(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, pixels.width, pixels.height);
    const auto plainFrame = [&] {
        reader.Next(*frame);
        uint8_t* const to[4] { pixels.data.data() };
        const int row[4] { pixels.width * 4 };
        sws_scale(colours.get(), frame->data, frame->linesize, 0, pixels.height, to, row);
        SDL_UpdateTexture(texture, nullptr, pixels.data.data(), row[0]);
        SDL_RenderCopy(Card::Renderer(), texture, nullptr, nullptr);
        WaitForTheCard();
    };
    const double ratio = Ratio(playerFrame, plainFrame, 101);
    const bool hasPlayed = player->IsPlaying();
    SDL_DestroyTexture(texture);
    Scenes::Clear();
    if (!hasPlayed)
        return state.SkipWithError("the film did not play");
    Report(state, ratio, 2);
}
BENCHMARK_FIGURE(AFrameWithAFilm);

}
}

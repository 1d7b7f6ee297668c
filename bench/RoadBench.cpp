#include "Card.h"
#include "Ratio.h"

#include "app/AppResponse.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/host/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "foundation/gearlib/Singleton.h"
#include "pupil/Pupil.h"
#include "questions/car/RacingCarCtrl.h"
#include "questions/car/RacingcarPanelUI.h"
#include "startup/SDKManager.h"

#include <SDL.h>

#include <dlfcn.h>

// What the card gets in a frame: this program's own function stands before the library's.
static std::vector<std::pair<SDL_Texture*, std::pair<std::vector<SDL_Vertex>, std::vector<int>>>> batches;
static bool isRecording;

int SDL_RenderGeometry(
    SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* corners, int count, const int* order, int length)
{
    static const auto draw = reinterpret_cast<decltype(&SDL_RenderGeometry)>(dlsym(RTLD_NEXT, "SDL_RenderGeometry"));
    if (isRecording) {
        auto batch = std::find_if(batches.begin(), batches.end(), [&](auto& one) { return one.first == texture; });
        if (batch == batches.end())
            batch = batches.insert(batch, { texture, {} });
        auto& [vertices, indices] = batch->second;
        for (int i = 0; i < length; ++i)
            indices.push_back(order[i] + int(vertices.size()));
        vertices.insert(vertices.end(), corners, corners + count);
    }
    return draw(renderer, texture, corners, count, order, length);
}

namespace QuillbayTemplate {
namespace {

// A frame of the drive, against a program that hands over the same triangles, already where they are seen, with one
// call for each texture.
void RoadAgainstItsTriangles(benchmark::State& state)
{
    Log::ToTerminal(false);
    Clock::StepByHand(true);
    Window::Open("bench", false);
    Card::drawsFrames = false;
    Scenes::Create("host")->Add<AppResponse>()->RecesiveAppMsg(R"({"serialNumber": 94, "envType": 1})");
    PlayerScenes::SetList();
    Scenes::Load(PlayerScenes::PackagedLesson);
    const auto frame = [] { Loop::StepFrame(1.0 / 60); };
    for (int i = 0; i < 3000 && !Pupil::Question(); ++i)
        frame();
    const Ptr<RacingcarPanelUI> race = Pupil::Question().As<RacingcarPanelUI>();
    race->RacingCarCtrl->ThisBtn->Click();
    for (int i = 0; i < 120; ++i)
        frame();

    Card::drawsFrames = true;
    const auto driving = [&] {
        frame();
        WaitForTheCard();
    };
    driving();
    isRecording = true;
    driving();
    isRecording = false;
    SDL_Renderer* renderer = Card::Renderer();
    const auto plain = [&] {
        SDL_RenderClear(renderer);
        for (const auto& [texture, shapes] : batches)
            SDL_RenderGeometry(renderer, texture, shapes.first.data(), int(shapes.first.size()), shapes.second.data(),
                int(shapes.second.size()));
        WaitForTheCard();
    };
    const double ratio = Ratio(driving, plain, 101);
    state.counters["textures"] = double(batches.size());
    state.counters["calls"] = double(Window::DrawCalls());
    Scenes::Clear();
    GearLib::Slot::DisposeAll();
    Clock::StepByHand(false);
    Log::ToTerminal(true);
    Report(state, ratio, 2);
}
BENCHMARK_FIGURE(RoadAgainstItsTriangles);

}
}

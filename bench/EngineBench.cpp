#include "Card.h"
#include "Ratio.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/core/Task.h"
#include "engine/graphics/Screen.h"
#include "engine/host/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClipRect.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"

#include <SDL.h>

#include <new>

static size_t allocations;
void* operator new(size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size))
        return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

namespace engine {
namespace {

struct Sleeper : Component {
    HAS_FIELDS
    Task<> Sleep()
    {
        co_await Until([this] { return awake; });
    }
    bool awake = false;
};
FIELDS(Sleeper, Component)

struct Ticker : Component {
    HAS_FIELDS
    void EveryFrame() override { ++ticks; }
    int ticks = 0;
};
FIELDS(Ticker, Component)

void Frame() { Loop::RunFrame(1.0 / 60); }
void Frames()
{
    for (int i = 0; i < 20; ++i)
        Frame();
}

template<class Fill>
double Growth(Fill fill) // of a frame's cost, from 1,000 to 10,000 things
{
    std::vector<double> times;
    for (int count : { 1000, 10000 }) {
        fill(count);
        Frames();
        double best = 1e9;
        for (int i = 0; i < 20; ++i) {
            const double start = Clock::RealTime();
            Frames();
            best = std::min(best, Clock::RealTime() - start);
        }
        times.push_back(best);
        Scenes::Clear();
        Frame();
        Frame();
    }
    return times[1] / times[0];
}

void TenTimesTheWaits(benchmark::State& state)
{
    Report(state, Growth([](int count) {
        const Ptr<Node> node = Scenes::Create("sleepers");
        for (int i = 0; i < count; ++i)
            node->Add<Sleeper>()->Sleep();
    }),
        15);
}
BENCHMARK_FIGURE(TenTimesTheWaits);

void TenTimesTheHooks(benchmark::State& state)
{
    Report(state, Growth([](int count) {
        const Ptr<Node> node = Scenes::Create("tickers");
        for (int i = 0; i < count; ++i)
            node->AddChild("ticker")->Add<Ticker>();
    }),
        15);
}
BENCHMARK_FIGURE(TenTimesTheHooks);

void AllocationsInAQuietFrame(benchmark::State& state)
{
    Window::Open("bench", false);
    const Ptr<Node> root = Scenes::Create("ui");
    root->Add<Canvas>();
    for (int i = 0; i < 100; ++i)
        root->AddChild("picture", { 50, 50 })->Add<Image>();
    root->AddChild("label", { 500, 50 })->Add<Text>()->SetText("小猫 cat");
    const Ptr<Node> list = root->AddChild("list", { 50, 50 });
    list->Add<ClipRect>();
    list->Add<ScrollView>()->content = list->AddChild("content", { 50, 500 });
    list->Child(0)->Add<Image>()->plain = true; // cut at the edges
    Frames();
    const size_t before = allocations;
    Frames();
    const size_t made = allocations - before;
    Scenes::Clear();
    Report(state, double(made), 0);
}
BENCHMARK_FIGURE(AllocationsInAQuietFrame);

// A copy of a loaded template against reading its text: parsing must have no part in it.
void CopyAgainstParse(benchmark::State& state)
{
    std::string xml = "<Node name='screen'>";
    for (int i = 0; i < 100; ++i)
        xml += "<Node name='card' position='10, 20' size='100, 100'><Image plain='true' colour='#FF0000'/></Node>";
    xml += "</Node>";
    const Own<Node> original = Templates::Read(xml, "bench");
    const double ratio = Ratio([&] { original->Copy(); }, [&] { Templates::Read(xml, "bench"); });
    Object::FreeDead();
    Report(state, ratio, 0.6);
}
BENCHMARK_FIGURE(CopyAgainstParse);

// 2,000 turned and tinted pictures, against a plain program that sends the same triangles by hand.
void PicturesAgainstPlainCalls(benchmark::State& state)
{
    Window::Open("bench", false);
    const Ptr<Node> root = Scenes::Create("ui");
    root->Add<Canvas>();
    std::vector<Own<Sprite>> sprites;
    for (int i = 0; i < 4; ++i) {
        Pixels pixels(64, 64);
        std::fill(pixels.data.begin(), pixels.data.end(), uint8_t(255));
        sprites.push_back(Make<Sprite>(Make<Texture>(std::move(pixels))));
    }
    constexpr int count = 2000, runs = 20;
    for (int i = 0; i < count; ++i) {
        const Ptr<Node> node = root->AddChild("picture", { 8, 8 });
        node->SetLocalPosition({ float(i % 50) * 30 - 750, float(i / 50) * 20 - 400, 0 });
        node->SetRotation({ 0, 0, float(i) });
        const Ptr<Image> image = node->Add<Image>();
        image->SetSprite(sprites[i * runs / count % sprites.size()]);
        image->colour = Colour::Bytes(i % 256, 200, 100, 200);
    }
    SDL_Renderer* renderer = Card::Renderer();
    const auto engineFrame = [&] {
        Window::Draw();
        WaitForTheCard();
    };
    const auto plainFrame = [&] {
        SDL_RenderClear(renderer);
        std::vector<SDL_Vertex> vertices;
        std::vector<int> indices;
        for (int i = 0; i < count; ++i) {
            const float x = float(i % 50) * 30 + 210, y = 940 - float(i / 50) * 20;
            const float angle = float(i) * 0.0174533f, c = std::cos(angle) * 4, s = std::sin(angle) * 4;
            const SDL_Color colour { uint8_t(i % 256), 200, 100, 200 };
            const int first = int(vertices.size());
            vertices.push_back({ { x - c - s, y + s - c }, colour, { 0, 0 } });
            vertices.push_back({ { x + c - s, y - s - c }, colour, { 1, 0 } });
            vertices.push_back({ { x + c + s, y - s + c }, colour, { 1, 1 } });
            vertices.push_back({ { x - c + s, y + s + c }, colour, { 0, 1 } });
            indices.insert(indices.end(), { first, first + 1, first + 2, first, first + 2, first + 3 });
            if ((i + 1) % (count / runs) == 0) {
                SDL_RenderGeometry(renderer, sprites[i * runs / count % sprites.size()]->texture->OnCard(),
                    vertices.data(), int(vertices.size()), indices.data(), int(indices.size()));
                vertices.clear();
                indices.clear();
            }
        }
        WaitForTheCard();
    };
    const double ratio = Ratio(engineFrame, plainFrame, 41);
    engineFrame();
    state.counters["calls"] = double(Window::DrawCalls());
    Scenes::Clear();
    Report(state, Window::DrawCalls() > runs ? 1e9 : ratio, 1.3);
}
BENCHMARK_FIGURE(PicturesAgainstPlainCalls);

}
}

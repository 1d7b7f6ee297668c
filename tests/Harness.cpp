#include "Harness.h"

#include "engine/core/Random.h"
#include "engine/host/Host.h"
#include "engine/host/Window.h"
#include "engine/sound/AudioSource.h"
#include "engine/storage/Resources.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Pointer.h"
#include "foundation/gearlib/Singleton.h"
#include "launch/QuillDebug.h"

#include <SDL.h>
#include <cmath>

#include <fstream>
#include <thread>
#include <unistd.h>

namespace engine {

static void EndEverything()
{
    Screen::SetSize(Screen::reference);
    Scenes::Clear();
    GearLib::Slot::DisposeAll();
    Host::ResetEngine();
}

// In the release environment nothing is printed. What went wrong is a problem for a test all the same.
static std::vector<std::string>* unprinted;
static void (*decided)(LogLevel, std::string_view);
static bool IsProblem(LogLevel level) { return level != LogLevel::Information && level != LogLevel::Warning; }
static void Decide(LogLevel level, std::string_view text)
{
    if (IsProblem(level) && !Loop::Home::IsElsewhere() && !QuillbayTemplate::QuillDebug::IsDebug())
        unprinted->emplace_back(text);
    decided(level, text);
}

PlayerTest::PlayerTest()
{
    unprinted = &problems;
    decided = std::exchange(Log::Decide, &Decide);
    EndEverything();
    Clock::StepByHand(true);
    Log::ToTerminal(false);
    objectsBefore = Object::Count();
    listener = Log::Listen([this](const std::string& text, const Log::Callers&, LogLevel level) {
        if (IsProblem(level))
            problems.push_back(text);
    });
    std::string name = std::filesystem::temp_directory_path() / "player-test-XXXXXX";
    folder = mkdtemp(name.data());
    static const std::string app = Folders::App();
    Folders::Set(folder / "data", folder / "cache", app);
    Resources::SetFolders({ folder, Folders::Assets() });
    SeedRandom(1);
}

PlayerTest::~PlayerTest()
{
    EndEverything();
    Speaker::Record(false);
    Log::StopListening(listener);
    Log::Decide = decided;
    Log::ToTerminal(true);
    std::filesystem::remove_all(folder);
    EXPECT_EQ(Object::Count(), objectsBefore) << "objects were left behind";
    for (const std::string& problem : problems)
        ADD_FAILURE() << "in the log: " << problem;
}

void PlayerTest::Frames(int count)
{
    while (count-- > 0)
        Loop::StepFrame(1.0 / framesPerSecond);
}

void PlayerTest::Play(Seconds time) { Frames(int(std::lround(time.count() * framesPerSecond))); }

bool PlayerTest::Wait(const std::function<bool()>& condition, Seconds atMost)
{
    const auto end = std::chrono::steady_clock::now() + atMost;
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end)
            return false;
        std::this_thread::sleep_for(2ms);
        Loop::RunFrame(0.002);
    }
    return true;
}

Node& PlayerTest::At(std::string_view path)
{
    for (const Own<Node>& root : Scenes::Roots()) {
        if (root->Name() == path)
            return *root;
        if (path.starts_with(root->Name() + "/")) {
            if (const Ptr<Node> found = root->Find(path.substr(root->Name().size() + 1)))
                return *found;
        }
    }
    throw std::runtime_error("no node " + std::string(path));
}

Ptr<Node> PlayerTest::Show(std::string_view xml)
{
    const Own<Node> original = Templates::Read(xml, "test.xml");
    return original ? original->Clone() : nullptr;
}

std::vector<std::string> PlayerTest::Playing() const
{
    std::vector<std::string> names;
    for (const Ptr<AudioSource>& source : AudioSource::All()) {
        if (source->IsPlaying())
            names.push_back(source->clip->name);
    }
    return names;
}

double PlayerTest::Heard()
{
    const std::vector<float> samples = Speaker::TakeRecording();
    Speaker::Record(true); // from the first call on
    double sum = 0;
    for (float sample : samples)
        sum += sample * sample;
    return samples.empty() ? 0 : std::sqrt(sum / double(samples.size()));
}

Vec2 PlayerTest::PixelOf(const Node& node) { return Camera::PixelOf(node); }

void PlayerTest::Tap(const Node& node)
{
    const Vec2 place = PixelOf(node);
    Pointer::Press(place);
    Frames(2);
    Pointer::Release(place);
    Frames(2);
}

void PlayerTest::Drag(Vec2 from, Vec2 to)
{
    Pointer::Press(from);
    Frames();
    for (int step = 1; step <= 10; ++step) {
        Pointer::Move(Mix(from, to, float(step) / 10));
        Frames();
    }
    Pointer::Release(to);
    Frames(2);
}

Pixels PlayerTest::Picture(const std::string& name)
{
    if (!Window::Open("test", false))
        return {};
    Card::drawsFrames = false; // else all that comes after this picture would be slow
    // The window keeps the size with which it was opened; the screen may have another one by now.
    SDL_Renderer* renderer = Card::Renderer();
    SDL_Texture* canvas = SDL_CreateTexture(
        renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, int(Screen::Size().x), int(Screen::Size().y));
    SDL_SetRenderTarget(renderer, canvas);
    Window::Draw();
    const Pixels picture = Window::Capture();
    SDL_SetRenderTarget(renderer, nullptr);
    SDL_DestroyTexture(canvas);
    if (!name.empty()) {
        std::filesystem::create_directories(PICTURES);
        SavePng(picture, std::string(PICTURES) + "/" + name + ".png");
    }
    return picture;
}

Pixels PlayerTest::Picture(const std::string& name, Vec2 screen)
{
    const Vec2 before = Screen::Size();
    Screen::SetSize(screen);
    Loop::RunFrame(0);
    Pixels picture = Picture(name);
    Screen::SetSize(before);
    Loop::RunFrame(0);
    return picture;
}

bool PlayerTest::Logged(std::string_view part)
{
    for (auto problem = problems.begin(); problem != problems.end(); ++problem) {
        if (problem->find(part) != problem->npos)
            return problems.erase(problem), true;
    }
    return false;
}

std::string PlayerTest::Lesson(const std::string& name) { return Files::ReadText(Files::Join(LESSONS, name)); }

void PlayerTest::WriteFile(const std::string& path, std::string_view content)
{
    std::filesystem::create_directories((folder / path).parent_path());
    std::ofstream(folder / path, std::ios::binary) << content;
}

}

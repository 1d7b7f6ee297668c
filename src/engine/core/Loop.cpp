#include "engine/core/Loop.h"

#include "engine/core/Callback.h"
#include "engine/core/Clock.h"
#include "engine/core/Task.h"

#include <array>
#include <atomic>
#include <mutex>
#include <thread>

namespace engine::Loop {

static auto& Systems()
{
    static std::array<std::vector<void (*)()>, size_t(Phase::End) + 1> systems;
    return systems;
}

Join::Join(Phase phase, void (*run)()) { Systems()[size_t(phase)].push_back(run); }

static std::mutex postMutex;
static std::vector<std::function<void()>> posted;
static std::atomic<bool> quitting;
static std::atomic<int> owed;
static int targetRate = 30, displayRate = 60;
static bool moving, background;
static double stepsDue;
static void (*sleeper)(double) = [](double seconds) { std::this_thread::sleep_for(Seconds(seconds)); };

static void RunPosted()
{
    std::vector<std::function<void()>> work;
    {
        const std::lock_guard lock(postMutex);
        work.swap(posted);
    }
    for (const auto& task : work) {
        try {
            task();
        } catch (...) {
            LogFailure("posted work");
        }
    }
}

static void Run(Phase phase)
{
    for (auto run : Systems()[size_t(phase)])
        run();
}

void RunFrame(double seconds)
{
    moving = false;
    // A long stall must not be made up for in one leap.
    Clock::StartFrame(std::min(seconds, 1.0 / 3), background);
    RunPosted();
    Run(Phase::Window);
    Run(Phase::Input);
    for (stepsDue += Clock::FrameTime(); stepsDue >= stepTime - 1e-9; stepsDue -= stepTime)
        Run(Phase::Step);
    Run(Phase::Frame);
    Wait::RunFrameWaits();
    for (Phase phase :
        { Phase::Wait, Phase::Tween, Phase::Figure, Phase::State, Phase::Late, Phase::Layout, Phase::Draw })
        Run(phase);
    Wait::RunEndWaits();
    Run(Phase::End);
    Object::FreeDead();
}

void StepFrame(double seconds)
{
    for (int i = 0; Owed::Count() && i < 10000; ++i) {
        std::this_thread::sleep_for(1ms);
        RunFrame(0);
    }
    RunFrame(seconds);
}

void Run()
{
    quitting = false;
    while (Clock::IsSteppedByHand() && !quitting)
        StepFrame(1.0 / displayRate);
    double last = Clock::RealTime();
    while (!quitting) {
        const double start = Clock::RealTime();
        RunFrame(start - last);
        last = start;
        const int rate = std::max(1, moving ? std::max(displayRate, targetRate) : targetRate);
        if (const double rest = start + 1.0 / rate - Clock::RealTime(); rest > 0)
            sleeper(rest);
    }
}

void Quit() { quitting = true; }
bool IsQuitting() { return quitting; }
int TargetRate() { return targetRate; }
void SetTargetRate(int framesPerSecond) { targetRate = framesPerSecond; }
int DisplayRate() { return displayRate; }
void SetDisplayRate(int framesPerSecond) { displayRate = framesPerSecond; }
void SetSleeper(void (*sleep)(double seconds)) { sleeper = sleep; }
void KeepMoving() { moving = true; }
void SetInBackground(bool on) { background = on; }
bool IsInBackground() { return background; }

void Post(std::function<void()> work)
{
    const std::lock_guard lock(postMutex);
    posted.push_back(std::move(work));
}

Owed::Owed() { ++owed; }
Owed::~Owed() { --owed; }
int Owed::Count() { return owed; }

void Reset()
{
    Wait::CancelAll();
    Object::FreeDead();
    {
        const std::lock_guard lock(postMutex);
        posted.clear();
    }
    quitting = moving = background = false;
    targetRate = 30;
    stepsDue = 0;
    Clock::Reset();
}

}

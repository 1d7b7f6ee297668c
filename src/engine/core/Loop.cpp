/*
 * Runs the engine frame by frame. Parts join with plain functions under a phase, and RunFrame
 * calls them phase by phase after the posted work, then frees dead objects. Run repeats that at a
 * chosen pace until Quit; StepFrame does one frame for a clock stepped by hand. Other threads come
 * in through Post, which fills a list under a mutex and wakes the sleeper. Rates, moving and
 * stepsDue are plain variables without a lock, so they belong to the loop's thread.
 */
#include "engine/core/Loop.h"

#include "engine/core/Callback.h"
#include "engine/core/Clock.h"
#include "engine/core/Task.h"

#include <array>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

namespace engine::Loop {

// A static inside a function, so that a Join in any source file finds the table ready, whichever
// file is initialised first. Within a phase, functions run in the order in which they joined.
static auto& Systems()
{
    static std::array<std::vector<void (*)()>, size_t(Phase::End) + 1> systems;
    return systems;
}

Join::Join(Phase phase, void (*run)()) { Systems()[size_t(phase)].push_back(run); }

static std::mutex postMutex;
static std::condition_variable arrival;
static std::vector<std::function<void()>> posted;
static std::atomic<bool> quitting;
static std::atomic<int> owed;
static int targetRate = 30, displayRate = 60;
static bool moving, background;
static double stepsDue;

static std::atomic<std::thread::id> home;

Home::Home() { home = std::this_thread::get_id(); }
Home::~Home() { home = std::thread::id(); }
bool Home::IsElsewhere()
{
    // Read once, so that both comparisons see the same value. Without a Home it is the default id,
    // which no running thread has, and the answer is false.
    const std::thread::id there = home;
    return there != std::thread::id() && there != std::this_thread::get_id();
}

static bool HasPosted()
{
    const std::lock_guard lock(postMutex);
    return !posted.empty();
}
static std::vector<std::function<void()>> TakePosted()
{
    const std::lock_guard lock(postMutex);
    // Taken out under the lock and run without it, so a task may call Post itself; what it posts
    // runs in the next frame.
    return std::exchange(posted, {});
}

static void Sleep(double seconds)
{
    std::unique_lock lock(postMutex);
    // The predicate also catches work that was posted before the wait began.
    arrival.wait_for(lock, Seconds(seconds), [] { return !posted.empty(); });
}
static void Wake() { arrival.notify_one(); }
static void (*sleeper)(double) = &Sleep;
static std::atomic<void (*)()> waker = &Wake;

static void RunPosted()
{
    for (const auto& task : TakePosted()) {
        try {
            task();
        } catch (...) {
            LogFailure("posted work");
        }
    }
}

static void Run(Phase phase)
{
    for (auto run : Systems()[size_t(phase)]) {
        try {
            run();
        } catch (...) {
            LogFailure("frame");
        }
    }
}

double StepPart() { return std::clamp(stepsDue / stepTime, 0.0, 1.0); }

void RunFrame(double seconds)
{
    // Cleared before any work, so that Run sees afterwards whether this frame called KeepMoving.
    moving = false;
    Clock::StartFrame(seconds, background);
    RunPosted();
    Run(Phase::Window);
    Run(Phase::Input);
    // Frame time is saved up and spent in steps: from zero, 0.05 s runs two steps of 0.02 and
    // leaves 0.01, for which StepPart gives 0.5. The 1e-9 accepts a step that rounding left a hair
    // short; the slightly negative rest is clamped in StepPart.
    for (stepsDue += Clock::FrameTime(); stepsDue >= stepTime - 1e-9; stepsDue -= stepTime) {
        Run(Phase::Step);
        Run(Phase::Contact);
    }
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
    static bool isPatient = true; // until an answer does not come at all
    isPatient |= !Owed::Count();
    // Each round rests a millisecond and runs a frame of zero seconds, so that answers can arrive.
    // After 10001 rounds patience ends, and later calls no longer wait until one of them finds
    // nothing owed.
    for (int i = 0; Owed::Count() && isPatient; ++i) {
        std::this_thread::sleep_for(1ms);
        RunFrame(0);
        isPatient = i < 10000;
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
        // Measured from start to start, so the rest between two frames counts as frame time.
        RunFrame(start - last);
        last = start;
        if (quitting)
            return;
        const int fastest = std::max({ 1, displayRate, targetRate });
        // At display rate 60 and target 30, a moving frame lasts 1/60 s, a still one or one in the
        // background 1/30. The lower bound of 1 keeps a rate of zero out of the divisions.
        const int rate = moving && !background ? fastest : std::max(1, targetRate);
        if (const double rest = start + 1.0 / rate - Clock::RealTime(); rest > 0 && !HasPosted())
            sleeper(rest);
        // Whatever woke it, the display shows no more than this.
        if (const double early = start + 1.0 / fastest - Clock::RealTime(); early > 0)
            std::this_thread::sleep_for(Seconds(early));
    }
}

void Quit() { quitting = true; }
bool IsQuitting() { return quitting; }
int TargetRate() { return targetRate; }
void SetTargetRate(int framesPerSecond) { targetRate = framesPerSecond; }
int DisplayRate() { return displayRate; }
void SetDisplayRate(int framesPerSecond) { displayRate = framesPerSecond; }
void SetSleeper(void (*sleep)(double seconds), void (*wake)())
{
    sleeper = sleep ? sleep : &Sleep;
    waker = wake ? wake : &Wake;
}
void KeepMoving() { moving = true; }
void SetInBackground(bool on) { background = on; }
bool IsInBackground() { return background; }

void Post(std::function<void()> work)
{
    {
        const std::lock_guard lock(postMutex);
        posted.push_back(std::move(work));
    }
    // Called after the lock is released, since the woken loop needs the same mutex to look at the
    // list.
    waker.load()();
}

Owed::Owed() { ++owed; }
Owed::~Owed() { --owed; }
int Owed::Count() { return owed; }

void Reset()
{
    // Cancelling resumes the waiting tasks, and those that end let go of their objects, which
    // FreeDead can then delete. Posted work is dropped without running. The display rate, the
    // sleeper and the joined functions stay.
    Wait::CancelAll();
    Object::FreeDead();
    TakePosted();
    quitting = moving = background = false;
    targetRate = 30;
    stepsDue = 0;
    Clock::Reset();
}

}

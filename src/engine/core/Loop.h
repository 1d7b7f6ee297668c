#pragma once
#include <functional>

namespace engine::Loop {

// A frame, in this order. A part of the engine joins beside its own code: static const Loop::Join joined(Phase::Draw,
// &Draw);
enum class Phase { Window, Input, Step, Contact, Frame, Wait, Tween, Figure, State, Late, Layout, Draw, End };
struct Join {
    Join(Phase phase, void (*run)());
};

constexpr double stepTime = 0.02; // of physics
double StepPart(); // how much of the next step has passed, from 0 to 1

void RunFrame(double seconds);
// The same on a clock that is stepped by hand, which stands still while something owes an answer.
void StepFrame(double seconds);

// While it is there, frames run on the thread that made it.
class Home {
public:
    Home();
    ~Home();
    Home(const Home&) = delete;
    static bool IsElsewhere(); // on another thread than this one
};

// Until Quit, at the rate that the program asks for, and at the display's while anything moves. On a clock that is
// stepped by hand, no frame waits for the next one.
void Run();
void Quit();
bool IsQuitting(); // from Quit until the engine is set up again
int TargetRate();
void SetTargetRate(int framesPerSecond);
int DisplayRate();
void SetDisplayRate(int framesPerSecond);
// How it rests between two frames, and how another thread ends that. A window's sleep ends with any input.
void SetSleeper(void (*sleep)(double seconds) = nullptr, void (*wake)() = nullptr);
void KeepMoving(); // called in each frame in which something moves, plays or is touched

// In the background no frames need to run, and game time stands still.
void SetInBackground(bool background);
bool IsInBackground();

// From any thread: runs on the main thread, at the start of the next frame, which comes at once.
void Post(std::function<void()> work);

// Held while a request or a decoder owes an answer, so that a test can hold the clock meanwhile.
class Owed {
public:
    Owed();
    Owed(const Owed&) : Owed() { }
    Owed& operator=(const Owed&) = default;
    ~Owed();
    static int Count();
};

// The whole engine as it was before the first frame: what still waits is cancelled, what is dead is freed.
void Reset();

}

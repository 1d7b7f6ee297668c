#pragma once
#include <chrono>
#include <cstdint>

// Everything that takes time follows this clock, so a test can step it by hand. Seconds, unless a name says otherwise.
namespace engine::Clock {

// Game time: scaled, fixed within a frame, and still while the app is in the background.
double Time();
double FrameTime(); // what it gained in this frame; 0 while the scale is 0
double Scale();
void SetScale(double scale);

double RealTime(); // since the start, read live
double RealFrameTime();
uint64_t Frame();

std::chrono::system_clock::time_point Now(); // the wall clock
int64_t UnixMilliseconds();

// For the loop and for tests.
void StepByHand(bool on);
bool IsSteppedByHand();
void StartFrame(double seconds, bool gameStandsStill = false); // by hand, the real time gains this too
void Reset();

}

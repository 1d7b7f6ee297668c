/*
 * Keeps game time and real time apart and lets both be driven by hand. StartFrame moves game time
 * on and sets the frame's figures, which then hold until the next frame, while RealTime and Now
 * follow the system's clocks unless stepping by hand is on.
 */
#include "engine/core/Clock.h"

#include <algorithm>

namespace engine::Clock {

using Steady = std::chrono::steady_clock;

static Steady::time_point started = Steady::now();
static std::chrono::system_clock::time_point wallAtStart;
static double time, frameTime, scale = 1, realFrameTime, stepped;
static uint64_t frame;
static bool byHand;

double Time() { return time; }
double FrameTime() { return frameTime; }
double Scale() { return scale; }
void SetScale(double value) { scale = value < 0 ? 0 : value; }

double RealTime() { return byHand ? stepped : std::chrono::duration<double>(Steady::now() - started).count(); }
double RealFrameTime() { return realFrameTime; }
uint64_t Frame() { return frame; }

std::chrono::system_clock::time_point Now()
{
    if (!byHand)
        return std::chrono::system_clock::now();
    // By hand, the wall clock moves only by the seconds stepped, counted from the moment kept in
    // wallAtStart.
    return wallAtStart
        + std::chrono::duration_cast<std::chrono::system_clock::duration>(std::chrono::duration<double>(stepped));
}

int64_t UnixMilliseconds()
{
    return std::chrono::duration_cast<std::chrono::milliseconds>(Now().time_since_epoch()).count();
}

void StepByHand(bool on)
{
    byHand = on;
    wallAtStart = std::chrono::system_clock::now();
}
bool IsSteppedByHand() { return byHand; }

void StartFrame(double seconds, bool gameStandsStill)
{
    ++frame;
    realFrameTime = seconds;
    // A long stall must not be made up for in one leap.
    frameTime = gameStandsStill ? 0 : std::min(seconds, 1.0 / 3) * scale;
    // The limit applies before the scale: at scale 2 a stall of 5 seconds adds 2/3 of a second
    // here, while realFrameTime keeps the full 5.
    time += frameTime;
    if (byHand)
        stepped += seconds;
}

void Reset()
{
    // The frame count and the choice of stepping by hand outlast a reset.
    time = frameTime = realFrameTime = stepped = 0;
    scale = 1;
    started = Steady::now();
    wallAtStart = std::chrono::system_clock::now();
}

}

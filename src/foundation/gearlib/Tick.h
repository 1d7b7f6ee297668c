#pragma once
#include "engine/core/Callback.h"
#include "foundation/gearlib/ReuseList.h"

namespace GearLib {

// Timed callbacks, driven by the entry component: each runs at an interval in seconds, 0 for every frame, a number of
// times, 0 for ever, on the real clock or in game time.
class Tick {
public:
    static bool isRunning;

    static void RunFrame();
    static void RunLateFrame();
    static void RunPhysicsStep();

    static int AddCallback(engine::Action fun, float interval, uint32_t repeat, bool ignoreTimeScale = true); // its id
    static void RemoveCallback(const engine::Action& fun); // the last one added
    static void RemoveCallback(int id);
    static void ClearAllCallback();
};

}

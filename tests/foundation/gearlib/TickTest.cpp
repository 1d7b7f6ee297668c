/*
 * Tests callbacks that run after an interval and for a number of times, including ones added or
 * removed during a pass. Run moves the clock frame by frame, calls Tick::RunFrame after each, then
 * takes the letters that the Counter collected.
 */
#include "Harness.h"

#include "foundation/gearlib/Tick.h"

namespace GearLib {

using namespace engine;
namespace {

struct Counter : Object {
    std::string calls;
    int id = -1;
    void A() { calls += "a"; }
    void Leave()
    {
        calls += "l";
        Tick::RemoveCallback(id);
        Tick::AddCallback(Bind(this, &Counter::A), 0, 1);
    }
};

class TickTest : public PlayerTest {
protected:
    Own<Counter> counter = Make<Counter>();
    std::string Run(Seconds time)
    {
        // Rounding keeps a product such as 0.3 times 10 from losing a frame if it falls just below
        // 3.
        for (int i = 0; i < std::lround(time.count() * framesPerSecond); ++i) {
            Frames();
            Tick::RunFrame();
        }
        return std::exchange(counter->calls, {});
    }
};

TEST_F(TickTest, RunsAtItsIntervalAndCount)
{
    framesPerSecond = 10;
    Tick::AddCallback(Bind(counter.Get(), &Counter::A), 0.35f, 2);
    EXPECT_EQ(Run(0.3s), "");
    EXPECT_EQ(Run(1.5s), "aa");
    // An interval of 0 runs in each pass, and a count of 0 sets no limit.
    Tick::AddCallback(Bind(counter.Get(), &Counter::A), 0, 0);
    EXPECT_EQ(Run(0.3s), "aaa");
    Tick::RemoveCallback(Bind(counter.Get(), &Counter::A));
    EXPECT_EQ(Run(0.3s), "");

    Clock::SetScale(0);
    // With false as the last argument the callback follows the scaled clock, so it stands still
    // while the scale is 0.
    Tick::AddCallback(Bind(counter.Get(), &Counter::A), 0.1f, 1, false);
    EXPECT_EQ(Run(0.5s), "");
    Clock::SetScale(1);
    EXPECT_EQ(Run(0.5s), "a");
}

TEST_F(TickTest, CallbacksMayComeAndGoInThePass)
{
    std::vector<int> ids;
    for (int i = 0; i < 8; ++i)
        ids.push_back(Tick::AddCallback(Bind(counter.Get(), &Counter::A), 0, 0));
    counter->id = Tick::AddCallback(Bind(counter.Get(), &Counter::Leave), 0, 0);
    Tick::RunFrame();
    EXPECT_EQ(counter->calls, "aaaaaaaal"); // the new one waits for the next pass
    for (int id : ids)
        Tick::RemoveCallback(id);
    counter->calls.clear();
    Tick::RunFrame();
    // The second pass shows that the callback added by Leave, with a count of 1, runs once only.
    Tick::RunFrame();
    EXPECT_EQ(counter->calls, "a");
    const int last = Tick::AddCallback(Bind(counter.Get(), &Counter::A), 0, 0);
    Tick::ClearAllCallback();
    // Ids go on counting after a clear, so an old id cannot hit a newer callback.
    EXPECT_EQ(Tick::AddCallback({}, 0, 1), last + 1);
    Tick::ClearAllCallback();
}

}
}

/*
 * Checks coroutine tasks, cancellation, the main loop and events under a clock that the tests move
 * by Frames and Play. Worker supplies small tasks that write their progress to said, so one string
 * shows which steps ran and in which order. A call runs a task up to its first real wait, and the
 * frames after that resume it. The thread test alone lets real time pass, and sets the clock back
 * to stepping at its end.
 */
#include "Harness.h"

#include <thread>

namespace engine {
namespace {

struct Worker : Object {
    HAS_FIELDS
    std::string said;
    CancelSource source;

    // With slowly false nothing is waited for, and the result is there before the call returns.
    Task<int> Add(int a, int b, bool slowly)
    {
        if (slowly)
            co_await Delay(100ms, source.Token());
        co_return a + b;
    }
    Task<> Sum(bool slowly)
    {
        said += "sum ";
        said += ToText(co_await Add(1, 2, slowly));
    }
    Task<> Fail()
    {
        // Moves the throw out of the call and into a later frame, so the error has to travel
        // through the task.
        co_await NextFrame();
        throw std::runtime_error("out of chalk");
    }
    Task<> Catch()
    {
        try {
            co_await Fail();
        } catch (const std::exception& error) {
            said += error.what();
        }
    }
    Task<> TellCancellation()
    {
        bool cancelled = false;
        try {
            co_await Add(1, 2, true);
        } catch (const Cancelled&) {
            // Catching Cancelled stops it here, and the task goes on; Sum doesn't catch it and
            // ends without a word.
            cancelled = true;
        }
        if (cancelled)
            said += "cancelled";
    }
    Task<> DestroyMyself()
    {
        co_await NextFrame();
        Destroy();
        said += "still here"; // the memory is ours until this task ends
        // Even freeing the dead objects now must leave this one in place, since its task is still
        // running; said is read right after.
        Object::FreeDead();
        log->push_back(said);
        // The object is destroyed, so this wait doesn't resume and the line below isn't reached.
        co_await NextFrame();
        log->push_back("never");
    }
    Task<> CancelFromInside()
    {
        co_await NextFrame(source.Token());
        // Cancelling doesn't interrupt the code that runs, only waits under the old token. The
        // next wait takes its token from Renew; with the old one the task would end there.
        source.Cancel();
        said += "after cancel ";
        co_await NextFrame(source.Renew());
        said += "under the new token";
    }
    // Belongs to the fixture, so it can still be read when the worker is gone.
    std::vector<std::string>* log = nullptr;
};
FIELDS(Worker, Object)

class TaskTest : public PlayerTest {
protected:
    Own<Worker> worker = Make<Worker>();
    std::vector<std::string> log;
};

TEST_F(TaskTest, RunsToItsFirstRealWaitInsideTheCall)
{
    worker->Sum(false);
    EXPECT_EQ(worker->said, "sum 3");
    worker->said.clear();
    worker->Sum(true);
    EXPECT_EQ(worker->said, "sum ");
    // 90 ms are short of the delay of 100 ms; the next 50 ms pass it.
    Play(90ms);
    EXPECT_EQ(worker->said, "sum ");
    Play(50ms);
    EXPECT_EQ(worker->said, "sum 3");
}

TEST_F(TaskTest, ErrorsReachWhoAwaitsElseTheLog)
{
    worker->Catch();
    Frames(2);
    EXPECT_EQ(worker->said, "out of chalk");
    // Nobody awaits this one, so its error goes to the log.
    worker->Fail();
    Frames(2);
    EXPECT_TRUE(Logged("out of chalk"));
}

TEST_F(TaskTest, CancellingEndsTheChainSilentlyAtItsNextTest)
{
    worker->Sum(true);
    worker->TellCancellation();
    worker->source.Cancel();
    // Cancel leaves both delays registered, one for each task; they are gone after the frames that
    // follow.
    EXPECT_EQ(Wait::Count(), 2u);
    Frames(2);
    EXPECT_EQ(worker->said, "sum cancelled");
    EXPECT_EQ(Wait::Count(), 0u);

    worker->said.clear();
    // The old source is cancelled already and would end the next task at its first wait.
    worker->source = CancelSource();
    worker->CancelFromInside();
    Frames(3);
    EXPECT_EQ(worker->said, "after cancel under the new token");
}

TEST_F(TaskTest, AnObjectMayDestroyItselfInItsTask)
{
    worker->log = &log;
    worker->DestroyMyself();
    Frames(4);
    EXPECT_EQ(log, std::vector<std::string> { "still here" });
    EXPECT_FALSE(worker);
}

TEST_F(TaskTest, TheHandleMayGoWhileTheTaskIsAwaited)
{
    struct Keeper : Object {
        Task<int> sum;
        Task<> Take(int* into) { *into = co_await sum; }
    };
    const Own<Keeper> keeper = Make<Keeper>();
    int first = 0, second = 0;
    keeper->sum = worker->Add(1, 2, true);
    keeper->Take(&first);
    keeper->Take(&second);
    EXPECT_TRUE(Logged("a task is awaited twice"));
    // Drops the handle while Take waits for the task, which must still finish and deliver its 3.
    keeper->sum = {};
    Play(200ms);
    EXPECT_EQ(first, 3);
}

TEST_F(TaskTest, WhatAnotherThreadBringsWakesARestingLoop)
{
    Clock::StepByHand(false);
    // One frame a second makes the loop rest for long, so ending within 0.7 seconds means that
    // Post woke it.
    Loop::SetTargetRate(1);
    std::thread other([] {
        std::this_thread::sleep_for(20ms);
        Loop::Post(&Loop::Quit);
    });
    const double start = Clock::RealTime();
    Loop::Run();
    EXPECT_LT(Clock::RealTime() - start, 0.7);
    // A std::thread that is destroyed without being joined ends the program.
    other.join();
    Clock::StepByHand(true);
}

TEST_F(TaskTest, ConditionsAreFirstTestedInTheNextFrame)
{
    struct Waiter : Object {
        Task<> Run(std::vector<std::string>* log)
        {
            // True from the start, yet the task waits until frame 1; the end of frame that it
            // awaits next is still that of frame 1.
            co_await Until([] { return true; });
            log->push_back("frame " + ToText(Clock::Frame() - start));
            co_await EndOfFrame();
            log->push_back("end " + ToText(Clock::Frame() - start));
        }
        uint64_t start = Clock::Frame();
    };
    const Own<Waiter> waiter = Make<Waiter>();
    waiter->Run(&log);
    EXPECT_TRUE(log.empty());
    Frames(2);
    EXPECT_EQ(log, (std::vector<std::string> { "frame 1", "end 1" }));
}

TEST_F(TaskTest, CallbacksCompareAndFallSilent)
{
    struct Counter : Object {
        int count = 0;
        Event<int>* event = nullptr;
        void Count(int by) { count += by; }
        void Leave(int)
        {
            // Changes the event while it is being called. The new listener first takes part in the
            // next call: b has 1 after the first and 1 + 2 = 3 after the second.
            event->Remove(Bind(this, &Counter::Leave));
            event->Add(Bind(this, &Counter::Count));
            ++count;
        }
    };
    Event<int> event;
    Own<Counter> a = Make<Counter>(), b = Make<Counter>();
    event.Add(Bind(a.Get(), &Counter::Count));
    event.Add(Bind(a.Get(), &Counter::Count));
    b->event = &event;
    event.Add(Bind(b.Get(), &Counter::Leave));
    event.Add(On(b.Get(), [&](int) { throw std::runtime_error("sneeze"); }));
    event(2);
    // Bound twice, so called twice: 2 + 2.
    EXPECT_EQ(a->count, 4);
    EXPECT_EQ(b->count, 1);
    EXPECT_TRUE(Logged("sneeze"));
    // Takes away one of the two equal callbacks, so the next call adds 2 and not 4.
    event.Remove(Bind(a.Get(), &Counter::Count));
    event(2);
    EXPECT_TRUE(Logged("sneeze"));
    EXPECT_EQ(a->count, 6);
    EXPECT_EQ(b->count, 3);
    // The callbacks of b stay in the event but no longer run, while a goes on to 8.
    b.Reset();
    event(2);
    EXPECT_EQ(a->count, 8);
}

}
}

/*
 * Runs work on a single background thread, in the order in which it was handed in, and posts each
 * completion to the loop. RunInBackground builds the worker at its first call and queues work and
 * done as one item.
 */
#include "engine/core/Background.h"

#include "engine/core/Loop.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {

class Worker {
public:
    Worker() : thread(&Worker::Run, this) { }
    void End() // with the program: what nobody waits for any more is left
    {
        {
            const std::lock_guard lock(mutex);
            ending = true;
        }
        changed.notify_one();
        thread.join();
    }
    void Take(std::function<void()> work)
    {
        {
            const std::lock_guard lock(mutex);
            waiting.push_back(std::move(work));
        }
        changed.notify_one();
    }

private:
    void Run()
    {
        std::unique_lock lock(mutex);
        while (changed.wait(lock, [this] { return ending || !waiting.empty(); }), !ending) {
            const std::function<void()> work = std::move(waiting.front());
            waiting.pop_front();
            // The lock is open while the work runs, so that Take and End can get in meanwhile.
            lock.unlock();
            work();
            lock.lock();
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::function<void()>> waiting;
    bool ending = false;
    // Declared last, because the thread starts at once and uses the members above.
    std::thread thread;
};

}

void detail::RunInBackground(std::function<void()> work, std::function<void()> done)
{
    static Worker worker;
    // The initialiser of a static runs once, so one exit handler is registered. It joins the
    // thread before the worker is destroyed; destroying a joinable std::thread would end the
    // program.
    [[maybe_unused]] static const int ending = std::atexit([] { worker.End(); });
    worker.Take([work = std::move(work), done = std::move(done), owed = Loop::Owed()] {
        work();
        Loop::Post([done, owed] { done(); });
    });
}

}

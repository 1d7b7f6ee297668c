#pragma once
#include <future>

namespace engine {

// What a thread of its own makes. Who takes it before that is done, waits.
template<class T>
class Later {
public:
    template<class F>
    explicit Later(F make) : made(std::async(std::launch::async, std::move(make)))
    {
    }
    bool IsReady() const { return made.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
    T Take() { return made.get(); }

private:
    std::future<T> made;
};

}

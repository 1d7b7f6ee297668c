#pragma once
#include <future>
#include <optional>

namespace engine {

// What a thread of its own makes. Who takes it before that is done, waits. What makes it is gone once it is there.
template<class T>
class Later {
public:
    template<class F>
    explicit Later(F make)
    {
        std::promise<T> promise;
        made = promise.get_future();
        thread = std::async(
            std::launch::async, [promise = std::move(promise), make = std::optional(std::move(make))]() mutable {
                try {
                    promise.set_value((*make)());
                } catch (...) {
                    promise.set_exception(std::current_exception());
                }
                make.reset();
            });
    }
    bool IsReady() const { return made.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
    T Take() { return made.get(); }

private:
    std::future<T> made;
    std::future<void> thread; // ends with this
};

}

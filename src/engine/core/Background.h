#pragma once
#include "engine/core/Task.h"

#include <functional>

namespace engine {

namespace detail {
void RunInBackground(std::function<void()> work, std::function<void()> done);
}

// What would hold up the frames runs on a thread of its own, one after the other, and gives its result in a frame. It
// works on what it was given by value and on files, never on objects.
//     const bool fine = co_await InBackground([path, folder] { return ArchiveReader(path).Unpack(folder); });
template<class F>
Task<std::invoke_result_t<F>> InBackground(F work)
{
    struct Errand {
        std::optional<std::invoke_result_t<F>> result;
        std::exception_ptr error;
        bool over = false;
    };
    const auto errand = std::make_shared<Errand>();
    detail::RunInBackground(
        [errand, work = std::move(work)] {
            try {
                errand->result = work();
            } catch (...) {
                errand->error = std::current_exception();
            }
        },
        [errand] { errand->over = true; });
    co_await Until([errand] { return errand->over; });
    if (errand->error)
        std::rethrow_exception(errand->error);
    co_return std::move(*errand->result);
}

}

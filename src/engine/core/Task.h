#pragma once
#include "engine/core/Object.h"

#include <chrono>
#include <coroutine>
#include <exception>
#include <optional>

namespace engine {

using namespace std::chrono_literals;
using Seconds = std::chrono::duration<double>;

// What ends a chain whose token was cancelled or whose object is gone. No std::exception, and never caught with "...";
// who must tell a cancellation from a failure catches it by name.
struct Cancelled { };

// The right to go on, as a wait takes it. An empty token is never cancelled.
class CancelToken {
public:
    CancelToken() = default;
    bool IsCancelled() const
    {
        for (const State* s = state.get(); s; s = s->parent.get()) {
            if (s->cancelled)
                return true;
        }
        return false;
    }
    bool operator==(const CancelToken& other) const { return state == other.state; }

private:
    friend class CancelSource;
    struct State {
        std::shared_ptr<const State> parent;
        bool cancelled = false;
    };
    std::shared_ptr<State> state;
};

// Cancelling resumes and frees nothing inside the call: waiters end at their next test.
class CancelSource {
public:
    CancelSource() { token.state = std::make_shared<CancelToken::State>(); }
    explicit CancelSource(const CancelToken& parent) : CancelSource()
    {
        token.state->parent = parent.state;
    } // ends with it, too

    void Cancel() { token.state->cancelled = true; }
    // What ran so far is cancelled; the token is for what begins now.
    const CancelToken& Renew(const CancelToken& parent = {})
    {
        Cancel();
        *this = CancelSource(parent);
        return token;
    }
    bool IsCancelled() const { return token.IsCancelled(); }
    const CancelToken& Token() const { return token; }

private:
    CancelToken token;
};

template<class T = void>
class Task;

class PromiseBase {
public:
    PromiseBase() = default;
    template<class First, class... Rest>
    explicit PromiseBase(First& first, Rest&...)
    {
        if constexpr (std::is_convertible_v<First*, const Object*>) {
            self = const_cast<std::remove_const_t<First>*>(&first);
            Object::Hold(*self);
        } else if constexpr (requires { first.weak_from_this(); }) {
            kept = first.weak_from_this().lock();
        }
    }
    PromiseBase(const PromiseBase&) = delete;

    std::suspend_never initial_suspend() const noexcept { return {}; }
    struct Final {
        bool await_ready() const noexcept { return false; }
        template<class P>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<P> frame) const noexcept
        {
            return frame.promise().End(frame);
        }
        void await_resume() const noexcept { }
    };
    Final final_suspend() const noexcept { return {}; }
    void unhandled_exception() noexcept { error = std::current_exception(); }

    // The object in whose member function the task runs is gone.
    bool IsOrphan() const { return self && self->IsDestroyed(); }

private:
    template<class>
    friend class Task;
    friend class Wait;

    std::coroutine_handle<> End(std::coroutine_handle<> frame) noexcept;
    static void LogUnawaited(const std::exception_ptr& error) noexcept;

    Object* self = nullptr; // its memory stays while a task counts itself here
    std::shared_ptr<const void> kept;
    std::coroutine_handle<> waiter;
    std::exception_ptr error;
    bool ended = false, awaited = false, abandoned = false;
};

template<class T>
class Promise : public PromiseBase {
public:
    using PromiseBase::PromiseBase;
    Task<T> get_return_object();
    template<class U>
    void return_value(U&& result)
    {
        value.emplace(std::forward<U>(result));
    }

private:
    friend class Task<T>;
    T Take() { return std::move(*value); }
    std::optional<T> value;
};

template<>
class Promise<void> : public PromiseBase {
public:
    using PromiseBase::PromiseBase;
    Task<void> get_return_object();
    void return_void() const noexcept { }

private:
    friend class Task<void>;
    void Take() const { }
};

// Starts at once and runs to its first real wait inside the call. It need not be awaited: then an error goes to the
// log.
template<class T>
class Task {
public:
    Task() = default;
    Task(Task&& other) noexcept : frame(std::exchange(other.frame, {})) { }
    Task& operator=(Task&& other) noexcept
    {
        std::swap(frame, other.frame);
        return *this;
    }
    ~Task()
    {
        if (!frame)
            return;
        if (!frame.promise().ended || frame.promise().waiter) {
            frame.promise().abandoned = true;
            return;
        }
        PromiseBase::LogUnawaited(frame.promise().error);
        frame.destroy();
    }

    bool IsDone() const { return !frame || frame.promise().ended; }

    struct Awaiter {
        std::coroutine_handle<Promise<T>> frame;
        const PromiseBase* waiting = nullptr;

        ~Awaiter()
        {
            if (std::exchange(frame.promise().waiter, nullptr) && frame.promise().abandoned)
                Task handle(frame); // ours went while we waited
        }
        bool await_ready() const { return frame.promise().ended; }
        template<class P>
        void await_suspend(std::coroutine_handle<P> waiter)
        {
            waiting = &waiter.promise();
            frame.promise().waiter = waiter;
        }
        T await_resume()
        {
            if (waiting && waiting->IsOrphan())
                throw Cancelled();
            if (std::exception_ptr error = std::exchange(frame.promise().error, nullptr))
                std::rethrow_exception(error);
            return frame.promise().Take();
        }
    };
    Awaiter operator co_await()
    {
        if (!frame)
            throw std::logic_error("an empty task is awaited");
        if (std::exchange(frame.promise().awaited, true))
            throw std::logic_error("a task is awaited twice");
        return { frame };
    }

private:
    friend class Promise<T>;
    explicit Task(std::coroutine_handle<Promise<T>> frame) : frame(frame) { }
    std::coroutine_handle<Promise<T>> frame;
};

template<class T>
Task<T> Promise<T>::get_return_object()
{
    return Task<T>(std::coroutine_handle<Promise>::from_promise(*this));
}
inline Task<void> Promise<void>::get_return_object()
{
    return Task<void>(std::coroutine_handle<Promise>::from_promise(*this));
}

// ---- Waits

// Every real wait is a condition in the engine's one list; that is what makes cancelling harmless.
class Wait {
public:
    Wait(const Wait&) = delete;
    virtual ~Wait() = default;

    bool await_ready() const noexcept { return false; }
    template<class P>
    void await_suspend(std::coroutine_handle<P> waiter)
    {
        object = waiter.promise().self;
        frame = waiter;
        Enlist();
    }
    void await_resume()
    {
        if (error)
            std::rethrow_exception(error);
        if (cancelled)
            throw Cancelled();
    }

    static void RunFrameWaits();
    static void RunEndWaits();
    static size_t Count();
    static void CancelAll(); // when the engine ends

protected:
    explicit Wait(CancelToken token, bool endOfFrame = false) : token(std::move(token)), endOfFrame(endOfFrame) { }
    virtual bool IsOver() = 0;
    // Behind all others, for waits that end in the order of their events. Not while waits are tested.
    void GoLast();

private:
    void Enlist();
    bool Test();
    static void Run(std::vector<Wait*>& list);

    std::coroutine_handle<> frame;
    std::exception_ptr error;
    const Object* object = nullptr; // in whose member function the task runs
    CancelToken token;
    uint64_t since = 0;
    bool endOfFrame, cancelled = false;
};

namespace detail {
template<class F>
class ConditionWait final : public Wait {
public:
    ConditionWait(F condition, CancelToken token, bool endOfFrame = false)
        : Wait(std::move(token), endOfFrame), condition(std::move(condition))
    {
    }

private:
    bool IsOver() override { return condition(); }
    F condition;
};
struct Over {
    bool operator()() const { return true; }
};
struct AtTime {
    double time;
    bool operator()() const;
};
AtTime After(Seconds delay);
}

// First tested in the next frame, the token before the condition.
template<class F>
auto Until(F condition, CancelToken token = {})
{
    return detail::ConditionWait<F>(std::move(condition), std::move(token));
}

inline auto NextFrame(CancelToken token = {}) { return detail::ConditionWait(detail::Over(), std::move(token)); }
inline auto EndOfFrame(CancelToken token = {})
{
    return detail::ConditionWait(detail::Over(), std::move(token), true);
} // after drawing
inline auto Delay(Seconds delay, CancelToken token = {})
{
    return detail::ConditionWait(detail::After(delay), std::move(token));
} // game time

// Over when the last one is.
Task<> All(std::vector<Task<>> tasks);
Task<> All(Task<> one, Task<> other);

// What a task may take: parameters of its own, and members only of an object that outlives it.
namespace detail {
template<class A>
concept Owned
    = !std::is_reference_v<A> && !std::is_same_v<A, std::string_view> && !std::is_convertible_v<A, const Object*>;
template<class A>
concept KeptAlive = std::is_reference_v<A>
    && (std::is_convertible_v<std::remove_reference_t<A>*, const Object*> || requires(A a) { a.weak_from_this(); });
}

}

template<class T>
struct std::coroutine_traits<engine::Task<T>> {
    using promise_type = engine::Promise<T>;
};
template<class T, class First, class... Rest>
struct std::coroutine_traits<engine::Task<T>, First, Rest...> {
    static_assert(
        (engine::detail::Owned<First> || engine::detail::KeptAlive<First>) && (engine::detail::Owned<Rest> && ...),
        "a task takes its parameters by value, and is a member only of an Object or of a class with shared_from_this");
    using promise_type = engine::Promise<T>;
};

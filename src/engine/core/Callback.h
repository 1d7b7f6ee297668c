#pragma once
#include "engine/core/Object.h"

#include <array>
#include <bit>

namespace engine {

template<class Signature>
class Callback;

// Calls a method of an object, or a lambda that goes with its owner. Equal when target and method are; silent once the
// target is destroyed.
//
//     Callback<void(int)> onScore = Bind(this, &Screen::OnScore);
//     Callback<void()> onEnd = On(this, [this] { ++ended; });
template<class R, class... A>
class Callback<R(A...)> {
public:
    Callback() = default;
    Callback(std::nullptr_t) { }

    // Whatever the method returns is dropped when nothing is wanted, a running task too.
    template<class T, class M>
    Callback(T* target, M method)
        requires std::is_member_function_pointer_v<M>
        : target(target), method(std::bit_cast<Method>(method)), call(&CallMethod<T, M>)
    {
    }
    template<class F>
    static Callback Lambda(Object* owner, F function)
    {
        Callback made;
        made.target = owner;
        made.closure = std::make_shared<F>(std::move(function));
        made.call = [](Object*, Method, void* closure, A... arguments) -> R {
            return static_cast<R>((*static_cast<F*>(closure))(std::forward<A>(arguments)...));
        };
        return made;
    }

    explicit operator bool() const { return target.Get(); }
    const Ptr<Object>& Target() const { return target; }
    const void* Code() const // what it runs, for log lines
    {
        return reinterpret_cast<const void*>(closure ? reinterpret_cast<uintptr_t>(call) : method[0]);
    }
    R operator()(A... arguments) const
    {
        Object* object = target.Get();
        if (!object)
            return R();
        const std::shared_ptr<void> kept = closure; // the call may replace this callback
        return call(object, method, kept.get(), std::forward<A>(arguments)...);
    }
    bool operator==(const Callback& other) const
    {
        return target == other.target && method == other.method && closure == other.closure;
    }

private:
    using Method = std::array<uintptr_t, 2>;

    template<class T, class M>
    static R CallMethod(Object* object, Method method, void*, A... arguments)
    {
        return static_cast<R>((static_cast<T*>(object)->*std::bit_cast<M>(method))(std::forward<A>(arguments)...));
    }

    Ptr<Object> target;
    Method method {};
    std::shared_ptr<void> closure;
    R (*call)(Object*, Method, void*, A...) = nullptr;

    template<class>
    friend struct detail::TypeFor;
};

using Action = Callback<void()>;

// What Bind and On return; it becomes the callback that is asked for.
template<class T, class M>
struct BoundMethod {
    T* target;
    M method;
    template<class S>
    operator Callback<S>() const
    {
        return { target, method };
    }
};
template<class T, class M>
BoundMethod<T, M> Bind(T* target, M method)
{
    return { target, method };
}

template<class F>
struct OwnedLambda {
    Object* owner;
    F function;
    template<class S>
    operator Callback<S>() &&
    {
        return Callback<S>::Lambda(owner, std::move(function));
    }
};
template<class F>
OwnedLambda<F> On(Object* owner, F function)
{
    return { owner, std::move(function) };
}

void LogFailure(const char* where); // the exception that is being handled; a cancellation is none

// Listeners in the order in which they came. One that is removed while the event runs is not called any more; one that
// is added runs from the next time on. A listener that throws leaves one log line, and the others still run.
template<class... A>
class Event {
public:
    using Listener = Callback<void(A...)>;

    void Add(Listener listener) { listeners.push_back({ std::move(listener), false }); }
    void Remove(const Listener& listener) // the last equal one
    {
        for (size_t i = listeners.size(); i-- > 0;) {
            if (!listeners[i].gone && !listeners[i].stored && listeners[i].callback == listener)
                return Drop(i);
        }
    }
    void RemoveAll() // those of the template stay
    {
        for (size_t i = listeners.size(); i-- > 0;) {
            if (!listeners[i].stored)
                Drop(i);
        }
    }
    void Set(Listener listener) // in place of all others; those of the template stay
    {
        RemoveAll();
        Add(std::move(listener));
    }
    void operator()(A... arguments)
    {
        ++running;
        for (size_t i = 0, count = listeners.size(); i < count; ++i) {
            if (listeners[i].gone)
                continue;
            const Listener listener = listeners[i].callback;
            try {
                listener(arguments...);
            } catch (...) {
                LogFailure("event");
            }
        }
        if (!--running)
            std::erase_if(listeners, [](const Entry& entry) { return entry.gone || !entry.callback; });
    }
    size_t Count() const
    {
        return std::count_if(
            listeners.begin(), listeners.end(), [](const Entry& entry) { return !entry.gone && entry.callback; });
    }

private:
    struct Entry {
        Listener callback;
        bool stored; // in the template: survives RemoveAll and is copied with its node
        bool gone = false;
    };
    void Drop(size_t index)
    {
        if (running)
            listeners[index].gone = true;
        else
            listeners.erase(listeners.begin() + index);
    }

    std::vector<Entry> listeners;
    int running = 0;

    template<class>
    friend struct detail::TypeFor;
};

// Lists a member function among a class's fields.
template<class C, class R, class... A>
Operation MakeOperation(const FieldTable&, std::string_view name, R (C::*method)(A...))
{
    return { name, &typeid(void(A...)), [method](Object& target, void* callback) {
                *static_cast<Callback<void(A...)>*>(callback) = Callback<void(A...)>(static_cast<C*>(&target), method);
            } };
}

namespace detail {

template<class... A>
struct TypeFor<Event<A...>> final : TypeBase<Event<A...>> {
    void Read(void*, const Json&, const Place&) const override { }
    void Write(const void*, Json&) const override { }
    bool Parse(void* value, std::string_view text, const Resolver* resolver) const override
    {
        for (std::string_view name : SplitList(text)) {
            Callback<void(A...)> callback;
            if (!resolver || !resolver->FindOperation(name, typeid(void(A...)), &callback))
                return false;
            this->In(value).listeners.push_back({ callback, true });
        }
        return true;
    }
    void Copy(void* to, const void* from) const override
    {
        auto& listeners = this->In(to).listeners;
        listeners.clear();
        for (const auto& entry : this->In(from).listeners) {
            if (entry.stored)
                listeners.push_back(entry);
        }
    }
    void Repoint(void* value, CopyOf copyOf) const override
    {
        for (auto& entry : this->In(value).listeners) {
            const Object* target = entry.callback.target.Get();
            if (Object* copy = target ? copyOf(target) : nullptr)
                entry.callback.target = copy;
        }
    }
};

template<class T>
struct TypeFor<Ptr<T>> final : TypeBase<Ptr<T>> {
    void Read(void*, const Json&, const Place&) const override { }
    void Write(const void*, Json&) const override { }
    bool Parse(void* value, std::string_view text, const Resolver* resolver) const override
    {
        if (!resolver)
            return false;
        if (text.empty()) { // none, in place of what there was
            this->In(value) = nullptr;
            return true;
        }
        if constexpr (requires { T::IsAsset; }) {
            this->In(value) = dynamic_cast<T*>(resolver->FindAsset(text, typeid(T)));
            return true; // a missing one is told there
        }
        Object* found = resolver->FindInside(text, [](Object* object) -> Object* { return dynamic_cast<T*>(object); });
        this->In(value) = dynamic_cast<T*>(found);
        return found;
    }
    void Repoint(void* value, CopyOf copyOf) const override
    {
        const Object* target = this->In(value).Get();
        if (Object* copy = target ? copyOf(target) : nullptr)
            this->In(value) = static_cast<T*>(copy);
    }
};

}

}

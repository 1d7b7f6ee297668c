#pragma once
#include <memory>

namespace engine {

namespace detail {
[[noreturn]] void MissingReference(const char* kind);
}

// A record that several hold: a std::shared_ptr that throws, as Ptr does, when it is used without one.
template<class T>
class Shared : public std::shared_ptr<T> {
    using Base = std::shared_ptr<T>;

public:
    using Base::Base;
    Shared(const Base& record) : Base(record) { }
    Shared(Base&& record) : Base(std::move(record)) { }

    T& operator*() const
    {
        if (!*this)
            detail::MissingReference(__PRETTY_FUNCTION__);
        return Base::operator*();
    }
    T* operator->() const { return &**this; }

    // The same record as another kind; null when it is no such thing.
    template<class U>
    Shared<U> As() const
    {
        return std::dynamic_pointer_cast<U>(static_cast<const Base&>(*this));
    }
};

}

template<class T>
struct std::hash<engine::Shared<T>> : std::hash<std::shared_ptr<T>> { };

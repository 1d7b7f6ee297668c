#pragma once
#include "engine/core/Fields.h"

#include <compare>
#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

namespace engine {

struct ObjectId {
    uint32_t slot = 0, generation = 0;
    auto operator<=>(const ObjectId&) const = default;
};

// Whatever runs tasks or receives callbacks; always the first base of its class.
class Object : public Described {
    HAS_FIELDS
public:
    Object();
    ~Object() override;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // Acts at once: hooks run inside the call, afterwards every Ptr reads null. The memory stays until the frame has
    // ended and no task runs in a member function any more, so code may go on in an object that destroyed itself.
    void Destroy();
    bool IsDestroyed() const { return destroyed; }

    ObjectId Id() const { return id; }

    static void FreeDead();
    static size_t Count();

protected:
    // What has to happen before the references are cleared, hooks above all.
    virtual void BeforeDestroy() { }

    // For owners that take their parts along: the beginning of the end, and the end itself.
    static void StartDying(Object& object) { object.dying = true; }
    static void Bury(Object& object);
    // A held object's memory stays.
    static void Hold(Object& object) { ++object.holds; }
    static void Unhold(Object& object) { --object.holds; }
    static bool IsDying(const Object& object) { return object.dying; }

    static Object* TwinOf(const Object* object) { return object->twin; }
    static void SetTwin(const Object& object, Object* twin) { object.twin = twin; }

private:
    friend class PromiseBase;
    void Release();

    mutable Object* twin = nullptr; // its copy, while a tree is cloned
    ObjectId id;
    uint32_t holds = 0; // running tasks, and parts that still refer to it
    bool dying = false, destroyed = false;
};

namespace detail {
struct Slot {
    Object* object = nullptr;
    uint32_t generation = 0;
};
extern std::vector<Slot>& slots; // slot 0 is the empty reference; they outlive every object, static ones too
void Destroy(ObjectId id);

// Thousands of objects and tasks lie all over the memory: whoever walks over them fetches those that come next.
constexpr size_t ahead = 8;
inline void Fetch(const void* memory)
{
    __builtin_prefetch(memory);
    __builtin_prefetch(reinterpret_cast<const void*>(reinterpret_cast<uintptr_t>(memory) + 64));
}
}

// A reference that owns nothing and reads null once its object is destroyed. It still compares by identity then.
template<class T>
class Ptr {
public:
    Ptr() = default;
    Ptr(std::nullptr_t) { }
    Ptr(T* object) : id(object ? object->Id() : ObjectId {}) { }
    template<class U>
        requires(std::is_convertible_v<U*, T*> && !std::is_same_v<U, T>)
    Ptr(const Ptr<U>& other) : id(other.Id())
    {
    }

    T* Get() const
    {
        const detail::Slot& slot = detail::slots[id.slot];
        return slot.generation == id.generation ? static_cast<T*>(slot.object) : nullptr;
    }
    T& operator*() const
    {
        if (T* object = Get())
            return *object;
        detail::MissingReference(__PRETTY_FUNCTION__);
    }
    T* operator->() const { return &**this; }
    explicit operator bool() const { return Get(); }

    // The same object as another kind; null when it is no such thing.
    template<class U>
    Ptr<U> As() const
    {
        return Ptr<U>(dynamic_cast<U*>(Get()));
    }

    ObjectId Id() const { return id; }
    template<class U>
    bool operator==(const Ptr<U>& other) const
    {
        return id == other.Id();
    }
    bool operator==(const T* object) const { return id == (object ? object->Id() : ObjectId {}); }
    bool operator==(std::nullptr_t) const { return !Get(); }
    auto operator<=>(const Ptr& other) const { return id <=> other.id; }

private:
    ObjectId id;
};

// The one owner of an object. Whoever drops it destroys the object; so does Destroy, whoever calls it.
template<class T>
class Own {
public:
    Own() = default;
    Own(std::nullptr_t) { }
    explicit Own(T* object) : ptr(object) { }
    template<class U>
        requires std::is_convertible_v<U*, T*>
    Own(Own<U>&& other) : ptr(other.LetGo())
    {
    }
    Own(Own&& other) noexcept : ptr(std::exchange(other.ptr, {})) { }
    Own& operator=(Own&& other) noexcept
    {
        std::swap(ptr, other.ptr);
        if (this != &other)
            other.Reset();
        return *this;
    }
    ~Own() { Reset(); }

    void Reset() { detail::Destroy(std::exchange(ptr, {}).Id()); }
    Ptr<T> LetGo() { return std::exchange(ptr, {}); }

    T* Get() const { return ptr.Get(); }
    T& operator*() const { return *ptr; }
    T* operator->() const { return ptr.operator->(); }
    explicit operator bool() const { return ptr.Get(); }
    operator Ptr<T>() const { return ptr; }
    template<class U>
        requires(std::is_convertible_v<T*, U*> && !std::is_same_v<U, T>)
    operator Ptr<U>() const
    {
        return ptr;
    }

private:
    Ptr<T> ptr;
};

template<class T, class... Args>
Own<T> Make(Args&&... args)
{
    return Own<T>(new T(std::forward<Args>(args)...));
}

}

template<class T>
struct std::hash<engine::Ptr<T>> {
    size_t operator()(const engine::Ptr<T>& ptr) const
    {
        return std::hash<uint64_t>()(uint64_t(ptr.Id().slot) << 32 | ptr.Id().generation);
    }
};

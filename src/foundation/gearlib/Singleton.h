#pragma once
#include "engine/core/Object.h"

namespace GearLib {

// Where the one instance of a class lives; every slot is known, so that the whole module can be unloaded.
class Slot {
public:
    Slot();
    engine::Own<engine::Object> instance;

    static void DisposeAll(const engine::Object* but = nullptr);
};

// The one instance of a plain class, made on first use: class Clerk : public Singleton<Clerk>. Its slot owns it.
template<class T>
class Singleton : public engine::Object {
public:
    static T& instance()
    {
        if (!slot.instance)
            new T;
        return static_cast<T&>(*slot.instance);
    }
    static bool HasInstance() { return bool(slot.instance); }

    // Empties the slot, so that the next use makes a new instance; the memory stays until this one's code has ended.
    virtual void Dispose()
    {
        if (slot.instance.Get() == this)
            slot.instance.Reset();
    }

protected:
    Singleton()
    {
        if (slot.instance)
            throw std::runtime_error(engine::ClassMaker::FullName<T>() + "单例！");
        slot.instance = engine::Own<engine::Object>(this);
    }

private:
    static inline Slot slot;
};

}

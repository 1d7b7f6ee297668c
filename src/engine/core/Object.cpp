/*
 * Keeps the table of slots through which references find their objects, and ends an object in two
 * steps. Release empties the slot, so that references read null at once; FreeDead deletes the
 * memory later, when nothing holds it. Table, free slots and dead list are shared without a lock,
 * so objects must be made and destroyed on one thread.
 */
#include "engine/core/Object.h"

namespace engine {

FIELDS(Object, Described)

namespace detail {

std::vector<Slot>& slots = *new std::vector<Slot> { 1 };

void MissingReference(const char* kind)
{
    // "… [T = engine::Image]" names the kind that was expected.
    std::string_view text = kind;
    const size_t start = text.rfind("= ");
    if (start != text.npos)
        text = text.substr(start + 2, text.size() - start - 3);
    throw std::runtime_error("missing reference: " + std::string(text));
}

void Destroy(ObjectId id)
{
    const Slot& slot = slots[id.slot];
    if (slot.object && slot.generation == id.generation)
        slot.object->Destroy();
}

}

static std::vector<uint32_t>& freeSlots = *new std::vector<uint32_t>;
static std::vector<Object*>& dead = *new std::vector<Object*>;

Object::Object()
{
    if (freeSlots.empty()) {
        id = { uint32_t(detail::slots.size()), 1 };
        detail::slots.push_back({ this, id.generation });
        return;
    }
    detail::Slot& slot = detail::slots[freeSlots.back()];
    id = { freeSlots.back(), slot.generation };
    slot.object = this;
    freeSlots.pop_back();
}

Object::~Object()
{
    if (!destroyed)
        Release();
}

void Object::Release()
{
    detail::Slot& slot = detail::slots[id.slot];
    slot.object = nullptr;
    // An id of slot 7, generation 3 stops matching here, even after a new object has taken slot 7
    // with generation 4.
    ++slot.generation;
    freeSlots.push_back(id.slot);
    destroyed = dying = true;
}

void Object::Destroy()
{
    if (dying)
        return;
    // Set before the hook runs, so that a Destroy from inside it returns at once.
    dying = true;
    BeforeDestroy();
    if (!destroyed) // its hooks may have ended its owner, who took it along
        Bury(*this);
}

void Object::Bury(Object& object)
{
    object.Release();
    dead.push_back(&object);
}

void Object::FreeDead()
{
    for (bool freed = true; freed && !dead.empty();) { // a part that is freed may have held its owner
        freed = false;
        std::vector<Object*> held;
        while (!dead.empty()) { // a destructor drops what its object owned, which adds to the list
            Object* object = dead.back();
            dead.pop_back();
            // Held memory is set aside. Passes repeat as long as one of them freed something, as
            // that may have released a hold; what is still held goes back on the list for the next
            // call.
            if (object->holds) {
                held.push_back(object);
            } else {
                delete object;
                freed = true;
            }
        }
        dead.swap(held);
    }
}

size_t Object::Count() { return detail::slots.size() - 1 - freeSlots.size(); }

}

/*
 * Lists every Slot as it is constructed, so that DisposeAll can reach them.
 */
#include "foundation/gearlib/Singleton.h"

namespace GearLib {

static std::vector<Slot*>& Slots()
{
    // Local, so that it exists for whichever static Slot is constructed first.
    static std::vector<Slot*> slots;
    return slots;
}

Slot::Slot() { Slots().push_back(this); }

void Slot::DisposeAll(const engine::Object* but)
{
    for (Slot* slot : Slots()) {
        if (slot->instance.Get() != but)
            slot->instance.Reset();
    }
}

}

#include "Patched.h"

namespace engine {

struct BetterPatched : Patched {
    HAS_FIELDS
    std::string Say() const override { return "new"; }
};
FIELDS(BetterPatched, Patched)

extern "C" void apply_patch() { Class::Replace("engine.Patched", BetterPatched::ThisClass()); }

}

#pragma once
#include "engine/core/Fields.h"

namespace engine {

// What the patch beside it replaces.
struct Patched : Record {
    HAS_FIELDS
    virtual std::string Say() const { return "old"; }
};

}

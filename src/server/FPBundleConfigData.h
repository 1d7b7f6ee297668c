#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

using namespace engine;

struct FPBundleItemData : Record {
    HAS_FIELDS
    std::string fileName;
};

// The packages that came with the player.
struct FPBundleConfigData : Record {
    HAS_FIELDS
    List<FPBundleItemData> bundleList;
};

}

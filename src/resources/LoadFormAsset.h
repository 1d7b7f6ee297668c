#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate::Utils {

using namespace engine;

struct LoadFormAssetData : Record {
    HAS_FIELDS
    int FormType = 0;
};
Shared<LoadFormAssetData> GetFormAssetData(); // null when there is none

}

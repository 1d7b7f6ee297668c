#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"

namespace QuillbayTemplate::Utils {

using namespace engine;

NAMED_ENUM(LoadFormType, Resources, AssetBundle) // where the player's own content comes from

struct LoadFormAssetData : Record {
    HAS_FIELDS
    LoadFormType FormType = LoadFormType::Resources;
};
Shared<LoadFormAssetData> GetFormAssetData(); // null when there is none

}

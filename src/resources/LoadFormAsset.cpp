/*
 * Reads LoadFormAsset.json into a record, passing on empty text when the file cannot be read.
 */
#include "resources/LoadFormAsset.h"

#include "engine/storage/Resources.h"

namespace QuillbayTemplate {

using namespace engine;

FIELDS(Utils::LoadFormAssetData, Record, FormType)
Shared<Utils::LoadFormAssetData> Utils::GetFormAssetData()
{
    return ReadRecord<LoadFormAssetData>(Resources::ReadText("LoadFormAsset.json").value_or(""));
}

}

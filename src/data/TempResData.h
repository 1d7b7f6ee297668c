/*
 * Describes a download by its address, its id and its version.
 */
#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

// One file to download.
struct TempResData : engine::Record {
    HAS_FIELDS
    std::string url;
    std::string sourceId;
    std::string sourceVersion = "0";
};

}

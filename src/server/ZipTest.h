#pragma once
#include "engine/scene/Component.h"
#include "server/ZipHelper.h"

namespace QuillbayTemplate {

// What tells in the log how long packing or unpacking took. Files that an editor has put beside the others, ".meta",
// are not packed.
struct ZipResult : ZipHelper::ZipCallback {
    ZipResult();
};
struct UnZipResult : ZipHelper::ZipCallback {
    UnZipResult();
};

// For a button that measures how fast this device unpacks.
class ZipTest : public Component {
    HAS_FIELDS
public:
    static inline double sTime = 0; // when the last run began

    void OnClickUnZip(); // UI.zip, as it came with the player
};

}

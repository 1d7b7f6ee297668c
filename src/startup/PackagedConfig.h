#pragma once
#include "engine/core/Fields.h"

namespace QuillbayTemplate {

struct PreloadRes : engine::Record {
    HAS_FIELDS
    std::string qIds; // of questions whose files are wanted early
};

}

// What the deployment and the build say about the player itself.
namespace QuillbayTemplate::PackagedConfig {

bool Load(); // into LessonData; false when there is no game configuration
bool HasContentServers(); // in this launch's environment

}

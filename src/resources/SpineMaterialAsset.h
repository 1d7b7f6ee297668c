#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Font;
}

namespace QuillbayTemplate {

using namespace engine;

// The template of this name holds what many screens share.
class SpineMaterialAsset : public Component {
    HAS_FIELDS
public:
    Ptr<Font> EnglishShowFont;
};

namespace Utils {
Ptr<Font> EnlishShowFont(); // null, after a log line, when no template names one
}

}

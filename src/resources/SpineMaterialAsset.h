#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Figure;
class Font;
}

namespace QuillbayTemplate {

using namespace engine;

// The template of this name holds what many screens share.
class SpineMaterialAsset : public Component {
    HAS_FIELDS
public:
    Ptr<Figure> DefultSpineMaterial; // one that has the tint of all figures that lessons describe
    Ptr<Font> EnglishShowFont;
};

namespace Utils { // null, after a log line, when no template names one
Ptr<Figure> SpineMaterial();
Ptr<Font> EnlishShowFont();
}

}

#pragma once
#include "engine/scene/Component.h"

namespace QuillbayTemplate {

using namespace engine;

// A text grows with its words up to a width, and stays as wide from there on.
class FixWordMaxWidth final : public Component {
    HAS_FIELDS
public:
    float MaxWidth = 0;
    bool SetFontSize = true; // then the letters are the smallest that the text allows, before that the largest

    void WhenEnabled() override;

private:
    void Fit();
};

}

#pragma once
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// Tells how large a card should be for its words: as wide as they are in one line; where that is too wide, as high as
// they are in several.
class SizedByWords final : public Component, public KnowsItsSize {
    HAS_FIELDS
public:
    Ptr<Text> words;
    Vec2 around { 72, 96 }; // between them and the card's edges, both sides together
    Vec2 least { 400, 240 }, most { 880, 420 };
    Vec2 wordless { 400, 240 };

    float PreferredWidth() override;
    float PreferredHeight() override;
};

}

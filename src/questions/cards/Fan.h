#pragma once
#include "engine/ui/LayoutGroup.h"

namespace QuillbayTemplate {

using namespace engine;

// Cards side by side, as a hand holds them: the outer ones lean outwards and lie lower.
class Fan final : public LineGroup {
    HAS_FIELDS
public:
    float lean = 4, drop = 20; // from one card to the next, and from the middle to the first

    Fan() : LineGroup(Layout::X) { }
    void Place(Layout::Axis axis) override;
};

}

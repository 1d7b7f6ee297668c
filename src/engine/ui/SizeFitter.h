#pragma once
#include "engine/ui/Layout.h"

namespace engine {

NAMED_ENUM(Fit, Unconstrained, Preferred)

// Gives its node the size that the content prefers. Switched off, the size stays.
class SizeFitter final : public Component {
    HAS_FIELDS
public:
    void SetWidth(Fit fit);
    bool Fits(Layout::Axis axis) const { return IsOn() && (axis == Layout::X ? width : height) == Fit::Preferred; }

    Vec2 most; // no larger than this; 0 is any size

    // At once; nothing for an axis that is unconstrained.
    void FitWidth();
    void FitHeight();

    void WhenEnabled() override { Layout::Mark(GetNode()); }
    void WhenResized() override { Layout::Mark(GetNode()); }

private:
    Fit width = Fit::Preferred, height = Fit::Preferred;
};

}

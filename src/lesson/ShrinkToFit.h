#pragma once
#include "engine/scene/Node.h"

namespace QuillbayTemplate {

// A node that is as wide as what it holds gets smaller when that is too much.
class ShrinkToFit final : public engine::Component {
    HAS_FIELDS
public:
    float room = 1824; // the narrowest screen without its margins

    void WhenResized() override { GetNode().SetScale(std::min(1.f, room / std::max(GetNode().Width(), 1.f))); }
};

}

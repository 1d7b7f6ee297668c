#pragma once
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// A text that its size fitter makes no wider than its lines need, so that they are about equally long.
class EvenText : public Text {
    HAS_FIELDS
public:
    float PreferredWidth() override;

private:
    struct Measured {
        std::string text;
        Vec2 most;
        int size = 0;
        bool operator==(const Measured&) const = default;
    } measured;
    float width = 0; // for that
};

}

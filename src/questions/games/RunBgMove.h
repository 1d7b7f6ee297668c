#pragma once
#include "engine/scene/Node.h"

namespace QuillbayTemplate {

using namespace engine;

// Pictures side by side that go by without end: its children, all of one width. Three of them fill any screen.
class RunBgMove final : public Component {
    HAS_FIELDS
public:
    float fact = 1; // its share of the way: far things go by more slowly
    float drift = 0; // by itself, in canvas units a second

    void Show(float way); // as it looks after so many canvas units
    static float PricePos(float value) { return std::trunc(value); } // in whole units
    void EveryFrame() override;

private:
    float drifted = 0;
};

}

#pragma once
#include "engine/ui/Graphic.h"

namespace engine {

// An empty place: a dashed line around a pale ground, drawn to size.
class DashedFrame final : public Graphic {
    HAS_FIELDS
public:
    DashedFrame() { colour = Colour::Bytes(0x9F, 0xC0, 0xD6); } // of the line

    Colour ground { 1, 1, 1, 0.45f };
    float corner = 36, line = 6; // its radius, and how wide the line is
    float dash = 25, gap = 7; // about: they come out even

    void Draw(Painter& painter) override;

private:
    Mesh mesh;
};

}

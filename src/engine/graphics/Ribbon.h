#pragma once
#include "engine/graphics/Painter.h"

namespace engine {

// A strip whose edges fade over a pixel, which keeps them smooth at any size. It goes from cut to cut.
class Ribbon {
public:
    explicit Ribbon(Mesh& mesh) : mesh(mesh) { }

    // Solid as far as the first distance from its middle, and gone at the second.
    void Cut(Vec2 middle, Vec2 aside, float solid, float all, Colour colour);

private:
    Mesh& mesh;
    bool isFirst = true;
};

}

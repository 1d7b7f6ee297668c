#pragma once
#include "engine/ui/Graphic.h"

namespace engine {

// A line from point to point, which are local places of its node.
class Line final : public Graphic {
    HAS_FIELDS
public:
    List<Vec2> points;
    float width = 1;

    void Draw(Painter& painter) override;
    bool Covers(Vec2) const override { return false; }

private:
    Mesh mesh;
};

}

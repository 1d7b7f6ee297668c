#pragma once
#include "engine/ui/Image.h"

namespace engine {

// A picture that a tap hits only where it is painted.
class SolidImage final : public Image {
    HAS_FIELDS
public:
    float solidFrom = 0.1f; // the least alpha that counts as painted

    bool Covers(Vec2 local) const override;

private:
    struct Shape {
        Ptr<Sprite> of;
        int width = 0, height = 0;
        std::vector<bool> solid; // a bit for each pixel
    };
    const Shape& ShapeOf(Ptr<Sprite> sprite) const; // read when it is asked for the first time

    mutable Shape shape;
};

}

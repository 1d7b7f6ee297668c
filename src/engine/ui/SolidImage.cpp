#include "engine/ui/SolidImage.h"

#include "engine/graphics/ReadBack.h"

namespace engine {

FIELDS(SolidImage, Image, solidFrom)

const SolidImage::Shape& SolidImage::ShapeOf(Ptr<Sprite> sprite) const
{
    if (shape.of == sprite)
        return shape;
    const Pixels pixels = PixelsOf(*sprite);
    shape = { sprite, pixels.width, pixels.height, {} };
    for (size_t alpha = 3; alpha < pixels.data.size(); alpha += 4)
        shape.solid.push_back(pixels.data[alpha] >= solidFrom * 255);
    return shape;
}

bool SolidImage::Covers(Vec2 local) const
{
    const Ptr<Sprite> shown = GetSprite();
    if (!shown || !shown->texture)
        return false;
    const Rect drawn = shown->DrawnPart(GetNode().LocalRect());
    if (!drawn.Contains(local))
        return false;
    const Shape& known = ShapeOf(shown);
    const size_t x = size_t((local.x - drawn.x) / drawn.width * known.width);
    const size_t y = size_t((drawn.Top() - local.y) / drawn.height * known.height);
    const size_t pixel = std::min(y, size_t(known.height) - 1) * known.width + x;
    return pixel < known.solid.size() && known.solid[pixel];
}

}

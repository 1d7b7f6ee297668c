#pragma once
#include "engine/graphics/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

// A picture: a texture or a part of one.
class Sprite final : public Asset {
    HAS_FIELDS
public:
    Sprite() = default;
    explicit Sprite(Ptr<Texture> texture, Vec2 pivot = { 0.5f, 0.5f }); // shows the whole texture
    explicit Sprite(Own<Texture> texture); // the whole texture, which lives as long as the sprite

    Vec2 Size() const { return original * (Node::unitsInWorldUnit / pixelsPerUnit); } // native, in canvas units

    Rect PartOfTexture() const; // from 0 to 1
    Rect DrawnPart(const Rect& rect) const; // when the rectangle stands for the picture with the margins that were cut

    Ptr<Texture> texture;
    Rect area; // what of the texture is drawn, in pixels from its upper left corner
    Vec2 original; // size in pixels with the transparent margins that an atlas cut off
    Margins cut; // these margins, in pixels
    Margins border; // what keeps its size when the picture is stretched, in pixels
    Vec2 pivot { 0.5f, 0.5f };
    float pixelsPerUnit = 100; // pixels in a world unit

private:
    Own<Texture> owned;
};

}

#include "engine/graphics/Atlas.h"

namespace engine {

FIELDS(Sprite, Asset, pivot, pixelsPerUnit)

static Own<Asset> ReadTexture(Bytes file, const std::string& path) { return Texture::FromFile(std::move(file), path); }
static Own<Asset> ReadSprite(Bytes file, const std::string& path)
{
    Own<Texture> texture = Texture::FromFile(std::move(file), path);
    if (!texture)
        return nullptr;
    Own<Sprite> sprite = Make<Sprite>(std::move(texture));
    if (const auto border = Resources::ReadText(path + ".border"))
        ParseValue(*border, sprite->border);
    return sprite;
}
static const AssetKind textures(typeid(Texture), { ".png", ".jpg", ".jpeg" }, &ReadTexture);
static const AssetKind sprites(
    typeid(Sprite), { ".png", ".jpg", ".jpeg", ".svg" }, &ReadSprite, typeid(Atlas), "atlas");

Sprite::Sprite(Ptr<Texture> picture, Vec2 pivot)
    : texture(picture), area { 0, 0, float(picture->Width()), float(picture->Height()) }, original(area.Size()),
      pivot(pivot)
{
}

Sprite::Sprite(Own<Texture> picture) : Sprite(Ptr<Texture>(picture)) { owned = std::move(picture); }

Rect Sprite::DrawnPart(const Rect& rect) const
{
    const Vec2 scale { rect.width / original.x, rect.height / original.y };
    return { rect.x + cut.left * scale.x, rect.y + cut.bottom * scale.y, area.width * scale.x, area.height * scale.y };
}

Rect Sprite::PartOfTexture() const
{
    const Vec2 size { float(texture->Width()), float(texture->Height()) };
    return { area.x / size.x, area.y / size.y, area.width / size.x, area.height / size.y };
}

}

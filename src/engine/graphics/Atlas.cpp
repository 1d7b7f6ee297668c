#include "engine/graphics/Atlas.h"

#include "engine/core/Log.h"

namespace engine {

FIELDS(AtlasPlace, Record, page, x, y, width, height, cut, border)
FIELDS(AtlasTable, Record, pages, sprites)
FIELDS(Atlas, AssetGroup)

static const AssetKind atlases(typeid(Atlas), { ".json" }, &Atlas::Read);

static Margins Sides(const List<float>& sides)
{
    return sides.size() == 4 ? Margins { sides[0], sides[1], sides[2], sides[3] } : Margins();
}

Own<Asset> Atlas::Read(const Bytes& file, const std::string& path)
{
    AtlasTable table;
    FromJson(table, AsText(file), path);
    List<Ptr<Texture>> pages;
    for (const std::string& page : table.pages)
        pages.push_back(Resources::Load<Texture>(Files::Join(Files::Folder(path), page)));
    Own<Atlas> atlas = Make<Atlas>();
    for (const auto& [name, place] : table.sprites) {
        if (size_t(place.page) >= pages.size() || !pages[size_t(place.page)]) {
            Log::Error(Format("{0}: {1} has no page", path, name));
            continue;
        }
        Own<Sprite> sprite = Make<Sprite>(pages[size_t(place.page)]);
        sprite->name = name;
        sprite->area = { float(place.x), float(place.y), float(place.width), float(place.height) };
        sprite->cut = Sides(place.cut);
        sprite->border = Sides(place.border);
        sprite->original
            = sprite->area.Size() + Vec2 { sprite->cut.left + sprite->cut.right, sprite->cut.bottom + sprite->cut.top };
        atlas->sprites[name] = std::move(sprite);
    }
    return atlas;
}
Ptr<Asset> Atlas::Find(std::string_view name) const
{
    const auto found = sprites.find(name);
    return found == sprites.end() ? nullptr : Ptr<Asset>(found->second);
}

}

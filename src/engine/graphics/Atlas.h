#pragma once
#include "engine/graphics/Sprite.h"

namespace engine {

// The table of an atlas, "atlas.json" in its folder, as the package builder writes it.
struct AtlasPlace : Record {
    HAS_FIELDS
    int page = 0, x = 0, y = 0, width = 0, height = 0; // in the page, from its upper left corner
    List<float> cut, border; // left, bottom, right, top; cut: transparent margins that are left out
};
struct AtlasTable : Record {
    HAS_FIELDS
    List<std::string> pages; // textures in the same folder
    Map<std::string, AtlasPlace> sprites;
};

// Many small pictures in a few textures, since those that share one are drawn together.
class Atlas final : public AssetGroup {
    HAS_FIELDS
public:
    static Own<Asset> Read(const Bytes& file, const std::string& path);
    Ptr<Asset> Find(std::string_view name) const override;

private:
    std::map<std::string, Own<Sprite>, std::less<>> sprites;
};

}

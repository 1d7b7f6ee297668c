#pragma once
#include "engine/graphics/Texture.h"

#include <map>

typedef struct _PangoFont PangoFont;

namespace engine {

class GlyphSheet;

// One character of a font as a picture.
struct GlyphPicture {
    std::shared_ptr<GlyphSheet> sheet;
    Rect part; // of the sheet's texture
    Rect place; // in units of the font from the pen, y upwards
    bool coloured = false; // an emoji: no colour of the text's
};

struct GlyphLook {
    float scale = 1; // pixels in a unit of the font
    float shift = 0; // to the right, in parts of a pixel
    float outline = 0; // above 0: the line around the character, this wide, instead of itself
    auto operator<=>(const GlyphLook&) const = default;
};

// A texture with many characters, so that the labels of a screen reach the card in few calls. It lives as long as a
// text holds one of its pictures; the newest stays, or a label that grows alone would fill one for each size.
class GlyphSheet {
public:
    static GlyphPicture Find(const std::shared_ptr<PangoFont>& font, uint32_t glyph, GlyphLook look);
    static void Clear();

    GlyphSheet();
    Texture* GetTexture() const { return texture.Get(); }

private:
    struct Key {
        std::shared_ptr<PangoFont> font;
        uint32_t glyph;
        GlyphLook look;
        auto operator<=>(const Key&) const = default;
    };
    static GlyphPicture Draw(const Key& key, Pixels& pixels);
    bool Add(const Pixels& pixels, Rect& part); // false when it is full

    Own<Texture> texture;
    std::map<Key, GlyphPicture> pictures; // without their sheet
    int x = 0, y = 0, rowHeight = 0; // where the next one goes
};

}

#include "engine/graphics/Glyphs.h"

#include <pango/pangocairo.h>

namespace engine {

constexpr int sheetSize = 1024;

static std::shared_ptr<GlyphSheet> newest;

GlyphSheet::GlyphSheet() : texture(Make<Texture>(Pixels(sheetSize, sheetSize))) { }

GlyphPicture GlyphSheet::Find(const std::shared_ptr<PangoFont>& font, uint32_t glyph, GlyphLook look)
{
    static std::vector<std::weak_ptr<GlyphSheet>> sheets;
    std::erase_if(sheets, [](const auto& sheet) { return sheet.expired(); });
    const Key key { font, glyph, look };
    for (const auto& known : sheets) {
        const std::shared_ptr<GlyphSheet> sheet = known.lock();
        if (const auto found = sheet->pictures.find(key); found != sheet->pictures.end()) {
            GlyphPicture picture = found->second;
            picture.sheet = sheet;
            return picture;
        }
    }

    Pixels pixels;
    GlyphPicture picture = Draw(key, pixels);
    if (!newest || !newest->Add(pixels, picture.part)) {
        newest = std::make_shared<GlyphSheet>();
        sheets.push_back(newest);
        newest->Add(pixels, picture.part);
    }
    newest->pictures[key] = picture;
    picture.sheet = newest;
    return picture;
}

void GlyphSheet::Clear() { newest = nullptr; }

bool GlyphSheet::Add(const Pixels& pixels, Rect& part)
{
    if (x + pixels.width > sheetSize) {
        x = 0;
        y += rowHeight;
        rowHeight = 0;
    }
    if (y + pixels.height > sheetSize)
        return false;
    texture->SetPart(x, y, pixels);
    constexpr float unit = 1.f / sheetSize;
    part = { float(x) * unit, float(y) * unit, float(pixels.width) * unit, float(pixels.height) * unit };
    x += pixels.width;
    rowHeight = std::max(rowHeight, pixels.height);
    return true;
}

GlyphPicture GlyphSheet::Draw(const Key& key, Pixels& pixels)
{
    const auto& [wanted, shift, outline] = key.look;
    cairo_scaled_font_t* font = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(key.font.get()));
    cairo_glyph_t glyph { key.glyph, 0, 0 };
    cairo_text_extents_t extents;
    cairo_scaled_font_glyph_extents(font, &glyph, 1, &extents);
    const double largest = std::max(extents.width, extents.height) + 2 * outline;
    const double scale = std::min(double(wanted), (sheetSize - 4) / std::max(largest, 1.0));

    // With a transparent pixel all around, so that neighbours on the sheet stay apart.
    const int left = int(std::floor((extents.x_bearing - outline) * scale + shift)) - 1;
    const int top = int(std::floor((extents.y_bearing - outline) * scale)) - 1;
    const int right = int(std::ceil((extents.x_bearing + extents.width + outline) * scale + shift)) + 1;
    const int bottom = int(std::ceil((extents.y_bearing + extents.height + outline) * scale)) + 1;

    cairo_matrix_t size, toPixels;
    cairo_scaled_font_get_font_matrix(font, &size);
    cairo_matrix_init_scale(&toPixels, scale, scale);
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_scaled_font_get_font_options(font, options);
    cairo_scaled_font_t* sharp
        = cairo_scaled_font_create(cairo_scaled_font_get_font_face(font), &size, &toPixels, options);
    cairo_font_options_destroy(options);
    pixels = DrawPixels(right - left, bottom - top, [&](cairo_t* cairo) {
        cairo_translate(cairo, shift - left, -top);
        cairo_scale(cairo, scale, scale);
        cairo_set_scaled_font(cairo, sharp);
        cairo_set_source_rgb(cairo, 1, 1, 1);
        if (!outline)
            return cairo_show_glyphs(cairo, &glyph, 1);
        cairo_glyph_path(cairo, &glyph, 1);
        cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
        cairo_set_line_width(cairo, 2 * outline);
        cairo_stroke(cairo);
    });
    cairo_scaled_font_destroy(sharp);

    GlyphPicture picture;
    picture.place
        = { float(left / scale), float(-bottom / scale), float((right - left) / scale), float((bottom - top) / scale) };
    for (size_t i = 0; i < pixels.data.size() && !picture.coloured; i += 4)
        picture.coloured = pixels.data[i] != pixels.data[i + 3] || pixels.data[i + 2] != pixels.data[i + 3];
    return picture;
}

}

/*
 * Draws pictures from SVG files and from lines of emoji, and writes them to a folder as PNG files.
 * DrawVector and DrawEmoji return Picture values; WritePictures takes such a list and divides it
 * by size. Small pictures go through Trim, get their places in WriteAtlas and are copied there by
 * Place, while large ones go to WriteAlone. An emoji that could not be drawn travels on with empty
 * pixels, so the others are still written and WritePictures returns false in the end.
 */
#include "Pictures.h"

#include "Sources.h"
#include "engine/core/Log.h"
#include "engine/core/Pattern.h"
#include "engine/graphics/Font.h"

#include <pango/pangocairo.h>

#include <cmath>
#include <cstring>
#include <memory>

using namespace engine;

namespace packages {

// ---- Vector pictures

Picture DrawVector(const std::string& path)
{
    const std::string svg = Files::ReadText(path);
    Picture picture { Files::Stem(path), DrawSvg(svg, 1, path), {} };
    // [^>]* keeps the search inside the opening tag, so a data-border on a shape in the drawing
    // does not count.
    static const Pattern border("<svg[^>]*\\sdata-border=\"([^\"]*)\"");
    if (const auto found = border.Find(svg)) {
        std::vector<double> sides;
        for (const std::string& word : SplitAtSpaces(found->groups[1]))
            ParseNumber(word, sides.emplace_back());
        // Missing sides take the first value: "44" gives 44 on each side, "10 20" gives 10, 20,
        // 10, 10 for left, bottom, right, top.
        sides.resize(4, sides.empty() ? 0 : sides[0]);
        picture.border = { float(sides[0]), float(sides[1]), float(sides[2]), float(sides[3]) };
    }
    return picture;
}

// ---- Emoji

// The font has pictures of one size only; they are drawn as they are, and then enlarged with a good filter.
static Pixels DrawOneEmoji(const std::string& text)
{
    constexpr double fontSize = 109, scale = 1.9; // 136 × 128 pixels become 258 × 243
    const std::unique_ptr<PangoLayout, decltype(&g_object_unref)> layout(
        pango_layout_new(Font::Context()), &g_object_unref);
    const std::unique_ptr<PangoFontDescription, decltype(&pango_font_description_free)> font(
        pango_font_description_from_string("Noto Color Emoji"), &pango_font_description_free);
    pango_font_description_set_absolute_size(font.get(), fontSize * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font.get());
    // The layout takes its own reference to the list, so the one held here is given back below;
    // the list owns the attribute.
    PangoAttrList* attributes = pango_attr_list_new();
    pango_attr_list_insert(attributes, pango_attr_fallback_new(false)); // no letters of another font
    pango_layout_set_attributes(layout.get(), attributes);
    pango_attr_list_unref(attributes);
    pango_layout_set_text(layout.get(), text.c_str(), -1);
    PangoRectangle ink;
    pango_layout_get_pixel_extents(layout.get(), &ink, nullptr);
    // With fallback off, an emoji that the font lacks counts as an unknown glyph. An empty text
    // has no ink and ends here too, before any surface is made.
    if (ink.width <= 0 || ink.height <= 0 || pango_layout_get_unknown_glyphs_count(layout.get()))
        return {};

    using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
    using Context = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;
    const Surface plain(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, ink.width, ink.height), &cairo_surface_destroy);
    const Context draw(cairo_create(plain.get()), &cairo_destroy);
    // The ink may begin beside the layout's origin; this moves its corner to 0, 0 so that nothing
    // is cut off.
    cairo_translate(draw.get(), -ink.x, -ink.y);
    pango_cairo_show_layout(draw.get(), layout.get());

    // Rounded up, so that a partly covered last column or row has room: 136 × 1.9 = 258.4 needs
    // 259.
    Pixels pixels(int(std::ceil(ink.width * scale)), int(std::ceil(ink.height * scale)));
    const Surface large(cairo_image_surface_create_for_data(
                            pixels.data.data(), CAIRO_FORMAT_ARGB32, pixels.width, pixels.height, pixels.width * 4),
        &cairo_surface_destroy);
    const Context enlarge(cairo_create(large.get()), &cairo_destroy);
    cairo_scale(enlarge.get(), scale, scale);
    cairo_set_source_surface(enlarge.get(), plain.get(), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(enlarge.get()), CAIRO_FILTER_BEST);
    cairo_paint(enlarge.get());
    cairo_surface_flush(large.get());
    for (size_t i = 0; i < pixels.data.size(); i += 4) // blue comes first with Cairo
        std::swap(pixels.data[i], pixels.data[i + 2]);
    return pixels;
}

std::vector<Picture> DrawEmoji(const std::string& path)
{
    std::vector<Picture> pictures;
    for (const Line& line : ReadLines(path)) {
        pictures.push_back({ line.words[0], DrawOneEmoji(line.Rest(1)), {} });
        if (!pictures.back().pixels)
            line.Report("the emoji font has no such picture");
    }
    return pictures;
}

// ---- Atlases

namespace {

constexpr int pageSize = 2048, largestInAtlas = 640;
// The outermost pixels are drawn once more around a picture, since a scaled one also takes in what lies beside it.
constexpr int rim = 1, distance = 2 * rim + 1;

// Points into the list that WritePictures holds, so that list must stay unchanged until the atlas
// is written. WriteAtlas fills in the place.
struct Part {
    const Picture* picture;
    int left, top, width, height; // without transparent margins
    AtlasPlace place;
};

// Finds the smallest box around the pixels whose alpha is not 0. right and bottom lie one past the
// last of them: columns 2 to 6 give left 2, right 7 and a width of 5. Without such a pixel right
// stays 0, and the whole picture is kept.
Part Trim(const Picture& picture)
{
    const Pixels& pixels = picture.pixels;
    int left = pixels.width, right = 0, top = pixels.height, bottom = 0;
    for (int y = 0; y < pixels.height; ++y) {
        for (int x = 0; x < pixels.width; ++x) {
            if (!pixels.At(x, y)[3])
                continue;
            left = std::min(left, x);
            right = std::max(right, x + 1);
            top = std::min(top, y);
            bottom = std::max(bottom, y + 1);
        }
    }
    if (right <= left || picture.border != Margins()) // empty, or measured from its whole edge
        return { &picture, 0, 0, pixels.width, pixels.height, {} };
    return { &picture, left, top, right - left, bottom - top, {} };
}

// Copies the part with its rim. Beyond a trimmed edge the rim takes the picture's own next pixels;
// beyond the picture's edge the clamp repeats the outermost one. With part.left 5, x = -1 reads
// column 4; with part.left 0 it reads column 0.
void Place(const Part& part, Pixels& page)
{
    const Pixels& whole = part.picture->pixels;
    for (int y = -rim; y < part.height + rim; ++y) {
        for (int x = -rim; x < part.width + rim; ++x) {
            const int fromX = std::clamp(part.left + x, 0, whole.width - 1);
            const int fromY = std::clamp(part.top + y, 0, whole.height - 1);
            std::memcpy(page.At(part.place.x + x, part.place.y + y), whole.At(fromX, fromY), 4);
        }
    }
}

List<float> Sides(const Margins& margins) { return { margins.left, margins.bottom, margins.right, margins.top }; }

}

static bool WriteAtlas(std::vector<Part> parts, const std::string& folder)
{
    // In rows, the highest first.
    std::sort(parts.begin(), parts.end(), [](const Part& a, const Part& b) {
        // Names break ties, so the order in which differently named pictures arrive does not
        // change the atlas.
        return std::pair(-a.height, a.picture->name) < std::pair(-b.height, b.picture->name);
    });
    // x and y are the corner of the next part without its rim. A part 100 wide at x = 1 has its
    // rim in columns 0 and 101; the next one starts at 104 with its rim in 103, which leaves
    // column 102 free between them.
    int x = rim, y = rim, rowHeight = 0, page = 0;
    std::vector<Vec2> used(1);
    for (Part& part : parts) {
        if (x + part.width + rim > pageSize) {
            x = rim;
            y += rowHeight + distance;
            rowHeight = 0;
        }
        // Heights never grow along the sorted list, so only the first part of a row can get here.
        if (y + part.height + rim > pageSize) {
            x = y = rim;
            rowHeight = 0;
            ++page;
            used.emplace_back();
        }
        const Pixels& whole = part.picture->pixels;
        const Margins cut { float(part.left), float(whole.height - part.top - part.height),
            float(whole.width - part.left - part.width), float(part.top) };
        part.place.page = page;
        part.place.x = x;
        part.place.y = y;
        part.place.width = part.width;
        part.place.height = part.height;
        part.place.cut = Sides(cut);
        part.place.border = Sides(part.picture->border);
        rowHeight = std::max(rowHeight, part.height);
        used[size_t(page)]
            = { std::max(used[size_t(page)].x, float(x + part.width + rim)), float(y + rowHeight + rim) };
        x += part.width + distance;
    }

    AtlasTable table;
    bool written = true;
    for (int i = 0; i <= page; ++i) {
        Pixels pixels(int(used[size_t(i)].x), int(used[size_t(i)].y));
        for (const Part& part : parts) {
            if (part.place.page == i)
                Place(part, pixels);
        }
        table.pages.push_back(Format("atlas-{0}", i));
        written = Files::Write(Files::Join(folder, table.pages.back() + ".png"), EncodePng(pixels)) && written;
    }
    for (const Part& part : parts)
        table.sprites[part.picture->name] = part.place;
    return Files::Write(Files::Join(folder, "atlas.json"), ToJson(table)) && written;
}

static bool WriteAlone(const Picture& picture, const std::string& file)
{
    // The border goes into a file beside the picture, "name.png.border", since the atlas table has
    // no entry for it.
    return Files::Write(file, EncodePng(picture.pixels))
        && (picture.border == Margins() || Files::Write(file + ".border", PrintValue(picture.border)));
}

bool WritePictures(std::vector<Picture> pictures, const std::string& folder)
{
    std::vector<Part> small;
    bool written = true;
    for (const Picture& picture : pictures) {
        if (!picture.pixels)
            written = false; // it has been reported
        else if (std::max(picture.pixels.width, picture.pixels.height) <= largestInAtlas)
            small.push_back(Trim(picture));
        else
            written = WriteAlone(picture, Files::Join(folder, picture.name + ".png")) && written;
    }
    return (small.empty() || WriteAtlas(std::move(small), folder)) && written;
}

}

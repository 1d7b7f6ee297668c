#include "engine/graphics/TextLayout.h"

#include <pango/pango.h>

namespace engine {

// Whichever font a line takes, it is as high, and its letters stand in its middle.
constexpr float ascent = 0.98f, descent = 0.27f; // times the size
constexpr size_t noLine = size_t(-1);
constexpr std::string_view objectMark = "\uFFFC"; // lines break around it as around a word

// ---- Tags

// What is to be seen, and where it came from.
struct TextLayout::RichText {
    struct Span {
        size_t start; // byte of the plain text; up to the next one
        int size;
        std::optional<Colour> colour;
    };
    struct Space {
        size_t start; // byte of the plain text, of the character that stands for it
        double width; // times the size
    };
    float fontUnit; // of the size that its first character has
    std::string plain;
    std::vector<size_t> units; // of the raw text, for each plain byte and for the end
    std::vector<Span> spans;
    std::vector<Space> spaces;

    RichText(std::string_view raw, const TextStyle& style) : sizes { style.size }, colours { std::nullopt }
    {
        const std::string text = FromUnits(ToUnits(raw)); // valid, as Pango wants it
        spans.push_back({ 0, style.size, std::nullopt });
        size_t unit = 0;
        for (size_t i = 0; i < text.size();) {
            if (const size_t length = text[i] == '<' ? ReadTag(std::string_view(text).substr(i)) : 0) {
                units.resize(plain.size(), unit);
                spans.push_back({ plain.size(), sizes.back(), colours.back() });
                i += length;
                unit += length;
                continue;
            }
            const uint8_t first = uint8_t(text[i]);
            const size_t length = first < 0x80 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
            if (first >= ' ' || first == '\n') { // other control characters take no room
                plain.append(text, i, length);
                units.resize(plain.size(), unit);
            }
            i += length;
            unit += length == 4 ? 2 : 1;
        }
        units.push_back(unit);
        fontUnit = Font::Unit(At(0).size);
    }

    int ToPango(float length) const { return int(std::min(std::round(length / fontUnit * PANGO_SCALE), 2e9f)); }
    float FromPango(int length) const { return float(length) * fontUnit / PANGO_SCALE; }

    const Span& At(size_t byte) const
    {
        const auto next = std::upper_bound(
            spans.begin(), spans.end(), byte, [](size_t place, const Span& span) { return place < span.start; });
        return *std::prev(next);
    }

private:
    std::vector<int> sizes;
    std::vector<std::optional<Colour>> colours;

    // The length of the tag that the text starts with; what only looks like one stays text.
    size_t ReadTag(std::string_view text)
    {
        const size_t end = text.substr(0, 40).find('>');
        if (end == text.npos)
            return 0;
        const std::string tag = Lower(text.substr(1, end - 1));
        int64_t size;
        double width;
        if (tag == "/color" && colours.size() > 1) {
            colours.pop_back();
        } else if (tag == "/size" && sizes.size() > 1) {
            sizes.pop_back();
        } else if (tag.starts_with("size=") && ParseNumber(tag.substr(5), size) && size > 0) {
            sizes.push_back(int(std::min<int64_t>(size, 2000)));
        } else if (tag.starts_with("space=") && ParseNumber(tag.substr(6), width) && width > 0) {
            spaces.push_back({ plain.size(), std::min(width, 100.) });
            plain += objectMark;
        } else if (Colour colour; tag.starts_with("color=") && ParseColour(tag.substr(6), colour)) {
            colours.push_back(colour);
        } else {
            return 0;
        }
        return end + 1;
    }

    static bool ParseColour(const std::string& text, Colour& colour)
    {
        if (text.starts_with('#'))
            return ParseValue(text, colour);
        if (text == "red") // the palette's, which doesn't glare
            return ParseValue("#E5533D", colour);
        PangoColor named;
        if (!pango_color_parse(&named, text.c_str()))
            return false;
        colour = { named.red / 65535.f, named.green / 65535.f, named.blue / 65535.f };
        return true;
    }
};

// ---- Shaping

static size_t shaped;
size_t TextLayout::Count() { return shaped; }

template<class T>
static std::shared_ptr<T> Counted(T* object)
{
    return { object, &g_object_unref };
}

// "T-shirt" is one word; so are, mostly, two or three Chinese characters that stand by themselves. A line could end
// between them, and leave one alone.
static std::vector<std::pair<size_t, size_t>> Unbroken(const std::string& text) // bytes, from and to
{
    std::vector<std::pair<size_t, size_t>> places;
    for (size_t i = text.find('-'); i != std::string::npos; i = text.find('-', i + 1))
        places.emplace_back(i, i + 2);
    size_t start = 0, count = 0; // of the Chinese characters before this one
    for (const char* c = text.c_str();; c = g_utf8_next_char(c)) {
        const size_t place = size_t(c - text.c_str());
        if (g_unichar_get_script(g_utf8_get_char(c)) == G_UNICODE_SCRIPT_HAN) {
            if (!count++)
                start = place;
            continue;
        }
        if (count == 2 || count == 3)
            places.emplace_back(start, place);
        count = 0;
        if (!*c)
            return places;
    }
}

static int LongestLine(PangoLayout& layout)
{
    int longest = 0;
    for (GSList* line = pango_layout_get_lines_readonly(&layout); line; line = line->next) {
        int width = 0;
        for (GSList* run = static_cast<PangoLayoutLine*>(line->data)->runs; run; run = run->next)
            width += pango_glyph_string_get_width(static_cast<PangoGlyphItem*>(run->data)->glyphs);
        longest = std::max(longest, width);
    }
    return longest;
}

std::shared_ptr<PangoLayout> TextLayout::Shape(const RichText& text, const TextStyle& style, float width, Break how)
{
    ++shaped;
    const auto layout = Counted(pango_layout_new(Font::Context()));
    pango_layout_set_font_description(layout.get(), Font::Describe(style.font->Families(), style.bold).get());

    PangoAttrList* attributes = pango_attr_list_new();
    pango_attr_list_insert(attributes, pango_attr_insert_hyphens_new(false));
    pango_attr_list_insert(attributes, pango_attr_font_features_new("liga=0, clig=0")); // each letter has its place
    for (size_t i = 1; i < text.spans.size(); ++i) {
        PangoAttribute* size = pango_attr_size_new_absolute(text.ToPango(float(text.spans[i].size)));
        size->start_index = unsigned(text.spans[i].start);
        if (i + 1 < text.spans.size())
            size->end_index = unsigned(text.spans[i + 1].start);
        pango_attr_list_insert(attributes, size);
    }
    for (const RichText::Space& space : text.spaces) {
        const PangoRectangle room { 0, 0, text.ToPango(float(space.width * text.At(space.start).size)), 1 };
        PangoAttribute* shape = pango_attr_shape_new(&room, &room);
        shape->start_index = unsigned(space.start);
        shape->end_index = unsigned(space.start + objectMark.size());
        pango_attr_list_insert(attributes, shape);
    }
    pango_layout_set_attributes(layout.get(), attributes);
    pango_layout_set_text(layout.get(), text.plain.data(), int(text.plain.size()));

    if (width < 1e6f) {
        PangoAttrList* whole = pango_attr_list_copy(attributes);
        for (const auto& [start, end] : Unbroken(text.plain)) {
            PangoAttribute* unbroken = pango_attr_allow_breaks_new(false);
            unbroken->start_index = unsigned(start);
            unbroken->end_index = unsigned(end);
            pango_attr_list_insert(whole, unbroken);
        }
        pango_layout_set_attributes(layout.get(), whole);
        pango_attr_list_unref(whole);
        pango_layout_set_width(layout.get(), text.ToPango(std::max(width, 0.f) + rounding));
        pango_layout_set_wrap(layout.get(), PANGO_WRAP_WORD);
        if (how == Break::Anywhere && LongestLine(*layout) > pango_layout_get_width(layout.get())) {
            pango_layout_set_attributes(layout.get(), attributes);
            pango_layout_set_wrap(layout.get(), PANGO_WRAP_WORD_CHAR);
        }
    }
    pango_attr_list_unref(attributes);
    return layout;
}

TextLayout::TextLayout(std::string_view raw, const TextStyle& style, float width, Break how)
{
    if (raw.empty())
        return;
    const RichText text(raw, style);
    fontUnit = text.fontUnit;
    const std::shared_ptr<PangoLayout> layout = Shape(text, style, width, how);
    characters.resize(text.units.back(), { noLine, 0, 0 });

    float top = 0;
    for (GSList* entry = pango_layout_get_lines_readonly(layout.get()); entry; entry = entry->next) {
        const auto& source = *static_cast<PangoLayoutLine*>(entry->data);
        const size_t start = size_t(source.start_index), end = start + size_t(source.length);
        int largest = text.At(start).size;
        for (const RichText::Span& span : text.spans) {
            if (span.start > start && span.start < end)
                largest = std::max(largest, span.size);
        }
        Line line { text.units[start], top, float(largest) * (ascent + descent), 0 };
        for (GSList* run = source.runs; run; run = run->next)
            AddRun(*static_cast<PangoGlyphItem*>(run->data), text, line, top + float(largest) * ascent);
        top += line.height * style.lineSpacing;
        size = { std::max(size.x, line.width), line.top + line.height };
        lines.push_back(line);
    }
    wrapped = pango_layout_is_wrapped(layout.get());

    Character last { 0, 0, 0 };
    for (Character& character : characters) {
        if (character.line == noLine) // a tag, a line break, a mark above a letter
            character = { last.line, last.x + last.width, 0 };
        last = character;
    }
}

void TextLayout::AddRun(const PangoGlyphItem& run, const RichText& text, Line& line, float baseline)
{
    const auto font = Counted(static_cast<PangoFont*>(g_object_ref(run.item->analysis.font)));
    PangoGlyphItemIter cluster; // a letter with its marks, or all the parts of an emoji
    for (bool more = pango_glyph_item_iter_init_start(&cluster, const_cast<PangoGlyphItem*>(&run), text.plain.c_str());
        more; more = pango_glyph_item_iter_next_cluster(&cluster)) {
        const size_t place = size_t(cluster.start_index);
        const RichText::Span& span = text.At(place);
        const float x = line.width;
        for (int i = cluster.start_glyph; i < cluster.end_glyph; ++i) {
            const PangoGlyphInfo& glyph = run.glyphs->glyphs[i];
            if (glyph.glyph & PANGO_GLYPH_UNKNOWN_FLAG) // no font has it
                continue;
            if (glyph.glyph != PANGO_GLYPH_EMPTY) {
                glyphs.push_back(
                    { font, glyph.glyph, lines.size(), line.width + text.FromPango(glyph.geometry.x_offset),
                        baseline + text.FromPango(glyph.geometry.y_offset), span.colour });
            }
            line.width += text.FromPango(glyph.geometry.width);
        }
        // The space at which a line was broken takes no room in it, but it still is a character with a width.
        const bool brokenAt = text.plain[place] == ' ' && line.width == x;
        characters[text.units[place]] = { lines.size(), x, brokenAt ? float(span.size) / 4 : line.width - x };
    }
}

}

#pragma once
#include "engine/graphics/Font.h"

#include <limits>

typedef struct _PangoFont PangoFont;
typedef struct _PangoGlyphItem PangoGlyphItem;
typedef struct _PangoLayout PangoLayout;

namespace engine {

struct TextStyle {
    Ptr<Font> font;
    int size = 44;
    bool bold = false;
    float lineSpacing = 1; // times the height of a line
};

// A text in lines, in canvas units from its upper left corner, y downwards. <color=#RRGGBB>, <color=red> and <size=N>
// hold up to their end tags; <space=2.5> leaves room for something else, 2.5 times as wide as the size. Places in the
// text count 16-bit units, tags included; all other tags and line breaks have the width 0.
class TextLayout {
public:
    static constexpr float unbounded = std::numeric_limits<float>::infinity();
    enum class Break { AtWords, Anywhere }; // for a word that is longer than a line

    TextLayout(std::string_view text, const TextStyle& style, float width = unbounded, Break how = Break::Anywhere);

    struct Line {
        size_t first; // unit of the text
        float top, height, width;
    };
    struct Character {
        size_t line;
        float x, width; // from the line's start
    };
    struct Glyph {
        std::shared_ptr<PangoFont> font;
        uint32_t id;
        size_t line;
        float x, y; // of its pen, y from the top of the text
        std::optional<Colour> colour; // from a tag
    };

    Vec2 Size() const { return size; }
    bool FitsInto(float width, float height = unbounded) const
    {
        return size.x <= width + rounding && size.y <= height + rounding;
    }
    float FontUnit() const { return fontUnit; } // what the glyphs' fonts measure in, in canvas units
    bool IsWrapped() const { return wrapped; }
    const List<Line>& Lines() const { return lines; }
    const List<Character>& Characters() const { return characters; }
    const std::vector<Glyph>& Glyphs() const { return glyphs; }

    static size_t Count(); // texts that were shaped so far

private:
    static constexpr float rounding = 0.02f; // a rectangle that was fitted to the text has room for it
    struct RichText;
    static std::shared_ptr<PangoLayout> Shape(const RichText& text, const TextStyle& style, float width, Break how);
    void AddRun(const PangoGlyphItem& run, const RichText& text, Line& line, float baseline);

    Vec2 size;
    float fontUnit = 1;
    bool wrapped = false;
    List<Line> lines;
    List<Character> characters;
    std::vector<Glyph> glyphs;
};

}

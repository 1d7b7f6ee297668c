#include "engine/ui/Text.h"

#include "engine/graphics/Glyphs.h"
#include "engine/graphics/Screen.h"

namespace engine {

FIELDS(Text, Graphic, text, font, size, bold, alignment, lineSpacing, wraps, bestFit, minSize, maxSize, outline,
    outlineWidth, changed)

struct Text::Stamp { // a character's picture in its place, from the rectangle's upper left corner
    GlyphPicture picture;
    std::optional<Colour> colour;
    bool isOutline;
};

Text::Text() = default;
Text::~Text() = default;

// ---- Changes

static std::vector<Ptr<Text>>& Changes()
{
    static std::vector<Ptr<Text>> changes;
    return changes;
}

void Text::Change()
{
    settled = false;
    layout.reset();
    preferredWidth.reset();
    fittedSize = 0;
    Layout::Mark(GetNode());
    Announce();
}

void Text::Announce()
{
    if (!std::exchange(announced, true))
        Changes().push_back(this);
}

bool Text::TellChanges()
{
    bool told = false;
    for (const Ptr<Text>& text : std::exchange(Changes(), {})) {
        if (!text)
            continue;
        text->announced = false;
        if (!text->IsActive() || !text->changed.Count())
            continue;
        text->changed();
        told = true;
    }
    return told;
}

void Text::ForgetChanges()
{
    for (const Ptr<Text>& text : std::exchange(Changes(), {})) {
        if (text)
            text->announced = false;
    }
}

// ---- Measures

void Text::Settle()
{
    if (std::exchange(settling, true)) // an override is looking at the layout
        return;
    if (layout && !layoutFont) // the font is gone
        Change();
    for (int round = 0; round < 20 && (!settled || settledRoom != GetNode().Size()); ++round) {
        settled = true;
        settledRoom = GetNode().Size();
        try {
            BeforeLayout();
        } catch (...) {
            LogFailure("Text::BeforeLayout");
        }
    }
    settling = false;
}

const TextLayout& Text::Shaped(int fontSize, float width, Break how)
{
    if (layout && layoutSize == fontSize) {
        const bool sameWidth = layoutWidth == width;
        if (layout->FitsInto(width) ? sameWidth || !layout->IsWrapped() : sameWidth && layoutBreak == how)
            return *layout;
    }
    const TextStyle style = StyleAt(fontSize);
    layout.emplace(text, style, width, how);
    layoutFont = style.font;
    layoutSize = fontSize;
    layoutWidth = width;
    layoutBreak = how;
    stamps.clear();
    return *layout;
}

float Text::WrapWidth() const
{
    const float width = GetNode().Width();
    return wraps && width > 0 ? width : TextLayout::unbounded;
}

const TextLayout& Text::LaidOut()
{
    Settle();
    if (!bestFit)
        return Shaped(size, WrapWidth());
    const Vec2 room = GetNode().Size();
    if (!fittedSize || fittedRoom != room) {
        int fits = std::max(1, minSize), most = maxSize;
        while (fits < most) {
            const int tried = (fits + most + 1) / 2;
            if (Shaped(tried, WrapWidth(), Break::AtWords).FitsInto(room.x, room.y))
                fits = tried;
            else
                most = tried - 1;
        }
        fittedSize = fits;
        fittedRoom = room;
        fittedWidth = PartOf(alignment).x == 0.5f ? EvenWidth(fits, WrapWidth()) : WrapWidth();
    }
    return Shaped(fittedSize, fittedWidth);
}

float Text::EvenWidth(int fontSize, float room)
{
    const TextLayout& inRoom = Shaped(fontSize, room);
    if (!inRoom.IsWrapped())
        return room;
    const size_t lines = inRoom.Lines().size();
    const float height = inRoom.Size().y; // some of its letters may be larger
    float width = inRoom.Size().x, tooNarrow = 0;
    for (const TextLayout::Line& line : inRoom.Lines())
        tooNarrow += line.width / float(lines);
    while (width - tooNarrow > float(fontSize) / 4) {
        const float tried = (tooNarrow + width) / 2;
        const TextLayout& shaped = Shaped(fontSize, tried, Break::AtWords);
        (shaped.Lines().size() <= lines && shaped.FitsInto(tried, height) ? width : tooNarrow) = tried;
    }
    return width;
}

int Text::DrawnSize()
{
    LaidOut();
    return layoutSize;
}

float Text::PreferredWidth()
{
    Settle();
    if (!preferredWidth)
        preferredWidth = Shaped(size, TextLayout::unbounded).Size().x;
    return *preferredWidth;
}

float Text::PreferredHeight()
{
    Settle();
    return Shaped(size, WrapWidth()).Size().y;
}

float Text::WidthOf(std::string_view other) const { return TextLayout(other, StyleAt(size)).Size().x; }
float Text::HeightOf(std::string_view other, float width) const
{
    return TextLayout(other, StyleAt(size), width).Size().y;
}

bool Text::Overflows(const TextLayout& shaped) const
{
    const float room = GetNode().Height();
    return bestFit && room > 0 && shaped.Lines().size() > 1 && shaped.Size().y > room + shaped.Lines()[0].height / 2;
}

Vec2 Text::StartOf(const TextLayout& shaped, size_t line) const
{
    const Vec2 room = GetNode().Size(), part = PartOf(alignment);
    const Vec2 start = Vec2 { room.x - shaped.Lines()[line].width, room.y - shaped.Size().y } * part;
    return Overflows(shaped) ? Vec2 { start.x, 0 } : start;
}

List<Text::Character> Text::Characters()
{
    const TextLayout& shaped = LaidOut();
    const Rect rect = GetNode().LocalRect();
    List<Character> characters;
    for (const TextLayout::Character& character : shaped.Characters()) {
        const Vec2 start = StartOf(shaped, character.line);
        characters.push_back(
            { { rect.x + start.x + character.x, rect.Top() - start.y - shaped.Lines()[character.line].top },
                character.width });
    }
    return characters;
}

// ---- Drawing

// Characters are drawn for a few scales only, so that a label that grows is not drawn anew in each frame.
static float NextStep(float scale) { return std::exp2(std::ceil(std::log2(scale) * 2 - 0.01f) / 2); }

void Text::MakeStamps(float scale)
{
    stamps.clear();
    const float room = Overflows(*layout) ? GetNode().Height() : TextLayout::unbounded;
    const float unit = layout->FontUnit();
    for (const bool isOutline : { true, false }) {
        if (isOutline && outlineWidth <= 0)
            continue;
        for (const TextLayout::Glyph& glyph : layout->Glyphs()) {
            const TextLayout::Line& line = layout->Lines()[glyph.line];
            if (glyph.line > 0 && line.top + line.height > room)
                continue;
            // Whole pixels up and down; across, to a quarter, which keeps the letters evenly apart.
            const Vec2 pen = (StartOf(*layout, glyph.line) + Vec2 { glyph.x, glyph.y }) * scale;
            const float x = std::round(pen.x * 4) / 4, whole = std::floor(x);
            GlyphPicture picture = GlyphSheet::Find(glyph.font, glyph.id, { scale * unit, x - whole });
            if (isOutline && picture.coloured) // a line around a picture would be traced pixel by pixel
                continue;
            if (isOutline)
                picture = GlyphSheet::Find(glyph.font, glyph.id, { scale * unit, x - whole, outlineWidth / unit });
            const Rect& place = picture.place;
            picture.place = { place.x * unit + whole / scale, place.y * unit - std::round(pen.y) / scale,
                place.width * unit, place.height * unit };
            stamps.push_back({ std::move(picture), glyph.colour, isOutline });
        }
    }
}

void Text::Prepare()
{
    LaidOut();
    const Matrix& place = GetNode().ToRoot();
    const float growth = std::max(place.x.Length(), place.y.Length());
    if (!growth)
        return;
    const Look look { Screen::Scale() * NextStep(growth), outlineWidth, GetNode().Size() };
    if (stamps.empty() || look != stamped) {
        MakeStamps(look.scale);
        stamped = look;
    }
}

void Text::Draw(Painter& painter)
{
    Prepare();
    const Matrix& place = GetNode().ToRoot();
    const Rect rect = GetNode().LocalRect();
    Vec2 corner { rect.x, rect.Top() };
    // At rest, pixel on pixel. What moves glides between them.
    if ((!drawnAt || *drawnAt == place) && place.x == Vec3(1, 0, 0) && place.y == Vec3(0, 1, 0)) {
        const Vec2 pixel = Screen::FromCanvas(place * Vec3(corner));
        corner += (Vec2 { std::round(pixel.x), std::round(pixel.y) } - pixel) / Screen::Scale();
    }
    drawnAt = place;

    const Colour own = Shade(), opaque { own.r, own.g, own.b };
    for (const Stamp& stamp : stamps) {
        Colour shade = stamp.isOutline ? outline : stamp.picture.coloured ? Colour() : stamp.colour.value_or(opaque);
        shade.a *= own.a;
        const Rect& picture = stamp.picture.place;
        painter.DrawQuad(stamp.picture.sheet->GetTexture(),
            { corner.x + picture.x, corner.y + picture.y, picture.width, picture.height }, stamp.picture.part, shade);
    }
}

}

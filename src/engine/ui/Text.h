#pragma once
#include "engine/graphics/TextLayout.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layout.h"

namespace engine {

// Writes in its node's rectangle. Everything is measured at once, with or without a window.
class Text : public Graphic, public KnowsItsSize {
    HAS_FIELDS
public:
    Text();
    ~Text() override;

    const std::string& GetText() const { return text; }
    void SetText(std::string value) { Set(text, std::move(value)); }
    Ptr<Font> GetFont() const { return font ? font : Font::For(text); }
    void SetFont(Ptr<Font> value) { Set(font, value); }
    int FontSize() const { return size; }
    void SetFontSize(int value) { Set(size, value); }
    void SetAlignment(Alignment value) { Set(alignment, value); }

    // As large as the rectangle allows, between the two sizes.
    void SetBestFit(bool on) { Set(bestFit, on); }
    int MinSize() const { return minSize; }
    void SetMinSize(int value) { Set(minSize, value); }
    int MaxSize() const { return maxSize; }
    void SetMaxSize(int value) { Set(maxSize, value); }
    int DrawnSize(); // whichever of them it is

    Colour outline;
    float outlineWidth = 0;

    // The text's geometry has changed. Comes in the layout pass; a listener may change the text, but not for ever.
    Event<> changed;

    // ---- Measures, in canvas units; places in the text count 16-bit units, tags included

    float PreferredWidth() override; // without wrapping
    float PreferredHeight() override;
    // What another text would take in its place.
    float WidthOf(std::string_view other) const;
    float HeightOf(std::string_view other, float width) const;

    struct Character {
        Vec2 caret; // the upper left corner of its place, as a local point of the node
        float width; // 0 for tags and line breaks
    };
    const List<TextLayout::Line>& Lines() { return LaidOut().Lines(); }
    List<Character> Characters();

    void Draw(Painter& painter) override;
    void Prepare() override;
    void WhenResized() override { Announce(); }

    // For the layout pass: tells the listeners of what has changed; false when there was nobody to tell.
    static bool TellChanges();
    static void ForgetChanges();

protected:
    // The text, a setting or the size has changed, and nothing is laid out yet. An override may set another text.
    virtual void BeforeLayout() { }

    // The width in which its lines are about equally long, no more of them than in this room, and no higher.
    float EvenWidth(int fontSize, float room);

private:
    using Break = TextLayout::Break;
    template<class T>
    void Set(T& field, T value)
    {
        if (field == value)
            return;
        field = std::move(value);
        Change();
    }
    void Change();
    void Announce();
    void Settle();
    TextStyle StyleAt(int fontSize) const { return { GetFont(), fontSize, bold, lineSpacing }; }
    const TextLayout& Shaped(int fontSize, float width, Break how = Break::Anywhere);
    const TextLayout& LaidOut(); // as it is drawn
    float WrapWidth() const; // none while the node has no width
    bool Overflows(const TextLayout& layout) const; // even at the least size: then only the first lines are shown
    Vec2 StartOf(const TextLayout& layout, size_t line) const; // from the rectangle's upper left corner, y downwards
    void MakeStamps(float scale);

    std::string text;
    Ptr<Font> font;
    int size = 44, minSize = 10, maxSize = 44;
    bool bold = false, wraps = true, bestFit = false;
    Alignment alignment = Alignment::Centre;
    float lineSpacing = 1;

    // What was laid out last, and for what.
    std::optional<TextLayout> layout;
    Ptr<Font> layoutFont;
    int layoutSize = 0;
    float layoutWidth = 0;
    Break layoutBreak {};
    std::optional<float> preferredWidth;
    Vec2 fittedRoom, settledRoom;
    float fittedWidth = 0;
    int fittedSize = 0;
    bool settled = false, settling = false, announced = false;

    struct Stamp;
    std::vector<Stamp> stamps;
    struct Look {
        float scale = 0, outlineWidth = 0;
        Vec2 room;
        bool operator==(const Look&) const = default;
    } stamped;
    std::optional<Matrix> drawnAt;
};

}

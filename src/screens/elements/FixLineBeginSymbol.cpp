#include "screens/elements/FixLineBeginSymbol.h"

#include "engine/core/Pattern.h"

namespace QuillbayTemplate {

FIELDS(FixLineBeginSymbol, Component, strRegex)
FIELDS(SortText, Text, IsChinese, markList)

// Breaks the first line that is followed by a mark earlier. False when nothing is left to do, or nothing would help.
static bool MendOneLine(Text& text, const std::string& marks, bool isChinese)
{
    const Pattern mark(marks), end(Format("(?!{0})[^>](</color>|<color=#\\w{6}>|{0})*$", marks));
    std::u16string units = ToUnits(text.GetText());
    const List<TextLayout::Line> lines = text.Lines();
    for (size_t i = 1; i < lines.size(); ++i) {
        const size_t first = lines[i - 1].first, next = lines[i].first;
        if (next >= units.size() || units[next - 1] == '\n' || !mark.IsIn(FromUnits(units.substr(next, 1))))
            continue;
        const auto last = end.Find(FromUnits(units.substr(first, next - first)));
        if (!last || last->start == 0)
            continue;
        size_t place = first + last->start;
        if ((units[place] & 0xFC00) == 0xDC00) // the second half of a character
            --place;
        if (isChinese || units[place] != ' ') {
            units.insert(place, 1, '\n');
        } else {
            const size_t space = units.rfind(' ', place - 1);
            if (space == units.npos || space <= first)
                continue;
            units[space] = '\n';
            units.erase(place, 1);
        }
        text.SetText(FromUnits(units));
        return true;
    }
    return false;
}

void FixLineBeginSymbol::WhenEnabled()
{
    const Ptr<Text> text = Get<Text>();
    text->changed.Add(Bind(this, &FixLineBeginSymbol::Mend));
    AtDisable([this, text] {
        if (text)
            text->changed.Remove(Bind(this, &FixLineBeginSymbol::Mend));
    });
    Mend();
}

void FixLineBeginSymbol::Mend()
{
    for (int line = 0; line < 100 && MendOneLine(*Get<Text>(), strRegex, true); ++line) { }
}

void SortText::CheckNowTextSortIslegal() { MendOneLine(*this, markList, IsChinese); }

}

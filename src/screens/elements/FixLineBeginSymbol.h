#pragma once
#include "engine/ui/Text.h"

// No line of Chinese text begins with a mark that ends what stands before it: the character before such a mark goes
// down with it. What counts as a mark is a pattern for one character.
namespace QuillbayTemplate {

using namespace engine;

inline constexpr const char* LineEndMarks = "[！？，。《》）：“‘、；+-]";

// Beside a text: mends its lines after each change.
class FixLineBeginSymbol : public Component {
    HAS_FIELDS
public:
    std::string strRegex = LineEndMarks;

    void WhenEnabled() override;

private:
    void Mend();
};

// A text that mends its own lines.
class SortText : public Text {
    HAS_FIELDS
public:
    bool IsChinese = true; // else whole words go down
    std::string markList = LineEndMarks;

    void CheckNowTextSortIslegal(); // mends a line; after a layout none is left to mend

protected:
    void BeforeLayout() override { CheckNowTextSortIslegal(); }
};

}

/*
 * Measures a card from its text, with margins added and both results clamped; the width must be
 * applied before the height is asked for.
 */
#include "screens/elements/SizedByWords.h"

namespace QuillbayTemplate {

FIELDS(SizedByWords, Component, words, around, least, most, wordless)

float SizedByWords::PreferredWidth()
{
    if (words->GetText().empty())
        return wordless.x;
    return std::clamp(words->WidthOf(words->GetText()) + around.x, least.x, most.x);
}

float SizedByWords::PreferredHeight()
{
    if (words->GetText().empty())
        return wordless.y;
    // A node 880 wide leaves 808 for wrapping.
    const float width = GetNode().Width() - around.x;
    return std::clamp(words->HeightOf(words->GetText(), width) + around.y, least.y, most.y);
}

}

/*
 * Lays a word out in cells, one for each Chinese character, or a single one for a word that has to
 * stay whole. Init splits the word and its pinyin, has SetSize fit the grid into its parent, and
 * then fills the cells by index.
 */
#include "questions/cards/NewShowWordMgr.h"

#include "engine/ui/LayoutGroup.h"
#include "foundation/Languages.h"
#include "launch/QuillDebug.h"
#include "screens/elements/Children.h"

#include <cmath>

namespace QuillbayTemplate {

FIELDS(FlashCardShowIWordItem, Component, ShowWord, ShowPinYin)
FIELDS(NewShowWordMgr, ShowWordMgr, Item, GridLayoutGroup, SizeRate)

void FlashCardShowIWordItem::Init(const std::string& word, const std::string& pinyin)
{
    ShowWord->SetText(word);
    ShowWord->GetNode().SetAnchors({ {}, { 1, pinyin.empty() ? 1 : 0.7f } });
    ShowPinYin->GetNode().SetShown(!pinyin.empty());
    ShowPinYin->SetText(pinyin);
}

void NewShowWordMgr::SetSize(size_t characters)
{
    // Without characters there would be no columns, and the rows below would be divided by zero.
    if (!characters)
        return;
    const Vec2 room = GridLayoutGroup->GetNode().Parent()->Size();
    const int columns = characters == 4 ? 2 : int(std::min<size_t>(characters, 3));
    Vec2 cell;
    if (columns == 2) {
        // Two characters come here as well as four, so a cell starts at half the height of the
        // room even for a single row.
        cell.y = std::trunc(room.y / 2);
        cell.x = std::trunc(cell.y / SizeRate.y * SizeRate.x);
    } else {
        cell.x = std::trunc(room.x / float(columns));
        cell.y = std::trunc(cell.x / SizeRate.x * SizeRate.y);
    }
    const float rows = std::ceil(float(characters) / float(columns));
    // In a room of 300 by 200 with square cells, seven characters make three rows of 100, which is
    // 300 in all. The factor 200 / 300 brings them back into the room.
    cell = cell * std::min(1.f, room.y / (rows * cell.y)); // long words get smaller
    GridLayoutGroup->SetColumns(columns);
    GridLayoutGroup->SetCell({ std::min(cell.x, room.x), std::min(cell.y, room.y) });
}

static std::vector<std::string> Characters(const std::string& word)
{
    std::vector<std::string> characters;
    for (const char32_t character : ToCharacters(word)) {
        if (character != '\n') // the cells make the lines
            characters.push_back(FromCharacter(character));
    }
    return word.empty() || Utils::CheckIsChinese(word) ? characters : std::vector { word };
}

void NewShowWordMgr::Init(const std::string& word, const std::string& alphabeticMsg)
{
    const std::vector<std::string> characters = Characters(word);
    std::vector<std::string> syllables = Split(alphabeticMsg, "_");
    // The filling loop takes both lists by the same index, so on a mismatch all pinyin is dropped.
    // Missing pinyin is normal and isn't logged.
    if (syllables.size() != characters.size() || alphabeticMsg.empty()) {
        if (!alphabeticMsg.empty())
            QuillDebug::LogError("字和拼音数量对不上，或者拼音没有空格 隔开");
        syllables.assign(characters.size(), "");
    }
    SetSize(characters.size());
    const auto cells = Utils::AddChildrenInLayoutGroup<FlashCardShowIWordItem>(
        &GridLayoutGroup->GetNode(), &Item->GetNode(), int(characters.size()));
    for (size_t i = 0; i < characters.size(); ++i)
        cells[i]->Init(characters[i], syllables[i]);
}

}

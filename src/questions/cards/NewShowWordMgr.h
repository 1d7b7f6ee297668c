#pragma once
#include "questions/reading/ShowWordMgr.h"

namespace engine {
class Grid;
}

namespace QuillbayTemplate {

// One character, and its pinyin above it.
class FlashCardShowIWordItem final : public Component {
    HAS_FIELDS
public:
    Ptr<Text> ShowWord, ShowPinYin;

    void Init(const std::string& word, const std::string& pinyin); // without pinyin the character has all the room
};

// A word as large as its place allows: up to three characters in a row, four in two rows. What has no Chinese
// characters stays together.
class NewShowWordMgr final : public ShowWordMgr {
    HAS_FIELDS
public:
    Ptr<FlashCardShowIWordItem> Item; // the original of a cell
    Ptr<Grid> GridLayoutGroup; // its parent is the place
    Vec2 SizeRate { 1, 1 }; // the shape of a cell

    void Init(const std::string& word, const std::string& alphabeticMsg) override;
    void WhenEnabled() override { }

private:
    void SetSize(size_t characters);
};

}

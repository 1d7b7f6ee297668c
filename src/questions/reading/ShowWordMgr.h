#pragma once
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// A word in a row of cells, one for each character, with its pinyin above it where that is known.
class ShowWordMgr : public Component {
    HAS_FIELDS
public:
    Ptr<Text> Item; // the original of a cell; its first child is the line of pinyin
    int FontSize = 0; // of a single character

    virtual void Init(const std::string& word, const std::string& alphabeticMsg); // its syllables, joined by "_"
    void WhenEnabled() override { PutInPlace(); }

private:
    void PutInPlace(); // both lines together are in the middle

    bool hasPinyin = false;
};

}

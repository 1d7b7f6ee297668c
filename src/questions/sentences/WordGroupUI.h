#pragma once
#include "questions/sentences/BlanksUI.h"

namespace QuillbayTemplate {

// Two words that cross at a character that both have.
class WordGroupQItem final : public Component {
    HAS_FIELDS
public:
    Ptr<Node> Item; // the original of a cell, with a text and a blank

    List<Ptr<Blank>> Init(const std::string& question); // the two words; where a character is missing
};

// Pairs of words that cross, with blanks, and characters to fill them with.
class WordGroupUI : public BlanksUI {
    HAS_FIELDS
public:
    Ptr<Node> ItemParent, Item; // holds the pairs; the original of one

    WordGroupUI() { SetUseProgress(false); }

protected:
    void Build() override;
};

}

#pragma once
#include "questions/sentences/BlanksUI.h"

namespace QuillbayTemplate {

// Pairs of words that cross at a character that both have, with blanks, and characters to fill them with.
class WordGroupUI : public BlanksUI {
    HAS_FIELDS
public:
    Ptr<Node> ItemParent, Item; // holds the pairs; the original of one: four cells
    Ptr<Node> cell; // the original of one, with a text and a blank

    WordGroupUI() { SetUseProgress(false); }

protected:
    void Build() override;

private:
    List<Ptr<Blank>> AddCard(const std::string& question); // the two words; where a character is missing
};

}

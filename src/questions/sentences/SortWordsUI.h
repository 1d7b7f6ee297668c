#pragma once
#include "questions/matching/DragUI.h"
#include "questions/matching/HandInButton.h"

namespace QuillbayTemplate {

class OptionCard;
class WordRows;

// A sentence is built of its words: a tap puts a word at the end, one more takes it back, and in between it can be
// dragged to another place. It may begin with words that are there already.
class SortWordsUI : public DragUI, public HandsIn {
    HAS_FIELDS
public:
    Ptr<WordRows> answer;
    Ptr<Text> beginning;
    Ptr<HandInButton> NextBtn;

    List<std::string> InitOptionList; // the words in their right order
    List<Ptr<DragItem>> Answer() const; // the pupil's

    bool IsAnswered() const override;
    void WriteDown(ConfirmLogic& logic) const override;
    void OnAnswerEnd() override { }

    float Slip() const override { return 24; } // a tap takes a word back, too
    void OnTap(Ptr<OptionCard> card) override;
    bool Take(Ptr<DragItem> item) override;
    void OnMove(Ptr<DragItem> item) override;
    void OnDrop(Ptr<DragItem> item, Ptr<Node> place) override;
    void WhenInBackground() override;

protected:
    void Build() override;

private:
    bool IsInAnswer(const DragItem& item) const;
};

}

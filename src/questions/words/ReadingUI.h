#pragma once
#include "lesson/QSimpleBaseUI.h"

namespace engine {
class ScrollView;
}

namespace QuillbayTemplate {

class OptionCard;
class Random;

// A question about the text, and its options.
class ReadingQuestionItem : public Component {
    HAS_FIELDS
public:
    Ptr<Text> ShowQuestionTitle;
    Ptr<Node> OptionItemParent, OptionItem; // holds the options; the original of one

    int Index = 0; // among the questions
    Ptr<OptionCard> NowSelectOption; // tried last

    List<Ptr<OptionCard>> InitQuestion(const DataSimple& question, int index, Random& random);
    void FitInto(float height);
    bool IsRight() const;
    int GetNowSelectResult() const; // 1: right, 0: wrong, -1: nothing was tried
};

// A text to read, or to listen to, and questions about it. They can be answered in any order; each answer is judged at
// once, and the screen is done when all are right.
class ReadingUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Text> ShowTitleText, ShowMsg;
    Ptr<ScrollView> Passage, Questions;
    Ptr<Node> QuestionItemParent, QuestionItem;

    void SetSoundBtEvent() override;

protected:
    void Build() override;

private:
    const std::string& Voice() const; // of the text; where it has none of its own, it is read as the introduction
    void FitLetters();
    void FillSheet();
    void OnTap(Ptr<OptionCard> option);
    Task<> OnCheckResult(Ptr<ReadingQuestionItem> question, Ptr<OptionCard> option);
    void ShowNextQuestion(); // that still waits for its answer

    List<Ptr<ReadingQuestionItem>> QuestionItems;
};

}

#pragma once
#include "questions/choice/ChoiceUI.h"

namespace QuillbayTemplate {

class Sentence;

// What is shown of the question: all of it as it is written; with a blank where it has "_"; or with one for the answer,
// which is left out everywhere, or only where it stands first.
NAMED_ENUM(Shown, Nothing, Whole, WithBlank, WithoutAnswer, WithoutFirstAnswer)

// A picture and a sentence, and words to choose from. Where one is missing, the right one takes its place.
class FillUI : public ChoiceUI {
    HAS_FIELDS
public:
    Ptr<Sentence> ShowQuestionText;
    Shown sentence = Shown::WithBlank;

protected:
    void ShowQuestion() override;
    void OnRight(Ptr<OptionCard> card) override;

private:
    std::vector<std::string> Parts() const; // before and behind the blank
};

// Several screens in one, as the question's panel type says: a picture to name, a sentence to complete, or one in
// another language, which has its blank written in it.
class SinglePictureToSelectUI : public FillUI {
    HAS_FIELDS
public:
    QuillbayConstant::SubQuestionType naming = QuillbayConstant::SubQuestionType::PictureToSelect;
    QuillbayConstant::SubQuestionType filling = QuillbayConstant::SubQuestionType::PictureToSelectNull;
    Shown named = Shown::Whole, filled = Shown::WithoutFirstAnswer;

    Task<> PlayStemAudio() override;
    void StopSoundPlay() override;

protected:
    void Build() override;
};

}

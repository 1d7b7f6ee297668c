#pragma once
#include "questions/choice/ChoiceUI.h"

namespace QuillbayTemplate {

class Sentence;

// How the question stands there: as it is written; without the answer, wherever it occurs or only where it does first;
// or with the blank that is written in it, "_".
NAMED_ENUM(Stem, Hidden, Whole, WithoutAnswer, WithoutFirstAnswer, WithBlank)

// A picture and a sentence, and words to choose from. Where one is missing, the right one takes its place.
class FillUI : public ChoiceUI {
    HAS_FIELDS
public:
    Ptr<QuillbayTemplate::Sentence> Sentence;
    QuillbayTemplate::Stem sentence = Stem::WithBlank;

protected:
    void ShowQuestion() override;
    void OnRight(Ptr<OptionCard> card) override;

private:
    std::vector<std::string> Parts() const; // before and behind the blank
};

// Two older screens in one, as the question's panel type says: a picture to name, and a sentence to complete.
class SinglePictureToSelectUI : public FillUI {
    HAS_FIELDS
public:
    QuillbayConstant::SubQuestionType naming = QuillbayConstant::SubQuestionType::PictureToSelect;
    QuillbayConstant::SubQuestionType filling = QuillbayConstant::SubQuestionType::PictureToSelectNull;
    QuillbayTemplate::Stem named = Stem::Whole, filled = Stem::WithoutFirstAnswer;

    Task<> PlayStemAudio() override;
    void StopSoundPlay() override;

protected:
    void Build() override;
};

}

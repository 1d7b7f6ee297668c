#pragma once
#include "questions/choice/ChoiceUI.h"

namespace QuillbayTemplate {

class Sentence;

// What is shown of the question: all of it as it is written; with a blank where it has "_"; with one for the answer,
// too, where that stands first; or as its panel type says, whole or with a blank.
NAMED_ENUM(Shown, Nothing, Whole, WithBlank, WithoutAnswer, AsTyped)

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

// Two screens in one, as the question's panel type says: a picture to name, and for any other type a sentence to
// complete. It sets sentence, picture, sounds and sound button by itself.
class SinglePictureToSelectUI : public FillUI {
    HAS_FIELDS
public:
    Shown named = Shown::Whole, filled = Shown::WithoutAnswer;
    ToSee filledPicture = ToSee::QuestionElseAnswer;

    Task<> PlayStemAudio() override;
    void StopSoundPlay() override;

protected:
    void Build() override;
};

}

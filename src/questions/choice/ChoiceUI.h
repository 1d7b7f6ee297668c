#pragma once
#include "lesson/QSimpleBaseUI.h"

namespace QuillbayTemplate {

class OptionCard;

NAMED_ENUM(ToRead, Nothing, Question, Answer, QuestionElseAnswer, AnswerIfTyped) // if the panel type is of what is read
NAMED_ENUM(ToSee, AnswerElseQuestion, QuestionElseAnswer, Answer, Question) // whose picture

// One question, several options, one of them right. The question is heard, or read; a tap on an option is judged at
// once. After a wrong one the pupil may go on trying, after the right one come the stars and the next question.
// Many screens are of this class: their templates say what differs.
class ChoiceUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> Parent, Item; // holds the options; the original of one
    Ptr<Image> ImageQuestion; // the picture that the question is about
    ToSee picture = ToSee::AnswerElseQuestion; // the question's picture; without one, its frame is hidden
    Ptr<Button> CommitBtn; // has the choice judged, where a tap alone does not do that
    Ptr<Text> ShowTsMsg; // the question, where it is read
    ToRead text = ToRead::Nothing; // what of the question is to be read

    Heard afterWrong = Heard::Answer;
    bool stopsSound = true; // a tap ends what is being heard
    bool countsRepeats = true; // a wrong option that is tapped again while the pupil hears that it is wrong
    bool waitsForQuestion = false; // no tap counts before the question has begun to be said
    bool saysChoice = false; // an option that is tapped says itself
    bool announcesItself = false; // the introduction is heard like the question: the sound button shows it

    ChoiceUI() { pauseAfterSound = 0.2f; }

    Task<> PlayIntroduceSound() override;
    Task<> PlayStemAudio() override;
    Task<> PlayEndAudio() override;
    Task<> PlaySuccessSound() override;

    bool CanChoose() const { return IsCanCtrl && !ThisQIsOver && (isAsked || !waitsForQuestion); }
    void OnCommitBtn();
    void SetCommitBtn(bool enable);
    virtual void SetCommitBtnState(); // at first: it is not there
    void SetCanMoveScrollRect(); // options in a list can be moved when they don't fit

protected:
    void Build() override;
    virtual void ShowQuestion();
    virtual void OnTap(Ptr<OptionCard> card);
    bool Select(Ptr<OptionCard> card); // false when it is the chosen one already
    Task<> Say(Ptr<OptionCard> card);
    Task<> Judge(Ptr<OptionCard> card);
    virtual void OnRight(Ptr<OptionCard> card);
    virtual Task<> OnWrong(Ptr<OptionCard> card);

    List<Ptr<OptionCard>> itemList;
    Ptr<OptionCard> curSelectItem; // until the pupil has heard that it is wrong

private:
    std::string TextToRead() const;

    Task<> choice; // says itself
    bool isAsked = false;
};

}

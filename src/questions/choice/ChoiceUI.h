#pragma once
#include "lesson/QSimpleBaseUI.h"

namespace QuillbayTemplate {

class OptionCard;

NAMED_ENUM(ToRead, Nothing, Question, Answer)

// One question, several options, one of them right. The question is heard, or read; a tap on an option is judged at
// once. After a wrong one the pupil may go on trying, after the right one come the stars and the next question.
// This is the frame of many screens, whose templates say what differs.
class ChoiceUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> Parent, Item; // holds the options; the original of one
    Ptr<Text> ShowTsMsg; // the question to read …
    ToRead text = ToRead::Nothing; // … if there is one
    Ptr<Image> ImageQuestion; // the picture that it is about

    Heard afterWrong = Heard::Answer;
    bool stopsSound = true; // a tap ends what is being heard
    bool countsRepeats = true; // a wrong option that is tapped again while the pupil hears that it is wrong
    bool waitsForQuestion = false; // no tap counts before the question has begun to be said

    Task<> PlayAudio(std::string source) override;
    Task<> PlayStemAudio() override;

protected:
    void Build() override;
    virtual void SetQuestionText();
    bool CanChoose() const { return IsCanCtrl && !ThisQIsOver && (isAsked || !waitsForQuestion); }
    virtual void OnTap(Ptr<OptionCard> card);
    Task<> Judge(Ptr<OptionCard> card);
    virtual Task<> OnWrong(Ptr<OptionCard> card);

    List<Ptr<OptionCard>> itemList;

private:
    bool isAsked = false;
    Ptr<OptionCard> wrongCard; // while the pupil hears that it is wrong
};

}

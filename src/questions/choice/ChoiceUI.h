#pragma once
#include "lesson/QSimpleBaseUI.h"

namespace engine {
class Button;
}

namespace QuillbayTemplate {

class ChoiceItem;
class SingleLogic;

// One question, several options, one of them right. The question is heard, or read; a tap on an option is judged at
// once. After a wrong one the pupil may go on trying, after the right one come the stars and the next question.
// This is the frame of many screens, which say what differs.
class ChoiceUI : public QSimpleBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> Parent, Item; // holds the options; the original of one
    Ptr<Button> SoundBtn; // says the question again
    Ptr<Node> SoundPlay, SoundImage; // on it while a sound plays, and while none does
    Ptr<Text> ShowTsMsg; // the question to read, if there is a place for it

    using QSimpleBaseUI::InitUI;
    void InitUI(Shared<QuillbayTemplate::DataBase> dataBase) override;
    void CheckResult(Ptr<ChoiceItem> item);

    Task<> PlayAudio(std::string source) override;
    Task<> PlayIntroduceSound() override;
    Task<> PlayStemAudio() override { return PlayAudio(StemAudio()); }
    Task<> PlayEndAudio() override;
    void StopSoundPlay() override;
    void SetSoundBtEvent() override;

protected:
    // ---- What differs from screen to screen

    virtual bool IsRead() const { return false; } // not heard: its sound gives the answer away
    virtual bool CanChoose() const { return IsCanCtrl && !ThisQIsOver; }
    virtual std::string QuestionText() const { return SimpleData->ConfigAnswer; }
    virtual void SetQuestionText();
    virtual std::string StemAudio() const;
    virtual std::string RepeatAudio() const; // of the sound button
    virtual std::string AfterWrongAudio() const;
    virtual std::string EndAudio() const;

    std::string AnswerAudio() const { return SoundOrAnswer("", *SimpleData); }

    Ptr<SingleLogic> Logic;
    QuillbayConstant::SubQuestionType nowQuestionType {};

private:
    Task<> OnCheckResult(Ptr<ChoiceItem> item);
    Task<> OpenStarUi();
    void InitAnswerList();
    void OnSoundBtn();
    void ShowSoundActive(bool isOpen) const;
    void DoSoundAnimation(bool isOpen) const;

    int soundsPlayed = 0;
};

}

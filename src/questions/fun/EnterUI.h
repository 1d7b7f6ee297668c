#pragma once
#include "questions/fun/QFunSecondBaseUI.h"
#include "questions/fun/QwItemBase.h"

namespace engine {
class AlphaGroup;
}

namespace QuillbayTemplate {

// A thing that the pupil sets going.
class EnterItemCtrl : public QwItemBase {
    HAS_FIELDS
public:
    virtual bool CheckIsHitOver() const = 0; // it has done all that it does
    Task<> PlayStartAni() override;
    Task<> PlayIdleAni() override;

private:
    void Tell(const char* what) const; // to the log, with the time
};

// The base of the lead-ins: whatever lies in the scene is set going, and meanwhile the answer's word can be read.
// Nothing can be wrong, and whoever takes part gets all stars. A guide shows how to those who hesitate, and helps them
// at last.
class EnterUI : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<Text> ShowOption; // the answer's word
    Ptr<AlphaGroup> ShowAnswerGroup; // what it stands on
    int hintGuide = 0; // which of the guides shows how

    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override { co_return; }
    Task<> PlayStemAudio() override { co_return; }

protected:
    void Build() override;
    virtual Task<> PlayStartAni() { co_return; } // the characters come, before the things do
    virtual List<Ptr<EnterItemCtrl>> Candidates() const; // for a hint: those that are not done yet
    virtual Task<> ShowHint(Ptr<EnterItemCtrl> item);
    virtual Task<> Help(Ptr<EnterItemCtrl> item) = 0; // does it for the pupil
    virtual Task<> BeforeStars() { co_return; }
    virtual Task<> AfterStars() { co_return; }

    void ShowAnswerAni(bool on);
    Task<> PlayGuideAni(); // when nobody touches anything for a while; from now on, if it was waiting already
    void Touched(); // the pupil has begun
    Task<> CheckEnd(); // when a thing is done: perhaps it was the last

private:
    bool AllDone() const { return EnterUI::Candidates().empty(); }

    int waits = 0; // for hints, so far
    int unheeded = 0; // hints since the last touch
};

}

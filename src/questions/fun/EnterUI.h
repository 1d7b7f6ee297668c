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
    using QwItemBase::Init;
    void Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
        Ptr<QuillbayTemplate::BaseUI> baseUI) override;
    virtual void Reset() = 0; // nothing has been done with it
    virtual bool CheckIsHitOver() const = 0; // it has done all that it does
    Task<> PlayStartAni() override;
    Task<> PlayIdleAni() override;

private:
    void Tell(const char* what) const; // to the log, with the time
};

// The base of the lead-ins: whatever lies in the scene is set going, and meanwhile the answer's word can be read.
// Nothing can be wrong, and whoever takes part gets all stars. Those who hesitate are shown how.
class EnterUI : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<Text> ShowOption; // the answer's word
    Ptr<AlphaGroup> ShowAnswerGroup; // what it stands on
    int hintGuide = 0; // which of the guides shows how

    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override { co_return; }
    Task<> PlayStemAudio() override { co_return; }
    void ShowAnswerAni(bool on);

protected:
    using Item = Ptr<EnterItemCtrl>;

    void Build() override;
    virtual Task<> PlayStartAni() { co_return; } // the characters come, before the things do
    virtual bool IsDone() const { return Left().empty(); }
    virtual Task<> BeforeStars() { co_return; }
    virtual Task<> AfterStars() { co_return; }

    virtual Ptr<FunGuideBase> Hand() const; // shows how; may be missing
    virtual bool IsHintedFirst(const EnterItemCtrl&) const { return true; }
    virtual Task<> ShowHint(Ptr<FunGuideBase> hand, Item item);

    Task<> PlayGuideAni(); // shows how, when nothing has happened for a while from now on
    Task<> CheckEnd(); // something is done: perhaps it was the last

private:
    List<Item> Left() const; // what still waits to be set going

    int waits = 0; // for hints, so far
};

}

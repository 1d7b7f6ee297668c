#pragma once
#include "screens/stack/QuestionStage.h"

namespace QuillbayTemplate {

class QuestionBaseUI;

// The base of the stages on which a question slides in while the one before slides out and closes. Then it starts.
class SlidingStage : public QuestionStage {
    HAS_FIELDS
public:
    void Prepare(Ptr<BaseUI> next, Shared<QuillbayTemplate::DataBase> data) override;
    Task<> Translate(Ptr<BaseUI> current, Ptr<BaseUI> next) override;
    void FunTranslateSimpleUi(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next); // the current one slides out

protected:
    virtual Task<> Leave(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next);
    virtual void Arrange(Ptr<QuestionBaseUI>, Ptr<QuestionBaseUI>) { } // what else changes between the two
    virtual void Started() { }
    virtual Seconds PauseAtFirst() const { return 500ms; } // before the lesson's first question begins
};

// The stage of activities and games. A screen that is on already has taken the next question, and goes on with it.
class QuestionGameMgr : public SlidingStage {
    HAS_FIELDS
public:
    bool Takes(BaseUI& next) const override;

protected:
    Seconds PauseAtFirst() const override { return 0s; }
};

}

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

protected:
    virtual Task<> Leave(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next);
    virtual void Arrange(Ptr<QuestionBaseUI>, Ptr<QuestionBaseUI>) { } // what else changes between the two
    virtual void Started() { }
};

// The stage of activities and games. A screen that is on already has taken the next question, and goes on with it.
class QuestionGameMgr : public SlidingStage {
    HAS_FIELDS
public:
    bool Takes(BaseUI& next) const override;
};

}

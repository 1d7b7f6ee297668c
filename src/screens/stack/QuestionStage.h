#pragma once
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// Puts a question screen on stage in place of the one before. Each kind of screen has its own, which takes part by
// being registered: the stack finds them all.
class QuestionStage : public BaseUI {
    HAS_FIELDS
public:
    virtual bool Takes(BaseUI& next) const = 0;
    // Places the screen and gives it its record. What it throws leaves the question out.
    virtual void Prepare(Ptr<BaseUI> next, Shared<QuillbayTemplate::DataBase> data) = 0;
    // Moves it in and starts it. Current is the one that leaves: none, or the same, which has taken the next question.
    virtual Task<> Translate(Ptr<BaseUI> current, Ptr<BaseUI> next) = 0;
};

}

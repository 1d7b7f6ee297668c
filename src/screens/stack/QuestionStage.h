#pragma once
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {

// Puts a question screen on stage in place of the one before. Each kind of screen has its own, which takes part by
// being registered: the stack finds them all.
class QuestionStage : public BaseUI {
    HAS_FIELDS
public:
    virtual bool Takes(BaseUI& next) const = 0;
    // Places, initialises and moves in the next screen; current is the one that leaves, or none.
    virtual Task<> Translate(Ptr<BaseUI> current, Ptr<BaseUI> next, Shared<OpenCourseEventParams> params) = 0;
};

}

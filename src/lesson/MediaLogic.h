#pragma once
#include "lesson/SimpleBaseLogic.h"

namespace QuillbayTemplate {

// A question of the live class: its end is told to the classroom, which decides what comes next. No answer is reported.
class MediaLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override;
    bool IsNeedReportData() override { return false; }
    void QuestionSuccess() override;
};

}

#include "questions/words/CourseLogics.h"

namespace QuillbayTemplate {

FIELDS(GuidedChoiceLogic, SingleLogic)
ALSO_NAMED(GuidedChoiceLogic, WordCardLogic)
FIELDS(LeadingEduLogic, GuidedChoiceLogic)
FIELDS(DrawLogic, CountingLogic)
FIELDS(SelectCourseLogic, CountingLogic)
// There is nothing to try at what is only looked at.
ALSO_NAMED(CountingLogic, WordSwitchCardLogic, LearnWordLogic, PowerPointLogic)

bool DrawLogic::CheckResult(Shared<OptionData>)
{
    ++SelectNum; // every stroke is welcome, and none ends the drawing
    return false;
}

void DrawLogic::ResetCheckData()
{
    CountingLogic::ResetCheckData();
    ScreenShutBytes.clear();
}

}

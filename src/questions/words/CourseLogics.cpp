#include "questions/words/CourseLogics.h"

#include "launch/QuillDebug.h"
#include "lesson/LogicMng.h"

namespace QuillbayTemplate {

FIELDS(GuidedChoiceLogic, SingleLogic)
ALSO_NAMED(GuidedChoiceLogic, WordCardLogic)
FIELDS(LeadingEduLogic, GuidedChoiceLogic)
FIELDS(DrawLogic, CountingLogic)
FIELDS(SelectCourseLogic, CountingLogic)
FIELDS(ShowLogic, CountingLogic)
ALSO_NAMED(ShowLogic, WordSwitchCardLogic, LearnWordLogic, PowerPointLogic)

void GuidedChoiceLogic::OptionClickNum(const std::string& errorKey)
{
    if (!errorKey.empty())
        ++ClickNumDic[errorKey];
}

void GuidedChoiceLogic::ResetCheckData()
{
    SingleLogic::ResetCheckData();
    ClickNumDic.Clear();
}

void GuidedChoiceLogic::QuestionSuccess() { LogicMng::Instance()->QuestionSuccessFunc(); }

void ShowLogic::SetClickNum() { QuillDebug::Log(Format("点击次数：{0}", SelectNum++)); }

void ShowLogic::QuestionSuccess() { LogicMng::Instance()->QuestionSuccessFunc(); }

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

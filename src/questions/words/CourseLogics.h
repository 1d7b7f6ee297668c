#pragma once
#include "lesson/SingleLogic.h"

namespace QuillbayTemplate {

// The pupil is led to the right option: the reports tell how many taps that took, and no result.
class GuidedChoiceLogic : public SingleLogic {
    HAS_FIELDS
public:
    Map<std::string, int> ClickNumDic;

    void OptionClickNum(const std::string& errorKey);
    void ResetCheckData() override;
    void QuestionSuccess() override;
    Map<std::string, std::string> GetSimpleExtra() override { return SimpleBaseLogic::GetSimpleExtra(); }
    std::vector<bool> GetQuestionResult() override { return { true }; }
};

// Of what is only looked at: there is nothing to try.
class ShowLogic : public CountingLogic {
    HAS_FIELDS
public:
    void SetClickNum();
    virtual bool CanClickBtn() { return true; }
    void QuestionSuccess() override;
};

// ---- Fun activities, where whoever takes part gets all stars

class LeadingEduLogic : public GuidedChoiceLogic {
    HAS_FIELDS
public:
    int CalculateStarNum() override { return 3; }
};

class DrawLogic : public CountingLogic {
    HAS_FIELDS
public:
    Bytes ScreenShutBytes; // the finished drawing, as a picture file

    bool CheckResult(Shared<OptionData>) override;
    int CalculateStarNum() override { return 3; }
    void ResetCheckData() override;
};

class SelectCourseLogic : public CountingLogic {
    HAS_FIELDS
public:
    int CalculateStarNum() override { return 3; }
};

}

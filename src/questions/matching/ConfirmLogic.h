#pragma once
#include "lesson/SimpleBaseLogic.h"

namespace QuillbayTemplate {

// Plays the questions that the pupil answers in peace and then hands in: nothing is judged before, and there are no
// stars. The screen writes down the answer.
class ConfirmLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    int ClickNum = 0; // steps that the pupil has made
    bool countsOn = false; // ClickNum goes on from question to question

    // As the servers take them: parts joined by commas, groups by semicolons.
    std::string QTitleMsg; // what was asked
    std::string RightMsg; // what the pupil answered
    std::string IsRightMsg; // 1 or 0 for the whole, then for each part
    std::string OptionMsg; // what there was to choose from
    std::string RightOptionContent; // what is right

    void SetMarks(const std::string& marks); // of the parts

    void StartLogic(Shared<DataBase> data) override;
    bool CheckResult(Shared<OptionData>) override { return true; }
    void QuestionSuccess() override { ReportData(); }

    int GetClickNum() override { return ClickNum; }
    std::string GetQTitle(DataSimple&) override { return QTitleMsg; }
    std::string GetReportCommitContent() override { return RightMsg; }
    std::string GetIsRight() override { return IsRightMsg; }
    std::vector<bool> GetQuestionResult() override { return { !IsRightMsg.starts_with('0') }; }
    std::string GetOptions(DataSimple&) override { return OptionMsg; }
    std::string GetRightOptionContent(DataSimple&) override { return RightOptionContent; }
    int GetRightOptionContentCharNum(DataSimple&) override;
    int GetQuestionGeneralType() override { return 2; }
};

// For some kinds the servers take the steps of the whole lesson.
class CountingOnLogic final : public ConfirmLogic {
    HAS_FIELDS
public:
    CountingOnLogic() { countsOn = true; }
};

}

#pragma once
#include "data/MergedQuestions.h"
#include "lesson/SimpleBaseLogic.h"

namespace QuillbayTemplate {

// A text with questions about it, of which each has one right option. Stars and reports look at every question by
// itself, in the order in which the pupil came to them.
class ReadingLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    Shared<QuillbayTemplate::ReadingChoiceData> ReadingChoiceData;

    void StartLogic(Shared<DataBase> data) override;
    void OpenFunUi(int qIndex) override;
    void ResetCheckData() { tried.Clear(); }

    using SimpleBaseLogic::CheckResult;
    bool CheckResult(int index, Shared<OptionData> optionData); // of the question with this index
    bool CheckAllOver() const; // each question has an answer
    bool IsAllRight() const; // each question has its right answer
    int CalculateStarNum() override;

    std::string GetReportCommitContent() override;
    std::string ReplaceReportPoint(const std::string& msg) override { return msg; } // these commas part the answers
    Map<std::string, std::string> GetSimpleExtra() override;
    std::vector<bool> GetQuestionResult() override;
    std::vector<bool> GetFirstResults() override;
    std::string GetFirstAnswers() override;
    std::string GetRightAnswers(DataSimple& data) override;

private:
    struct Tries {
        int all = 0, wrong = 0;
        Shared<OptionData> first, last;
    };
    Map<int, Tries> tried; // by question
};

}

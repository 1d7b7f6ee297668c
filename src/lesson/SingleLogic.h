#pragma once
#include "lesson/CountingLogic.h"

namespace QuillbayTemplate {

// Plays every question in which one option is right. The answer is reported at the moment of the right choice, or when
// the question ends without one.
class SingleLogic : public CountingLogic {
    HAS_FIELDS
public:
    bool CheckResult(Shared<OptionData> optionData) override;
    void OpenFunUi(int qIndex) override;
    void ResetCheckData() override;

    std::string GetIsRight() override { return _curSelectOption && _curSelectOption->IsAnswer ? "1" : "0"; }
    std::vector<bool> GetQuestionResult() override { return { SelectNum && !_wrongNumber }; }
    std::string GetReportCommitContent() override { return _curSelectOption ? _curSelectOption->Option : ""; }
    std::string GetReportPicPath() override;
    std::string GetFirstAnswers() override;
    int GetFirstChoice() override { return CurrentData->GetOptionList().IndexOf(firstOption) + 1; }

protected:
    virtual void SendReportData() { ReportData(); }

    Shared<OptionData> _curSelectOption; // the last one that was tried

private:
    Shared<OptionData> firstOption;
};

}

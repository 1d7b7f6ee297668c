#pragma once
#include "lesson/CountingLogic.h"

namespace QuillbayTemplate {

// Plays every question in which one option is right. The answer is reported at the moment of the right choice.
class SingleLogic : public CountingLogic {
    HAS_FIELDS
public:
    bool CheckResult(Shared<OptionData> optionData) override;
    void OpenFunUi(int qIndex) override;
    void ResetCheckData() override;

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

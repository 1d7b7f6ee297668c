#pragma once
#include "lesson/SimpleBaseLogic.h"

namespace QuillbayTemplate {

// Plays every question in which one option is right. The answer is reported at the moment of the right choice.
class SingleLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    void StartLogic(Shared<DataBase> data) override;
    bool CheckResult(Shared<OptionData> optionData) override;
    int CalculateStarNum() override;
    void OpenFunUi(int qIndex) override;

    int GetClickNum() override { return SelectNum; }
    int GetWrongNum() const { return _wrongNumber; }
    std::string GetReportCommitContent() override { return _curSelectOption ? _curSelectOption->Option : ""; }
    std::string GetReportPicPath() override;
    Map<std::string, std::string> GetSimpleExtra() override;
    std::vector<bool> GetQuestionResult() override { return { _wrongNumber == 0 }; }

    void ResetCheckData();

protected:
    virtual void SendReportData() { ReportData(); }

    int SelectNum = 0, _wrongNumber = 0; // choices since the question started
    Shared<OptionData> _curSelectOption; // the last one
};

}

#pragma once
#include "lesson/SimpleBaseLogic.h"
#include "reporting/HomeWorkDataReport.h"

namespace QuillbayTemplate {

// Remembers how a character was written. Who has written it has three stars, however often it took.
class WriteFollowLogic : public SimpleBaseLogic {
    HAS_FIELDS
public:
    // An attempt at a stroke, as it was judged.
    struct LineData : Record {
        HAS_FIELDS
        bool IsRight;
        LineData(bool isRight = false) : IsRight(isRight) { }
    };

    void StartLogic(Shared<DataBase> data) override;
    void InitData();
    bool CheckResult(Shared<OptionData>) override; // it is written: reports it
    int CalculateStarNum() override { return 3; }

    void SetWriteData(int lineIndex, bool isRight);
    void SetClickNum();
    int GetClickNum() override { return _clickNum; }

    std::string GetReportCommitContent() override;
    std::string GetReportPicPath() override;
    std::string GetExtPhrase() override { return ToJson(writeData); }
    Map<std::string, std::string> GetSimpleExtra() override;

protected:
    void ReportAnswer() override;

private:
    int _clickNum = 0; // times that the finger was lifted from the paper
    List<List<LineData>> writeData; // by the number of the stroke
    Own<WriteFollowReport> _writeFollowReport;
};

}

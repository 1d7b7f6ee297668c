#pragma once
#include "lesson/CountingLogic.h"

#include <map>

namespace QuillbayTemplate {

struct ClassificationOptionData;

// Plays the questions in which things are sorted into groups.
class ClassificationLogic : public CountingLogic {
    HAS_FIELDS
public:
    ClassificationLogic() { starsUntried = 3; }

    Map<int, int> OperationDataDic; // how often each thing was dropped, by its number
    float rightRate = 0; // the share of things that were right at once, as the screen has counted

    void ResetCheckData() override;
    bool Drop(const ClassificationOptionData& thing, int group); // -1: beside all groups
    void QuestionSuccess() override { ReportData(); }

    std::string GetReportCommitContent() override { return GetRightOptionContent(*CurrentData); }
    std::string GetFirstAnswers() override;
    std::string ReplaceReportPoint(const std::string& msg) override { return msg; }
    std::string GetReportPicPath() override { return GetRightImage(*CurrentData); }
    std::string GetRightOptionContent(DataSimple& data) override; // the groups with their words
    std::string GetAllRightOptionContent(DataSimple& data) override { return GetRightOptionContent(data); }
    std::string GetRightImage(DataSimple& data) override; // the groups with their pictures

private:
    std::map<const ClassificationOptionData*, int> mistakes; // where a thing was put wrongly first
};

}

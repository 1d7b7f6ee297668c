#pragma once
#include "lesson/CountingLogic.h"

namespace QuillbayTemplate {

// Plays the questions in which things are sorted into groups.
class ClassificationLogic : public CountingLogic {
    HAS_FIELDS
public:
    ClassificationLogic() { starsUntried = 3; }

    using CountingLogic::Count; // each drop
    void QuestionSuccess() override { ReportData(); }

    std::string GetReportCommitContent() override { return GetRightOptionContent(*CurrentData); }
    std::string ReplaceReportPoint(const std::string& msg) override { return msg; }
    std::string GetReportPicPath() override { return GetRightImage(*CurrentData); }
    std::string GetRightOptionContent(DataSimple& data) override; // the groups with their words
    std::string GetAllRightOptionContent(DataSimple& data) override { return GetRightOptionContent(data); }
    std::string GetRightImage(DataSimple& data) override; // their pictures
};

}

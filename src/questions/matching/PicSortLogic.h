#pragma once
#include "lesson/CountingLogic.h"

namespace QuillbayTemplate {

// Plays the questions in which pictures are put into their order, which is that of the record.
class PicSortLogic : public CountingLogic {
    HAS_FIELDS
public:
    using CountingLogic::Count; // each drop on a place
    int CalculateStarNum() override; // as many mistakes as pictures cost only one

    std::string GetReportCommitContent() override;
    std::string ReplaceReportPoint(const std::string& msg) override { return msg; }
    std::string GetReportPicPath() override { return GetRightImage(*CurrentData); }
    std::string GetRightOptionContent(DataSimple& data) override;
    std::string GetAllRightOptionContent(DataSimple& data) override { return GetRightOptionContent(data); }
    std::string GetRightImage(DataSimple& data) override;
    std::string GetRightAudio(DataSimple& data) override;
    std::string GetCommitAudio(DataSimple& data) override { return GetRightAudio(data); }
};

}

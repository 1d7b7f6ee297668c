#pragma once
#include "lesson/CountingLogic.h"

#include <map>

namespace QuillbayTemplate {

// Plays the questions in which pictures are put into their order, which is that of the record.
class PicSortLogic : public CountingLogic {
    HAS_FIELDS
public:
    void ResetCheckData() override;
    bool Drop(const Shared<OptionData>& picture, size_t place);
    int CalculateStarNum() override; // as many mistakes as pictures cost only one

    std::string GetReportCommitContent() override;
    std::string GetFirstAnswers() override;
    std::string ReplaceReportPoint(const std::string& msg) override { return msg; }
    std::string GetReportPicPath() override { return GetRightImage(*CurrentData); }
    std::string GetRightOptionContent(DataSimple& data) override;
    std::string GetAllRightOptionContent(DataSimple& data) override { return GetRightOptionContent(data); }
    std::string GetRightImage(DataSimple& data) override;
    std::string GetRightAudio(DataSimple& data) override;
    std::string GetCommitAudio(DataSimple& data) override { return GetRightAudio(data); }

private:
    std::map<size_t, Shared<OptionData>> mistakes; // what was wrongly put on a place first
};

}

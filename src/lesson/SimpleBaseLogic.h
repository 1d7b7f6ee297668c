#pragma once
#include "lesson/QuestionLogicBase.h"

namespace QuillbayTemplate {

// The base of the logics whose question is one simple record.
class SimpleBaseLogic : public QuestionLogicBase {
    HAS_FIELDS
public:
    Shared<DataSimple> CurrentData; // also after its end: reports may come late

    void StartLogic(Shared<DataBase> data) override = 0;

    void ReportData() override; // the answer, in every way in which it is reported
    void ReportQuestionData();
    virtual void ReportTrackingData();
    void ReportXfQuestionData(QuillbayConstant::ReadFollowType readFollowType);

    Shared<DataSimple> GetReportSimpleData() override { return CurrentData; }
    Shared<ReportClassInData> GetReportClassInData() override;
    int GetDuration() override { return int(GetGameTime() * 1000); }
    Map<std::string, std::string> GetSimpleExtra() override;
    Map<std::string, std::string> GetExtra() override;

    // What the extra fields name, where there is any.
    virtual std::string GetRightImage(DataSimple& dataSimple) { return dataSimple.OfAnswer(&OptionData::PicName); }
    virtual std::string GetRightAudio(DataSimple& dataSimple) { return dataSimple.OfAnswer(&OptionData::AudioName); }
    virtual std::string GetQuestionImage(DataSimple& dataSimple) { return dataSimple.QuestionImage; }
    virtual std::string GetQuestionAudio(DataSimple& dataSimple) { return dataSimple.QuestionSound; }
    virtual std::string GetCommitAudio(DataSimple&) { return {}; }

protected:
    virtual void ReportAnswer(); // to the course's own report; some kinds have another one
    static std::string ReportedCount(int count); // as the servers take it: 0 to 99999
};

}

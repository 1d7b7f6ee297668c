#include "lesson/SimpleBaseLogic.h"

#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "reporting/ClassInDataReport.h"
#include "reporting/DataReportManager.h"
#include "reporting/DataTrackingReport.h"
#include "reporting/QuestionReport.h"

namespace QuillbayTemplate {

FIELDS(SimpleBaseLogic, QuestionLogicBase)

void SimpleBaseLogic::StartLogic(Shared<DataBase> data)
{
    QuestionLogicBase::StartLogic(data);
    CurrentData = data->CurrentQuestion();
}

// ---- Reports

// Whatever goes wrong here, the pupil plays on.
void SimpleBaseLogic::ReportData()
{
    try {
        ReportQuestionData();
        ReportTrackingData();
        ReportAnswer();
    } catch (const std::exception& problem) {
        QuillDebug::LogError(Format("an answer is not reported: {0}", problem.what()));
    }
}

void SimpleBaseLogic::ReportAnswer()
{
    DataReportManager::Instance().End(CurrentData, this);
    DataReportManager::Instance().Over();
}

void SimpleBaseLogic::ReportQuestionData()
{
    if (CurrentData)
        QuestionReport::ReportData(QuestionCommonEntity(*CurrentData, *this));
}

void SimpleBaseLogic::ReportXfQuestionData(QuillbayConstant::ReadFollowType readFollowType)
{
    if (CurrentData)
        QuestionReport::ReportData(QuestionReadEntity(*CurrentData, *this, int(readFollowType)));
}

void SimpleBaseLogic::ReportTrackingData()
{
    DataTrackingReport::TrackInstance().SetData(CurrentData, this);
    DataTrackingReport::TrackInstance().AddSendData();
}

Shared<ReportClassInData> SimpleBaseLogic::GetReportClassInData()
{
    auto report = std::make_shared<ClassInSimpleData>();
    report->Data.SetData(*CurrentData, *this);
    ReportRemarks remarks;
    GetRemarks(*CurrentData, remarks);
    report->Data.remark = ToJson(remarks);
    return report;
}

// ---- Extra fields

std::string SimpleBaseLogic::ReportedCount(int count) { return ToText(std::clamp(count, 0, 99999)); }

Map<std::string, std::string> SimpleBaseLogic::GetSimpleExtra()
{
    return { { "errCnt", ReportedCount(GetClickNum() - 1) } };
}

Map<std::string, std::string> SimpleBaseLogic::GetExtra()
{
    Map<std::string, std::string> extra { { "courseType", ToText(int(Launch().courseType)) } };
    const auto addFilled = [&extra](const char* name, const std::string& value) {
        if (!value.empty())
            extra[name] = value;
    };
    addFilled("commitAudio", GetCommitAudio(*CurrentData));
    addFilled("questionAudio", GetQuestionAudio(*CurrentData));
    addFilled("questionImage", GetQuestionImage(*CurrentData));
    addFilled("rightImage", GetRightImage(*CurrentData));
    addFilled("rightAudio", GetRightAudio(*CurrentData));
    extra["errCnt"] = ReportedCount(GetIsRight() == "1" ? GetClickNum() - 1 : GetClickNum());
    return extra;
}

}

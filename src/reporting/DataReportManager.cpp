/*
 * Picks a reporter and an outgoing queue to match the launch's course type and passes a question's
 * events on to that reporter. Usage events take another path, straight to the DataTrackingReport
 * singleton, whichever pair is installed. For a question the calls come as Start, End, Over: End
 * fills the record and settles through _isNeedReport whether Over sends it.
 */
#include "reporting/DataReportManager.h"

#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "reporting/ClassInDataReport.h"
#include "reporting/DataTrackingReport.h"
#include "reporting/HomeWorkDataReport.h"
#include "reporting/PreviewDataReport.h"

namespace QuillbayTemplate {

void DataReportManager::Init()
{
    const CourseType type = Launch().courseType;
    // Reporter and queue are chosen together. Other course types get null for both, and the null
    // checks below turn the question calls into no-ops.
    if (type == CourseType::Homework)
        Install(Make<HomeWorkDataReport>(), Make<ReportDataQueue>());
    else if (type == CourseType::Preview)
        Install(Make<PreviewDataReport>(), Make<ReportPreviewDataQueue>());
    else if (type == CourseType::ClassIn)
        Install(Make<ClassInDataReport>(), Make<ReportClassInDataQueue>());
    else
        Install(nullptr, nullptr);
    if (queue)
        queue->Init(Launch().encodeParams, Launch().questionNum + 1);
}

void DataReportManager::Install(Own<DataReportBase> newReport, Own<ReportDataBaseQueue> newQueue)
{
    report = std::move(newReport);
    queue = std::move(newQueue);
    // Back to true, so that a refusal left by an earlier question does not hold back the new
    // reporter.
    _isNeedReport = true;
}

void DataReportManager::BeginQuestion() { DataTrackingReport::TrackInstance().BeginQuestion(); }
void DataReportManager::CompleteQuestion() { DataTrackingReport::TrackInstance().CompleteAllQuestion(); }
void DataReportManager::Clear() { DataTrackingReport::TrackInstance().Clear(); }

void DataReportManager::Start()
{
    if (report)
        report->StartGame();
}

void DataReportManager::End(const Shared<DataBase>& data, Ptr<ReportedLogic> logic)
{
    const Shared<DataSimple> question = data.As<DataSimple>();
    if (!question || !logic)
        return;
    // Kept for Over, which has no logic to ask.
    _isNeedReport = logic->IsNeedReportData();
    if (_isNeedReport)
        SetData(question, logic);
    else
        QuillDebug::Log("上报数据不需要设置");
}

void DataReportManager::Over()
{
    if (_isNeedReport)
        AddSendData();
    else
        QuillDebug::Log("上报数据不需要上传");
}

void DataReportManager::SetData(const Shared<DataSimple>& data, Ptr<ReportedLogic> logic)
{
    if (report && data && logic)
        report->SetData(*data, *logic);
}

void DataReportManager::IfSetDefaultData(const std::string& str)
{
    if (report)
        report->IfSetDefaultData(str);
}

void DataReportManager::AddSendData()
{
    if (report)
        report->AddSendData();
}

}

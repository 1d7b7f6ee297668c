#include "reporting/QuestionReport.h"

#include "bundles/SDKStreamABDownload.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "reporting/ReportOutbox.h"
#include "reporting/ReportedLesson.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

FIELDS(EvaOverReportDataEntity, DataReportBaseEntity)
FIELDS(EvaUnitOverReportDataEntity, DataReportBaseEntity, traceId, paperId, lessonid, studentId)

void QuestionReport::ReportData(const HomeWorkBaseEntity& sendData)
{
    if (sendData.encodeParams.empty())
        return QuillDebug::LogWarning("return string.IsNullOrEmpty(LessonData.instance.AppParams.encodeParams)");
    ReportOutbox::instance().Add(ReportKind::Answer, sendData.Url(), sendData);
}

void QuestionReport::ReportSkipped(const List<int64_t>& questionIds)
{
    LessonData::instance().HasSkippedQuestions = true;
    if (!questionIds.empty())
        ReportHomeWorkDotData(JumpQuestionEntity(questionIds));
}
[[maybe_unused]] static const auto skippedReporter = SDKStreamABDownload::ReportSkipped
    = &QuestionReport::ReportSkipped;

void EvaReport::ReportData(const EvaOverReportDataEntity& sendData)
{
    ReportOutbox::instance().Add(ReportKind::Evaluation, ServerUrlManager::EvaOverReportFullUrl(), sendData);
}

void EvaUnitReport::ReportData(const EvaUnitOverReportDataEntity& sendData)
{
    const ReportedLesson lesson = ReportedLesson::Now();
    if (lesson.EvaluationType == QuillbayConstant::EvaluationType::EvaluationUnit
        && lesson.AnswerQuestionType == QuillbayConstant::EvaAnswerQuestionType::NormalQuestion
        && !sendData.traceId.empty() && sendData.lessonid && sendData.paperId && sendData.studentId)
        ReportOutbox::instance().Add(
            ReportKind::EvaluationUnit, ServerUrlManager::EvaUnitOverReportFullUrl(), sendData);
}

}

/*
 * Builds the usage records of a lesson and puts them in the ReportOutbox as tracking reports.
 * Start and finish events are made and sent in one go. A question takes three calls: StartGame
 * notes the time, SetData builds the record in Entity, and AddSendData passes it on and drops it.
 * On the way out a record with several answers may be split into one for each.
 */
#include "reporting/DataTrackingReport.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "reporting/QuestionEntity.h"
#include "reporting/ReportOutbox.h"
#include "reporting/ReportedLesson.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

FIELDS(DataTrackingReportEntity, DataReportBaseEntity, encodeParams, mid, lessonId, bizId, bizPid, bizType, bizTitle,
    stage, templateId, sceneId, questionId, questionVersion, questionType, questionTags, finish, dimensionVal,
    submitVal, duration, durationMs, ts, traceId, extra, ua, seq, eventName, questionScore, studentScore,
    subQuestionIndex)

DataTrackingReportEntity::DataTrackingReportEntity()
    : mid(ToText(NewId())), bizType(GetBizType()), stage(GetStage(5)), ts(Clock::UnixMilliseconds())
{
    const AppParams& launch = Launch();
    encodeParams = launch.encodeParams;
    // GetBizType gives 0 outside preview and homework lessons, and ua then stays unset.
    if (bizType)
        ua = LessonData::instance().PlayerInfo.DeviceInfo;
    if (launch.courseType == CourseType::Homework)
        bizId = launch.BizId;
}

void DataTrackingReportEntity::SetData(DataSimple& data, ReportedLogic& logic)
{
    // Counts from 1: index 0 is sent as seq 1. Other course types keep 0.
    if (Launch().courseType == CourseType::Homework)
        seq = ReportedLesson::Now().NowIndex + 1;
    templateId = data.templateId;
    sceneId = data.sceneId;
    questionId = data.QId;
    questionVersion = data.questionVersion;
    questionType = ReportCode(data.QType);
    questionTags = data.questionTags;
    dimensionVal = logic.GetDimensionVal();
    submitVal = logic.SubmitVal(data);
    // This assignment replaces the whole map, so the three keys below have to be added after it.
    extra = logic.GetSimpleExtra();
    (*extra)["correctAnswer"] = logic.GetAllRightOptionContent(data);
    (*extra)["templateType"] = data.TemplateType;
    (*extra)["panelType"] = data.PanelType;
}

static void SendEvent(const char* name)
{
    // Carries lesson data and the event name; the question's fields keep their defaults. With no
    // dimensionVals it is never split.
    DataTrackingReportEntity event;
    event.eventName = name;
    TrackingReportDataQueue::AddSendData(event);
}

void DataTrackingReport::BeginQuestion()
{
    // The exchange sets the flag and returns its old value, so repeated calls send nothing until
    // Clear.
    if (!std::exchange(_isBegin, true))
        SendEvent(QuillbayConstant::TrackStartQuestion);
}

void DataTrackingReport::CompleteAllQuestion()
{
    if (!LessonData::instance().HasSkippedQuestions)
        SendEvent(QuillbayConstant::TrackFinishQuestion);
}

void DataTrackingReport::StartGame() { _startTime = Clock::UnixMilliseconds(); }

void DataTrackingReport::SetData(const Shared<DataSimple>& data, Ptr<ReportedLogic> logic)
{
    if (!data || !logic)
        return;
    // Replaces a record not yet sent and stamps ts with the present, so the time runs from
    // StartGame to here. After 12345 ms, durationMs is 12345 and duration 12.
    Entity.emplace();
    Entity->durationMs = Entity->ts - _startTime;
    Entity->duration = Entity->durationMs / 1000;
    Entity->SetData(*data, *logic);
}

void DataTrackingReport::AddSendData()
{
    // A second call without a new SetData ends here, as the record is dropped once sent.
    if (!Entity)
        return QuillDebug::LogError("entity is null");
    TrackingReportDataQueue::AddSendData(*Entity);
    Entity.reset();
}

void TrackingReportDataQueue::AddSendData(const DataTrackingReportEntity& entity)
{
    const auto send = [](const DataTrackingReportEntity& record) {
        ReportOutbox::instance().Add(ReportKind::Tracking, ServerUrlManager::EnvEvaReportFullUrl(), record);
    };
    const std::vector<std::string> answers = Split(entity.submitVal, ",");
    // Splits only when each answer has its own verdict in dimensionVals; otherwise the record goes
    // out whole.
    if (answers.size() < 2 || answers.size() != entity.dimensionVals.size())
        return send(entity);
    for (size_t i = 0; i < answers.size(); ++i) {
        if (answers[i].empty())
            continue;
        DataTrackingReportEntity one = entity;
        one.submitVal = answers[i];
        one.dimensionVal = entity.dimensionVals[i];
        // An empty answer sends nothing but still counts here and in the index: A, empty and C
        // with 9000 ms give two records of 3000 ms, with subQuestionIndex 1 and 3.
        one.duration /= int64_t(answers.size());
        one.durationMs /= int64_t(answers.size());
        one.questionScore = one.studentScore = 0;
        one.subQuestionIndex = int(i) + 1;
        send(one);
    }
}

}

#include "reporting/ReportDataQueue.h"

#include "engine/core/Clock.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "reporting/ClassInDataReport.h"
#include "reporting/DataReport.h"
#include "reporting/PreviewDataReport.h"
#include "reporting/QuestionDebugInfo.h"
#include "reporting/ReportOutbox.h"
#include "reporting/ReportedLesson.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

FIELDS(DataReportBaseEntity, Record)

// Null, after a log line, for another kind of record.
template<class T>
static T* As(DataReportBaseEntity& entity)
{
    T* record = dynamic_cast<T*>(&entity);
    if (!record)
        QuillDebug::LogError("entity is null");
    return record;
}

template<class T>
static void Stamp(T& record)
{
    record.encodeParams = Launch().encodeParams;
    record.platform = int(QuillbayConstant::QuillbayPlatform::ANDROID_SDK);
    record.reportTime = Clock::UnixMilliseconds() / 1000;
}

template<class T>
static void Send(const T& record)
{
    if (record.encodeParams.empty())
        return QuillDebug::LogWarning("encodeParams is empty...");
    ReportOutbox::instance().Add(ReportKind::Lesson, ServerUrlManager::InitReportUrl().reportDataUrl, record);
}

void ReportDataBaseQueue::Init(const std::string& encodeParams, int questionNum)
{
    LessonData::instance().AppParams.encodeParams = encodeParams;
    SetQuestionNum(questionNum);
}

const std::string& ReportDataBaseQueue::EncodeParams() const { return Launch().encodeParams; }

template<class T>
static void AddNumbered(T* record)
{
    if (!record)
        return;
    Stamp(*record);
    record->questionNum = ReportedLesson::Now().QuestionNum;
    if (QuillDebug::IsDebug())
        QuillDebug::Log(QuestionDebugInfo::Describe(*record));
    Send(*record);
}

void ReportDataQueue::AddSendData(DataReportBaseEntity& entity) { AddNumbered(As<HomeWorkDataReportEntity>(entity)); }

void ReportPreviewDataQueue::AddSendData(DataReportBaseEntity& entity)
{
    if (Launch().courseType == CourseType::Preview)
        AddNumbered(As<PreviewDataReportEntity>(entity));
}

void ReportClassInDataQueue::AddSendData(DataReportBaseEntity& entity)
{
    QuillDebug::Log("课中，添加上报数据到消息队列");
    auto* record = As<ClassInDataReportEntity>(entity);
    if (!record)
        return;
    Stamp(*record);
    const ClassInfo& info = LessonData::instance().ClassLiveMessage.CurClassInfo;
    ParseValue(info.classId, record->classId);
    ParseValue(info.user.userId, record->studentUserId);
    record->questionId = Launch().questionNum;
    if (QuillDebug::IsDebug())
        QuillDebug::Log("上报数据打印：" + ToJson(*record));
    QuillDebug::Log("课中，添加上报数据到消息队列1");
    Send(*record);
}

void ReportDataLiveQueue::AddSendData(DataReportBaseEntity& entity)
{
    if (const auto* record = As<DataReportEntity>(entity))
        ReportOutbox::instance().Add(ReportKind::Live, ServerUrlManager::LiveReportUrl(), *record);
}

}

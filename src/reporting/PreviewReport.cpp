/*
 * Turns events of a preview lesson into PreviewEntity records and adds them to the ReportOutbox.
 * The typed ReportData checks the course type, prints the event's own fields into a map and calls
 * the second overload, which builds and queues the record without such a check. The entity looks
 * up the current question by itself, so an event has to be reported while its question is still
 * the current one.
 */
#include "reporting/PreviewReport.h"

#include "data/LessonConfig.h"
#include "engine/core/Clock.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "reporting/DataReportBase.h"
#include "reporting/ReportOutbox.h"
#include "reporting/ReportedLesson.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

// No fields are listed for the base, so finish, dimensionVal and duration stay out of extra and
// travel as members of PreviewEntity. A name listed for a derived event becomes a key in extra.
FIELDS(PreviewDataBase, Record)
FIELDS(AllFinish, PreviewDataBase)
FIELDS(AllPairFinish, PreviewDataBase)
FIELDS(AudioPlay, PreviewDataBase)
FIELDS(MakePair, PreviewDataBase, cnt)
FIELDS(VoiceScore, PreviewDataBase, star)
FIELDS(PreviewEntity, DataReportBaseEntity, encodeParams, templateId, sceneId, questionId, questionType, finish,
    dimensionVal, duration, eventName, ts, extra)

PreviewEntity::PreviewEntity(
    std::string eName, int finish, float dimensionVal, int64_t duration, Map<std::string, std::string> extra)
    : encodeParams(Launch().encodeParams), finish(finish), dimensionVal(dimensionVal), duration(duration),
      eventName(std::move(eName)), ts(Clock::UnixMilliseconds()), extra(std::move(extra))
{
    const Shared<QuillAIBase> entry = ReportedLesson::Now().Current;
    if (entry) {
        templateId = entry->TemplateId;
        sceneId = entry->SceneId;
    }
    // Takes the first simple question of the entry. Entry and Data can each be null.
    const Shared<DataSimple> question = entry && entry->Data ? entry->Data->GetSimpleData(0) : nullptr;
    if (question) {
        questionId = question->QId;
        questionType = ReportCode(question->QType);
    } else {
        // Only a warning: the event is still sent, with questionId and questionType 0.
        QuillDebug::LogWarning("闪卡埋点获取不到datasimple");
    }
}

void PreviewReport::ReportData(QuillbayConstant::PreviewEventName eventNameType, const PreviewDataBase& data)
{
    const CourseType type = Launch().courseType;
    if (type != CourseType::Preview)
        return QuillDebug::Log(Format("埋点-- Return, courseType={0}, Preview={1}", type, CourseType::Preview));
    Map<std::string, std::string> extra;
    // Walks the fields of the actual event behind the base reference. MakePair(3) yields one
    // entry, cnt with the value 3; AllFinish yields none.
    for (const Field& field : data.GetFields().All())
        extra[std::string(field.name)] = field.type->Print(field.In(data));
    ReportData(ToText(eventNameType), data.finish, data.dimensionVal, data.duration, std::move(extra));
}

void PreviewReport::ReportData(
    std::string eName, int finish, float dimensionVal, int64_t duration, Map<std::string, std::string> extra)
{
    // The entity is made right here, so ts is the moment of the call and not of the sending.
    ReportOutbox::instance().Add(ReportKind::Preview, ServerUrlManager::EnvPreviewReportFullUrl(),
        PreviewEntity(std::move(eName), finish, dimensionVal, duration, std::move(extra)));
}

PreviewReport::Envelope PreviewReport::MakeUpReportData(Shared<PreviewEntity> data)
{
    // From the outside in, the braces make the map, its one pair, the list, its one map and that
    // map's pair.
    return { { "records", { { { "value", std::move(data) } } } } };
}

}

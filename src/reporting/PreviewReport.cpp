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

FIELDS(PreviewDataBase, Record)
FIELDS(AllFinish, PreviewDataBase)
FIELDS(AllPairFinish, PreviewDataBase)
FIELDS(AudioPlay, PreviewDataBase)
FIELDS(MakePair, PreviewDataBase, cnt)
FIELDS(VoiceScore, PreviewDataBase, star)
FIELDS(PreviewEntity, DataReportBaseEntity, encodeParams, templateId, sceneId, questionId, questionType, finish,
    dimensionVal, duration, eventName, ts, extra)

PreviewEntity::PreviewEntity(std::string eName, const PreviewDataBase& data)
    : encodeParams(Launch().encodeParams), finish(data.finish), dimensionVal(data.dimensionVal),
      duration(data.duration), eventName(std::move(eName)), ts(Clock::UnixMilliseconds())
{
    for (const Field& field : data.GetFields().All())
        extra[std::string(field.name)] = field.type->Print(field.In(data));

    const Shared<QuillAIBase> entry = ReportedLesson::Now().Current;
    if (entry) {
        templateId = entry->TemplateId;
        sceneId = entry->SceneId;
    }
    const Shared<DataSimple> question = entry && entry->Data ? entry->Data->GetSimpleData(0) : nullptr;
    if (question) {
        questionId = question->QId;
        questionType = ReportCode(question->QType);
    } else {
        QuillDebug::LogWarning("闪卡埋点获取不到datasimple");
    }
}

void PreviewReport::ReportData(QuillbayConstant::PreviewEventName eventNameType, const PreviewDataBase& data)
{
    const CourseType type = Launch().courseType;
    if (type != CourseType::Preview)
        return QuillDebug::Log(Format("埋点-- Return, courseType={0}, Preview={1}", type, CourseType::Preview));
    ReportOutbox::instance().Add(
        ReportKind::Preview, ServerUrlManager::EnvPreviewReportFullUrl(), PreviewEntity(ToText(eventNameType), data));
}

}

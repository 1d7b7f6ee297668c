#include "reporting/ClassInDataReport.h"

namespace QuillbayTemplate {

FIELDS(ReportClassInData, Record)
FIELDS(ClassInSimpleData, ReportClassInData, Data)
FIELDS(ClassInDataReportEntity, DataReportBaseEntity, encodeParams, gameTemplateId, sceneId, studentUserId, questionId,
    roomType, gameNum, questionStatus, gameDuration, rightRate, topicData, classId, platform, remark, reportTime)

void ClassInDataReport::Fill(ClassInDataReportEntity& entity, DataSimple& data, ReportedLogic& logic)
{
    logic.SetReportCommonData(entity);
    entity.remark = GetRemarks(data, logic);
    entity.topicData = logic.GetReportClassInData();
}

}

#pragma once
#include "reporting/HomeWorkDataReport.h"

namespace QuillbayTemplate {

// What a question of a live class has to tell.
struct ReportClassInData : Record {
    HAS_FIELDS
};

// The plain questions tell as much as in a homework.
struct ClassInSimpleData : ReportClassInData {
    HAS_FIELDS
    HomeWorkDataReportEntity Data;
};

struct ClassInDataReportEntity : DataReportBaseEntity {
    HAS_FIELDS
    std::string encodeParams;
    int64_t gameTemplateId = 0, sceneId = 0;
    int64_t studentUserId = 0, questionId = 0;
    int roomType = 0, gameNum = 0, questionStatus = 0, gameDuration = 0;
    float rightRate = 0;
    Shared<ReportClassInData> topicData;
    int64_t classId = 0;
    int platform = 0;
    std::string remark;
    int64_t reportTime = 0; // in seconds
};

class ClassInDataReport : public ReportOf<ClassInDataReportEntity> {
    void Fill(ClassInDataReportEntity& entity, DataSimple& data, ReportedLogic& logic) override;
};

}

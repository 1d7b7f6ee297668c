#pragma once
#include "foundation/gearlib/Singleton.h"
#include "reporting/DataReportBase.h"

namespace QuillbayTemplate {

// One event of a lesson: it starts, a question is over, all are done.
struct DataTrackingReportEntity : DataReportBaseEntity {
    HAS_FIELDS
    std::string encodeParams;
    std::string mid; // another for each record
    int64_t lessonId = 0, bizId = 0, bizPid = 0;
    int bizType = 0;
    std::optional<std::string> bizTitle;
    int stage = 0;
    int64_t templateId = 0, sceneId = 0, questionId = 0;
    int questionVersion = 0, questionType = 0;
    List<QuestionTagData> questionTags;
    bool finish = true;
    float dimensionVal = 0;
    std::string submitVal;
    int64_t duration = 0, durationMs = 0; // in seconds and in milliseconds
    int64_t ts = 0; // in milliseconds
    std::optional<std::string> traceId;
    std::optional<Map<std::string, std::string>> extra;
    std::optional<std::string> ua; // the device, as the browser page told
    int seq = 0;
    std::optional<std::string> eventName;
    int questionScore = 0, studentScore = 0;
    int subQuestionIndex = 0;

    // When there are several answers in submitVal: whether each is right. No part of the record.
    std::vector<bool> dimensionVals;

    DataTrackingReportEntity(); // with what is known of the lesson
    void SetData(DataSimple& data, ReportedLogic& logic);
};

// Tells how a lesson is used, whatever its course type.
class DataTrackingReport : public GearLib::Singleton<DataTrackingReport> {
public:
    static DataTrackingReport& TrackInstance() { return instance(); }

    void BeginQuestion(); // told once, until Clear
    void CompleteAllQuestion();
    void Clear() { _isBegin = false; }

    void StartGame();
    void SetData(const Shared<DataSimple>& data, Ptr<ReportedLogic> logic);
    void AddSendData();

private:
    int64_t _startTime = 0;
    bool _isBegin = false;
    std::optional<DataTrackingReportEntity> Entity;
};

// Records with several answers go out as one for each.
namespace TrackingReportDataQueue {
void AddSendData(const DataTrackingReportEntity& entity);
}

}

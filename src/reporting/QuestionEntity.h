#pragma once
#include "reporting/ReportDataQueue.h"

namespace QuillbayTemplate {

struct DataSimple;
class ReportedLogic;

// How the servers number what a lesson is for. An evaluation has another stage in each kind of record.
int GetStage(int evaluation);
int GetBizType(); // 0: of no business

// The base of the records that go out beside those of the course type.
struct HomeWorkBaseEntity : DataReportBaseEntity {
    HAS_FIELDS
    std::string encodeParams;

    HomeWorkBaseEntity();
    virtual std::string Url() const; // where it is sent
};

// A point of the lesson that is worth a word.
struct HomeWorkEntity : HomeWorkBaseEntity {
    HAS_FIELDS
    int buriedPointType = 0;
    JsonText data;

    HomeWorkEntity() = default;
    template<class T>
    HomeWorkEntity(int type, const T& value) : buriedPointType(type), data { ToJson(value) }
    {
    }
    std::string Url() const override;
};

// Questions that were skipped.
struct JumpQuestionEntity : HomeWorkEntity {
    HAS_FIELDS
    explicit JumpQuestionEntity(const List<int64_t>& questionIds = {}) : HomeWorkEntity(2, questionIds) { }
};

// How often a pupil was right about what a tag stands for.
struct AbilityTagStatData : Record {
    HAS_FIELDS
    std::string tName;
    int tType = 0, correctNum = 0, answerNum = 0;
};

struct QuestionEntity : HomeWorkBaseEntity {
    HAS_FIELDS
    int64_t userId = 0;
    int platform = 0;
    int64_t questionId = 0;
    int64_t reportTime = 0; // in milliseconds
    int64_t roomId = 0; // of the live class

    QuestionEntity() = default;
    explicit QuestionEntity(DataSimple& data);
};

// The answer to any question.
struct QuestionCommonEntity : QuestionEntity {
    HAS_FIELDS
    int stage = 0;
    bool finish = false;
    float dimensionVal = 0;
    int duration = 0; // in milliseconds
    Map<std::string, std::string> extra;
    int64_t gameTemplateId = 0, sceneId = 0;
    int gameNum = 0;
    float rightRate = 0;

    QuestionCommonEntity() = default;
    QuestionCommonEntity(DataSimple& data, ReportedLogic& logic);
};

// One attempt to read aloud, as a speech service has heard it.
struct QuestionReadEntity : QuestionEntity {
    HAS_FIELDS
    std::optional<std::string> traceId;
    int64_t mid = 0; // another for each record
    int connNum = 0; // the attempt, from 1
    int connIsSuc = 0; // the service answered
    float score = 0;
    int testType = 0; // the service: QuillbayConstant::ReadFollowType
    int appId = 0;
    int64_t bizId = 0, bizPid = 0;
    int bizType = 0;
    int64_t lessonId = 0;
    int questionVersion = 0, stage = 0;
    std::string sdkVersion;
    std::optional<std::string> voiceText;
    std::optional<Bytes> mp3Bytes;
    std::string sid;
    int64_t startTs = 0, endTs = 0;

    QuestionReadEntity() = default;
    QuestionReadEntity(DataSimple& data, ReportedLogic& logic, int rType);
    std::string Url() const override;
};

}

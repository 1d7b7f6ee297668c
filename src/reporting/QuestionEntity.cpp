/*
 * Builds records about single questions, each with its own server address from Url. The
 * constructors run down a chain: the base copies the launch's encodeParams, QuestionEntity adds
 * the pupil, question and time, and the common and reading records add what the logic knows. All
 * values are taken at construction, so a record has to be made after the logic has its results.
 * GetStage and GetBizType turn the course type into report codes, and the tracking report uses
 * them too.
 */
#include "reporting/QuestionEntity.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "reporting/ReportedLogic.h"
#include "server/ServerUrlManager.h"

namespace QuillbayTemplate {

FIELDS(HomeWorkBaseEntity, DataReportBaseEntity, encodeParams)
FIELDS(HomeWorkEntity, HomeWorkBaseEntity, buriedPointType, data)
FIELDS(JumpQuestionEntity, HomeWorkEntity)
FIELDS(AbilityTagStatData, Record, tName, tType, correctNum, answerNum)
FIELDS(QuestionEntity, HomeWorkBaseEntity, userId, platform, questionId, reportTime, roomId)
FIELDS(QuestionCommonEntity, QuestionEntity, stage, finish, dimensionVal, duration, extra, gameTemplateId, sceneId,
    gameNum, rightRate)
FIELDS(QuestionReadEntity, QuestionEntity, traceId, mid, connNum, connIsSuc, score, testType, appId, bizId, bizPid,
    bizType, lessonId, questionVersion, stage, sdkVersion, voiceText, mp3Bytes, sid, startTs, endTs)

int GetStage(int evaluation)
{
    switch (Launch().courseType) {
    case CourseType::Preview:
        return 1;
    case CourseType::ClassIn:
        return 2;
    case CourseType::Homework:
        return 3;
    case CourseType::Evaluation:
        // The caller picks the code for evaluation lessons: the records here pass 4, the tracking
        // report 5.
        return evaluation;
    default:
        return -1;
    }
}

// Callers also use the result as a yes or no: 0 means that the lesson is neither preview nor
// homework.
int GetBizType()
{
    using QuillbayConstant::BizType;
    switch (Launch().courseType) {
    case CourseType::Preview:
        return int(BizType::HomePreview);
    case CourseType::Homework:
        return int(BizType::HomeWork);
    default:
        return 0;
    }
}

HomeWorkBaseEntity::HomeWorkBaseEntity() : encodeParams(Launch().encodeParams) { }
std::string HomeWorkBaseEntity::Url() const { return ServerUrlManager::EnvQuestionReportFullUrl(); }
std::string HomeWorkEntity::Url() const { return ServerUrlManager::EnvJumpQuestionReportFullUrl(); }
std::string QuestionReadEntity::Url() const { return ServerUrlManager::EnvXfQuestionReportFullUrl(); }

QuestionEntity::QuestionEntity(DataSimple& data)
    : userId(Launch().studentUserId), platform(int(QuillbayConstant::QuillbayPlatform::ANDROID_SDK)),
      questionId(data.QId ? data.QId : NewId()), reportTime(Clock::UnixMilliseconds())
{
    ParseValue(LessonData::instance().ClassLiveMessage.CurClassInfo.classId, roomId);
    QuillDebug::Log(Format("QuestionEntity studentUserId====={0}", userId));
}

// Reads GameTemplateId and SceneId, which are other members of the data than the templateId and
// sceneId that the homework and tracking records take.
QuestionCommonEntity::QuestionCommonEntity(DataSimple& data, ReportedLogic& logic)
    : QuestionEntity(data), stage(GetStage(4)), finish(logic.IsFinish()), dimensionVal(logic.GetDimensionVal()),
      duration(logic.GetDuration()), extra(logic.GetSimpleExtra()), gameTemplateId(data.GameTemplateId),
      sceneId(data.SceneId), gameNum(logic.GetGameNum()), rightRate(logic.GetRightRate())
{
}

// The recording is fetched with connNum - 1, so after three readings index 2 is asked for. Members
// are initialised in the order of their declaration, whatever the order written here, so connNum
// must be declared before mp3Bytes.
QuestionReadEntity::QuestionReadEntity(DataSimple& data, ReportedLogic& logic, int rType)
    : QuestionEntity(data), mid(NewId()), connNum(logic.GetReportReadNum()), testType(rType), appId(Launch().appId),
      bizType(GetBizType()), lessonId(data.LessonId), questionVersion(data.questionVersion),
      sdkVersion(Launch().appVersion), mp3Bytes(logic.GetVoiceBytes(connNum - 1)), sid(logic.GetCurrentSid()),
      startTs(logic.GetCurrentStartTs()), endTs(logic.GetCurrentEndTs())
{
    using QuillbayConstant::ReadFollowType;
    QuillDebug::Log(Format("testType = {0}", ReadFollowType(rType)));
    // Without an answer voiceText keeps its default.
    if (const Shared<OptionData> answer = data.GetAnswer())
        voiceText = answer->Option;
    // Only preview and homework lessons get in here, so GetStage returns 1 or 3 and its argument
    // does not matter. Other lessons keep the defaults of bizId and stage.
    if (bizType) {
        bizId = int(QuillbayConstant::BizId::HomeWork);
        stage = GetStage(4);
    }
    // Each service has its own score and its own sign of a successful call. A type not listed
    // leaves connIsSuc and score at their defaults.
    switch (ReadFollowType(rType)) {
    case ReadFollowType::XunFei:
        // Reads the member sid, which the initialiser list has already filled.
        connIsSuc = !sid.empty();
        score = logic.GetCurrentXfScore();
        break;
    case ReadFollowType::XianSheng:
        connIsSuc = logic.IsUseOffLine();
        score = logic.GetCurrentXsScore();
        break;
    case ReadFollowType::MicroSoft:
        // Any answer text at all counts as success; its content is not examined.
        connIsSuc = !logic.GetCurrentJson().empty();
        score = logic.GetCurrentAzureScore();
        break;
    }
}

}

/*
 * Gathers the full record of one homework question from three sources: the question's data, the
 * logic that ran it and the state of the lesson. StartGame takes the time, Fill copies everything
 * and adds the remark and the seconds used, and AddSendData passes it on in homework lessons only.
 * Once a record exists, IfSetDefaultData can still supply a missing voice result before it is
 * sent.
 */
#include "reporting/HomeWorkDataReport.h"

#include "engine/core/Clock.h"
#include "engine/core/Random.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "reporting/ReportedLesson.h"

#include <cmath>

namespace QuillbayTemplate {

FIELDS(HomeWorkDataReportEntity, DataReportBaseEntity, encodeParams, platform, questionNum, questionId, questionType,
    templateType, panelType, difficultyVal, title, rightContent, clickNum, starNum, commitContent, useSecond,
    voiceBytes, mp3Bytes, questionImageUrl, xfResult, xfScore, xsScore, score, xsResult, useLineType, remark,
    contentType, charNum, readNum, reportTime, subQuestionType, optionDesc, optionSoundDesc, optionImageDesc,
    solutionDesc, questionGeneralType, isRight, extPhrase, sdkVersion, templateId, sceneId, questionVersion,
    questionTags, dimensionVal, subQIndex, subQFinish, isAllFinished)

void HomeWorkDataReportEntity::SetData(DataSimple& data, ReportedLogic& logic)
{
    const ReportedLesson lesson = ReportedLesson::Now();

    // The question
    questionNum = lesson.NowIndex;
    // A question without an id gets a new one here, whereas the tracking record of the same
    // question keeps 0.
    questionId = data.QId ? data.QId : NewId();
    questionType = ReportCode(data.QType);
    templateType = 0;
    // The type is text in the question's data, hence the parsing; 0 is set beforehand as the
    // default.
    ParseValue(data.TemplateType, templateType);
    // Both fields carry the same code. The test for a question list below reads panelType, so this
    // has to come first.
    panelType = subQuestionType = ReportCode(data.PanelType);
    difficultyVal = data.Difficulty;
    contentType = data.ContentType;
    templateId = data.templateId;
    sceneId = data.sceneId;
    questionVersion = data.questionVersion;
    // A list of questions is reported without tags.
    questionTags = panelType == int(QuillbayConstant::SubQuestionType::QuestionList) ? List<QuestionTagData>()
                                                                                     : data.questionTags;
    questionGeneralType = logic.GetQuestionGeneralType();
    title = logic.GetQTitle(data);
    optionDesc = logic.GetOptions(data);
    optionSoundDesc = data.GetOptionAudios();
    optionImageDesc = data.GetOptionSprites();
    solutionDesc = Given(data.GetAnswerExplanation());
    rightContent = logic.GetRightOptionContent(data);
    charNum = logic.GetRightOptionContentCharNum(data);

    // The answer
    clickNum = logic.GetClickNum();
    starNum = logic.GetStarNum();
    commitContent = logic.SetCommitContent();
    questionImageUrl = logic.GetReportPicPath();
    isRight = logic.GetIsRight();
    dimensionVal = logic.GetDimensionVal();
    extPhrase = logic.GetExtPhrase();
    subQIndex = logic.GetSubQIndex();
    subQFinish = logic.GetSubQFinish();
    // 1 on the last question of the lesson, otherwise 0.
    isAllFinished = lesson.IsLastQuestion;

    // The voice
    readNum = logic.GetReportReadNum();
    // Passes -1, where QuestionReadEntity passes the number of readings less one.
    mp3Bytes = logic.GetVoiceBytes(-1);
    useLineType = logic.GetUseLineType();
    score = logic.GetScore();
    xfScore = logic.GetXfScore();
    xfResult = logic.GetXfResult();
    xsScore = logic.GetXsScore();
    xsResult = logic.GetXsResult();

    sdkVersion = LessonData::instance().GameConfig.Version;
}

void HomeWorkDataReport::StartGame()
{
    DataReportBase::StartGame();
    _startTime = Clock::Time();
}

void HomeWorkDataReport::Fill(HomeWorkDataReportEntity& entity, DataSimple& data, ReportedLogic& logic)
{
    entity.SetData(data, logic);
    // SetData leaves remark and useSecond alone, so they are added here.
    entity.remark = GetRemarks(data, logic);
    // Measured up to the filling of the record, not its sending. Rounds to the nearest second,
    // with halves going to the even one by default: 12.5 gives 12 and 13.5 gives 14.
    entity.useSecond = int(std::nearbyint(Clock::Time() - _startTime));
}

void HomeWorkDataReport::AddSendData()
{
    // Some logics hold a reporter of this type themselves, so the course type is checked again
    // here and not just when the manager installs one.
    if (Launch().courseType == CourseType::Homework)
        ReportOf::AddSendData();
}

void HomeWorkDataReport::IfSetDefaultData(const std::string& str)
{
    // Does nothing without a record, and never overwrites a result that is already there.
    if (!Entity || !Entity->xfResult.empty())
        return;
    QuillDebug::Log("【缺省】需要上传默认数据");
    if (str.empty())
        QuillDebug::Log("【缺省】数据为空 Error");
    else
        Entity->xfResult = str;
}

}

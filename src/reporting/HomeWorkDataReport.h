/*
 * Declares the record of one homework question and the reporter that owns its timing, filling and
 * sending. The record's SetData copies from the question and its logic, and the reporter's Fill
 * calls it and completes the rest. ReportOf is the base that the reporter shares with the one for
 * preview lessons.
 */
#pragma once
#include "reporting/DataReportBase.h"

namespace QuillbayTemplate {

// One question of a homework.
struct HomeWorkDataReportEntity : DataReportBaseEntity {
    HAS_FIELDS
    std::string encodeParams;
    // QuestionDebugInfo labels 1 as webgl, 2 as ANDROID_SDK and 3 as IOS_SDk.
    int platform = 1;
    int questionNum = 0;
    int64_t questionId = 0;
    int questionType = 1, templateType = 0, panelType = 0;
    int difficultyVal = 0;
    std::string title, rightContent;
    int clickNum = 0, starNum = 0;
    std::string commitContent;
    // Whole seconds from StartGame to Fill.
    int useSecond = 0;
    std::optional<Bytes> voiceBytes; // never set
    std::optional<Bytes> mp3Bytes;
    std::string questionImageUrl;
    // While this is empty, IfSetDefaultData may fill it.
    std::string xfResult;
    float xfScore = 0, xsScore = 0, score = 0;
    std::string xsResult;
    int useLineType = -1;
    std::string remark;
    int contentType = 0;
    int charNum = 0, readNum = 0;
    int64_t reportTime = 0; // in seconds
    // Same code as panelType.
    int subQuestionType = 0;
    std::string optionDesc, optionSoundDesc, optionImageDesc;
    std::optional<std::string> solutionDesc;
    int questionGeneralType = 0;
    std::string isRight;
    std::string extPhrase;
    std::string sdkVersion;
    int64_t templateId = 0, sceneId = 0;
    int questionVersion = 0;
    List<QuestionTagData> questionTags;
    float dimensionVal = 0;
    // isAllFinished is 1 for the lesson's last question.
    int subQIndex = 0, subQFinish = 0, isAllFinished = 0;

    void SetData(DataSimple& data, ReportedLogic& logic);
};

class HomeWorkDataReport : public ReportOf<HomeWorkDataReportEntity> {
public:
    void StartGame() override;
    void AddSendData() override;
    void IfSetDefaultData(const std::string& str) override;

private:
    void Fill(HomeWorkDataReportEntity& entity, DataSimple& data, ReportedLogic& logic) override;

    // Clock::Time at StartGame, in seconds. StartGame has to run before Fill, or useSecond counts
    // from the clock's zero.
    double _startTime = 0;
};

// Some logics keep one of their own.
using WriteFollowReport = HomeWorkDataReport;
using SingleSelectReport = HomeWorkDataReport;
using LeadingEduReport = HomeWorkDataReport;
using LinesSelectReport = HomeWorkDataReport;
using ReadFollowReport = HomeWorkDataReport;

}

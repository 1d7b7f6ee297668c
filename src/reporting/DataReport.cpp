#include "reporting/DataReport.h"

#include "reporting/ReportedLesson.h"

namespace QuillbayTemplate {

FIELDS(DataBasisReport, Record, BusinessNo, Difficulty, QuestionId)
FIELDS(DataBusinessReport, Record, contentType, title, titlePicture, titleSound, rightContent, optionDesc,
    optionSoundDesc, optionImageDesc, answerAnnotation, answerAnnotationSound, IntroductionSound, charNum,
    questionImageUrl, remark)
FIELDS(DataOperationReport, Record, clickNum, starNum, commitContent, isRight)
FIELDS(DataDrawOperationReport, DataOperationReport, imageBytes, imageUrl)
FIELDS(DataReadOperationReport, DataOperationReport, mp3Bytes, score, readNum)
FIELDS(DataWriteOperationReport, DataOperationReport, WriteData)
FIELDS(DataDevelopReport, Record, RecordAuthority, xfResult)
FIELDS(DataReportEntity, DataReportBaseEntity, roomId, classTypeId, studentUserId, teacherId, lessonId, lessonNo,
    platform, instanceID, teachTarget, questionGeneralType, questionType, subQuestionType, stage, questionNum,
    baseParseClassName, baseJsonData, bussinessParseClassName, bussinessJsonData, userOperatorParseClassName,
    userOperatorJsonData, voiceParseClassName, voiceJsonData, studentSendOrders, studentReceiveOrders, remark)

template<class T>
static Shared<T> OrNew(Shared<T> section)
{
    return section ? section : std::make_shared<T>();
}

static void Store(const Record& section, std::string& className, std::string& json)
{
    className = section.GetClass().Name();
    json = ToJson(section);
}

void DataReport::SetCommonData(DataReportEntity& entity, DataSimple& data)
{
    const ReportedLesson lesson = ReportedLesson::Now();
    entity.lessonId = data.LessonId;
    entity.lessonNo = lesson.CourseNum;
    entity.questionType = ReportCode(data.QType);
    entity.subQuestionType = ReportCode(data.PanelType);
    entity.instanceID = entity.questionType + entity.subQuestionType * 10000ll + data.ModeId * 100000000ll;
    entity.teachTarget = Given(data.TeachTarget);
    entity.stage = Given(data.Stage);
    entity.questionNum = lesson.QuestionNum;
    entity.remark = Given(data.Remarks);
}

void DataReport::Fill(DataReportEntity& entity, DataSimple& data, ReportedLogic& logic)
{
    SetCommonData(entity, data);
    entity.studentSendOrders = logic.GetReportSendOrder();
    entity.studentReceiveOrders = logic.GetReportReceiveOrder();

    const auto basis = OrNew(logic.GetDataBasisReport(data));
    basis->BusinessNo = 0;
    basis->Difficulty = data.Difficulty;
    basis->QuestionId = _qId++;
    Store(*basis, entity.baseParseClassName, entity.baseJsonData);

    const auto business = OrNew(logic.GetDataBusinessReport(data));
    business->contentType = data.ContentType;
    business->title = data.Question;
    business->titlePicture = Given(data.QuestionImage);
    business->titleSound = Given(data.QuestionSound);
    business->rightContent = logic.GetRightOptionContent(data);
    business->optionDesc = data.GetOptions();
    business->optionSoundDesc = data.GetOptionAudios();
    business->optionImageDesc = data.GetOptionSprites();
    business->answerAnnotation = Given(data.GetAnswerExplanation());
    business->answerAnnotationSound = Given(data.EndAudioName);
    business->IntroductionSound = Given(data.IntroduceSound);
    business->charNum = logic.GetRightOptionContentCharNum(data);
    business->questionImageUrl = logic.GetReportPicPath();
    business->remark = GetRemarks(data, logic);
    Store(*business, entity.bussinessParseClassName, entity.bussinessJsonData);

    const auto operation = OrNew(logic.GetDataOperationReport(data));
    operation->clickNum = logic.GetClickNum();
    operation->starNum = logic.GetStarNum();
    operation->commitContent = logic.GetReportCommitContent();
    operation->isRight = logic.GetCommitIsRight();
    Store(*operation, entity.userOperatorParseClassName, entity.userOperatorJsonData);

    Store(*OrNew(logic.GetDataDevelopReport(data)), entity.voiceParseClassName, entity.voiceJsonData);
}

std::string DataReport::GetRemarks(DataSimple& data, ReportedLogic&)
{
    _remarks.Remarks = Given(data.Remarks);
    return ToJson(_remarks);
}

}

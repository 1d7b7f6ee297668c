#pragma once
#include "reporting/DataReportBase.h"

namespace QuillbayTemplate {

// The four sections of the general report. A question may bring a richer one: its class name travels with it.
struct DataBasisReport : Record {
    HAS_FIELDS
    int BusinessNo = 0, Difficulty = 0, QuestionId = 0;
};

struct DataBusinessReport : Record {
    HAS_FIELDS
    int contentType = 0;
    std::string title;
    std::optional<std::string> titlePicture, titleSound;
    std::string rightContent, optionDesc, optionSoundDesc, optionImageDesc;
    std::optional<std::string> answerAnnotation, answerAnnotationSound, IntroductionSound;
    int charNum = 0;
    std::string questionImageUrl, remark;
};

struct DataOperationReport : Record {
    HAS_FIELDS
    int clickNum = 0, starNum = 0;
    std::string commitContent;
    int isRight = 0;
};
struct DataDrawOperationReport : DataOperationReport {
    HAS_FIELDS
    std::optional<Bytes> imageBytes;
    std::optional<std::string> imageUrl;
};
struct DataReadOperationReport : DataOperationReport {
    HAS_FIELDS
    std::optional<Bytes> mp3Bytes;
    int score = 0, readNum = 0;
};
struct DataWriteOperationReport : DataOperationReport {
    HAS_FIELDS
    std::string WriteData;
};

struct DataDevelopReport : Record {
    HAS_FIELDS
    int RecordAuthority = 0;
    std::optional<std::string> xfResult;
};

struct DataReportEntity : DataReportBaseEntity {
    HAS_FIELDS
    int64_t roomId = 0;
    int classTypeId = 1;
    std::optional<std::string> studentUserId, teacherId;
    int lessonId = 0, lessonNo = 0;
    int platform = 2;
    int64_t instanceID = 0; // type, sub-type and mode in one number
    std::optional<std::string> teachTarget;
    int questionGeneralType = 2, questionType = 0, subQuestionType = 0;
    std::optional<std::string> stage;
    int questionNum = 0;
    std::string baseParseClassName, baseJsonData;
    std::string bussinessParseClassName, bussinessJsonData;
    std::string userOperatorParseClassName, userOperatorJsonData;
    std::string voiceParseClassName, voiceJsonData;
    std::string studentSendOrders, studentReceiveOrders;
    std::optional<std::string> remark;
};

// The general report, for live classes.
class DataReport : public ReportOf<DataReportEntity> {
    void Fill(DataReportEntity& entity, DataSimple& data, ReportedLogic& logic) override;
    std::string GetRemarks(DataSimple& data, ReportedLogic& logic) override;
    static void SetCommonData(DataReportEntity& entity, DataSimple& data);

    int _qId = 0; // counts the questions
};

}

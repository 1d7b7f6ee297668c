#pragma once
#include "data/DataSimple.h"

namespace QuillbayTemplate {

struct ClassInDataReportEntity;
struct DataBasisReport;
struct DataBusinessReport;
struct DataDevelopReport;
struct DataOperationReport;
struct ReportClassInData;
struct ReportPreviewData;
struct ReportRemarks;

// What the records ask of the logic that played a question. Every kind of question answers what it knows; the answers
// here are those of a question that knows nothing else.
class ReportedLogic : public Object {
public:
    virtual bool IsNeedReportData() { return true; }

    // The question.
    virtual std::string GetQTitle(DataSimple& data) { return data.Question; }
    virtual std::string GetOptions(DataSimple& data) { return data.GetOptions(); }
    virtual std::string GetRightOptionContent(DataSimple& data); // of several questions: each followed by ";"
    virtual std::string GetAllRightOptionContent(DataSimple& data); // joined by ";", with full-width commas inside
    virtual int GetRightOptionContentCharNum(DataSimple& data);
    virtual int GetQuestionGeneralType() { return 1; }
    virtual void GetRemarks(DataSimple& data, ReportRemarks& remarks);

    // What the pupil did.
    virtual int GetClickNum() { return 0; }
    virtual int GetStarNum() { return -1; }
    virtual std::string GetReportCommitContent() { return {}; }
    // Commas join the answers, so they are no part of one.
    virtual std::string ReplaceReportPoint(const std::string& msg);
    std::string SetCommitContent() { return ReplaceReportPoint(GetReportCommitContent()); }
    virtual std::string SubmitVal(DataSimple&) { return SetCommitContent(); }
    virtual std::string GetReportPicPath() { return {}; }
    virtual std::vector<bool> GetQuestionResult() { return { true }; }
    virtual float GetDimensionVal(); // 1 when all results are right
    virtual std::string GetIsRight() { return "1"; }
    virtual int GetCommitIsRight() { return 1; }
    virtual bool IsFinish() { return true; }
    virtual int GetDuration() { return 0; } // in milliseconds
    virtual int GetGameNum() { return 1; }
    virtual float GetRightRate() { return 1; }
    virtual int GetSubQIndex() { return 0; }
    virtual bool GetSubQFinish() { return true; }

    // More that only some kinds of question tell.
    virtual Map<std::string, std::string> GetSimpleExtra() { return {}; }
    virtual Map<std::string, std::string> GetExtra() { return {}; }
    virtual std::string GetExtPhrase(); // the extra fields as JSON; empty when there are none

    // Reading aloud.
    virtual int GetReportReadNum() { return 0; } // attempts
    virtual std::optional<Bytes> GetVoiceBytes(int) { return {}; } // of an attempt; of the last one for -1
    virtual int GetUseLineType() { return -1; }
    virtual bool IsUseOffLine() { return false; }
    virtual std::string GetXfResult() { return {}; }
    virtual std::string GetXsResult() { return {}; }
    virtual float GetXfScore() { return 0; }
    virtual float GetXsScore() { return 0; }
    virtual float GetScore() { return 0; }
    virtual float GetCurrentXfScore() { return -1; }
    virtual float GetCurrentXsScore() { return -1; }
    virtual float GetCurrentAzureScore() { return -1; }
    virtual std::string GetCurrentSid() { return {}; }
    virtual std::string GetCurrentJson() { return {}; }
    virtual int64_t GetCurrentStartTs() { return 0; }
    virtual int64_t GetCurrentEndTs() { return 0; }

    // Previews and live classes.
    virtual Shared<ReportPreviewData> GetReportPreviewData() { return nullptr; }
    virtual Shared<ReportClassInData> GetReportClassInData() { return nullptr; }
    virtual void SetReportCommonData(ClassInDataReportEntity&) { }
    virtual std::string GetReportSendOrder() { return {}; }
    virtual std::string GetReportReceiveOrder() { return {}; }

    // A richer section of the general report; null takes the plain one.
    virtual Shared<DataBasisReport> GetDataBasisReport(DataSimple&) { return nullptr; }
    virtual Shared<DataBusinessReport> GetDataBusinessReport(DataSimple&) { return nullptr; }
    virtual Shared<DataOperationReport> GetDataOperationReport(DataSimple&) { return nullptr; }
    virtual Shared<DataDevelopReport> GetDataDevelopReport(DataSimple&) { return nullptr; }
};

}

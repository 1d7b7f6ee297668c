#pragma once
#include "reporting/ReportDataQueue.h"
#include "reporting/ReportedLogic.h"

namespace QuillbayTemplate {

// Whatever else is worth to be known of an answer; travels as JSON inside the records.
struct ReportRemarks : Record {
    HAS_FIELDS
    std::optional<std::string> Remarks = "";
    std::string ReadFollowCode, ReadFollowMsg;
    std::string FirstXfResult, FirstSid, SecondSid, FirstXsResult;
    std::optional<std::string> QuesionAudio, EndAudioName, QuesionImage;
    std::string SdkInfo, H5Info;
    std::string OffLineReadFollowCode = "-1", OffLineReadFollowMsg;
    std::string JsMp3Info;
};

// Puts together what is reported of a question.
class DataReportBase : public Object {
public:
    virtual void StartGame() { _remarks = {}; }
    virtual void SetData(DataSimple& data, ReportedLogic& logic) = 0;
    virtual void AddSendData() = 0;
    virtual void IfSetDefaultData(const std::string&) { } // when speech was not evaluated

protected:
    virtual std::string GetRemarks(DataSimple& data, ReportedLogic& logic);
    static void Queue(DataReportBaseEntity* entity); // of the lesson's course type

    ReportRemarks _remarks;
};

// A text of a lesson. One that it does not give is null in the records.
inline std::optional<std::string> Given(const std::string& text)
{
    return text.empty() ? std::nullopt : std::optional(text);
}

// A type code of a question; 0 when it has none, and, after a log line, for what is no number.
int ReportCode(const std::string& code);

// Each question has a record of its own.
template<class T>
class ReportOf : public DataReportBase {
public:
    void SetData(DataSimple& data, ReportedLogic& logic) override
    {
        if (!Entity)
            Entity.emplace();
        Fill(*Entity, data, logic);
    }
    void AddSendData() override
    {
        Queue(Entity ? &*Entity : nullptr);
        Entity.reset();
    }

protected:
    virtual void Fill(T& entity, DataSimple& data, ReportedLogic& logic) = 0;

    std::optional<T> Entity;
};

}

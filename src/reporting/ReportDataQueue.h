#pragma once
#include "engine/core/Object.h"

namespace QuillbayTemplate {

using namespace engine;

// The base of what is reported of a question.
struct DataReportBaseEntity : Record {
    HAS_FIELDS
};

// Adds to each record of a course type what all of them carry, and hands it on to be sent.
class ReportDataBaseQueue : public Object {
public:
    void Init(const std::string& encodeParams, int questionNum);
    virtual void AddSendData(DataReportBaseEntity& entity) = 0;

    const std::string& EncodeParams() const; // those of the launch, which its host may renew
    int QuestionNum() const { return _questionNum; } // with which the lesson started, from 1
    void SetQuestionNum(int number) { _questionNum = number > 0 ? number : _questionNum; }

private:
    int _questionNum = 1;
};

#define REPORT_QUEUE(Name)                                                                                             \
    class Name : public ReportDataBaseQueue {                                                                          \
    public:                                                                                                            \
        void AddSendData(DataReportBaseEntity& entity) override;                                                       \
    };
REPORT_QUEUE(ReportDataQueue) // homework
REPORT_QUEUE(ReportPreviewDataQueue)
REPORT_QUEUE(ReportClassInDataQueue)
REPORT_QUEUE(ReportDataLiveQueue)
#undef REPORT_QUEUE

}

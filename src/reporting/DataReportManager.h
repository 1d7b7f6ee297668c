#pragma once
#include "foundation/gearlib/Singleton.h"
#include "reporting/DataReportBase.h"

namespace QuillbayTemplate {

// Through here the lesson and its questions tell what happens. Usage is tracked in every lesson; answers are reported
// in the way of the lesson's course type, if it has one.
class DataReportManager : public GearLib::Singleton<DataReportManager> {
public:
    static DataReportManager& Instance() { return instance(); }

    void Init(); // for the course type of a new launch
    // Live classes bring their own.
    void Install(Own<DataReportBase> newReport, Own<ReportDataBaseQueue> newQueue);
    Ptr<DataReportBase> Report() const { return report; }
    Ptr<ReportDataBaseQueue> Queue() const { return queue; }

    // The lesson
    void BeginQuestion();
    void CompleteQuestion();
    void Clear(); // it starts again

    // A question
    void Start();
    void End(const Shared<DataBase>& data, Ptr<ReportedLogic> logic); // nothing for what is no simple question
    void Over(); // sends what the last End has put together
    void SetData(const Shared<DataSimple>& data, Ptr<ReportedLogic> logic);
    void IfSetDefaultData(const std::string& str);
    void AddSendData();

private:
    Own<DataReportBase> report;
    Own<ReportDataBaseQueue> queue;
    bool _isNeedReport = true;
};

}

#include "reporting/DataReportBase.h"

#include "launch/QuillDebug.h"
#include "reporting/DataReportManager.h"

namespace QuillbayTemplate {

FIELDS(ReportRemarks, Record, Remarks, ReadFollowCode, ReadFollowMsg, FirstXfResult, FirstSid, SecondSid, FirstXsResult,
    QuesionAudio, EndAudioName, QuesionImage, SdkInfo, H5Info, OffLineReadFollowCode, OffLineReadFollowMsg, JsMp3Info)

std::string DataReportBase::GetRemarks(DataSimple& data, ReportedLogic& logic)
{
    logic.GetRemarks(data, _remarks);
    return ToJson(_remarks);
}

void DataReportBase::Queue(DataReportBaseEntity* entity)
{
    if (!entity)
        return QuillDebug::LogError("entity is null");
    if (const Ptr<ReportDataBaseQueue> queue = DataReportManager::Instance().Queue())
        queue->AddSendData(*entity);
}

int ReportCode(const std::string& code)
{
    int number = 0;
    if (!code.empty() && !ParseValue(code, number)) // activities have no panel type
        QuillDebug::LogError(Format("\"{0}\" is no type of question", code));
    return number;
}

}

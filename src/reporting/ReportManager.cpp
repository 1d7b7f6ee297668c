#include "reporting/ReportManager.h"

#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

void BaseReporter::Report(Shared<BaseRequestData> data)
{
    if (!data)
        data = NewData();
    const std::string url = ReportUrl();
    if (url.empty())
        return QuillDebug::LogError("上报地址为空！");
    SetReportData(*data);
    ABHttpManager::POSTData(url, data, Bind(this, &BaseReporter::ReportErr), Bind(this, &BaseReporter::ReportSuccess));
}

void BaseReporter::ReportErr(Shared<BaseRequestData> data)
{
    QuillDebug::Log(Format("Report->: {0} 上传失败！", data->GetClass().fullName));
}

void BaseReporter::ReportSuccess(Shared<BaseRequestData> data)
{
    QuillDebug::Log(Format("Report->: {0} 上传成功！", data->GetClass().fullName));
}

}

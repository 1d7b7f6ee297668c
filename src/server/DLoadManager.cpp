#include "server/DLoadManager.h"

#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

Task<bool> DLoadManager::Load(List<Shared<ResConfigItemData>> downResList, LoadProgressEvent progressEvent)
{
    AbortDownloder();
    const auto job = std::make_shared<ABDownLoader>(std::move(progressEvent), false);
    DLoader = job;
    const bool isThere = co_await job->Start(std::move(downResList));
    if (DLoader != job)
        throw Cancelled();
    DLoader = nullptr;
    QuillDebug::Log("下载结束.....");
    if (!isThere)
        QuillDebug::LogError(Format("{0} 个资源下载出错", job->FailedDownloadList().size()));
    co_return isThere;
}

void DLoadManager::AbortDownloder()
{
    if (const auto job = std::exchange(DLoader, nullptr))
        job->Abort();
}

}

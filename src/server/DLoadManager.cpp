#include "server/DLoadManager.h"

#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

Task<bool> DLoadManager::Load(List<Shared<ResConfigItemData>> downResList, LoadProgressEvent progressEvent)
{
    AbortDownloder();
    const auto job = std::make_shared<ABDownLoader>(std::move(progressEvent), false);
    DLoader = job;
    Task<bool> files = job->Start(std::move(downResList));
    co_await Until([&files] { return files.IsDone(); }, Cts.Renew());
    const bool isThere = co_await files;
    DLoader = nullptr;
    QuillDebug::Log("下载结束.....");
    if (!isThere)
        QuillDebug::LogError(Format("{0} 个资源下载出错", job->FailedDownloadList().size()));
    co_return isThere;
}

void DLoadManager::AbortDownloder()
{
    CancelTask();
    if (const auto job = std::exchange(DLoader, nullptr))
        job->Abort();
}

}

#include "server/ABDownLoadManager.h"

#include "launch/QuillDebug.h"
#include "server/ABHttpManager.h"

namespace QuillbayTemplate {

ABDownLoadManager& ABDownLoadManager::Config(Shared<ABDownLoadConfigData> configData)
{
    DownLoadConfigData = std::move(configData);
    return *this;
}

ABDownLoadManager& ABDownLoadManager::RegistLocalResData(Shared<ResConfigData> localResConfigData)
{
    if (DownLoadConfigData)
        DownLoadConfigData->AssetConfigData = std::move(localResConfigData);
    return *this;
}

Task<bool> ABDownLoadManager::StartDownLoad(LoadProgressEvent progressEvent)
{
    if (!DownLoadConfigData) {
        QuillDebug::LogError("初始配置数据为空！");
        co_return false;
    }
    const List<Shared<ResConfigItemData>> files = DownLoadConfigData->AssetConfigData->ResDatas;
    for (const Shared<ResConfigItemData>& file : files)
        QuillDebug::Log("需要下载的资源：" + file->ResName);
    if (files.empty()) {
        progressEvent(1, 1, "");
        co_return true;
    }
    co_return co_await LoadAssetFromNet(files, progressEvent);
}

Task<bool> ABDownLoadManager::LoadAssetFromNet(
    List<Shared<ResConfigItemData>> downResList, LoadProgressEvent progressEvent)
{
    const auto job = std::make_shared<ABDownLoader>(progressEvent);
    std::erase_if(running, [](const auto& other) { return other.expired(); });
    running.push_back(job);
    const bool isThere = co_await job->Start(std::move(downResList));
    QuillDebug::Log("下载结束.....");
    if (!isThere)
        QuillDebug::LogError(Format("{0} 个资源下载出错", job->FailedDownloadList().size()));
    co_return isThere;
}

Task<bool> ABDownLoadManager::LoadAssetFromNet(Shared<ResConfigItemData> downRes, LoadProgressEvent progressEvent)
{
    return LoadAssetFromNet(List<Shared<ResConfigItemData>> { std::move(downRes) }, std::move(progressEvent));
}

Task<std::string> ABDownLoadManager::GetNetConfigContent(Shared<ResConfigItemData> resConfig)
{
    for (;;) {
        const std::optional<std::string> text
            = co_await ABHttpManager::GetResConfigContentByServer(resConfig->DownUrl());
        if ((text && !text->empty()) || resConfig->BackupServerUrl().empty())
            co_return text.value_or("");
    }
}

Shared<ResConfigData> ABDownLoadManager::CheckDownLoadBundleList(
    const Shared<ResConfigData>& netConfigData, const Shared<ResConfigData>& localConfigData)
{
    if (!netConfigData || netConfigData->ResDatas.empty()) {
        QuillDebug::LogError("服务资源配置数据为空！");
        return nullptr;
    }
    Map<std::string, std::string> versions;
    if (localConfigData) {
        for (const Shared<ResConfigItemData>& file : localConfigData->ResDatas)
            versions[file->ResName] = file->SourceID;
    }
    auto missing = std::make_shared<ResConfigData>();
    for (const Shared<ResConfigItemData>& file : netConfigData->ResDatas) {
        const std::string* version = versions.Find(file->ResName);
        if (!version || *version != file->SourceID)
            missing->ResDatas.push_back(file);
    }
    QuillDebug::Log(Format("对比后需要下载文件的大小：{0}M", float(missing->TotalAssetSize()) / 1024 / 1024));
    return missing;
}

void ABDownLoadManager::StopDownLoader()
{
    for (const auto& weak : std::exchange(running, {})) {
        if (const std::shared_ptr<ABDownLoader> job = weak.lock())
            job->Abort();
    }
}

void ABDownLoadManager::OrvixUnload()
{
    QuillDebug::Log("停止下载！");
    DownLoadConfigData = nullptr;
    StopDownLoader();
}

namespace ABDataProxy {

Shared<ResConfigItemData> GetResConItemData(const std::string& abName)
{
    const Shared<ABDownLoadConfigData> config = ABDownLoadManager::instance().DownLoadConfigData;
    if (!config || !config->AssetConfigData)
        return nullptr;
    for (const Shared<ResConfigItemData>& item : config->AssetConfigData->ResDatas) {
        if (item && item->ResName == abName)
            return item;
    }
    return nullptr;
}

bool IsGameOverUI(const std::string& abName)
{
    return abName.find("gameoverui") != abName.npos && GetResConItemData(abName);
}

std::string LocalLConfigPath()
{
    const Shared<ABDownLoadConfigData> config = ABDownLoadManager::instance().DownLoadConfigData;
    const Shared<ResConfigItemData> item = config ? GetResConItemData(config->LessonConfigName) : nullptr;
    return item ? item->LocalFilePath() : "";
}

}

}

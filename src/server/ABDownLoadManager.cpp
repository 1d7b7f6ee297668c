#include "server/ABDownLoadManager.h"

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

std::string LocalLConfigPath()
{
    const Shared<ABDownLoadConfigData> config = ABDownLoadManager::instance().DownLoadConfigData;
    const Shared<ResConfigItemData> item = config ? GetResConItemData(config->LessonConfigName) : nullptr;
    return item ? item->LocalFilePath() : "";
}

}

}

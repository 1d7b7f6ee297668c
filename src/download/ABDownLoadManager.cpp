/*
 * Holds the data of the lesson being downloaded and answers look-ups in its resource list. Config
 * has to come before RegistLocalResData, which drops its list when there is no configuration to
 * put it in.
 */
#include "download/ABDownLoadManager.h"

namespace QuillbayTemplate {

ABDownLoadManager& ABDownLoadManager::Config(std::shared_ptr<ABDownLoadConfigData> configData)
{
    DownLoadConfigData = std::move(configData);
    return *this;
}

ABDownLoadManager& ABDownLoadManager::RegistLocalResData(std::shared_ptr<ResConfigData> localResConfigData)
{
    if (DownLoadConfigData)
        DownLoadConfigData->AssetConfigData = std::move(localResConfigData);
    return *this;
}

namespace ABDataProxy {

std::shared_ptr<ResConfigItemData> GetResConItemData(const std::string& abName)
{
    // This copy of the pointer keeps the configuration alive through the search, even if the
    // manager lets go of its own.
    const std::shared_ptr<ABDownLoadConfigData> config = ABDownLoadManager::instance().DownLoadConfigData;
    if (!config || !config->AssetConfigData)
        return nullptr;
    for (const std::shared_ptr<ResConfigItemData>& item : config->AssetConfigData->ResDatas) {
        // Null entries are skipped, and of entries with the same name the first one counts.
        if (item && item->ResName == abName)
            return item;
    }
    return nullptr;
}

std::string LocalLConfigPath()
{
    const std::shared_ptr<ABDownLoadConfigData> config = ABDownLoadManager::instance().DownLoadConfigData;
    const std::shared_ptr<ResConfigItemData> item = config ? GetResConItemData(config->LessonConfigName) : nullptr;
    return item ? item->LocalFilePath() : "";
}

}

}

#include "bundles/SDKABDownload.h"

#include "bundles/ABUtils.h"
#include "bundles/BundleUtils.h"
#include "data/ResLessonData.h"
#include "engine/storage/Files.h"
#include "launch/QuillDebug.h"
#include "server/DiskSpace.h"

namespace QuillbayTemplate::SDKABDownload {

static std::string Course() { return LessonData::instance().CourseName(); }

void SetLoadInfo(ResConfigItemData& configData)
{
    const auto server = ABUtils::GetAsesetServerData(LessonData::instance(), configData.ResName);
    if (!server)
        return QuillDebug::LogError("获取资源的服务器数据失败，name:" + configData.ResName);
    configData.SetServerUrl(server->sourceUrl);
    configData.SetBackupServerUrls(server->sourceReserveUrl);
}

static Shared<ResConfigItemData> MakeItem(const BuildResConfigItemData& file)
{
    auto item = std::make_shared<ResConfigItemData>();
    item->ResName = file.ResName;
    item->SourceID = file.SourceID;
    item->Size = file.Size;
    item->LocalStorePath = ABUtils::LocalLessonPath(Course());
    return item;
}

Shared<ResConfigData> ParseBundleResConfig(const std::string& configText)
{
    const auto list = ReadRecord<BuildResConfigData>(configText, "the list of the lesson's files");
    if (!list)
        return nullptr;
    auto config = std::make_shared<ResConfigData>();
    config->AllText = configText;
    config->BundleResDatas = list->BundleResDatas;
    for (const BuildResConfigItemData& file : list->ResDatas)
        config->ResDatas.push_back(MakeItem(file));
    return config;
}

Shared<ABDownLoadConfigData> MakeConfig()
{
    auto config = std::make_shared<ABDownLoadConfigData>();
    config->LessonConfigName = LessonData::instance().LessonConfigName();
    config->AssetBundleManifestName = Course();
    config->ResourceConfig = MakeItem({});
    config->ResourceConfig->ResName = LessonData::instance().ResourceConfigName();
    return config;
}

// The packages that lie in the folder, not the archives that they came in.
Shared<ResConfigData> ReadLocalBundleResInfo(const ResConfigItemData& resourceConfig)
{
    auto stored = std::make_shared<ResConfigData>();
    if (const auto list = BundleUtils::ReadLocalResourceConfigData(resourceConfig.LocalFilePath())) {
        for (const BuildResConfigItemData& file : list->BundleResDatas)
            stored->ResDatas.push_back(MakeItem(file));
    }
    return stored;
}

static void Register(const Shared<ABDownLoadConfigData>& config)
{
    ABDownLoadManager::instance().Config(config).RegistLocalResData(ReadLocalBundleResInfo(*config->ResourceConfig));
}

void RegisterLocalResData() { Register(MakeConfig()); }

static bool CheckDiskEnough(int64_t size)
{
    if (!size)
        return true;
    while (!DiskSpace::CheckFreeDiskSpaceEnough(size)) {
        const std::string folder
            = BundleUtils::GetNoCurrentLessonAssetDir(Launch().appId, Course(), Launch().courseType);
        if (folder.empty()) {
            QuillDebug::Log("设备存储空间不足，没有可以删除的资源了！");
            return false;
        }
        QuillDebug::Log("设备存储空间不足，尝试删除资源：" + folder);
        if (!Files::Delete(folder))
            return false;
    }
    return true;
}

static bool WriteResconfigToLocalFile(const std::string& path, const std::string& text)
{
    const auto list = ReadRecord<BuildResConfigData>(text, path);
    if (!list)
        return false;
    list->sdkVersion = LessonData::instance().GameConfig.Version;
    return Files::Write(path, ToJson(*list));
}

Task<ClassErrorStatus> StartDownload(LoadProgressEvent progressEvent)
{
    ABDownLoadManager& downloads = ABDownLoadManager::instance();
    const Shared<ABDownLoadConfigData> config = MakeConfig();
    downloads.Config(config);
    const Shared<ResConfigItemData> listFile = config->ResourceConfig;
    SetLoadInfo(*listFile);

    QuillDebug::Log("获取远程资源配置数据");
    const auto net = ParseBundleResConfig(co_await downloads.GetNetConfigContent(listFile));
    if (!net) {
        QuillDebug::LogError("获取远程的资源配置文件失败！");
        co_return ClassErrorStatus::ERR_TIP_NET_RESCONFIG;
    }
    QuillDebug::Log("获取本地资源配置数据");
    const auto local = ParseBundleResConfig(BundleUtils::ReadLocalResourceText(listFile->LocalFilePath()));
    if (const auto missing = ABDownLoadManager::CheckDownLoadBundleList(net, local)) {
        for (const Shared<ResConfigItemData>& file : missing->ResDatas)
            SetLoadInfo(*file);
        config->AssetConfigData = missing;
    }
    const bool isNew = !config->AssetConfigData->ResDatas.empty();
    if (!CheckDiskEnough(config->AssetConfigData->TotalAssetSize())) {
        QuillDebug::LogError("存储空间不足");
        co_return ClassErrorStatus::ERR_TIP_SPACE_NOTENOUGH;
    }
    QuillDebug::Log("开始下载资源");
    if (!co_await downloads.StartDownLoad(progressEvent)) {
        QuillDebug::LogError("资源下载失败！");
        co_return ClassErrorStatus::ERR_TIP_DOWNLOAD_ASSET_FAIL;
    }
    if (isNew) {
        const std::string folder = listFile->TempLocalStorePath();
        if (!WriteResconfigToLocalFile(listFile->TempLocalFilePath(), net->AllText)
            || BundleUtils::HasDownLoadErrFile(folder)) {
            QuillDebug::LogError("存在下载失败的文件！");
            co_return ClassErrorStatus::ERR_TIP_DOWNLOAD_ASSET_FAIL;
        }
        if (!BundleUtils::MoveTempToNormal(folder, listFile->LocalStorePath))
            co_return ClassErrorStatus::ERR_TIP_DOWNLOAD_ASSET_FAIL;
    }
    Register(config);
    co_return ClassErrorStatus::SUCCESS;
}

void DelTempDir(const std::string& course)
{
    const std::string folder = ABUtils::LocalLessonTempPath(course);
    if (Files::FolderExists(folder))
        Files::Delete(folder);
}

}

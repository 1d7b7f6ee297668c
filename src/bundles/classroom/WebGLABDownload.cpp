#include "bundles/classroom/WebGLABDownload.h"

#include "bundles/BundleUtils.h"
#include "bundles/SDKABDownload.h"
#include "bundles/WebGLAssetBundleLoader.h"
#include "bundles/classroom/LoadingWebGLABMgr.h"
#include "engine/storage/Files.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

Task<bool> ABDownLoadManagerWebGL::StartDownLoad(LoadProgressEvent progressEvent)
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
    const std::string folder = LoadingWebGLABMgr::BundleFullLocalPath();
    int64_t done = 0;
    bool isThere = true;
    QuillDebug::Log("下载开始———————");
    QuillDebug::Log("五、下载 zip包 -------------------------------");
    for (const Shared<ResConfigItemData>& file : files) {
        QuillDebug::Log("下载 ------- " + file->ResName);
        file->LocalStorePath = folder;
        const bool hasCome = co_await ABDownLoadManager::instance().LoadAssetFromNet(file);
        const bool isArchive = file->ResName.find(".zip") != std::string::npos;
        QuillDebug::Log(!hasCome ? file->ResName + "、下载失败、"
                : isArchive      ? file->ResName + "、解压成功"
                                 : "不解压 ------- " + file->ResName);
        isThere = hasCome && isThere;
        progressEvent(++done, int64_t(files.size()), file->ResName);
    }
    QuillDebug::Log("六、解压 zip到bundle -------------------------------");
    isThere = BundleUtils::MoveTempToNormal(folder + LessonConst::Temp_Name, folder) && isThere;
    if (DownLoadConfigData) // nobody stopped it meanwhile
        OpenPackages(folder);
    QuillDebug::Log("下载结束———————");
    co_return isThere;
}

void ABDownLoadManagerWebGL::OpenPackages(const std::string& folder)
{
    List<std::string> packages;
    for (const BuildResConfigItemData& file : DownLoadConfigData->AssetConfigData->BundleResDatas) {
        if (!file.ResName.ends_with(".txt")) {
            packages.push_back(file.ResName);
            continue;
        }
        QuillDebug::Log("七、读取 JsonDataConfig -------------------------------");
        const std::string lesson = IsPlainPath(file.ResName) ? Files::ReadText(Files::Join(folder, file.ResName)) : "";
        if (lesson.empty())
            QuillDebug::LogError(file.ResName + " 为空");
        else
            LessonConfig = lesson;
    }
    QuillDebug::Log("八、加载 bundle到内存中 -------------------------------");
    WebGLAssetBundleLoader::instance().LoadBundleList(
        packages, On(this, [](int64_t progress, int64_t total, const std::string& fileName) {
            QuillDebug::Log(
                Format("Bundle---- 加载到内存中 progress：{0}, total:{1}, fileName:{2}", progress, total, fileName));
        }));
}

void ABDownLoadManagerWebGL::OrvixUnload()
{
    QuillDebug::Log("停止下载！");
    DownLoadConfigData = nullptr;
    ABDownLoadManager::instance().StopDownLoader();
}

Task<ClassErrorStatus> WebGLABDownload::StartDownload(LoadProgressEvent progressEvent)
{
    ABDownLoadManagerWebGL& downloads = ABDownLoadManagerWebGL::instance();
    const Shared<ABDownLoadConfigData> config = SDKABDownload::MakeConfig();
    SDKABDownload::SetLoadInfo(*config->ResourceConfig);
    downloads.DownLoadConfigData = config;

    QuillDebug::Log("三、下载 Lesson1ResourceConfig -------------------------------");
    const std::string text = co_await ABDownLoadManager::instance().GetNetConfigContent(config->ResourceConfig);
    const auto net = SDKABDownload::ParseBundleResConfig(text);
    if (!net) {
        QuillDebug::LogError("获取远程的资源配置文件失败！");
        co_return ClassErrorStatus::ERR_TIP_NET_RESCONFIG;
    }
    QuillDebug::Log("Lesson1ResourcesConfig.json = " + text);
    Files::Write(Files::Join(LoadingWebGLABMgr::BundleFullLocalPath(), config->ResourceConfig->ResName), text);
    for (const Shared<ResConfigItemData>& file : net->ResDatas)
        SDKABDownload::SetLoadInfo(*file);
    config->AssetConfigData = net;
    if (co_await downloads.StartDownLoad(progressEvent))
        co_return ClassErrorStatus::SUCCESS;
    QuillDebug::LogError("资源下载失败！");
    co_return ClassErrorStatus::ERR_TIP_DOWNLOAD_ASSET_FAIL;
}

void WebGLABDownload::RegisterLocalResData()
{
    const Shared<ABDownLoadConfigData> config = SDKABDownload::MakeConfig();
    config->AssetConfigData = SDKABDownload::ReadLocalBundleResInfo(*config->ResourceConfig);
    ABDownLoadManagerWebGL::instance().DownLoadConfigData = config;
}

std::string WeGLLoadManager::LoadGameConfig()
{
    const std::string file = Files::Join(Folders::Assets(), LessonConst::GameconfigName);
    QuillDebug::Log("拉取 GameConfig：" + file);
    const std::string text = Files::ReadText(file);
    if (text.empty() && Files::Exists(file))
        QuillDebug::LogWarning("拉取 GameConfig，error：it is empty, or can't be read");
    else // its text may hold keys; without any, no server is asked
        QuillDebug::Log(Format("拉取 GameConfig，text：{0} bytes", text.size()));
    return text;
}

void WeGLLoadManager::StartLoadBundle(Callback<void(float)> progressUpdate, Action progressOver)
{
    const std::string file = "AssetBundle/zips/Lesson1ResourceConfig.json";
    QuillDebug::Log("下载Lesson1ResourceConfig:" + file);
    const std::string text = BundleUtils::ReadFileFromStreamAsset(file);
    if (text.empty())
        return QuillDebug::LogError("拉取配置文件, error:" + file);
    QuillDebug::Log("拉取配置文件，text：" + text);
    const auto list = ReadRecord<BuildResConfigData>(text, file);
    if (list)
        QuillDebug::Log("AssetsBundle —— 配置文件拉取成功");
    List<std::string> packages;
    for (const BuildResConfigItemData& package : list ? list->BundleResDatas : List<BuildResConfigItemData>()) {
        if (package.ResName != "Lesson1ResourceConfig.json" && package.ResName != "Lesson1Config.txt")
            packages.push_back(package.ResName);
    }
    const float count = float(packages.size());
    for (size_t i = 0; i < packages.size(); ++i) {
        WebGLAssetBundleLoader::instance().LoadAssetBundle(packages[i]);
        progressUpdate(float(i + 1) / count);
        QuillDebug::Log(Format("---- progress：{0}, total:{1}, fileName:{2}", i + 1, packages.size(), packages[i]));
    }
    if (packages.empty())
        return;
    progressOver();
    QuillDebug::Log("--------------------------------------所有AssetsBundle预加载结束");
}

}

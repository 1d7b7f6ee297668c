#include "bundles/WebGLAssetBundleLoader.h"

#include "bundles/BundleUtils.h"
#include "bundles/StreamStore.h"
#include "bundles/classroom/ClassInRunTimeResManager.h"
#include "launch/LessonData.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

std::string WebGLAssetBundleLoader::FileOf(const std::string& name) const
{
    for (const char* folder : { "Audio", "Sprites", "Svgs" }) {
        if (name == "streamassets-" + Lower(folder))
            return WebGLBundleConstant::StreamResPath() + folder;
    }
    return Files::Join(StreamStore::FolderOf(name), name);
}

void WebGLAssetBundleLoader::LoadBundleList(const List<std::string>& pathList, LoadProgressEvent progressCallBack)
{
    int64_t done = 0;
    for (const std::string& name : pathList) {
        LoadAssetBundle(name);
        progressCallBack(++done, int64_t(pathList.size()), name);
    }
}

void WebGLAssetBundleLoader::LoadAllBundle(int qNum)
{
    for (const std::string& folder : { ClassInRunTimeResManager::SceneBundleMiddleLocalPath(qNum),
             ClassInRunTimeResManager::TemplateBundleLocalPath("") }) {
        const std::string list = Format("{0}{1}/ResourceConfig_{2}.json", Folders::Cache(), folder, qNum);
        if (const auto config = BundleUtils::ReadLocalResourceConfigData(list)) {
            for (const BuildResConfigItemData& bundle : config->BundleResDatas)
                LoadAssetBundle(bundle.ResName);
        }
    }
}

std::string WebGLAssetBundleLoader::MainFestOf(const std::string& name)
{
    const std::string archive = StreamStore::ArchiveOf(name);
    return !archive.empty() ? archive : name.starts_with("streamassets-") ? "" : LessonConst::MainFestName;
}

}

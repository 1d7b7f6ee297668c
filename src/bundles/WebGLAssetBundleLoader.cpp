#include "bundles/WebGLAssetBundleLoader.h"

#include "bundles/BundleUtils.h"
#include "bundles/StreamStore.h"
#include "bundles/classroom/ClassInRunTimeResManager.h"
#include "bundles/classroom/LoadingWebGLABMgr.h"
#include "bundles/classroom/WebGLABDownload.h"
#include "launch/LessonData.h"
#include "server/ResDownload.h"
#include "server/WebGLBundleConstant.h"

namespace QuillbayTemplate {

// ---- Where packages lie

static std::string StreamedFile(const std::string& name) { return Files::Join(StreamStore::FolderOf(name), name); }

std::string WebGLAssetBundleLoader::GetBundlePathFromName(const std::string& bundleName)
{
    const std::string folder = ResDownload::GetBundleDirPath(bundleName), archive = StreamStore::ArchiveOf(bundleName);
    return folder.empty() ? "" : Files::Join(archive.empty() ? folder : Files::Join(folder, archive), bundleName);
}

std::string WebGLAssetBundleLoader::FileOf(const std::string& name) const
{
    for (const char* folder : { "Audio", "Sprites", "Svgs" }) {
        if (name == "streamassets-" + Lower(folder))
            return WebGLBundleConstant::StreamResPath() + folder;
    }
    // What came with this lesson as a whole, then what its question brought: a homework's may be of another version.
    const std::string ofLesson = Files::Join(LoadingWebGLABMgr::BundleFullLocalPath(), name);
    const std::string ofQuestion = GetBundlePathFromName(name), streamed = StreamedFile(name);
    const bool isLive = Launch().courseType == CourseType::ClassIn;
    for (const std::string& file : { ofLesson, isLive ? ofQuestion : streamed, ofQuestion }) {
        if (Files::Exists(file))
            return file;
    }
    return streamed;
}

// ---- What they need

static std::string ListOf(const std::string& name)
{
    const std::string archive = StreamStore::ArchiveOf(name);
    return archive.empty() ? LessonConst::MainFestName : archive;
}

// A lesson that came as a whole brings one list for all.
std::string WebGLAssetBundleLoader::MainFestOf(const std::string& name)
{
    if (name.starts_with("streamassets-"))
        return {};
    if (name.find("fonts") != name.npos)
        return name;
    const Shared<ABDownLoadConfigData> lesson = ABDownLoadManagerWebGL::instance().DownLoadConfigData;
    const bool isOfLesson
        = lesson && StreamStore::ArchiveOf(name).empty() && Files::Exists(FileOf(lesson->AssetBundleManifestName));
    return isOfLesson ? lesson->AssetBundleManifestName : ListOf(name);
}

std::string HomeworkWebGLAssetBundleLoader::FileOf(const std::string& name) const { return StreamedFile(name); }
std::string HomeworkWebGLAssetBundleLoader::MainFestOf(const std::string& name) { return ListOf(name); }

// ---- Opening many

Task<> WebGLAssetBundleLoader::AsyncLoadBundleList(List<std::string> pathList, LoadProgressEvent progressCallBack)
{
    int64_t done = 0;
    for (const std::string& name : pathList) {
        co_await AsyncLoadAssetBundle(name);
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
}

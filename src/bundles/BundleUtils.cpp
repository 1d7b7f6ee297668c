#include "bundles/BundleUtils.h"

#include "bundles/ABUtils.h"
#include "engine/storage/Files.h"
#include "foundation/UIName.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "server/FPBundleConfigData.h"
#include "server/ResConfigData.h"

namespace QuillbayTemplate {

bool BundleSpecialRule::FpAsset(const std::string& path)
{
    const std::string screens[] = { UIName::LoadingUI, UIName::CommonToolUI, UIName::AlertDialog };
    return std::any_of(std::begin(screens), std::end(screens),
        [&path](const std::string& screen) { return EqualIgnoringCase(path, "UI/" + screen); });
}

namespace BundleUtils {

std::string ResPathCoverToAssetName(const std::string& resPath) { return Files::Name(resPath); }

std::string ResPathCoverToBundleName(const std::string& resPath)
{
    const std::string path
        = BundleSpecialRule::FpAsset(resPath) ? resPath.substr(std::string_view("UI/").size()) : Files::Folder(resPath);
    return Lower(Replace(path, "/", "-"));
}

// ---- What came with the player

static std::string StreamBundleFolder() { return Files::Join(Folders::Assets(), "AssetsBundle/Android"); }

bool CanLoadFromStreamingAssets(const std::string& name)
{
    const Shared<FPBundleConfigData> packaged = LessonData::instance().FpBundleConfigData;
    return packaged
        && std::any_of(packaged->bundleList.begin(), packaged->bundleList.end(),
            [&name](const FPBundleItemData& bundle) { return bundle.fileName == name; });
}

std::string GetStreamBundlePath(const std::string& abName) { return Files::Join(StreamBundleFolder(), abName); }

std::string ReadFileFromStreamAsset(const std::string& fileName)
{
    return ReadFileFromStreamAssetByPath(Files::Join(Folders::Assets(), fileName));
}

std::string ReadFileFromStreamAssetBundle(const std::string& fileName)
{
    return ReadFileFromStreamAssetByPath(GetStreamBundlePath(fileName));
}

std::string ReadFileFromStreamAssetByPath(const std::string& path)
{
    const std::string text = Files::ReadText(path);
    // Not what it says: a configuration may hold keys.
    QuillDebug::Log((Files::Exists(path) ? "读取本地文件: " : "读取本地文件出错! ") + path);
    return text;
}

// ---- What was downloaded

bool HasDownLoadErrFile(const std::string& directory)
{
    const List<std::string> files = Files::FilesIn(directory);
    return std::any_of(files.begin(), files.end(),
        [](const std::string& file) { return Files::Extension(file) == ".download" || Files::Length(file) == 0; });
}

int LocalAssetCount(const std::string& directory)
{
    const List<std::string> files = Files::FilesIn(directory);
    return int(std::count_if(
        files.begin(), files.end(), [](const std::string& file) { return Files::Extension(file) != ".meta"; }));
}

std::string ReadLocalResourceText(const std::string& localResConfigPath) { return Files::ReadText(localResConfigPath); }

Shared<BuildResConfigData> ReadLocalResourceConfigData(const std::string& localResConfigPath)
{
    return ReadRecord<BuildResConfigData>(ReadLocalResourceText(localResConfigPath), localResConfigPath);
}

bool CheckResourceConfig(
    const std::string& lessonDir, const std::string& localResConfigPath, const std::string& sdkVersion)
{
    const Shared<BuildResConfigData> config = ReadLocalResourceConfigData(localResConfigPath);
    if (!config)
        return false;
    if (config->sdkVersion != sdkVersion) {
        QuillDebug::LogError(
            Format("下载和读取资源的SDK版本不一致，下载本地资源的sdk版本是：{0},读取本地资源的sdk版本是:{1}",
                config->sdkVersion, sdkVersion));
        return false;
    }
    return LocalAssetCount(lessonDir) == int(config->BundleResDatas.size()) + 1; // the list itself lies there, too
}

bool MoveTempToNormal(const std::string& fromPath, const std::string& toPath)
{
    if (!Files::FolderExists(fromPath))
        return true;
    List<std::string> entries = Files::FoldersIn(fromPath);
    for (const std::string& file : Files::FilesIn(fromPath))
        entries.push_back(file);
    std::partition(entries.begin(), entries.end(),
        [](const std::string& entry) { return !Lower(entry).ends_with("config.json"); });

    bool moved = entries.empty() || Files::CreateFolder(toPath);
    for (const std::string& entry : entries) {
        const std::string target = Files::Join(toPath, Files::Name(entry));
        if (Files::FolderExists(entry) || Files::FolderExists(target)) // a file replaces a file by itself
            moved = moved && Files::Delete(target);
        moved = moved && Files::Move(entry, target);
        if (!moved) {
            QuillDebug::LogErrorNet("临时文件移到正式目录出错：" + entry);
            return false;
        }
    }
    return Files::Delete(fromPath);
}

List<std::string> GetAllNoDirsFolderInfo(const std::string& path)
{
    List<std::string> found;
    for (const std::string& folder : Files::FoldersIn(path)) {
        const List<std::string> below = GetAllNoDirsFolderInfo(folder);
        found.insert(found.end(), below.begin(), below.end());
        if (Files::FoldersIn(folder).empty() && !Files::FilesIn(folder).empty())
            found.push_back(folder);
    }
    return found;
}

std::string GetNoCurrentLessonAssetDir(int appid, const std::string& lesson, CourseType courseType)
{
    const std::string current = ABUtils::LessonPath(courseType, appid, lesson);
    for (const std::string& folder : GetAllNoDirsFolderInfo(ABUtils::RootPath())) {
        const std::string inside = folder + "/";
        if (!inside.starts_with(current + "/") && !inside.starts_with(current + LessonConst::Temp_Name + "/"))
            return folder;
    }
    return {};
}

}

}

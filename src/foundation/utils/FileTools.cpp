/*
 * Chooses a language by app id, copies and reads files, writes configurations and packs archives.
 * Problems end in a log line; CreateZipFromFolder also returns whether it worked, walking the
 * folders through AddFolder.
 */
#include "foundation/utils/FileTools.h"

#include "engine/core/Log.h"
#include "engine/storage/Archive.h"
#include "server/QuillDebug.h"

namespace QuillbayTemplate {

QuillbayConstant::BusinessLanguage QuillTool::GetLanguageType(int appid)
{
    using namespace QuillbayConstant;
    // The lower bound counts as English, the limit no longer does.
    const bool english = appid >= EnglishAppidTag && appid < EnglishAppidTagLimit;
    return english ? BusinessLanguage::English : BusinessLanguage::Chinese;
}

void QuillTool::CopyFileFromStreamAsset(const std::string& from, const std::string& to)
{
    if (const std::optional<Bytes> content = Files::Read(from))
        Files::Write(to, ByteView(*content));
    else
        QuillDebug::Log("读取本地文件出错! " + from);
}

void QuillTool::WriteConfig(const Record& configData, const std::string& path)
{
    // A path without a folder part is not written.
    if (!Files::Folder(path).empty() && Files::Write(path, ToJson(configData)))
        QuillDebug::Log("配置文件创建成功！");
}

Bytes FileUtils::FileToBytes(const std::string& path)
{
    std::optional<Bytes> content = Files::Read(path);
    if (!content)
        Log::Error("do not exists path=" + path);
    return content.value_or(Bytes());
}

// The prefix is empty or ends in "/", so a.png in the subfolder img is stored as "img/a.png",
// without the name of the outermost folder. Only files make entries, so an empty folder leaves
// none. The first failure ends the whole walk.
static bool AddFolder(ArchiveWriter& archive, const std::string& folder, const std::string& prefix)
{
    for (const std::string& file : Files::FilesIn(folder)) {
        const std::string name = Files::Name(file);
        if (!name.ends_with(".meta") && !name.ends_with(".DS_Store") && !archive.AddFile(prefix + name, file))
            return false;
    }
    for (const std::string& inner : Files::FoldersIn(folder)) {
        if (!AddFolder(archive, inner, prefix + Files::Name(inner) + "/"))
            return false;
    }
    return true;
}

bool ZipUtils::CreateZipFromFolder(const std::string& sourceFilePath, const std::string& outputFilePath)
{
    ArchiveWriter archive(outputFilePath);
    const bool isFolder = Files::FolderExists(sourceFilePath);
    const bool added = isFolder ? AddFolder(archive, sourceFilePath, "")
                                : archive.AddFile(Files::Name(sourceFilePath), sourceFilePath);
    // Finish is reached only when everything was added.
    if (added && archive.Finish())
        return true;
    Log::Error("create zip fail,source file=" + sourceFilePath);
    return false;
}

}

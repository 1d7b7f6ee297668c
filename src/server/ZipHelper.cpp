/*
 * Unpacks and packs archives entry by entry, asking OnPre before an entry and telling OnPost after
 * it. The three UnzipFile forms all end in Unzip, while Zip hands its paths to Add, which calls
 * itself for what lies inside a folder. Both directions stop at the first failure and report
 * through Finish, so OnFinished hears the same result that the caller gets. Of the two ZipUtils
 * functions, one calls Zip with a filter, and the other adds to a writer that it leaves its caller
 * to finish.
 */
#include "server/ZipHelper.h"

#include "engine/core/Log.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"

#include <istream>

namespace QuillbayTemplate {

static bool Finish(bool result, const ZipHelper::ZipCallback& callback)
{
    if (callback.OnFinished)
        callback.OnFinished(result);
    return result;
}

// ---- Unpacking

static bool Unzip(const ArchiveReader& archive, const std::string& outPath, const ZipHelper::ZipCallback& callback)
{
    // When one of these fails, the loop breaks before its first entry, but OnFinished still hears
    // of it.
    bool fine = archive && !outPath.empty() && Files::CreateFolder(outPath);
    for (const ArchiveEntry& entry : archive.Entries()) {
        if (!fine)
            break;
        // An entry left out is no failure. Refusing a folder leaves out that entry alone, as the
        // files below it are asked about one by one.
        if (entry.name.empty() || (callback.OnPre && !callback.OnPre(entry.name)))
            continue;
        fine = archive.Unpack(entry, outPath);
        if (!fine)
            Log::Error("[UnzipFile]: " + entry.name);
        // Only files are told of here; packing tells of folders too.
        if (fine && !entry.IsFolder() && callback.OnPost)
            callback.OnPost(entry.name);
    }
    return Finish(fine, callback);
}

bool ZipHelper::UnzipFile(const std::string& zipFilePath, const std::string& outPath, const std::string& password,
    const ZipCallback& callback)
{
    return Unzip(ArchiveReader(zipFilePath, password), outPath, callback);
}

bool ZipHelper::UnzipFile(
    Bytes fileBytes, const std::string& outPath, const std::string& password, const ZipCallback& callback)
{
    return Unzip(ArchiveReader(std::move(fileBytes), password), outPath, callback);
}

bool ZipHelper::UnzipFile(
    std::istream& inputStream, const std::string& outPath, const std::string& password, const ZipCallback& callback)
{
    // The stream is read to its end into memory before unpacking starts.
    return UnzipFile(Bytes(std::istreambuf_iterator<char>(inputStream), {}), outPath, password, callback);
}

// ---- Packing

static List<std::string> Inside(const std::string& folder)
{
    List<std::string> entries = Files::FilesIn(folder);
    for (const std::string& inner : Files::FoldersIn(folder))
        entries.push_back(inner);
    return entries;
}

static bool Add(
    ArchiveWriter& archive, const std::string& path, const std::string& parent, const ZipHelper::ZipCallback& callback)
{
    const bool isFolder = Files::FolderExists(path);
    const std::string name = parent + Files::Name(path) + (isFolder ? "/" : "");
    // True lets the packing go on without this entry. A refused folder is never listed, so all
    // below it stays out as well.
    if (callback.OnPre && !callback.OnPre(name))
        return true;
    // Some unpackers make no folder that has no entry before its files.
    bool added = isFolder ? archive.AddFolder(name) : Files::Exists(path) && archive.AddFile(name, path);
    if (!added)
        Log::Error((isFolder ? "[ZipDirectory]: " : "[ZipUtility.ZipFile]: ") + path);
    // The name with its slash becomes the parent of what is inside: "ui/" leads to "ui/icon.png".
    // After a failure, && keeps Add from being called again.
    for (const std::string& inner : isFolder ? Inside(path) : List<std::string>())
        added = added && Add(archive, inner, name, callback);
    if (added && callback.OnPost)
        callback.OnPost(name);
    return added;
}

bool ZipHelper::Zip(const List<std::string>& fileOrDirArray, const std::string& zipFilePath,
    const std::string& password, const ZipCallback& callback, int zipLevel)
{
    ArchiveWriter archive(zipFilePath, zipLevel, password);
    const bool added = std::all_of(fileOrDirArray.begin(), fileOrDirArray.end(),
        [&](const std::string& path) { return Add(archive, path, "", callback); });
    // The archive is finished only if each path was added.
    return Finish(added && archive.Finish(), callback);
}

bool ZipUtils::CreateZipFromFolder(const std::string& sourceFilePath, const std::string& outputFilePath)
{
    // The names of folders end with a slash here, so these tests can only hit files.
    const ZipHelper::ZipCallback callback { .OnPre
        = [](const std::string& name) { return !name.ends_with(".meta") && !name.ends_with(".DS_Store"); } };
    if (ZipHelper::Zip({ sourceFilePath }, outputFilePath, {}, callback))
        return true;
    Log::Error("create zip fail,source file=" + sourceFilePath);
    return false;
}

bool ZipUtils::CreateZipFromFile(const std::string& sourceFilePath, ArchiveWriter& zipStream)
{
    if (!Files::FolderExists(sourceFilePath))
        return false;
    for (const std::string& folder : Files::FoldersIn(sourceFilePath))
        CreateZipFromFile(folder, zipStream);
    for (const std::string& file : Files::FilesIn(sourceFilePath)) {
        if (file.ends_with(".DS_Store"))
            continue;
        Log::Information(file);
        // Only the nearest folder is kept: for "a/b/x.txt" below "a", the entry is "/b/x.txt".
        if (!zipStream.AddFile(Format("/{0}/{1}", Files::Name(sourceFilePath), Files::Name(file)), file)) {
            Log::Error("create file zip fail sourceFilePath===" + sourceFilePath);
            return false;
        }
    }
    return true;
}

}

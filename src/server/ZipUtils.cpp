/*
 * Packs what is in a folder, or one file, into an archive. AddFolder goes through the tree, files
 * before inner folders, and carries the path so far as a prefix; the first failure ends the walk
 * and keeps Finish from being called.
 */
#include "server/ZipUtils.h"

#include "engine/core/Log.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"

namespace QuillbayTemplate {

using namespace engine;

static bool AddFolder(ArchiveWriter& archive, const std::string& folder, const std::string& prefix)
{
    for (const std::string& file : Files::FilesIn(folder)) {
        const std::string name = Files::Name(file);
        // AddFile is not reached for a name that is left out, so skipping is no failure.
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
    // The empty prefix leaves out the folder's own name.
    const bool added = isFolder ? AddFolder(archive, sourceFilePath, "")
                                : archive.AddFile(Files::Name(sourceFilePath), sourceFilePath);
    if (added && archive.Finish())
        return true;
    Log::Error("create zip fail,source file=" + sourceFilePath);
    return false;
}

}

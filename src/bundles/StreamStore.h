#pragma once
#include "engine/core/Task.h"
#include "server/ResConfig.h"
#include "server/ResConfigData.h"

// What lies on the device of streamed lessons. Pictures, sounds and strokes are single files. The packages of a
// template or a scene come in an archive, "t-101-2.zip" or "s-35.zip", and lie in a folder of their own, with a list of
// them. Of whatever else comes, a note is kept.
namespace QuillbayTemplate::StreamStore {

// Names may be whole addresses. The file need not be there; empty when it is of no such kind.
std::string FileFor(const std::string& name);
std::string NameOnDisk(const std::string& file); // the same, unless it is too long for a disk
std::string FolderOf(const std::string& name); // of packages
std::string ArchiveOf(const std::string& name); // "t-101-2" for "t-101-2-sprites"; empty for other packages

bool CheckStreamResHave(const std::string& name);
// All of an archive's packages; the server's list, if there is one, tells their versions.
bool CheckHaveThisBundle(const std::string& name, const Map<std::string, std::string>& versions = {});
bool HasPackages(
    const std::string& folder, const std::string& archive, const Map<std::string, std::string>& versions = {});
bool Has(const std::string& name, const std::string& sourceId, const Map<std::string, std::string>& versions);

// What has arrived takes its place; false when it cannot be used. The file at the path is gone then.
Task<bool> DownLoadOver(Shared<ResConfig> res, std::string arrived);

}

#pragma once
#include "server/ConfigFiles.h"

namespace QuillbayTemplate {

// Of the patch that lies on the device.
using PatchConfigData = LocalConfigBaseData;

// A patch is code that came after this version of the player: a shared library (engine/host/Patch.h). Each version has
// a folder of its own. At the end of the file stands our signature, 64 bytes, over the version, a zero and the library;
// its public key is part of the game configuration. tools/patches/sign-patch makes it.
namespace PatchUtils {

inline constexpr const char *PatchName = "courseware.patch.bytes", *ConfigName = "hotfix_config.json",
                            *PatchRootDirName = "hotfix";

std::string PatchRootDir();
std::string RelSavePathByVersion(const std::string& version); // the version's folder, from the player's own
std::string PatchLocalDir(const std::string& version);
std::string PatchLocalPath(const std::string& version);
std::string PatchConfigLocalPath(const std::string& version);
std::string PatchLocalTempRootPath(const std::string& version); // while it is being downloaded

bool HasPatch(const std::string& version); // a whole one
// One that is not signed for this version is deleted.
bool LoadLocalPatch(const std::string& version);

void DelTempPath(const std::string& version);
void DelOtherVersionPatch(const std::string& version);
void CheckDownFailPatch(const std::string& version); // removes what never came whole

}

}

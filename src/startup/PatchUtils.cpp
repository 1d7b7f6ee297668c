#include "startup/PatchUtils.h"

#include "bundles/BundleUtils.h"
#include "engine/core/Base64.h"
#include "engine/core/Crypto.h"
#include "engine/host/Patch.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate::PatchUtils {

std::string PatchRootDir() { return Files::Join(Folders::Data(), PatchRootDirName); }
std::string RelSavePathByVersion(const std::string& version) { return Files::Join(PatchRootDirName, version) + "/"; }
std::string PatchLocalDir(const std::string& version)
{
    return Files::Join(Folders::Data(), RelSavePathByVersion(version));
}
std::string PatchLocalPath(const std::string& version) { return PatchLocalDir(version) + PatchName; }
std::string PatchConfigLocalPath(const std::string& version) { return PatchLocalDir(version) + ConfigName; }
std::string PatchLocalTempRootPath(const std::string& version)
{
    return PatchLocalDir(version) + LessonConst::Temp_Name;
}

bool HasPatch(const std::string& version)
{
    return !BundleUtils::HasDownLoadErrFile(PatchLocalDir(version)) && Files::Exists(PatchLocalPath(version));
}

// The library without its signature; none when that is not ours.
static std::optional<ByteView> Checked(ByteView file, const std::string& version)
{
    constexpr size_t signatureSize = 64;
    Bytes key;
    if (file.size() <= signatureSize || !FromBase64(LessonData::instance().GameConfig.PatchPublicKey, key))
        return std::nullopt;
    const ByteView library = file.first(file.size() - signatureSize);
    Bytes signedText(version.begin(), version.end());
    signedText.push_back(0);
    signedText.insert(signedText.end(), library.begin(), library.end());
    return IsSigned(signedText, file.last(signatureSize), key) ? std::optional(library) : std::nullopt;
}

bool LoadLocalPatch(const std::string& version)
{
    const std::optional<Bytes> file = Files::Read(PatchLocalPath(version));
    if (!file)
        return false;
    const std::optional<ByteView> library = Checked(*file, version);
    if (!library) {
        QuillDebug::LogErrorNet("the patch for version " + version + " has no valid signature");
        Files::Delete(PatchLocalPath(version));
        Files::Delete(PatchConfigLocalPath(version));
        return false;
    }
    return Patch::Apply(*library);
}

void DelTempPath(const std::string& version) { Files::Delete(PatchLocalTempRootPath(version)); }

void DelOtherVersionPatch(const std::string& version)
{
    for (const std::string& folder : Files::FoldersIn(PatchRootDir())) {
        if (Files::Name(folder) != version)
            Files::Delete(folder);
    }
}

void CheckDownFailPatch(const std::string& version)
{
    if (BundleUtils::HasDownLoadErrFile(PatchLocalDir(version)))
        Files::Delete(PatchLocalDir(version));
}

}

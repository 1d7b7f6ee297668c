#pragma once
#include "engine/core/Fields.h"

namespace engine {
class ArchiveWriter;
}

namespace QuillbayTemplate {

using namespace engine;

// Packs and unpacks archives, with a say in each entry. What goes wrong is logged, and gives false.
namespace ZipHelper {

struct ZipCallback {
    std::function<bool(const std::string& entry)> OnPre; // false leaves it out; the name of a folder ends with a slash
    std::function<void(const std::string& entry)> OnPost;
    std::function<void(bool result)> OnFinished;
};

bool UnzipFile(const std::string& zipFilePath, const std::string& outPath, const std::string& password = {},
    const ZipCallback& callback = {});
bool UnzipFile(
    Bytes fileBytes, const std::string& outPath, const std::string& password = {}, const ZipCallback& callback = {});
bool UnzipFile(std::istream& inputStream, const std::string& outPath, const std::string& password = {},
    const ZipCallback& callback = {});

// Files by their names, and folders with all that is in them.
bool Zip(const List<std::string>& fileOrDirArray, const std::string& zipFilePath, const std::string& password = {},
    const ZipCallback& callback = {}, int zipLevel = 6);

}

namespace ZipUtils {
bool CreateZipFromFolder(const std::string& sourceFilePath, const std::string& outputFilePath); // or from a file
// Adds all files below a folder, each under "/" and the name of the folder that it lies in.
bool CreateZipFromFile(const std::string& sourceFilePath, ArchiveWriter& zipStream);
}

}

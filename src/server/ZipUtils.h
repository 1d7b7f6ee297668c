#pragma once
#include <string>

namespace QuillbayTemplate::ZipUtils {

bool CreateZipFromFolder(const std::string& sourceFilePath, const std::string& outputFilePath); // or from a file

}

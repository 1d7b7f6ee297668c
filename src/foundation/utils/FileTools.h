#pragma once
#include "data/Constants.h"
#include "download/ResConfigData.h"
#include "engine/core/Fields.h"
#include "engine/storage/Files.h"

// Files of the start-up: what came with the player, small configurations, and what is still to be fetched.
namespace QuillbayTemplate {

namespace StreamAssetPathUtils {
inline constexpr const char* TOOL_DIR_NAME = "Tools";
inline std::string STREAMING_ASSETS_PATH() { return Folders::Assets(); }
inline std::string STREAMING_TOOLS_PATH() { return Files::Join(Folders::Assets(), TOOL_DIR_NAME) + "/"; }
}

namespace QuillTool {

QuillbayConstant::BusinessLanguage GetLanguageType(int appid);
void CopyFileFromStreamAsset(const std::string& from, const std::string& to);

void WriteConfig(const Record& configData, const std::string& path);
template<class T>
std::shared_ptr<T> ReadConfig(const std::string& path) // null when there is none
{
    return ReadRecord<T>(Files::ReadText(path), path);
}

// For the descriptions of patches and tools.
template<class T>
std::shared_ptr<ResConfigItemData> ConverDownData(const T& data)
{
    auto item = std::make_shared<ResConfigItemData>();
    item->ResName = data.fileName;
    item->SetServerUrl(data.sourceUrl);
    if (!data.sourceReserveUrl.empty()) {
        const std::vector<std::string> others = Split(data.sourceReserveUrl, ",");
        item->BackupServerUrls.assign(others.begin(), others.end());
    }
    item->Size = data.size;
    return item;
}

}

namespace PathUtils {
inline void CreateDir(const std::string& path) { Files::CreateFolder(path); }
inline std::string GetCoursePath() { return ResourcesConstants::CoursePath; }
inline std::string GetSpritesPath(const std::string& name)
{
    return Files::Join(ResourcesConstants::SpritesBasePath, name);
}
inline std::string GetQuestionSimpleUiPath() { return Files::Join("UI", ResourcesConstants::SimpleUiPath); }
}

namespace FileUtils {
Bytes FileToBytes(const std::string& path); // empty, after a log line, when it is missing
}

namespace ZipUtils {
bool CreateZipFromFolder(const std::string& sourceFilePath, const std::string& outputFilePath); // or from a file
}

}

#pragma once
#include "engine/core/Fields.h"
#include "engine/storage/Files.h"

// Files that came with the player.
namespace QuillbayTemplate {

using namespace engine;

namespace StreamAssetPathUtils {
inline constexpr const char* TOOL_DIR_NAME = "Tools";
inline std::string STREAMING_ASSETS_PATH() { return Folders::Assets(); }
inline std::string STREAMING_TOOLS_PATH() { return Files::Join(Folders::Assets(), TOOL_DIR_NAME) + "/"; }
}

namespace QuillTool {
void CopyFileFromStreamAsset(const std::string& from, const std::string& to);
}

namespace FileUtils {
Bytes FileToBytes(const std::string& path); // empty, after a log line, when it is missing
}

}

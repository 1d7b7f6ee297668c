#pragma once
#include "engine/storage/Files.h"
#include "foundation/Constants.h"

namespace QuillbayTemplate::PathUtils {

inline void CreateDir(const std::string& path) { Files::CreateFolder(path); }
inline std::string GetCoursePath() { return ResourcesConstants::CoursePath; }
inline std::string GetSpritesPath(const std::string& name)
{
    return Files::Join(ResourcesConstants::SpritesBasePath, name);
}
inline std::string GetQuestionSimpleUiPath() { return Files::Join("UI", ResourcesConstants::SimpleUiPath); }

}

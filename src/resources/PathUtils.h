#pragma once
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "foundation/Constants.h"

namespace QuillbayTemplate::PathUtils {

inline void CreateDir(const std::string& path) { Files::CreateFolder(path); }
inline std::string GetCoursePath() { return ResourcesConstants::CoursePath; }
inline std::string GetSpritesPath(const std::string& name)
{
    return Files::Join(ResourcesConstants::SpritesBasePath, name);
}
// Where the code of a kind of question lies; empty when there is no such folder.
inline std::string GetFunctionDirName(int templateType)
{
    for (const std::string& folder : Files::FoldersIn(Folders::Assets() + "/QuillbayFoundation/Function")) {
        if (folder.ends_with("_" + ToText(templateType)))
            return folder;
    }
    return {};
}
inline std::string GetQuestionSimpleUiPath() { return Files::Join("UI", ResourcesConstants::SimpleUiPath); }

}

#pragma once
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

// Where a fun activity or a game has its own resources: "Fun/12/" while activity 12 plays, else nothing.
inline std::string QuestionFolder(bool tryGetEnd = false)
{
    const KiteResManager::Mode mode = KiteResManager::GetCurrentFunData(tryGetEnd);
    return mode.id > 0 && !mode.name.empty() ? Format("{0}/{1}/", mode.name, mode.id) : "";
}

}

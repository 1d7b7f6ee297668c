#include "Folders.h"

#include <cstdio>
#include <string_view>

// The build calls it; see Content.cmake.
int main(int count, char** arguments)
{
    const std::string_view command = count > 2 ? arguments[1] : "";
    const std::vector<std::string> names(arguments + (count > 2 ? 3 : count), arguments + count);
    if (command == "folder")
        return packages::BuildFolder(arguments[2], names) ? 0 : 1;
    if (command == "bundles")
        return packages::BuildBundles(arguments[2], names) ? 0 : 1;
    std::fputs("package-builder folder PLACE SOURCES…\npackage-builder bundles ASSETS FOLDERS…\n", stderr);
    return 2;
}

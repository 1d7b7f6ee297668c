#include "server/KeptPart.h"

#include "engine/core/Text.h"
#include "engine/storage/Files.h"

#include <fstream>

namespace QuillbayTemplate {

using namespace engine;

static constexpr int64_t trailerSize = 32, ticksPerSecond = 10'000'000, secondsUntil1970 = 62'135'596'800;

static std::string FileOf(const std::string& path) { return path + ".download"; }

KeptPart::Part KeptPart::Of(const std::string& path)
{
    const int64_t length = Files::Length(FileOf(path)) - trailerSize;
    if (length <= 0)
        return {};
    std::string trailer(size_t(trailerSize), ' ');
    std::ifstream(FileOf(path), std::ios::binary).seekg(length).read(trailer.data(), trailerSize);
    int64_t ticks = 0;
    const bool isNumber = trailer.find_first_not_of("0123456789") == trailer.npos && ParseNumber(trailer, ticks);
    const int64_t version = ticks / ticksPerSecond - secondsUntil1970;
    return isNumber && version > 0 ? Part { length, version } : Part();
}

void KeptPart::Keep(const std::string& path, int64_t version)
{
    if (version <= 0 || !Files::Length(FileOf(path)))
        return Drop(path);
    const std::string ticks = ToText((version + secondsUntil1970) * ticksPerSecond);
    std::ofstream(FileOf(path), std::ios::binary | std::ios::app)
        << std::string(size_t(trailerSize) - ticks.size(), '0') << ticks;
}

void KeptPart::Drop(const std::string& path) { Files::Delete(FileOf(path)); }

}

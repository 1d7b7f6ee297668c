#include "engine/host/DesktopHost.h"

#include "engine/core/Log.h"
#include "engine/host/Device.h"
#include "engine/host/Host.h"
#include "engine/storage/Files.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine {

// What host apps offer under these names, as far as a desktop has it.
static std::string AnswerTo(std::string_view operation)
{
    if (operation == "HasRecordPermission")
        return "true"; // programs need none here
    if (operation == "GetFreeDiskSpace")
        return ToText(Device::FreeSpace(Folders::Data()));
    if (operation == "CallAndroidUnload")
        player_quit();
    if (operation == "callNative" || operation == "callStaticNative")
        return R"({"code":-1,"message":"a desktop has no such service","result":null})";
    return {};
}

static const char* Answer(void*, const char*, const char* operation, const char*)
{
    static std::string answer;
    answer = AnswerTo(operation);
    return answer.c_str();
}

int RunOnDesktop(int count, char** arguments)
{
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 1 << 20); // or the heaps would keep what large pictures took
#endif
    std::string launchParameters = count > 1 ? arguments[1] : "";
    if (!launchParameters.empty() && !launchParameters.starts_with('{')) {
        if (!Files::Exists(launchParameters)) {
            Log::Error("there is no file " + launchParameters);
            return 1;
        }
        launchParameters = Files::ReadText(launchParameters);
    }
    return player_run(launchParameters.c_str(), &Answer, nullptr);
}

}

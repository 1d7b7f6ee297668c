#include "server/DiskSpace.h"

#include "launch/QuillDebug.h"

#include "engine/core/Text.h"

namespace QuillbayTemplate {

bool DiskSpace::CheckFreeDiskSpaceEnough(int64_t downBytes)
{
    const int64_t free = GetFreeDiskSpace ? GetFreeDiskSpace() : -1;
    QuillDebug::Log(engine::Format("设备空闲硬盘：{0}", free));
    if (free == -1) {
        QuillDebug::Log("设备容量检测结果是 -1，可能检查出错，或者是本地设备，直接放行。");
        return true;
    }
    return float(downBytes) / (1 << 20) + 100 <= float(free);
}

}

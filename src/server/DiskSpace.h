#pragma once
#include <cstdint>

namespace QuillbayTemplate::DiskSpace {

inline int64_t (*GetFreeDiskSpace)() = nullptr; // in MiB, -1 when it does not know: set by the host app's bridge

// With a reserve of 100 MiB. A host that does not know its disk lets everything pass.
bool CheckFreeDiskSpaceEnough(int64_t downBytes);

}

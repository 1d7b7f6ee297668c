#include "server/NetDetectionUtils.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>

namespace QuillbayTemplate {

bool NetDetectionUtils::NetWorkDetection()
{
    ifaddrs* first = nullptr;
    if (getifaddrs(&first))
        return true;
    bool isConnected = false, canConnect = false;
    for (const ifaddrs* one = first; one; one = one->ifa_next) {
        const bool isUp = (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING);
        const int family = one->ifa_addr ? one->ifa_addr->sa_family : AF_UNSPEC;
        if (one->ifa_flags & IFF_LOOPBACK)
            continue;
        canConnect = canConnect || (one->ifa_flags & IFF_BROADCAST);
        isConnected = isConnected || (isUp && (family == AF_INET || family == AF_INET6));
    }
    freeifaddrs(first);
    return isConnected || !canConnect; // without any such device, whatever we reach is on this one
}

}

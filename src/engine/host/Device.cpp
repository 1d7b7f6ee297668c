#include "engine/host/Device.h"

#include "engine/core/Log.h"
#include "engine/net/Address.h"

#include <SDL.h>
#include <filesystem>
#include <fstream>
#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>
#include <sys/utsname.h>

namespace engine::Device {

static std::string FirstLine(const char* path)
{
    std::ifstream file(path);
    std::string line;
    std::getline(file, line);
    return std::string(Trim(line.substr(0, line.find('\0'))));
}

std::string Model()
{
    for (const char* path : { "/sys/class/dmi/id/product_name", "/proc/device-tree/model" }) {
        if (std::string model = FirstLine(path); !model.empty())
            return model;
    }
    utsname system {};
    uname(&system);
    return system.machine;
}

std::string Name()
{
    utsname system {};
    uname(&system);
    return system.nodename;
}

std::string OperatingSystem()
{
    std::ifstream file("/etc/os-release");
    for (std::string line; std::getline(file, line);) {
        if (line.starts_with("PRETTY_NAME="))
            return Replace(line.substr(12), "\"", "");
    }
    utsname system {};
    uname(&system);
    return Format("{0} {1}", system.sysname, system.release);
}

int64_t FreeSpace(const std::string& folder)
{
    std::error_code error;
    std::filesystem::path place = folder;
    while (!std::filesystem::exists(place, error) && place.has_relative_path())
        place = place.parent_path();
    const std::filesystem::space_info space = std::filesystem::space(place, error);
    return error ? -1 : int64_t(space.available >> 20);
}

// ---- The network

static std::optional<Reachability> toldNetwork;

// Beyond this machine and its cable.
static bool LeadsOut(const ifaddrs& one)
{
    if (!(one.ifa_flags & IFF_RUNNING) || (one.ifa_flags & IFF_LOOPBACK) || !one.ifa_addr)
        return false;
    if (one.ifa_addr->sa_family == AF_INET6)
        return !IN6_IS_ADDR_LINKLOCAL(&reinterpret_cast<const sockaddr_in6*>(one.ifa_addr)->sin6_addr);
    return one.ifa_addr->sa_family == AF_INET;
}

void SetNetwork(std::optional<Reachability> network) { toldNetwork = network; }

Reachability Network()
{
    if (toldNetwork)
        return *toldNetwork;
    ifaddrs* all = nullptr;
    getifaddrs(&all);
    Reachability best = Reachability::None;
    for (const ifaddrs* one = all; one; one = one->ifa_next) {
        if (!LeadsOut(*one))
            continue;
        // What modems are called on phones and on desktops.
        const std::string_view name = one->ifa_name;
        const bool isCarrier = name.starts_with("rmnet") || name.starts_with("pdp_ip") || name.starts_with("ccmni")
            || name.starts_with("wwan") || name.starts_with("ppp");
        best = std::max(best, isCarrier ? Reachability::Carrier : Reachability::LocalNetwork);
    }
    freeifaddrs(all);
    return best;
}

// ---- The mute switch

static bool muted;

bool IsMuted() { return muted; }

Event<bool>& MuteChanged()
{
    static Event<bool> event;
    return event;
}

void SetMuted(bool on)
{
    if (std::exchange(muted, on) != on)
        MuteChanged()(on);
}

// ---- What SDL does on every system

static bool HasScreen() { return SDL_WasInit(SDL_INIT_VIDEO) || !SDL_InitSubSystem(SDL_INIT_VIDEO); }

std::string Clipboard()
{
    if (!HasScreen())
        return {};
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

void SetClipboard(const std::string& text)
{
    if (!HasScreen() || SDL_SetClipboardText(text.c_str()))
        Log::Warning(std::string("clipboard: ") + SDL_GetError());
}

bool OpenAddress(const std::string& address)
{
    if (!IsWebAddress(address) && !address.starts_with("market://")) {
        Log::Error("only addresses of the web and of the store are opened");
        return false;
    }
    if (SDL_OpenURL(EscapeAddress(address).c_str())) {
        Log::Error(std::string("cannot open a browser: ") + SDL_GetError());
        return false;
    }
    return true;
}

}

#pragma once
#include "engine/core/Callback.h"

namespace engine {

enum class Reachability { None, Carrier, LocalNetwork };

// The machine that the player runs on.
namespace Device {

std::string Model();
std::string Name();
std::string OperatingSystem();

int64_t FreeSpace(const std::string& folder); // in MiB, where it is or will be; -1 is unknown

Reachability Network();
void SetNetwork(std::optional<Reachability> network); // by a host that knows better; without one the machine is asked

// The switch that silences a phone; its host tells us.
bool IsMuted();
void SetMuted(bool muted);
Event<bool>& MuteChanged();

std::string Clipboard();
void SetClipboard(const std::string& text);

// In the system's browser or store, without a shell. False, after a log line, for any other kind of address.
bool OpenAddress(const std::string& address);

}

}

#pragma once
#include "engine/core/Object.h"
#include "engine/host/player.h"

// The app that the player runs in, and for which player.h is written.
namespace engine::Host {

// Calls an operation of one of the app's objects, by names. Empty when there is no answer.
std::string Call(const std::string& object, const std::string& operation, const std::string& text = {});

// The app's messages reach the operations that a class lists with its fields: those of the components on the node of
// that name, or of an object that was offered under it.
void Offer(const std::string& name, Ptr<Object> object);

// What a host starts, and what goes with it: static const Host::Entry entry(&Start, &End);
struct Entry {
    // The text that the host has given; none when that comes later, as a message.
    using Start = void (*)(std::optional<std::string> launchParameters);
    Entry(Start start, void (*end)());
    ~Entry();

    const Start start;
    void (*const end)();
    const Entry* const before;
};

// Everything that the engine keeps is as it was before the first scene; the scenes and their managers have ended
// already. A system with a state of its own needs a line in it.
void ResetEngine();

// Whom the player asks. Without a host, nothing that one sent or was offered is left.
void Connect(player_answer answer, void* host);
void Disconnect();

}

#pragma once
#include "engine/core/Bytes.h"
#include "engine/core/Callback.h"
#include "engine/core/Loop.h"

namespace engine {

// One connection to a web socket server. It connects at once and never tries again. Whoever replaces it destroys it,
// and then it is silent. Neither it nor its errors tell the address, which may hold a signature.
class WebSocket final : public Object {
public:
    enum class State { Connecting, Open, Closed };

    explicit WebSocket(std::string address); // ws or wss; the query goes out as it stands

    State GetState() const { return state; }
    void Send(ByteView message); // as a binary one, while it is open
    void Close(); // what was sent before still goes out

    Event<> opened;
    Event<std::string> text;
    Event<Bytes> binary;
    Event<std::string> failed, closed; // and why; one of them comes, once

protected:
    void BeforeDestroy() override;

private:
    class Connection;
    class Threads;

    std::shared_ptr<Connection> connection;
    State state = State::Connecting;
    std::optional<Loop::Owed> answer; // to the wish to connect
};

}

#pragma once
#include "engine/core/Loop.h"
#include "engine/net/Http.h"
#include "engine/net/PartFile.h"

#include <atomic>

namespace engine {

// What the copies of a call share with the network.
class HttpExchange {
public:
    explicit HttpExchange(HttpRequest asked)
        : request(std::move(asked)), file(request.file, request.keepPart), owed(std::in_place)
    {
    }

    const HttpRequest request;
    std::atomic<int64_t> received = 0, length = 0;
    std::atomic<bool> aborted = false;
    PartFile file;

    // The rest is the main thread's.
    void End(HttpAnswer result); // the first result counts
    std::shared_ptr<const HttpAnswer> answer;
    std::vector<HttpCall::Arrival*> waiting;

private:
    std::optional<Loop::Owed> owed;
};

// The one thread that talks to the servers. What it receives reaches the main thread in a frame.
namespace Network {

void Send(std::shared_ptr<HttpExchange> exchange);
void Wake(); // when an exchange was aborted

}

}

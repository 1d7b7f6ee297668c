#pragma once
#include "engine/core/Loop.h"
#include "engine/net/Http.h"
#include "engine/net/PartFile.h"

#include <atomic>

namespace engine {

// Of the requests in it, no more than its width are under way.
struct HttpLane {
    explicit HttpLane(int width) : width(width) { }
    const int width;
    int running = 0; // only the network's thread counts
};

// What the copies of a call share with the network.
class HttpExchange {
public:
    HttpExchange(HttpRequest asked, std::shared_ptr<HttpLane> lane)
        : request(std::move(asked)), lane(std::move(lane)), file(request.file, request.keepPart), owed(std::in_place)
    {
    }

    const HttpRequest request;
    const std::shared_ptr<HttpLane> lane; // need not be there
    std::atomic<int64_t> received = 0, length = 0, lastModified = 0;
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

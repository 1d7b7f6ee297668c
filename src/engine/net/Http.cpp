#include "engine/net/Http.h"

#include "engine/net/Address.h"
#include "engine/net/Network.h"

namespace engine {

std::string HttpAnswer::Text() const { return { body.begin(), body.end() }; }

void HttpExchange::End(HttpAnswer result)
{
    if (answer)
        return;
    answer = std::make_shared<const HttpAnswer>(std::move(result));
    owed.reset();
    if (answer->failure == HttpFailure::Aborted) // in the middle of anything
        return;
    for (HttpCall::Arrival* arrival : waiting)
        arrival->GoLast();
}

// ---- The call

std::shared_ptr<const HttpAnswer> HttpCall::Answer() const { return exchange ? exchange->answer : nullptr; }
int64_t HttpCall::Received() const { return exchange ? exchange->received.load() : 0; }
int64_t HttpCall::Length() const { return exchange ? exchange->length.load() : 0; }

float HttpCall::Progress() const
{
    if (IsDone())
        return 1;
    const int64_t length = Length();
    return length ? float(double(Received()) / double(length)) : 0;
}

void HttpCall::Abort()
{
    if (!exchange || exchange->answer)
        return;
    exchange->aborted = true;
    exchange->file.GiveUp();
    exchange->End({ .failure = HttpFailure::Aborted,
        .error = "the request was aborted",
        .lastModified = exchange->lastModified });
    Network::Wake();
}

HttpCall::Arrival HttpCall::Answered(CancelToken token) const { return { *this, std::move(token) }; }

HttpCall::Arrival::Arrival(const HttpCall& call, CancelToken token) : Wait(std::move(token)), call(call)
{
    if (!call)
        throw std::logic_error("an answer is awaited without a request");
    call.exchange->waiting.push_back(this);
}

HttpCall::Arrival::~Arrival() { std::erase(call.exchange->waiting, this); }

// ---- Sending

static HttpCall Send(HttpRequest request, std::shared_ptr<HttpLane> lane)
{
    auto exchange = std::make_shared<HttpExchange>(std::move(request), std::move(lane));
    if (IsWebAddress(exchange->request.url)) {
        Network::Send(exchange);
    } else {
        Loop::Post(
            [exchange] { exchange->End({ .failure = HttpFailure::BadAddress, .error = "no address of the web" }); });
    }
    return HttpCall(exchange);
}

HttpGroup::HttpGroup(int atATime) : lane(std::make_shared<HttpLane>(std::max(atATime, 1))) { }

HttpCall HttpGroup::Send(HttpRequest request)
{
    std::erase_if(calls, [](const HttpCall& call) { return call.IsDone(); });
    HttpCall& call = calls.emplace_back(engine::Send(std::move(request), lane));
    if (aborted)
        call.Abort();
    return call;
}

void HttpGroup::Abort()
{
    aborted = true;
    for (HttpCall& call : calls)
        call.Abort();
}

HttpCall Http::Send(HttpRequest request) { return engine::Send(std::move(request), nullptr); }

HttpCall Http::Get(std::string url, Seconds timeout) { return Send({ .url = std::move(url), .timeout = timeout }); }

HttpCall Http::Post(std::string url, std::string json, Seconds timeout)
{
    return Send({ .url = std::move(url),
        .method = "POST",
        .body = std::move(json),
        .headers = { "Content-Type: application/json" },
        .timeout = timeout });
}

}

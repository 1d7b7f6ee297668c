#pragma once
#include "engine/core/Task.h"

namespace engine {

struct HttpRequest {
    std::string url; // raw: it is escaped when it is sent
    std::string method = "GET";
    std::string body;
    std::vector<std::string> headers; // whole lines: "Content-Type: application/json"
    Seconds timeout { 0 }; // for all of it, also while it waits for a connection; 0 is none
    // The server's longest one, before the answer and between its parts; 0 is the usual one unless there is a time-out.
    Seconds silence { 0 };

    // A download goes to this file instead of the memory. What has come so far stands beside it, as FILE.download, and
    // takes its place when it is complete.
    std::string file;
    bool keepPart = false; // when the download fails
    int64_t from = 0; // so much of the kept part is good: only the rest is asked for
    int64_t ofVersion = 0; // in Unix seconds: if the file was modified at another time, all of it comes
    int64_t ifModifiedSince = 0; // in Unix seconds; 0 is not asked
};

// Unasked: a part of what was to come whole, another part, or nothing where a file was to come.
enum class HttpFailure { None, BadAddress, NoAnswer, TimedOut, CutOff, Unasked, Disk, Aborted };

struct HttpAnswer {
    int status = 0; // 0 when the answer did not come whole
    HttpFailure failure = HttpFailure::None;
    std::string error; // the status line of an HTTP error, or what went wrong
    Bytes body; // empty after a failure, and when it went to a file
    int64_t lastModified = 0; // in Unix seconds; 0 is unknown

    bool IsNetworkError() const { return failure != HttpFailure::None; }
    bool IsHttpError() const { return status >= 300 && status != 304; } // a redirection that leads nowhere, too
    std::string Text() const;
};

// A request, under way or answered. Copies are the same one, and it goes on when nobody holds it.
class HttpCall {
public:
    HttpCall() = default; // none, which is never answered
    explicit HttpCall(std::shared_ptr<class HttpExchange> exchange) : exchange(std::move(exchange)) { }
    explicit operator bool() const { return bool(exchange); }

    // Null until it is there; it comes in a frame.
    std::shared_ptr<const HttpAnswer> Answer() const;
    bool IsDone() const { return bool(Answer()); }

    // In bytes; the length is 0 until the server tells it.
    int64_t Received() const;
    int64_t Length() const;
    float Progress() const; // from 0 to 1

    // Ends it at once; nothing more is written.
    void Abort();

    // Cancelling the token ends the waiter at once, not the request.
    //     const auto answer = co_await Http::Get(url, 40s).Answered(token);
    class Arrival;
    Arrival Answered(CancelToken token = {}) const;

private:
    std::shared_ptr<class HttpExchange> exchange;
};

// Those who wait are told in the order in which the answers came.
class HttpCall::Arrival final : public Wait {
public:
    Arrival(const HttpCall& call, CancelToken token);
    ~Arrival() override;
    std::shared_ptr<const HttpAnswer> await_resume()
    {
        Wait::await_resume();
        return call.Answer();
    }

private:
    friend class HttpExchange;
    bool IsOver() override { return call.IsDone(); }
    HttpCall call;
};

// Requests that belong together. So many are under way at a time, in the order in which they were sent, and the next
// one starts the moment that one ends. They end with the group, and none begins in one that was aborted.
class HttpGroup {
public:
    explicit HttpGroup(int atATime);
    HttpGroup(const HttpGroup&) = delete;
    ~HttpGroup() { Abort(); }

    HttpCall Send(HttpRequest request);
    void Abort();

private:
    std::shared_ptr<struct HttpLane> lane;
    std::vector<HttpCall> calls;
    bool aborted = false;
};

namespace Http {

constexpr int connectionsPerHost = 100;
constexpr Seconds usualSilence = 60s, longestConnecting = 30s;
constexpr int64_t largestInMemory = 100 << 20; // larger answers are for files

HttpCall Send(HttpRequest request);
HttpCall Get(std::string url, Seconds timeout = 0s);
// A body of JSON, with that one header.
HttpCall Post(std::string url, std::string json, Seconds timeout = 0s);

}

}

#pragma once
#include "engine/core/Task.h"

#include <condition_variable>
#include <functional>
#include <list>
#include <map>
#include <mutex>
#include <thread>

namespace engine {

// A real HTTP server on the loopback address, as good or as bad as a test wants it.
//
//     TestServer server;
//     server.Answer("/lesson.json", { .body = R"({"code":200})" });
//     … Http::Get(server.Url("/lesson.json?id=3")) …
//     EXPECT_EQ(server.Requests()[0].target, "/lesson.json?id=3");
class TestServer {
public:
    struct Request {
        std::string bytes; // as they came
        std::string method, target, body;
        std::string Header(std::string_view name) const; // empty when absent
    };
    struct Reply {
        int status = 200; // 0: it hangs up without a word
        std::string body;
        std::vector<std::string> headers; // whole lines
        int64_t lastModified = 0; // when set, the rest can be asked for, and whether it changed
        Seconds delay { 0 }; // before the answer
        int badMoments = 0; // so often it is 503 first

        size_t cutAt = std::string::npos; // hangs up after so much of the body
        Seconds silence { 0 }; // how long it waits before it hangs up
        std::optional<size_t> saidLength; // a lie
    };

    enum Kind { Plain, SelfSigned }; // the latter speaks https, with a certificate that nobody vouches for
    explicit TestServer(Kind kind = Plain);
    ~TestServer();

    std::string Url(std::string_view target) const;

    // What it answers at a path, whatever the query; elsewhere the function decides, and without one it is 404. The
    // function runs on threads of the server's, one at a time.
    void Answer(const std::string& path, Reply reply);
    void Answer(std::function<Reply(const Request&)> function);

    std::vector<Request> Requests() const; // in the order in which they came
    size_t MostConnections() const; // at one time

    void Stop(); // cuts all connections and refuses new ones
    void Start(); // comes back at the same address

private:
    struct Connection;
    void Listen();
    void Serve(Connection& connection);
    Reply ReplyTo(const Request& request);
    bool Rest(Seconds time); // false when the server stops meanwhile

    int listener = -1;
    uint16_t port = 0;
    void* tls = nullptr;
    std::thread thread;

    mutable std::mutex mutex; // for all that follows
    std::condition_variable stopped;
    bool stopping = false;
    std::list<Connection> connections;
    size_t mostConnections = 0;
    std::vector<Request> requests;
    std::map<std::string, Reply> replies;
    std::function<Reply(const Request&)> function;
};

}

#include "engine/net/Http.h"
#include "Harness.h"
#include "TestServer.h"
#include "engine/net/Address.h"
#include "engine/storage/Files.h"

#include <fstream>

namespace engine {
namespace {

using Answer = Shared<const HttpAnswer>;

TEST(AddressTest, OnlyTheWebIsReached)
{
    for (const char* good : { "http://a", "HTTPS://a.cn:80/b?c#d", "http://课.cn/", "http://[::1]/" })
        EXPECT_TRUE(IsWebAddress(good)) << good;
    for (const char* bad : { "", "http://", "http:///a", "file:///etc/passwd", "ftp://a", "javascript:alert(1)",
             "--help http://a", "http://a b/", "http://a\nb", " http://a", "a.cn/b" })
        EXPECT_FALSE(IsWebAddress(bad)) << bad;
}

TEST(AddressTest, OnlyWhatMayNotStandThereIsEscaped)
{
    const std::pair<const char*, const char*> cases[] = {
        { "http://a/b c/猫.png", "http://a/b%20c/%E7%8C%AB.png" },
        { "http://a/%20%e7?p=a+b&q=[1]~(x)'!*;,:@$=", "http://a/%20%e7?p=a+b&q=[1]~(x)'!*;,:@$=" },
        { "http://a?100%&x=%4", "http://a?100%25&x=%254" },
        { "http://课.cn?名=\"{a}|\\^`<>\r\n", "http://课.cn?%E5%90%8D=%22%7Ba%7D%7C%5C%5E%60%3C%3E%0D%0A" },
    };
    for (const auto& [raw, sent] : cases)
        EXPECT_EQ(EscapeAddress(raw), sent);
    EXPECT_EQ(HttpDate(784111777), "Sun, 06 Nov 1994 08:49:37 GMT");
}

class HttpTest : public PlayerTest {
protected:
    // On real time, until it is answered.
    Answer End(const HttpCall& call)
    {
        EXPECT_TRUE(Wait([&] { return call.IsDone(); }));
        return call.Answer();
    }
    std::string ReadFile(const std::string& name) const { return Files::ReadText((Folder() / name).string()); }
    bool Exists(const std::string& name) const { return std::filesystem::exists(Folder() / name); }

    TestServer server;
};

TEST_F(HttpTest, SendsWhatIsAskedAndNothingElse)
{
    server.Answer("/report", { .body = R"({"code":200})" });
    server.Answer("/empty", { .status = 204 });
    const Answer posted = End(Http::Post(server.Url("/report?名=猫 b"), R"({"名":"猫"})"));
    EXPECT_EQ(posted->status, 200);
    EXPECT_EQ(posted->Text(), R"({"code":200})");
    EXPECT_FALSE(posted->IsNetworkError() || posted->IsHttpError());
    EXPECT_EQ(
        End(Http::Send({ .url = server.Url("/empty"), .method = "PUT", .body = std::string(2'000'000, 'x') }))->status,
        204);
    const Answer missing = End(Http::Get(server.Url("/away")));
    EXPECT_EQ(missing->status, 404);
    EXPECT_TRUE(missing->IsHttpError() && !missing->IsNetworkError());
    EXPECT_EQ(missing->error, "HTTP/1.1 404 Sorry");

    const std::string host = server.Url("").substr(7);
    const auto requests = server.Requests();
    EXPECT_EQ(requests[0].bytes,
        "POST /report?%E5%90%8D=%E7%8C%AB%20b HTTP/1.1\r\nHost: " + host
            + "\r\nAccept: */*\r\nContent-Type: application/json\r\nContent-Length: 13\r\n\r\n{\"名\":\"猫\"}");
    EXPECT_EQ(requests[1].method + " " + ToText(requests[1].body.size()), "PUT 2000000");
    EXPECT_EQ(requests[2].bytes, "GET /away HTTP/1.1\r\nHost: " + host + "\r\nAccept: */*\r\n\r\n");
}

TEST_F(HttpTest, NoAnswerIsNoSuccess)
{
    server.Answer("/cut", { .body = "0123456789", .cutAt = 4 });
    server.Answer("/lie", { .body = "0123456789", .cutAt = 10, .saidLength = 11 });
    server.Answer("/hang", { .body = "0123456789", .cutAt = 4, .silence = 20s });
    server.Answer("/slow", { .delay = 20s });
    server.Answer("/late", { .delay = 900ms });
    server.Answer("/flood", { .body = "0123456789", .cutAt = 4, .silence = 20s, .saidLength = size_t(1) << 40 });
    TestServer stranger(TestServer::SelfSigned), gone;
    gone.Stop();
    const std::pair<HttpRequest, HttpFailure> cases[] = {
        { { .url = server.Url("/cut") }, HttpFailure::CutOff },
        { { .url = server.Url("/lie") }, HttpFailure::CutOff },
        { { .url = server.Url("/hang"), .timeout = 200ms }, HttpFailure::CutOff },
        { { .url = server.Url("/hang"), .silence = 200ms }, HttpFailure::CutOff },
        { { .url = server.Url("/slow"), .timeout = 200ms }, HttpFailure::TimedOut },
        { { .url = server.Url("/slow"), .silence = 200ms }, HttpFailure::TimedOut },
        { { .url = server.Url("/late"), .method = "POST", .body = "{}", .silence = 500ms }, HttpFailure::TimedOut },
        { { .url = server.Url("/flood") }, HttpFailure::Unasked },
        { { .url = gone.Url("/") }, HttpFailure::NoAnswer },
        { { .url = stranger.Url("/") }, HttpFailure::NoAnswer },
        { { .url = "file:///etc/hostname" }, HttpFailure::BadAddress },
    };
    for (const auto& [request, failure] : cases) {
        const Answer answer = End(Http::Send(request));
        EXPECT_EQ(answer->failure, failure) << request.url << ": " << answer->error;
        EXPECT_EQ(answer->status, 0);
        EXPECT_TRUE(answer->IsNetworkError() && !answer->IsHttpError() && answer->body.empty());
        EXPECT_FALSE(answer->error.empty());
    }
    EXPECT_TRUE(stranger.Requests().empty());
    gone.Start();
    EXPECT_EQ(End(Http::Get(gone.Url("/")))->status, 404);
}

TEST_F(HttpTest, APostStaysOneWhereverItIsSent)
{
    server.Answer("/new", { .body = "taken" });
    for (int status : { 301, 302, 307, 308 }) {
        server.Answer("/old", { .status = status, .headers = { "Location: /new" } });
        EXPECT_EQ(End(Http::Post(server.Url("/old"), "{}"))->Text(), "taken");
        EXPECT_EQ(server.Requests().back().method + server.Requests().back().body, "POST{}") << status;
    }
    server.Answer("/old", { .status = 302, .body = "nowhere" });
    const Answer lost = End(Http::Post(server.Url("/old"), "{}"));
    EXPECT_TRUE(lost->IsHttpError());
    EXPECT_EQ(lost->error, "HTTP/1.1 302 OK");
}

TEST_F(HttpTest, APostIsSentOnceWhateverBreaks)
{
    server.Answer("/fine", {});
    server.Answer("/broken", { .status = 0 });
    EXPECT_EQ(End(Http::Get(server.Url("/fine")))->status, 200); // leaves a connection that could be used again
    EXPECT_TRUE(End(Http::Post(server.Url("/broken"), "{}"))->IsNetworkError());
    EXPECT_EQ(server.Requests().size(), 2u);
}

struct Reader : Object {
    CancelSource source;
    std::vector<std::string> said;

    Task<> Read(HttpCall call)
    {
        const Answer answer = co_await call.Answered(source.Token());
        said.push_back(answer->Text());
    }
};

TEST_F(HttpTest, AnswersComeInTheirOrderAndHoldTheClock)
{
    const Own<Reader> reader = Make<Reader>();
    for (const auto& [name, delay] : { std::pair("slow", 0.8), { "quick", 0.0 }, { "middle", 0.4 } }) {
        server.Answer("/" + std::string(name), { .body = name, .delay = Seconds(delay) });
        reader->Read(Http::Get(server.Url("/" + std::string(name))));
    }
    std::this_thread::sleep_for(1200ms); // so that one frame takes them all
    Frames();
    EXPECT_EQ(reader->said, (std::vector<std::string> { "quick", "middle", "slow" }));

    reader->said.clear();
    const HttpCall slow = Http::Get(server.Url("/slow"));
    reader->Read(slow);
    Frames(2); // game time waits for the answer
    EXPECT_EQ(reader->said, std::vector<std::string> { "slow" });
}

TEST_F(HttpTest, CancellingEndsTheWaiterNotTheRequest)
{
    const Own<Reader> reader = Make<Reader>();
    server.Answer("/slow", { .body = "late", .delay = 100ms });
    const HttpCall call = Http::Get(server.Url("/slow"));
    reader->Read(call);
    reader->source.Cancel();
    Loop::RunFrame(0);
    EXPECT_EQ(Wait::Count(), 0u);
    EXPECT_FALSE(call.IsDone());
    EXPECT_EQ(End(call)->Text(), "late");
    EXPECT_TRUE(reader->said.empty());
}

TEST_F(HttpTest, ManyShareAHundredConnections)
{
    server.Answer("/", { .body = "x", .delay = 20ms });
    std::vector<HttpCall> calls;
    for (int i = 0; i < 150; ++i)
        calls.push_back(Http::Get(server.Url("/")));
    for (const HttpCall& call : calls)
        EXPECT_EQ(End(call)->status, 200);
    EXPECT_EQ(server.Requests().size(), 150u);
    EXPECT_GT(server.MostConnections(), 50u);
    EXPECT_LE(server.MostConnections(), 100u);
}

TEST_F(HttpTest, WaitingForAConnectionIsNoSilenceButTakesTime)
{
    server.Answer("/slow", { .delay = 1s });
    server.Answer("/quick", {});
    std::vector<HttpCall> calls;
    for (int i = 0; i < Http::connectionsPerHost; ++i)
        calls.push_back(Http::Get(server.Url("/slow")));
    const HttpCall patient = Http::Send({ .url = server.Url("/quick"), .silence = 700ms });
    const HttpCall hasty = Http::Get(server.Url("/quick"), 100ms);
    EXPECT_EQ(End(hasty)->failure, HttpFailure::TimedOut);
    EXPECT_FALSE(calls[0].IsDone());
    EXPECT_EQ(End(patient)->status, 200);
}

// ---- Downloads

TEST_F(HttpTest, ADownloadIsThereWholeOrNotAtAll)
{
    const std::string content(300'000, 'c');
    server.Answer("/good", { .body = content, .lastModified = 784111777 });
    server.Answer("/cut", { .body = content, .cutAt = 200'000 });
    server.Answer("/empty", {});
    const auto download = [&](std::string target) {
        return End(Http::Send({ .url = server.Url(target), .file = Folder() / ("new" + target) }));
    };
    const Answer good = download("/good");
    EXPECT_EQ(good->status, 200);
    EXPECT_EQ(good->lastModified, 784111777);
    EXPECT_TRUE(good->body.empty());
    EXPECT_EQ(ReadFile("new/good"), content);
    download("/empty");
    EXPECT_TRUE(Exists("new/empty"));

    WriteFile("new/cut", "the old one");
    EXPECT_EQ(download("/cut")->failure, HttpFailure::CutOff);
    EXPECT_EQ(ReadFile("new/cut"), "the old one");
    const Answer missing = download("/away");
    EXPECT_EQ(missing->status, 404);
    EXPECT_FALSE(Exists("new/away"));

    // A full disk, and a folder that cannot be.
    std::filesystem::create_symlink("/dev/full", Folder() / "new/cut.download");
    EXPECT_EQ(download("/cut")->failure, HttpFailure::Disk);
    EXPECT_EQ(ReadFile("new/cut"), "the old one");
    EXPECT_EQ(
        End(Http::Send({ .url = server.Url("/good"), .file = Folder() / "new/good/x" }))->failure, HttpFailure::Disk);
    for (const auto& entry : std::filesystem::directory_iterator(Folder() / "new"))
        EXPECT_NE(entry.path().extension(), ".download");
}

TEST_F(HttpTest, ADownloadGoesOnWhereItStopped)
{
    std::string content;
    for (int i = 0; content.size() < 100'000; ++i)
        content += ToText(i) + " ";
    HttpRequest request { .url = server.Url("/file"), .file = Folder() / "file", .keepPart = true };
    server.Answer("/file", { .body = content, .lastModified = 784111777, .cutAt = 60'000 });
    const Answer cut = End(Http::Send(request));
    EXPECT_EQ(cut->failure, HttpFailure::CutOff);
    EXPECT_EQ(cut->lastModified, 784111777);
    EXPECT_EQ(ReadFile("file.download").size(), 60'000u);
    std::ofstream(Folder() / "file.download", std::ios::app) << "a note behind it";

    server.Answer("/file", { .body = content, .lastModified = 784111777 });
    request.ifModifiedSince = cut->lastModified;
    EXPECT_EQ(End(Http::Send(request))->status, 304);
    EXPECT_FALSE(Exists("file"));
    request.ifModifiedSince = 0;
    request.from = 60'000;
    const HttpCall rest = Http::Send(request);
    EXPECT_EQ(End(rest)->status, 206);
    EXPECT_EQ(rest.Received(), int64_t(content.size()) - 60'000);
    EXPECT_EQ(rest.Length(), rest.Received());
    EXPECT_EQ(server.Requests().back().Header("Range"), "bytes=60000-");
    EXPECT_TRUE(ReadFile("file") == content);
    EXPECT_FALSE(Exists("file.download"));

    // Nothing was missing any more.
    WriteFile("file.download", content);
    request.from = int64_t(content.size());
    EXPECT_EQ(End(Http::Send(request))->status, 206);
    EXPECT_TRUE(ReadFile("file") == content);

    // The file has changed: all of it comes.
    WriteFile("file.download", "short");
    request.from = 5;
    request.ofVersion = 784111777;
    server.Answer("/file", { .body = "a new one", .lastModified = 784111778 });
    EXPECT_EQ(End(Http::Send(request))->status, 200);
    EXPECT_EQ(ReadFile("file"), "a new one");
}

TEST_F(HttpTest, WhatWasNotAskedForIsNoFile)
{
    const std::string version = "Last-Modified: " + HttpDate(784111778);
    const struct {
        int64_t from;
        TestServer::Reply reply;
        HttpFailure failure;
    } cases[] = {
        { 0, { .status = 206, .body = "xyz", .headers = { "Content-Range: bytes 0-2/9" } }, HttpFailure::Unasked },
        { 0, { .status = 204 }, HttpFailure::Unasked },
        { 0, { .status = 304 }, HttpFailure::Unasked },
        { 0, { .status = 302, .body = "nowhere" }, HttpFailure::None },
        { 9, { .status = 206, .body = "x", .headers = { "Content-Range: bytes 9-9/10" } }, HttpFailure::Disk },
        { 5, { .status = 206, .body = "xyz", .headers = { "Content-Range: bytes 2-4/5" } }, HttpFailure::Unasked },
        { 5, { .status = 206, .body = "xyz", .headers = { "Content-Range: bytes 5-7/9" } }, HttpFailure::Unasked },
        { 5, { .status = 206, .body = "xyz" }, HttpFailure::Unasked },
        { 5, { .status = 206, .body = "xyz", .headers = { "Content-Range: bytes 5-7/8", version } },
            HttpFailure::Unasked },
        { 5, { .status = 416, .headers = { "Content-Range: bytes */4" } }, HttpFailure::None },
        { 5, { .status = 206, .body = "xyz", .headers = { "Content-Range: bytes 5-8/9" } }, HttpFailure::CutOff },
    };
    WriteFile("file.download", "short");
    for (const auto& c : cases) {
        server.Answer("/file", c.reply);
        const Answer answer = End(Http::Send({ .url = server.Url("/file"),
            .file = Folder() / "file",
            .keepPart = true,
            .from = c.from,
            .ofVersion = 784111777 }));
        EXPECT_EQ(answer->failure, c.failure) << answer->error;
        EXPECT_TRUE(answer->IsNetworkError() || answer->IsHttpError());
        EXPECT_FALSE(Exists("file"));
        EXPECT_TRUE(ReadFile("file.download").starts_with("short"));
    }
}

TEST_F(HttpTest, AnAbortedDownloadWritesNothingMore)
{
    const Own<Reader> reader = Make<Reader>();
    server.Answer("/file", { .body = std::string(100'000, 'x'), .cutAt = 50'000, .silence = 20s });
    HttpCall call = Http::Send({ .url = server.Url("/file"), .file = Folder() / "file", .keepPart = true });
    reader->Read(call);
    EXPECT_TRUE(Wait([&] { return call.Received() == 50'000; }));
    EXPECT_FLOAT_EQ(call.Progress(), 0.5f);
    // A second writer would spoil the first one's part.
    EXPECT_EQ(End(Http::Send({ .url = server.Url("/file"), .file = Folder() / "file" }))->failure, HttpFailure::Disk);
    call.Abort();
    EXPECT_EQ(call.Answer()->failure, HttpFailure::Aborted);
    WriteFile("file.download", "mine");
    Frames();
    EXPECT_EQ(reader->said, std::vector<std::string> { "" });
    EXPECT_EQ(ReadFile("file.download"), "mine");
    call = HttpCall();
    EXPECT_EQ(call.Progress(), 0);
    call.Abort();
}

}
}

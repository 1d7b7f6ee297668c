#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "startup/ContentServer.h"

#include <gtest/gtest.h>

#include <csignal>
#include <cstdio>
#include <random>
#include <set>

namespace engine {
namespace {

namespace fs = std::filesystem;

// The real programs, installed with settings that lead to our server. Without a display, the player plays the lesson by
// itself, and fails when that does not come to its end.
class ProgramTest : public testing::Test {
protected:
    ProgramTest()
    {
        std::string name = fs::path(PLAY).parent_path() / "served-XXXXXX"; // on the programs' disk
        place = mkdtemp(name.data());
        server.Install(place);
        for (const char* program : { PLAY, SDK_HOST })
            fs::create_hard_link(program, place / fs::path(program).filename());
    }
    ~ProgramTest() override { fs::remove_all(place); }

    // A small screen is drawn sooner.
    std::string Command(const std::string& program, int lessons = 1) const
    {
        std::string command
            = Format("cd {0} && XDG_DATA_HOME=data XDG_CACHE_HOME=cache SCREEN=480x270 ASAN_OPTIONS=detect_leaks=0 {1}",
                place.string(), program);
        while (lessons-- > 0)
            command += Format(" '{0}'", ContentServer::launch);
        return command + " >>log 2>&1";
    }

    // A host app that has come to this request in the last of its lessons, and waits for a line to close that.
    std::FILE* StartHost(int lessons, const char* request) const
    {
        const size_t before = server.CountOf(request);
        std::FILE* host = popen(Command("./sdk_host", lessons).c_str(), "w");
        for (int lesson = 1; lesson <= lessons; ++lesson) {
            std::fputs(lesson > 1 ? "\n" : "", host);
            std::fflush(host);
            const auto end = std::chrono::steady_clock::now() + 120s;
            while (server.CountOf(request) < before + size_t(lesson) && std::chrono::steady_clock::now() < end)
                std::this_thread::sleep_for(10ms);
            EXPECT_EQ(server.CountOf(request), before + size_t(lesson)) << "it has not come so far";
        }
        return host;
    }
    static constexpr const char* firstQuestion = "/homeworkUserLog/buried/point/add";

    ContentServer server;
    fs::path place;
};

TEST_F(ProgramTest, StartsCleanAfterItWasKilledAtAnyMoment)
{
    std::random_device random;
    std::string moments = "killed after";
    for (int kill = 0; kill < 3; ++kill) {
        const std::string moment = ToText(double(random() % 1000) / 1000);
        moments += " " + moment;
        std::system(Command("timeout -s KILL " + moment + " ./play").c_str());
    }
    EXPECT_EQ(std::system(Command("./play").c_str()), 0) << moments; // its pupil came to the lesson's end
}

// The reports that the server has read, in their order.
static std::vector<std::string> Reports(const TestServer& server, const std::string& pupil)
{
    std::vector<std::string> reports;
    for (const TestServer::Request& request : server.Requests()) {
        if (request.body.find(Format(R"("encodeParams":"{0}")", pupil)) != std::string::npos
            && (request.target.starts_with("/report/") || request.target.ends_with("/student/question")))
            reports.push_back(request.target + request.body);
    }
    return reports;
}

static std::set<std::string> Different(const std::vector<std::string>& reports)
{
    return { reports.begin(), reports.end() };
}

TEST_F(ProgramTest, AnAnswerOutlivesThePlayer)
{
    const auto play = [this](const char* pupil) {
        const std::string launch
            = Replace(ContentServer::launch, R"("encodeParams":"e")", Format(R"("encodeParams":"{0}")", pupil));
        return Command("sh -c 'echo $$ >pid; exec ./play \"$0\"'", 0) + Format(" '{0}'", launch);
    };
    // Nobody takes the first pupil's reports, and in the middle of them the player is killed.
    server.Answer([](const TestServer::Request& request) {
        return TestServer::Reply { .status = request.method == "GET" ? 404 : 503 };
    });
    std::thread killer([this] {
        const auto end = std::chrono::steady_clock::now() + 120s;
        while (Different(Reports(server, "first")).size() < 2 && std::chrono::steady_clock::now() < end)
            std::this_thread::sleep_for(1ms);
        int64_t pid = 0;
        ParseNumber(Files::ReadText((place / "pid").string()), pid);
        if (pid)
            kill(pid_t(pid), SIGKILL);
    });
    std::ignore = std::system(play("first").c_str()); // a quick one may have come to its end before
    killer.join();
    const std::vector<std::string> tried = Reports(server, "first");
    const std::set<std::string> lost = Different(tried);
    EXPECT_GE(lost.size(), 2u);

    server.BeKind();
    EXPECT_EQ(std::system(play("second").c_str()), 0);
    std::vector<std::string> arrived = Reports(server, "first");
    arrived.erase(arrived.begin(), arrived.begin() + ptrdiff_t(tried.size()));
    for (const std::string& report : lost)
        EXPECT_EQ(std::count(arrived.begin(), arrived.end(), report), 1) << report;
    EXPECT_EQ(Different(arrived).size(), arrived.size()) << "some came twice";
    EXPECT_FALSE(Reports(server, "second").empty());
}

TEST_F(ProgramTest, AHostAppMayEndItsProgramWhileThePlayerRuns)
{
    EXPECT_EQ(pclose(StartHost(1, "/contentManager/content/resource")), 0);
    for (int lessons : { 1, 2 })
        EXPECT_EQ(pclose(StartHost(lessons, firstQuestion)), 0) << lessons;
    const std::string command = Command("ENDS_IN=onHideSplash ./sdk_host") + " </dev/zero"; // no line, and no end
    EXPECT_EQ(std::system(command.c_str()), 0);
}

TEST_F(ProgramTest, AHostAppInCOpensOneLessonAfterTheOther)
{
    std::FILE* host = StartHost(2, firstQuestion);
    std::fputs("\n", host);
    EXPECT_EQ(pclose(host), 0);
    EXPECT_EQ(server.CountOf("/pictures.zip"), 1u);
}

}
}

#include "engine/core/Text.h"
#include "startup/ContentServer.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <random>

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

TEST_F(ProgramTest, AHostAppInCOpensOneLessonAfterTheOther)
{
    std::FILE* host = popen(Command("./sdk_host", 2).c_str(), "w");
    ASSERT_TRUE(host);
    for (size_t lesson = 1; lesson <= 2; ++lesson) {
        const auto end = std::chrono::steady_clock::now() + 120s;
        while (server.CountOf("/homeworkUserLog/buried/point/add") < lesson && std::chrono::steady_clock::now() < end)
            std::this_thread::sleep_for(10ms);
        EXPECT_EQ(server.CountOf("/homeworkUserLog/buried/point/add"), lesson) << "the first question was not reached";
        std::fputs("\n", host);
        std::fflush(host);
    }
    EXPECT_EQ(pclose(host), 0);
    EXPECT_EQ(server.CountOf("/pictures.zip"), 1u);
}

}
}

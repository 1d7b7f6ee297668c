#include "Harness.h"
#include "TestHost.h"
#include "engine/host/DesktopHost.h"
#include "engine/host/Input.h"
#include "engine/storage/Files.h"
#include "engine/ui/Keys.h"
#include "engine/ui/Pointer.h"

#include <SDL_events.h>

namespace engine {
namespace {

struct Receiver : Component {
    HAS_FIELDS
    static inline std::vector<std::string> got;
    void ReceiveMessage(std::string text) { got.push_back(text); }
    void ReceiveByReference(const std::string& text) { got.push_back("reference " + text); }
    void Stumble(std::string) { throw std::runtime_error("stumbled"); }
    void TakesNothing() { got.push_back("nothing"); }
};
FIELDS(Receiver, Component, &Receiver::ReceiveMessage, &Receiver::ReceiveByReference, &Receiver::Stumble,
    &Receiver::TakesNothing)

struct Callee : Object {
    HAS_FIELDS
    void CallOrvix(std::string text) { Receiver::got.push_back("called " + text); }
};
FIELDS(Callee, Object, &Callee::CallOrvix)

using Texts = std::vector<std::string>;

class HostTest : public PlayerTest {
protected:
    HostTest() { Receiver::got.clear(); }
    Texts Got() { return std::exchange(Receiver::got, {}); }
    TestHost host;
};

TEST_F(HostTest, MessagesArriveOnTheMainThreadInTheirOrder)
{
    player_send("AppResponse", "ReceiveMessage", "early");
    Frames(3);
    EXPECT_EQ(Got(), Texts());
    Show(R"(<Node name="AppResponse"><Receiver/><Receiver/></Node>)");
    std::thread([] {
        for (const char* text : { "1", "2" })
            player_send("AppResponse", "ReceiveByReference", text);
    }).join();
    EXPECT_EQ(Got(), Texts());
    Frames();
    EXPECT_EQ(Got(), (Texts { "early", "early", "reference 1", "reference 1", "reference 2", "reference 2" }));

    player_send(nullptr, "ReceiveMessage", "lost");
    player_send("AppResponse", nullptr, "lost");
    EXPECT_TRUE(Logged("without an object or a method") && Logged("without an object or a method"));
    player_send("AppResponse", "Stumble", nullptr);
    for (const char* method : { "Away", "TakesNothing" })
        player_send("AppResponse", method, "the secret");
    player_send("Nobody", "ReceiveMessage", "the secret");
    player_send("AppResponse", "ReceiveMessage", "still here");
    Frames();
    EXPECT_TRUE(Logged("stumbled"));
    for (const char* name : { "AppResponse.Away", "AppResponse.TakesNothing", "Nobody." })
        EXPECT_TRUE(Logged(name));
    EXPECT_EQ(Got(), (Texts { "still here", "still here" }));
}

TEST_F(HostTest, TheHostAnswersAndCallsBack)
{
    host.Answer("GetFreeDiskSpace", "600");
    host.Answer("callNative", [](const std::string& text) { return "heard " + text; });
    EXPECT_EQ(Host::Call("activity", "GetFreeDiskSpace"), "600");
    EXPECT_EQ(Host::Call("bridge", "callNative", "you"), "heard you");
    EXPECT_EQ(Host::Call("activity", "onHideSplash"), "");
    EXPECT_EQ(host.asked[1], (TestHost::Question { "bridge", "callNative", "you" }));

    Own<Callee> callee = Make<Callee>();
    Host::Offer("com.orvixbridge.OrvixCall", callee);
    player_send("com.orvixbridge.OrvixCall", "CallOrvix", "back");
    Frames();
    EXPECT_EQ(Got(), Texts { "called back" });
    callee.Reset();
    player_send("com.orvixbridge.OrvixCall", "CallOrvix", "again");
    Frames();
    EXPECT_TRUE(Logged("nobody takes"));
}

TEST_F(HostTest, AProgramInCPlaysThePlayer) { EXPECT_EQ(std::system(HOST_PROGRAM " >/dev/null"), 0); }

TEST_F(HostTest, ADesktopIsItsOwnHost)
{
    static std::string launched;
    const Host::Entry entry(
        [](std::optional<std::string> launchParameters) {
            launched = launchParameters.value() + Host::Call("activity", "HasRecordPermission");
            EXPECT_GT(std::stoll(Host::Call("activity", "GetFreeDiskSpace")), 0);
            Host::Call("activity", "CallAndroidUnload");
        },
        [] { launched += " and ended"; });
    WriteFile("launch.json", "[1]");
    std::string file = Folder() / "launch.json", json = R"({"a":1})", missing = "/away";
    for (std::string* argument : { &file, &json }) {
        char* arguments[] = { nullptr, argument->data() };
        EXPECT_EQ(RunOnDesktop(2, arguments), 0);
        EXPECT_EQ(launched, (argument == &json ? json : "[1]") + "true and ended");
    }
    char* arguments[] = { nullptr, missing.data() };
    EXPECT_NE(RunOnDesktop(2, arguments), 0);
    EXPECT_TRUE(Logged("/away"));
}

TEST_F(HostTest, OnePlayerAtATimeAndEachEndsByItself)
{
    static bool played;
    const Host::Entry entry(
        [](std::optional<std::string>) {
            int second = 0;
            std::thread([&] { second = player_run(nullptr, nullptr, nullptr); }).join();
            EXPECT_NE(second, 0);
            Loop::Post([] { // in the first frame
                Loop::Post([] {
                    played = true;
                    player_quit();
                });
            });
        },
        [] { player_quit(); });
    for (int run = 0; run < 2; ++run) {
        played = false;
        WriteFile("data/score.~new", "left by a crash");
        EXPECT_EQ(player_run(nullptr, nullptr, nullptr), 0);
        player_quit(); // too late, and no word to the next one
        EXPECT_TRUE(played);
        EXPECT_TRUE(Logged("the player runs already"));
        EXPECT_FALSE(std::filesystem::exists(Folder() / "data/score.~new"));
    }
}

TEST_F(HostTest, TheNextLessonStartsWithNothingPressed)
{
    const auto touch = [this](SDL_FingerID finger) {
        Input::Take({ .tfinger = { .type = SDL_FINGERDOWN, .fingerId = finger, .x = 0.5f, .y = 0.5f } });
        Keys::Press('A');
        Frames();
    };
    touch(7);
    EXPECT_TRUE(Pointer::Fingers() && Keys::IsDown('A'));
    Host::ResetEngine();
    EXPECT_FALSE(Pointer::Fingers() || Keys::IsDown('A'));
    touch(8); // is the first one again
    EXPECT_EQ(Pointer::Fingers(), 1u);
}

// ---- The device

struct Watcher : Object {
    Texts seen;
    void OnMute(bool muted) { seen.push_back(ToText(muted)); }
};

TEST_F(HostTest, TheDeviceTellsWhatItKnows)
{
    EXPECT_FALSE(Device::Model().empty() || Device::Name().empty() || Device::OperatingSystem().empty());
    EXPECT_GT(Device::FreeSpace(Folder() / "not/yet/there"), 0);
    Device::SetNetwork(Reachability::Carrier);
    EXPECT_EQ(Device::Network(), Reachability::Carrier);

    const Own<Watcher> watcher = Make<Watcher>();
    Device::MuteChanged().Add(Bind(watcher.Get(), &Watcher::OnMute));
    for (int muted : { 1, 1, 0 })
        player_set_muted(muted);
    Frames();
    EXPECT_EQ(watcher->seen, (Texts { "True", "False" }));

    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    Device::SetClipboard("0&0|2000&0 猫");
    EXPECT_EQ(Device::Clipboard(), "0&0|2000&0 猫");
}

TEST_F(HostTest, AddressesOpenWithoutAShell)
{
    // Stands in for the system's browser, and notes each argument on a line.
    WriteFile("xdg-open", "#!/bin/sh\nprintf '%s\\n' \"$@\" >\"$0.tmp\" && mv \"$0.tmp\" \"$0.args\"\n");
    std::filesystem::permissions(Folder() / "xdg-open", std::filesystem::perms::owner_all);
    const std::string path = std::getenv("PATH");
    setenv("PATH", (Folder().string() + ":" + path).c_str(), 1);
    EXPECT_TRUE(Device::OpenAddress("https://a.cn/?q=$(id)&b='x y'"));
    EXPECT_TRUE(Wait([&] { return std::filesystem::exists(Folder() / "xdg-open.args"); }));
    setenv("PATH", path.c_str(), 1);
    EXPECT_EQ(Files::ReadText((Folder() / "xdg-open.args").string()), "https://a.cn/?q=$(id)&b='x%20y'\n");

    EXPECT_FALSE(Device::OpenAddress("file:///etc/passwd"));
    EXPECT_TRUE(Logged("only addresses of the web"));
}

}
}

/*
 * Checks how SpineAniPlayCtrl plays animations alone, in lists and appended to each other, and how
 * the tasks it returns end. Each test hands such a task to Watch, which notes the name when the
 * play ends and "no" with the name when it is cancelled. Said returns the notes so far and empties
 * them, so the order of the words is the order of the endings. Lengths come from the figure
 * written in the constructor, and sounds from TestSounds.
 */
#include "Harness.h"

#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"
#include "screens/animation/SpineAniPlayCtrl.h"

namespace QuillbayTemplate {
namespace {

// "song2" is a sound of two seconds.
struct TestSounds : KiteResManager {
    Ptr<AudioClip> LoadAudioClip(Ptr<BaseUI>, const std::string& path, Ptr<Component>) override
    {
        // The last character of the path must be a digit, the length in seconds: "song2" gives
        // 2000 samples at 1000 a second.
        clips.push_back(Make<AudioClip>(Files::Name(path), (path.back() - '0') * 1000, 1, 1000));
        return clips.back();
    }
    List<Own<AudioClip>> clips;
};

// As the tests below use it, times is the number of rounds, -1 stands for a loop and 0 plays
// nothing.
Shared<SpineAniData> Step(std::string name, int times = 1, std::string audio = {})
{
    auto data = std::make_shared<SpineAniData>();
    data->AniName = std::move(name);
    data->LoopTime = times;
    data->AniAudioName = std::move(audio);
    return data;
}

class SpineAniPlayCtrlTest : public PlayerTest {
protected:
    SpineAniPlayCtrlTest()
    {
        KiteResManager::Install(Make<TestSounds>());
        SoundManager::Instance().Init();
        // The file has to exist before Show, which builds the Figure that names it.
        WriteFile("bear.figure.json",
            R"({ "bones": [{ "name": "body" }], "slots": [{ "name": "body", "bone": "body" }],
                "animations": { "wave": { "length": 1 }, "nod": { "length": 0.5 }, "idle": { "length": 0.4 } } })");
        Show("<Node name='bear'><Figure data='bear'/><SpineAniPlayCtrl/></Node>");
        bear = At("bear").Get<Figure>();
        player = At("bear").Get<SpineAniPlayCtrl>();
    }
    ~SpineAniPlayCtrlTest() override
    {
        Scenes::Clear();
        KiteResManager::Install(nullptr);
    }

    // Notes how a play ends.
    struct Watcher : Object {
        // The name is taken by value because the coroutine goes on after its caller has returned;
        // a reference could be gone by then.
        Task<> Watch(Task<> play, std::string name, std::string* said)
        {
            try {
                co_await play;
                *said += name + " ";
            } catch (const Cancelled&) {
                *said += "no " + name + " ";
            }
        }
    };
    void Watch(Task<> play, const char* name) { watcher->Watch(std::move(play), name, &said); }
    std::string Said() { return std::exchange(said, {}); }
    std::string Now() const { return bear->Current() ? bear->Current()->name : ""; }

    std::string said;
    Own<Watcher> watcher = Make<Watcher>();
    Ptr<Figure> bear;
    Ptr<SpineAniPlayCtrl> player;
};

TEST_F(SpineAniPlayCtrlTest, APlayEndsWithItsAnimationAndALoopAtOnce)
{
    Watch(player->PlayOneAni("wave", false), "wave");
    Play(0.95s);
    EXPECT_EQ(Said(), "");
    Play(0.1s);
    EXPECT_EQ(Said(), "wave ");

    Watch(player->PlayOneAni("idle", true, "song9"), "idle");
    EXPECT_EQ(Said(), "idle ");
    Play(1s);
    EXPECT_EQ(Now(), "idle");
    EXPECT_EQ(Playing(), std::vector<std::string> { "song9" });
    // The first round lasts as long as the sound, 1 second instead of 0.5, and the second only
    // 0.5. So the play ends at 1.5 seconds, between the two checks.
    Watch(player->PlayOneAni("nod", 2, "song1"), "nod"); // the loop's sound ends with it
    EXPECT_EQ(Playing(), std::vector<std::string> { "song1" });
    Play(1.4s); // once it waits for the sound, the second time only for itself
    EXPECT_EQ(Said(), "");
    Play(0.2s);
    EXPECT_EQ(Said(), "nod ");

    Watch(player->PlayOneAni("dance", false), "dance");
    // An unknown animation ends at once, however many rounds are asked for.
    Watch(player->PlayOneAni("dance", 1000000000), "dances");
    bear->timeScale = 0; // never ends, so nobody waits for it
    Watch(player->PlayOneAni("nod", false), "frozen");
    EXPECT_EQ(Said(), "dance dances frozen ");
}

TEST_F(SpineAniPlayCtrlTest, TheNextPlayEndsTheOneBefore)
{
    Watch(player->PlayOneAni("wave", false), "wave");
    Play(0.2s);
    Watch(player->PlayOneAni("nod", false), "nod"); // its place is free at the end of the frame
    Watch(player->PlayOneAni("idle", false), "idle");
    Play(0.6s);
    // Both earlier plays are cancelled, even "nod", which was replaced in the same moment it
    // began.
    EXPECT_EQ(Said(), "no wave no nod idle ");

    Watch(player->PlayOneAni(Step("wave", 2)), "wave");
    Play(0.2s);
    Watch(player->PlayOneAni(Step("nod", 0)), "nothing"); // ends the wait, but not the animation
    Frames(2);
    // The play of no rounds is over immediately, while the cancelled wait is heard of only in the
    // following frames.
    EXPECT_EQ(Said(), "nothing no wave ");
    EXPECT_EQ(Now(), "wave");
    EXPECT_EQ(Wait::Count(), 0u);
}

TEST_F(SpineAniPlayCtrlTest, ListsPlayInOrder)
{
    Watch(player->PlayAniList({ Step("nod", 2), Step("idle", -1), Step("wave"), Step("idle", -1) }), "list");
    // Two rounds of "nod" take 1 second, so at 1.15 the loop is running.
    Play(1.15s);
    EXPECT_EQ(Now(), "idle");
    Play(0.2s); // a loop in the middle gives way after a moment
    EXPECT_EQ(Now(), "wave");
    EXPECT_EQ(Said(), "");
    Play(1s);
    EXPECT_EQ(Said(), "list ");
    // The loop at the end of the list does not hold up the task, but keeps running after it.
    EXPECT_TRUE(bear->Current()->loops);

    bear->timeScale = 2;
    // At double speed the one second of "wave" takes half.
    EXPECT_EQ(player->GetAniTime("wave"), 0.5f);
    EXPECT_EQ(player->GetAniListTime({ Step("wave", 2), Step("idle", -1), Step("away") }), 4);
    Watch(player->PlayAniList(List<std::string> { "wave", "nod" }), "names");
    Play(0.6s);
    EXPECT_EQ(Now(), "nod");
    player->GetNode().Destroy(); // the screen closes in the middle
    Frames();
    EXPECT_EQ(Said(), "no names ");
    EXPECT_EQ(Wait::Count(), 0u);
}

TEST_F(SpineAniPlayCtrlTest, AppendedAnimationsWaitForTheirTurn)
{
    const auto say = [this](const Shared<FigureEntry>& entry) { said += "(" + entry->name + ") "; };
    // Only the first play waits for its animation; the appended ones end their tasks at once. The
    // callback given here hears of the later entries too.
    Watch(player->PlayAndAddOneAni(Step("nod"), On(player.Get(), say)), "nod");
    Watch(player->PlayAndAddOneAni(Step("wave")), "wave");
    Watch(player->PlayAndAddOneAni(Step("idle")), "idle");
    EXPECT_EQ(Said(), "wave idle "); // they only wait in line
    Play(3s);
    EXPECT_EQ(Said(), "(nod) (wave) (idle) "); // the first one's wait has lost its timer
    // The wait of the first play is still open at this point, and this call cancels it.
    player->CheckTaskIsWait();
    Frames();
    EXPECT_EQ(Said(), "no nod ");

    // Whoever hears of the end may do anything.
    player->PlayAndAddOneAni(Step("nod"), On(watcher.Get(), [this](const Shared<FigureEntry>&) {
        // The callback starts a new play and destroys the node under the player while the player
        // is still calling it. The new wait must be cancelled, and the "idle" in line is not heard
        // of again.
        Watch(player->PlayOneAni("wave", false), "wave");
        player->GetNode().Destroy();
    }));
    player->PlayAndAddOneAni(Step("idle"));
    Play(1s);
    EXPECT_EQ(Said(), "no wave ");
}

TEST_F(SpineAniPlayCtrlTest, ItsLoopingSoundGoesWithIt)
{
    player->PlayOneAni("idle", true, "song9");
    Frames();
    // The loop has no end of its own, so its sound has to stop when the node goes.
    player->GetNode().Destroy();
    EXPECT_EQ(Playing(), std::vector<std::string>());
}

}
}

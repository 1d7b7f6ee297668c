/*
 * Checks when SoundManager runs the completion of a sound: at its end, when it is stopped,
 * replaced or cannot be played. TestSounds replaces the real resources with clips whose length is
 * in their name, and each completion adds a word to a text that Said hands over and empties.
 */
#include "Harness.h"

#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {
namespace {

// Every sound lasts as long as its name says: "hello1" one second, "star1" half of one.
struct TestSounds : KiteResManager {
    Ptr<AudioClip> LoadAudioClip(Ptr<BaseUI>, const std::string& path, Ptr<Component>) override
    {
        const std::string name = path.substr(path.rfind('/') + 1);
        double seconds;
        // A name without a digit leaves an empty text, which is no number, so "missing" gives no
        // clip.
        if (!path.starts_with("Common/")
            || !ParseNumber(name.substr(std::min(name.find_first_of("0123456789"), name.size())), seconds))
            return nullptr;
        // At 1000 samples a second, "hint3" becomes 3000 samples, which is three seconds. The list
        // owns the clips; callers get a bare pointer.
        clips.push_back(Make<AudioClip>(name, int(seconds * 1000), 1, 1000));
        return clips.back();
    }
    List<Own<AudioClip>> clips;
};

class SoundManagerTest : public PlayerTest {
protected:
    SoundManagerTest()
    {
        KiteResManager::Install(Make<TestSounds>());
        sounds->Init();
    }
    ~SoundManagerTest() override
    {
        // The clips belong to TestSounds, so the scenes that may still play them go first.
        Scenes::Clear();
        KiteResManager::Install(nullptr);
    }
    Action Say(const char* what)
    {
        return On(sounds.Get(), [this, what] { said += what; });
    }
    std::string Said() { return std::exchange(said, {}); }

    Ptr<SoundManager> sounds = &SoundManager::Instance();
    std::string said;
};

TEST_F(SoundManagerTest, ACompletionRunsOnceWhateverHappens)
{
    sounds->PlayQuestionSound("Sounds/hello2.mp3", false, Say("hello "));
    sounds->PlayUISound("star1", false, Say("star "));
    sounds->PlayQuestionSound("", false, Say("nothing "));
    sounds->PlayUISound("missing", false, Say("missing "));
    EXPECT_EQ(Said(), "nothing ");
    Frames(2);
    EXPECT_EQ(Said(), "missing ");
    EXPECT_TRUE(Logged("there is no sound missing"));
    Play(1.1s);
    EXPECT_EQ(Said(), "star ");
    // About 1.1 of the 2 seconds have played; stopping with true runs the completion early.
    sounds->StopQuestionSound(true);
    EXPECT_EQ(Said(), "hello ");
    sounds->PlayUISound("star9", false, Say("stranger "));
    sounds->StopQuestionSound(true); // over already, and nobody else's sound stops
    EXPECT_EQ(Said(), "");
    sounds->StopAllUsedSound();
    EXPECT_EQ(Said(), "stranger ");
    EXPECT_FALSE(sounds->HasUseAudio());
}

TEST_F(SoundManagerTest, OthersWaitWhileOneSpeaks)
{
    sounds->PlayQuestionSound("long2", false, Say("long "));
    Play(0.5s);
    sounds->PlayUISound("hint3", false, Say("hint "), true);
    // The long sound stands still after 0.5 seconds while the hint plays its three. It then has
    // 1.5 seconds left, so it ends after about 5 seconds, not 2.
    Play(2.9s);
    EXPECT_EQ(Said(), "");
    Play(0.3s);
    EXPECT_EQ(Said(), "hint ");
    Play(1.5s);
    EXPECT_EQ(Said(), "long "); // it went on where it stood
}

TEST_F(SoundManagerTest, SoundsHaveCodes)
{
    sounds->PlayAnimationSound("wave5", "bear", false, Say("first "));
    // A second sound under the code "bear" ends the first, whose completion runs at once.
    sounds->PlayAnimationSound("jump5", "bear", false, Say("second "));
    EXPECT_EQ(Said(), "first ");
    EXPECT_EQ(sounds->GetAudioCodeByAudioName("jump5.mp3"), "bear");
    sounds->StopSoundByCode("bear");
    EXPECT_EQ(Said(), "second ");
    sounds->PlayBgSound("music1");
    // The music is one second long, so being in use after five means that it repeats.
    Play(5s);
    EXPECT_TRUE(sounds->HasUseAudio());
    sounds->StopBgSound();
    EXPECT_EQ(sounds->GetCourseSoundLength("music1"), 1);
}

}
}

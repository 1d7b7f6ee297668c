/*
 * Tests playback in two ways: by the position that a source reports and by the level that Heard
 * measures. The fixture puts a source and a listener on one node and makes sine tones; the tests
 * then let time pass with Play or with single frames of a chosen length. A sine of height 0.5 has
 * a level of 0.5 / sqrt(2), about 0.354, which the loudness tests expect. Calls of Heard whose
 * result is dropped clear away what was played before.
 */
#include "Harness.h"

#include "engine/sound/AudioSource.h"

#include <cmath>
#include <thread>

namespace engine {
namespace {

class SoundTest : public PlayerTest {
protected:
    // The node member is initialised before this body runs, so the lookup by name finds it.
    SoundTest()
    {
        source = At("Sounds").Add<AudioSource>();
        At("Sounds").Add<AudioListener>();
    }
    // A steady tone.
    Own<AudioClip> Tone(std::string name, double seconds, float height = 0.5f, int rate = 8000)
    {
        // The product is cut to a whole number: 0.5 s at 8000 gives 4000 frames.
        Own<AudioClip> clip = Make<AudioClip>(std::move(name), int(seconds * rate), 1, rate);
        std::vector<float> samples(clip->Samples().size());
        // The phase grows by 0.3 per sample, so at 8000 samples a second the tone has about 382
        // Hz.
        for (size_t i = 0; i < samples.size(); ++i)
            samples[i] = height * std::sin(float(i) * 0.3f);
        clip->SetSamples(samples);
        return clip;
    }
    // Takes its pointers by value, because a coroutine goes on after the call that began it has
    // returned; the counter must outlive it. A clip that is gone still counts, since Ended then
    // completes as well.
    static Task<> PlayBoth(Ptr<AudioSource> source, Ptr<AudioClip> first, Ptr<AudioClip> second, int* ended)
    {
        for (const Ptr<AudioClip>& clip : { first, second }) {
            source->clip = clip;
            source->Play();
            co_await source->Ended();
            ++*ended;
        }
    }

    Ptr<Node> node = Scenes::Create("Sounds");
    Ptr<AudioSource> source;
};

TEST_F(SoundTest, EndsOnTheClocksTime)
{
    const Own<AudioClip> one = Tone("one", 0.5), two = Tone("two", 1);
    int ended = 0;
    PlayBoth(source, one, two, &ended);
    Play(480ms);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->Position(), 0.48, 0.02);
    // 480 and 20 ms make up the whole first clip, and the task must have begun the second by then.
    Play(20ms);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(Playing(), (std::vector<std::string> { "two" }));

    Play(500ms);
    source->Pause();
    // Five seconds of pause count for nothing: the one-second clip stays at its middle.
    Play(5s);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(ended, 1);
    source->Resume();
    // From 0.9 s, 80 ms lead to 0.98, still within the clip, and 40 more to 1.02, past its end.
    source->SetPosition(0.9);
    Play(80ms);
    EXPECT_EQ(ended, 1);
    Play(40ms);
    EXPECT_EQ(ended, 2);
    EXPECT_FALSE(source->IsPlaying());

    source->loop = true;
    source->Play();
    // Ten and a half rounds of a one-second clip end at 0.5. With loop off, 510 ms more finish the
    // round.
    Play(10500ms);
    EXPECT_NEAR(source->Position(), 0.5, 0.02);
    source->loop = false;
    Play(510ms);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(SoundTest, GoesOnWhileAFrameTakesLong)
{
    const Own<AudioClip> clip = Tone("word", 2);
    source->clip = clip;
    source->Play();
    Loop::RunFrame(1);
    EXPECT_NEAR(source->Position(), 1, 0.01);
    EXPECT_LT(Clock::Time(), 0.5); // the game does not leap
    Scenes::GoToBackground();
    Frames();
    // Posted, so that the return happens within the long frame, whose 60 seconds must not move the
    // sound.
    Loop::Post(&Scenes::ComeToForeground);
    Loop::RunFrame(60); // the app was away
    EXPECT_NEAR(source->Position(), 1, 0.01);
    Loop::RunFrame(1);
    EXPECT_FALSE(source->IsPlaying());

    // What a frame did before the sound began takes nothing of it away.
    Clock::StepByHand(false);
    Loop::RunFrame(0);
    // These 900 ms belong to the next frame but lie before Play, so less than 0.7 of its 0.9 s may
    // count.
    std::this_thread::sleep_for(900ms);
    source->Play();
    Loop::RunFrame(0.9);
    EXPECT_LT(source->Position(), 0.7);
}

TEST_F(SoundTest, NothingIsLostToASlowFrame)
{
    const Own<AudioClip> clip = Tone("story", 5);
    source->clip = clip;
    Heard();
    source->Play();
    Play(1s);
    // A gap during this frame would pull the average over all 4.5 s below what the narrow
    // tolerance allows.
    Loop::RunFrame(2.5);
    Play(1s);
    EXPECT_NEAR(Heard(), 0.5 / std::sqrt(2), 0.005);
}

TEST_F(SoundTest, AnUnloadedClipOrAClosedScreenEndsTheSound)
{
    Own<AudioClip> clip = Tone("question", 5);
    int ended = 0;
    PlayBoth(source, clip, clip, &ended);
    Frames();
    // The task is waiting for this very clip. Its first round is cut off and its second finds
    // nothing to play, yet both must finish.
    clip.Reset();
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_FALSE(source->clip);
    Frames(3); // the second one cannot even start
    EXPECT_EQ(ended, 2);

    clip = Tone("question", 5);
    source->clip = clip;
    source->Play();
    // Taken while the sound still plays, so that hiding the node is what completes it.
    Task<> end = source->Ended();
    node->SetShown(false);
    Frames();
    EXPECT_TRUE(end.IsDone());
    source->Play();
    EXPECT_FALSE(source->IsPlaying()) << "hidden nodes are silent";
}

TEST_F(SoundTest, IsHeardAsLoudAsItIsSet)
{
    const Own<AudioClip> clip = Tone("tone", 1);
    const auto loudness = [this] { return Play(100ms), Heard(); };
    // The first 100 ms after a change may still carry sound from before it, so they are measured
    // and dropped, here and below.
    loudness();
    EXPECT_EQ(loudness(), 0);
    source->clip = clip;
    source->Play();
    const double full = loudness();
    EXPECT_NEAR(full, 0.5 / std::sqrt(2), 0.02);
    source->volume = 0.25;
    loudness();
    EXPECT_NEAR(loudness(), full / 4, 0.02);
    source->Pause();
    loudness();
    EXPECT_EQ(loudness(), 0);
    source->Resume();
    loudness();
    EXPECT_GT(loudness(), 0);
    source->Get<AudioListener>()->SetOn(false);
    loudness();
    EXPECT_EQ(loudness(), 0) << "nobody listens";
}

TEST_F(SoundTest, IsHeardToItsEndAndFromItsStartAgain)
{
    const Own<AudioClip> clip = Tone("song", 5);
    source->clip = clip;
    source->loop = true;
    Heard();
    source->Play();
    for (int second = 0; second < 10; ++second) {
        // Loop goes off at 8 s, which is 3 s into the second round of the 5 s clip. That round
        // ends at 10 s, so all ten measured seconds are full of sound.
        source->loop = second < 8;
        Play(1s);
        EXPECT_NEAR(Heard(), 0.5 / std::sqrt(2), 0.03) << second;
    }
    Play(100ms);
    Heard();
    Play(1s);
    EXPECT_EQ(Heard(), 0);
}

TEST_F(SoundTest, BrokenFilesAreOneLogLineAndNothing)
{
    // The length is given because the text holds zero bytes, and a plain conversion would stop at
    // the first.
    std::string wave("RIFF\x44\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\x20\0\0\0", 44);
    // 32 bytes make 16 frames of two bytes. The first 16 bytes are frames 0 to 7, so the loud pair
    // lands at 8 and 9.
    wave += std::string(16, '\0') + std::string("\xff\x7f\x01\x80", 4) + std::string(12, '\0');
    WriteFile("Audio/tick.wav", wave);
    const Ptr<AudioClip> clip = Resources::Load<AudioClip>("Audio/tick");
    ASSERT_TRUE(clip);
    EXPECT_EQ(clip->name, "tick");
    EXPECT_EQ(clip->Frames(), 16);
    EXPECT_EQ(clip->Rate(), 8000);
    EXPECT_DOUBLE_EQ(clip->Length(), 0.002);
    EXPECT_NEAR(clip->Samples()[8], 1, 1e-4);
    EXPECT_NEAR(clip->Samples()[9], -1, 1e-4);

    EXPECT_FALSE(Resources::Load<AudioClip>("Audio/missing")); // quietly
    std::string shrill = wave; // 1.87 GHz, for which a converter would take a gigabyte
    // Bytes 24 to 27 of this header hold the sample rate.
    shrill.replace(24, 4, "\x80\xdc\x75\x6f");
    // Nothing at all, a header cut short, plain noise, an absurd rate, and a playlist that must
    // not be followed to the file it names.
    for (const std::string& broken : { std::string(), wave.substr(0, 30), std::string(5000, 'x'), shrill,
             std::string("#EXTM3U\n#EXTINF:1,\nfile:///etc/passwd\n") }) {
        WriteFile("Audio/broken.mp3", broken);
        EXPECT_FALSE(Resources::Load<AudioClip>("Audio/broken"));
        EXPECT_TRUE(Logged("Audio/broken.mp3: the sound cannot be read"));
    }
}

TEST_F(SoundTest, ALongOneStartsWhenItIsDecoded)
{
    std::string wave("RIFF\x44\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\0\0\x10\0", 44);
    // 1048576 bytes are 524288 frames, which last 65.536 s at 8000 a second.
    WriteFile("Audio/music.wav", wave + std::string(1 << 20, 'x')); // of 65.5 s
    const Ptr<AudioClip> music = Resources::Load<AudioClip>("Audio/music");
    source->clip = music;
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    // Waits in real time without running a frame, so the source cannot move on before the clip is
    // ready.
    while (!music->IsReady())
        std::this_thread::sleep_for(1ms);
    Loop::RunFrame(0.5);
    EXPECT_EQ(source->Position(), 0) << "its beginning was not heard yet";
    Play(1s);
    EXPECT_NEAR(source->Position(), 1, 0.03);
    EXPECT_NEAR(music->Length(), 65.536, 0.001);

    WriteFile("Audio/broken.wav", wave.replace(24, 4, "\x80\xdc\x75\x6f") + std::string(1 << 20, 'x'));
    source->clip = Resources::Load<AudioClip>("Audio/broken");
    source->Play();
    // A long clip is decoded apart from its loading, so the log and the source are checked only
    // after some frames.
    Play(100ms);
    EXPECT_TRUE(Logged("the sound cannot be read"));
    EXPECT_FALSE(source->IsPlaying());
}

}
}

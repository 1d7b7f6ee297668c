/*
 * Builds small films whose pictures and sound reveal their own time, then plays them and compares
 * what is seen and heard with the player's position. MakeFilm encodes the number of a picture in
 * black and white squares, Shown reads it back from the texture, and Due calculates it from the
 * position. Open comes first in a check, because it sets the player that the other two read. Other
 * tests use damaged files, the real clock and a player that is destroyed while it is busy.
 */
#include "engine/video/VideoPlayer.h"

#include "../tools/packages/MediaWriter.h"
#include "Harness.h"
#include "engine/ui/Image.h"

#include <cmath>

namespace engine {
namespace {

class VideoPlayerTest : public PlayerTest {
protected:
    static constexpr int rate = 25, soundRate = 22050;

    // Each picture shows its number, as squares that are black or white. In odd seconds a tone is heard.
    std::string MakeFilm(double seconds, bool hasSound = true, int width = 162, int height = 90)
    {
        const std::string path = Folder() / Format("{0}-{1}-{2}.mp4", seconds, hasSound, width);
        packages::MediaWriter writer(path);
        if (hasSound)
            writer.AddSound(soundRate);
        writer.AddPictures(width, height, rate);
        // The tone depends on the whole second of a sample: sample 22050 starts second 1 and is
        // heard, sample 44100 starts second 2 and is silent.
        std::vector<float> tone(size_t(seconds * soundRate));
        for (size_t i = 0; i < tone.size(); ++i)
            tone[i] = i / soundRate % 2 ? float(std::sin(double(i) * 0.1)) : 0;
        if (hasSound)
            writer.Write(tone);
        Pixels picture(width, height);
        for (int number = 0; number < int(seconds * rate); ++number) {
            for (int y = 0; y < height; ++y) {
                // The leftmost square holds the lowest bit, so picture 5 (binary 101) has its
                // first and third squares white. Eight bits reach 255, enough for the longest film
                // here, 8 s or 200 pictures.
                for (int x = 0; x < width; ++x)
                    std::fill_n(picture.At(x, y), 4, uint8_t(number >> (x * bits / width) & 1 ? 255 : 0));
            }
            writer.Write(picture.data.data());
        }
        writer.Finish();
        return path;
    }

    bool Open(const std::string& path)
    {
        const Ptr<Node> screen = Show("<Node name='film'><RawImage/><VideoPlayer/><AudioListener/></Node>");
        player = screen->Get<VideoPlayer>();
        // Opening needs running frames to come to its end, so they are run until the task is done.
        // A film that could not be opened is recognised by its length of 0.
        Task<bool> opening = player->Open(path);
        while (!opening.IsDone())
            Frames();
        return player->Length() > 0;
    }

    int Shown() const
    {
        const Ptr<Texture> texture = player->Get<RawImage>()->texture;
        const Pixels pixels = texture->GetPixels();
        int number = 0;
        // Each bit is read in the middle of its square, away from edges blurred by compression: at
        // width 162, bit 0 is read at x = 10 and bit 7 at x = 151. The threshold of 127 tolerates
        // shades that are not quite black or white.
        for (int bit = 0; bit < bits; ++bit)
            number |= (pixels.At((2 * bit + 1) * pixels.width / (2 * bits), pixels.height / 2)[0] > 127) << bit;
        return number;
    }
    // The 0.01 keeps a position that rounding left just below a picture's start from counting as
    // the picture before. At 1.5 s this gives 37; at the end of a 6 s film the limit gives 149
    // instead of 150.
    int Due() const { return std::min(int(player->Position() * rate + 0.01), int(player->Length()) * rate - 1); }

    Ptr<VideoPlayer> player;

private:
    static constexpr int bits = 8;
};

TEST_F(VideoPlayerTest, PicturesAndSoundStayInStep)
{
    ASSERT_TRUE(Open(MakeFilm(6)));
    EXPECT_EQ(player->Size(), Vec2(162, 90));
    EXPECT_NEAR(player->Length(), 6, 0.05);
    EXPECT_EQ(Shown(), 0);
    Speaker::Record(true);
    const auto Watch = [this](Seconds time) { // frame by frame
        for (int i = int(time.count() * framesPerSecond); i > 0; --i) {
            Frames();
            ASSERT_EQ(Shown(), Due());
            const double second = player->Position();
            const std::vector<float> heard = Speaker::TakeRecording();
            const bool isLoud = std::any_of(heard.begin(), heard.end(), [](float sample) { return sample > 0.1; });
            // Near a whole second the recorded piece may hold both tone and silence, so loudness
            // is compared only when the position is more than 0.05 s away from one.
            if (player->IsPlaying() && std::abs(second - std::round(second)) > 0.05)
                ASSERT_EQ(isLoud, int(second) % 2 == 1) << second;
        }
    };
    const Task<> first = player->PlayTo(1.5);
    Watch(2s);
    EXPECT_TRUE(first.IsDone());
    EXPECT_EQ(player->Position(), 1.5) << "it is held to the very picture";
    player->Play();
    Watch(0.7s);
    Scenes::GoToBackground();
    // Twenty seconds pass in the background, yet the position, about 2.2 s before, must stay below
    // 2.3.
    Loop::RunFrame(20);
    Scenes::ComeToForeground();
    EXPECT_LT(player->Position(), 2.3) << "nobody looked";
    Watch(0.5s);
    framesPerSecond = 4; // and back at once
    Watch(1s);
    framesPerSecond = 60;
    player->Seek(0.3);
    Watch(0.4s);
    player->Seek(5.2);
    Watch(2s);
    EXPECT_FALSE(player->IsPlaying());
    EXPECT_EQ(player->Position(), player->Length());
    EXPECT_EQ(Shown(), 149) << "the last picture stays";
    player->Play();
    Watch(0.1s);
    player->Seek(2);
    Watch(0.2s);
    // The position is still exactly 2 after 0.2 s of frames, so the film stands still here until
    // Play is called again.
    EXPECT_EQ(player->Position(), 2);
    player->Play();
    Watch(0.5s);
}

TEST_F(VideoPlayerTest, ItPlaysWhatIsThere)
{
    ASSERT_TRUE(Open(MakeFilm(2, false)));
    player->Play();
    Play(1s);
    EXPECT_EQ(Shown(), Due()) << "without sound";
    EXPECT_NEAR(player->Length(), 2, 0.05);
    player->GetNode().Destroy();

    EXPECT_FALSE(Open(MakeFilm(0.04, false, 4800, 2400))) << "it would take too much memory";
    EXPECT_TRUE(Logged("the film cannot be played: "));

    framesPerSecond = 10;
    const Bytes film = *Files::Read(MakeFilm(4));
    const std::string path = Folder() / "broken.mp4";
    const auto Try = [&](const Bytes& content) {
        Files::Write(path, ByteView(content));
        if (Open(path)) {
            // The target of 9 s lies beyond the 4 s film, so playing has to stop by itself within
            // the 6 s that follow.
            player->PlayTo(9);
            Play(6s);
            EXPECT_FALSE(player->IsPlaying());
            const double length = player->Length();
            player->GetNode().Destroy();
            return length;
        }
        EXPECT_TRUE(Logged("broken.mp4: the film cannot be played: "));
        return 0.0;
    };
    EXPECT_EQ(Try({}), 0);
    EXPECT_EQ(Try(Bytes(5000, 'x')), 0);
    uint64_t noise = 1;
    // The rounds damage 1, 2, 4 and up to 128 bytes, then start again with 1 at other places. The
    // fixed seed repeats the same damage in each run. Place and value come from the higher bits,
    // since the low bits of such a generator repeat quickly. Whether a damaged film plays or is
    // refused does not matter, as long as it ends or is logged.
    for (int round = 0; round < 12; ++round) {
        Bytes damaged = film;
        for (int i = 0; i < 1 << (round % 8); ++i) {
            noise = noise * 6364136223846793005 + 1442695040888963407;
            damaged[(noise >> 33) % damaged.size()] = uint8_t(noise >> 25);
        }
        Try(damaged);
    }
}

// As children see it: no frame waits for a picture, and they are soon in step again.
TEST_F(VideoPlayerTest, PicturesFollowTheRealClock)
{
    ASSERT_TRUE(Open(MakeFilm(8)));
    Clock::StepByHand(false);
    for (const double place : { 0.0, 4.0, 1.0 }) {
        player->Seek(place);
        player->Play();
        EXPECT_TRUE(Wait([&] { return player->Position() > place + 0.1 && Shown() == Due(); }));
    }
}

TEST_F(VideoPlayerTest, ItMayEndAtAnyTime)
{
    const std::string path = MakeFilm(2);
    const Ptr<Node> screen = Show("<Node name='film'><RawImage/><VideoPlayer/><AudioListener/></Node>");
    screen->Get<VideoPlayer>()->Open(path);
    // The node goes while its film is still being opened; the frames after it give unfinished work
    // the chance to meet the missing player.
    screen->Destroy();
    Frames(3);
    ASSERT_TRUE(Open(path));
    player->PlayTo(1);
    Frames(3);
    player->GetNode().Destroy();
}

}
}

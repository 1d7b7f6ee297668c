#include "Harness.h"

#include "engine/host/Window.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClipRect.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

class PictureTest : public PlayerTest {
protected:
    PictureTest()
    {
        WriteFile("card.svg",
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="100"><rect width="100" height="100" rx="30" fill="#fffdf8" stroke="#f3e3c7" stroke-width="8"/></svg>)");
        WriteFile("dot.svg",
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"><circle cx="20" cy="20" r="20" fill="#45b97c"/></svg>)");
    }
    static Colour ColourAt(const Pixels& picture, int x, int y) // from the canvas's centre, y up
    {
        const uint8_t* p = picture.At(picture.width / 2 + x, picture.height / 2 - y);
        return Colour::Bytes(p[0], p[1], p[2], p[3]);
    }
    static void ExpectColour(const Pixels& picture, int x, int y, Colour expected)
    {
        const Colour seen = ColourAt(picture, x, y);
        EXPECT_NEAR(seen.r, expected.r, 0.02) << x << ", " << y;
        EXPECT_NEAR(seen.g, expected.g, 0.02) << x << ", " << y;
        EXPECT_NEAR(seen.b, expected.b, 0.02) << x << ", " << y;
    }
};

const Colour sky = Colour::Bytes(0xBF, 0xE6, 0xFB), paper = Colour::Bytes(0xFF, 0xFD, 0xF8),
             green = Colour::Bytes(0x45, 0xB9, 0x7C);

TEST_F(PictureTest, DrawsWhatTheTreeSays)
{
    Show(R"(<Node name="ui"><Canvas/><Image plain="true" colour="#BFE6FB"/>
        <Node name="card" size="400, 300"><Image sprite="card" kind="Sliced"/>
            <Node name="clip" size="100, 100" position="-100, 0" rotation="0, 0, 45"><ClipRect/>
                <Node name="dot" size="300, 300"><Image sprite="dot"/></Node></Node>
            <Node name="faded" size="80, 80" position="100, 0"><AlphaGroup alpha="0.5"/><Image plain="true" colour="#000000"/></Node>
        </Node>
        <Node name="top" size="50, 50" position="0, 100"><Image plain="true" colour="#FF0000"/><Canvas overrideSorting="true" layer="UITopLayer"/></Node>
        <Node name="cover" size="200, 60" position="0, 100"><Image plain="true" colour="#0000FF"/></Node>
    </Node>)");
    const Pixels picture = Picture("tree");
    ASSERT_TRUE(picture);
    ExpectColour(picture, -900, 500, sky);
    ExpectColour(picture, -199, 149, sky); // a round corner that kept its size
    ExpectColour(picture, 0, 0, paper);
    ExpectColour(picture, -100, 60, green); // the turned clip's corner
    ExpectColour(picture, -150, 45, paper); // outside it
    ExpectColour(picture, 100, 0, paper * 0.5f);
    ExpectColour(picture, 0, 100, { 1, 0, 0 }); // its layer is in front of what follows it
    ExpectColour(picture, 60, 100, { 0, 0, 1 });

    EXPECT_EQ(Canvas::At({ 0, 100 }), At("ui/top").Get<Image>());
    EXPECT_EQ(Canvas::At({ -100, 60 }), At("ui/card/clip/dot").Get<Image>());
    EXPECT_EQ(Canvas::At({ -150, 45 }), At("ui/card").Get<Image>());
    EXPECT_EQ(Canvas::At({ 900, 500 }), At("ui").Get<Image>());
}

TEST_F(PictureTest, AButtonThatCannotBePressedLooksSo)
{
    WriteFile("wait.svg",
        R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"><circle cx="20" cy="20" r="20" fill="#a9bccf"/></svg>)");
    Show(R"(<Node name="ui"><Canvas/><Image plain="true"/>
        <Node name="button" size="200, 200"><Button/><Image plain="true" colour="#45B97C" waitingColour="#BFE6FB"/>
            <Node name="sign" size="100, 100"><Image sprite="dot" waitingSprite="wait"/></Node></Node></Node>)");
    const Ptr<Button> button = At("ui/button").Get<Button>();
    const Colour sign = Colour::Bytes(0xA9, 0xBC, 0xCF);
    const auto expect = [&](Colour ground, Colour inner) {
        const Pixels picture = Picture("waiting");
        ExpectColour(picture, 90, 90, ground);
        ExpectColour(picture, 0, 0, inner);
    };
    button->interactable = false;
    Frames(2);
    expect(sky, sign); // from the start
    button->interactable = true;
    Play(0.08s);
    EXPECT_GT(button->Waiting(), 0);
    EXPECT_LT(button->Waiting(), 1);
    Play(0.1s);
    expect(green, green);

    const Ptr<AlphaGroup> veil = At("ui/button").Add<AlphaGroup>();
    for (const bool isSeen : { false, true }) {
        veil->alpha = isSeen;
        veil->interactable = isSeen;
        Frames();
        EXPECT_EQ(button->Waiting(), !isSeen) << "how it turned is for those who see it";
    }
}

TEST_F(PictureTest, DashesComeOutEven)
{
    Show(R"(<Node name="ui"><Canvas/><Image plain="true" colour="#BFE6FB"/>
        <Node name="card" position="-400, 0" size="400, 452"><DashedFrame/></Node>
        <Node name="blank" size="217, 132"><DashedFrame/></Node>
        <Node name="turned" position="400, 0" size="333, 200" rotation="0, 0, 10" scale="1.3, 1.3, 1"><DashedFrame/></Node></Node>)");
    const Colour dash = Colour::Bytes(0x9F, 0xC0, 0xD6), ground = Mix(sky, Colour(), 0.45f);
    const Pixels picture = Picture("dashes");
    for (const auto& [middle, half] : { std::pair(Vec2(-400, 0), Vec2(200, 226)), { Vec2(), Vec2(108, 66) } }) {
        // One in the middle of each side, the ground inside, and nothing where the corners are cut off.
        for (Vec2 side : { Vec2(half.x - 4, 0), Vec2(4 - half.x, 0), Vec2(0, half.y - 4), Vec2(0, 4 - half.y) })
            ExpectColour(picture, int(middle.x + side.x), int(middle.y + side.y), dash);
        ExpectColour(picture, int(middle.x), int(middle.y), ground);
        ExpectColour(picture, int(middle.x + half.x) - 4, int(middle.y + half.y) - 4, sky);
    }
}

TEST_F(PictureTest, TheCanvasIsNeverSmallerThanTheReference)
{
    Show(
        R"(<Node name="ui"><Canvas/><Node name="corner" anchors="top right" position="-10, -10" size="10, 10"/></Node>)");
    for (const auto& [screen, canvas] : { std::pair(Vec2(1920, 1080), Vec2(1920, 1080)),
             { Vec2(1024, 768), Vec2(1920, 1440) }, { Vec2(2400, 1080), Vec2(2400, 1080) } }) {
        Screen::SetSize(screen);
        EXPECT_EQ(At("ui").Size(), canvas);
        EXPECT_EQ(At("ui/corner").RootPosition(), Vec3(canvas / 2 - Vec2(10, 10)));
        EXPECT_NEAR((Screen::ToCanvas(Screen::FromCanvas({ 300, 200 })) - Vec2(300, 200)).Length(), 0, 1e-3);
    }

    // A screen that begins as a root and finds its place later.
    const Ptr<Node> screen = Show(R"(<Node name="screen" anchors="fill" size="-20, -20"><Canvas/></Node>)");
    EXPECT_EQ(screen->Size(), Screen::CanvasSize());
    const Ptr<Node> copy = screen->Clone(&At("ui"));
    screen->SetParent(&At("ui"));
    for (const Ptr<Node>& one : { screen, copy })
        EXPECT_EQ(one->Size(), Screen::CanvasSize() - Vec2(20, 20));
    screen->SetParent(nullptr);
    EXPECT_EQ(screen->Size(), Screen::CanvasSize());
}

TEST_F(PictureTest, BrokenPicturesAreOneLogLine)
{
    WriteFile("cut.png", "\x89PNG\r\n\x1a\n....");
    WriteFile(
        "huge.png", std::string("\x89PNG\r\n\x1a\n\0\0\0\rIHDR\x7f\xff\xff\xff\x7f\xff\xff\xff\x08\x06\0\0\0", 29));
    Show(R"(<Node name="ui"><Canvas/><Image sprite="cut"/><Image sprite="huge"/><Image sprite="gone"/></Node>)");
    EXPECT_TRUE(Logged("cut.png: "));
    EXPECT_TRUE(Logged("huge.png: the picture is too large"));
    EXPECT_TRUE(Logged("test.xml:1: \"gone\" does not exist"));
    Picture();
    EXPECT_FALSE(Logged(""));
}

TEST_F(PictureTest, OfAVectorPictureOnlyWhatIsPaintedCanBeTaken)
{
    for (const char* size : { R"(viewBox="0 0 1000 1000")", R"(width="600" height="600")",
             R"(width="200" height="200" viewBox="0 0 1000 1000")", "" }) {
        const Pixels pixels = DrawPaintedSvg(
            Format(
                R"(<svg xmlns="http://www.w3.org/2000/svg" {0}><rect x="300" y="400" width="200" height="100" fill="#45b97c"/></svg>)",
                size),
            1024, "stroke");
        ASSERT_EQ(pixels.width, 1024) << size;
        ASSERT_EQ(pixels.height, 512) << size;
        EXPECT_EQ(pixels.At(2, 2)[3], 255) << size;
        EXPECT_EQ(pixels.At(1021, 509)[3], 255) << size;
    }
    EXPECT_FALSE(DrawPaintedSvg(R"(<svg xmlns="http://www.w3.org/2000/svg"/>)", 1024, "nothing"));
    EXPECT_TRUE(Logged("nothing: the vector picture has no usable size"));
}

}
}

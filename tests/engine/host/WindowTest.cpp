#include "Harness.h"

#include "engine/graphics/Arrival.h"
#include "engine/host/Window.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <SDL.h>

namespace engine {
namespace {

class WindowTest : public PlayerTest {
protected:
    WindowTest()
    {
        Window::Open("test", false);
        Card::drawsFrames = true;
    }
    ~WindowTest() override { Card::drawsFrames = false; }

    static Pixels Plain(uint8_t shade)
    {
        Pixels pixels(4, 4);
        std::fill(pixels.data.begin(), pixels.data.end(), shade);
        return pixels;
    }
    bool IsDrawn() // the next frame
    {
        Frames();
        return Window::DrawCalls();
    }
};

TEST_F(WindowTest, DrawsWhatIsNewAndNothingElse)
{
    Own<Texture> texture = Make<Texture>(Plain(100));
    Show(R"(<Node name="ui"><Canvas camera="eye"/><Node name="eye"><Camera/></Node>
        <Node name="picture" size="100, 100" position="0, 0, 50"><RawImage/><AlphaGroup/></Node>
        <Node name="label" size="500, 100"><Text text="cat"/></Node></Node>)");
    Node& picture = At("ui/picture");
    const Ptr<RawImage> image = picture.Get<RawImage>();
    image->texture = texture;
    const std::pair<const char*, std::function<void()>> changes[] {
        { "place", [&] { picture.SetLocalPosition({ 1, 0, 50 }); } },
        { "colour", [&] { image->colour = { 1, 0, 0 }; } },
        { "alpha", [&] { picture.Get<AlphaGroup>()->alpha = 0.5f; } },
        { "a part of the texture", [&] { texture->SetPart(1, 1, Pixels(1, 1)); } },
        { "the whole texture", [&] { texture->SetPixels(Plain(200)); } },
        { "its size", [&] { texture->SetPixels(Pixels(8, 8)); } },
        { "another texture, maybe in the memory of the old one",
            [&] {
                texture.Reset();
                Object::FreeDead();
                texture = Make<Texture>(Plain(50));
                image->texture = texture;
            } },
        { "text", [&] { At("ui/label").Get<Text>()->SetText("dog"); } },
        { "the eye", [&] { At("ui/eye").SetLocalPosition({ 0, 0, -1000 }); } },
        { "the screen", [&] { Screen::SetSize({ 1440, 1080 }); } },
        { "the window, which something has covered",
            [] {
                SDL_Event event { .type = SDL_WINDOWEVENT };
                event.window.event = SDL_WINDOWEVENT_EXPOSED;
                SDL_PushEvent(&event);
            } },
        { "less than before", [&] { picture.SetShown(false); } },
    };
    for (const auto& [name, change] : changes) {
        for (int i = 0; IsDrawn(); ++i)
            ASSERT_LT(i, 5) << "before " << name;
        change();
        EXPECT_TRUE(IsDrawn()) << name;
    }
}

TEST_F(WindowTest, ANewScreenCanWaitForItsPicturesAndTexts)
{
    Show(
        R"(<Node name="ui"><Canvas/><AlphaGroup alpha="0"/><Node name="label" size="500, 100"><Text text="cat"/></Node></Node>)");
    WriteFile("large.png", AsText(EncodePng(Pixels(1200, 1000))));
    Resources::Load<Texture>("large");
    const size_t before = Card::Textures();
    const Task<> arrival = PicturesArrive();
    EXPECT_FALSE(arrival.IsDone());
    Frames(2);
    EXPECT_TRUE(arrival.IsDone()) << "the clock stands while they are decoded";
    EXPECT_EQ(Card::Textures(), before + 1);

    const size_t shaped = TextLayout::Count();
    At("ui/label").Get<Text>()->SetText("dog");
    const Task<> next = PicturesArrive();
    Frames();
    EXPECT_TRUE(next.IsDone());
    EXPECT_GT(TextLayout::Count(), shaped) << "while nobody sees it";
}

TEST_F(WindowTest, APictureWithoutMemoryHoldsUpNoOther)
{
    const Own<Texture> tooLarge = Texture::MakeLater(300, 300, []() -> Pixels { throw std::bad_alloc(); });
    const Own<Texture> next = Texture::MakeLater(300, 300, [] { return Pixels(300, 300); });
    const size_t before = Card::Textures();
    PicturesArrive();
    Frames(5);
    EXPECT_TRUE(Logged("bad_alloc"));
    EXPECT_EQ(Card::Textures(), before + 1);
}

TEST_F(WindowTest, WhatIsHiddenIsNotDrawnAndNeverShinesThrough)
{
    Show(R"(<Node name="ui"><Canvas/><Node name="screen" anchors="fill"><AlphaGroup/>
        <Node name="picture" size="100, 100"><RawImage/></Node>
        <Node name="cover" anchors="fill"><Image plain="true" colour="#FF0000"/></Node></Node></Node>)");
    const Own<Texture> white = Make<Texture>(Plain(255));
    At("ui/screen/picture").Get<RawImage>()->texture = white;
    const Ptr<Image> cover = At("ui/screen/cover").Get<Image>();
    const auto seen = [this] {
        Frames();
        return std::pair(Window::DrawCalls(), Window::Capture({ 960, 540, 1, 1 }).data);
    };
    EXPECT_EQ(seen(), std::pair(size_t(1), Bytes { 255, 0, 0, 255 }));
    At("ui/screen").Get<AlphaGroup>()->alpha = 0.5f;
    EXPECT_EQ(seen(), std::pair(size_t(1), Bytes { 128, 0, 0, 255 }));
    cover->colour.a = 0.5f;
    EXPECT_EQ(seen().first, 2);
    cover->colour.a = 1;
    At("ui/screen/cover").SetLocalPosition({ 1, 0 });
    EXPECT_EQ(seen().first, 2);

    At("ui/screen/cover").SetLocalPosition({});
    const Ptr<Node> eye = At("ui").AddChild("eye");
    eye->SetLocalPosition({ 0, 0, -900 });
    At("ui").Get<Canvas>()->camera = eye->Add<Camera>();
    EXPECT_EQ(seen().first, 1);

    Node& other = At("ui/screen/picture");
    other.SetParent(&At("ui"));
    other.MoveToBack();
    other.Add<AlphaGroup>()->alpha = 0.5f;
    EXPECT_EQ(seen().first, 2) << "another screen that has faded as much";
}

TEST_F(WindowTest, CanBeReadWhileItRests)
{
    Show(R"(<Node name="ui"><Canvas/><Image plain="true" colour="#FF0000"/></Node>)");
    Frames(5);
    EXPECT_FALSE(Window::DrawCalls());
    EXPECT_EQ(Window::Capture({ 10, 10, 1, 1 }).data, (Bytes { 255, 0, 0, 255 }));
}

}
}

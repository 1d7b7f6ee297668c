#include "Harness.h"

#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ClipRect.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"

namespace engine {
namespace {

std::string heard;

struct Card : Component, TakesDrags, TakesPresses {
    HAS_FIELDS
    bool hidesWhenDropped = false;
    void OnPointerDown(const PointerEvent&) override { heard += "down "; }
    void OnPointerUp(const PointerEvent&) override { heard += "up "; }
    void OnBeginDrag(const PointerEvent&) override { heard += "begin "; }
    void OnDrag(const PointerEvent& event) override
    {
        GetNode().SetLocalPosition(event.On(*GetNode().Parent()));
        if (hidesWhenDropped && GetNode().LocalPosition().x > 0)
            GetNode().Destroy();
    }
    void OnEndDrag(const PointerEvent&) override { heard += "end "; }
    void OnClick() { heard += "click "; }
};
FIELDS(Card, Component, hidesWhenDropped, &Card::OnClick)

struct Star : Component, TakesHovering {
    HAS_FIELDS
    void OnPointerEnter(const PointerEvent&) override { heard += "enter "; }
    void OnPointerExit(const PointerEvent&) override { heard += "exit "; }
};
FIELDS(Star, Component)

class TouchTest : public PlayerTest {
protected:
    TouchTest()
    {
        heard.clear();
        Show(R"(<Node name="ui"><Canvas/><Image plain="true"/>
            <Node name="button" size="200, 100" position="-300, 0"><Image plain="true"/><Card/><Button click="OnClick" face="button/face"/>
                <Node name="face" size="180, 90"><Image plain="true"/></Node></Node>
            <Node name="card" size="100, 100" position="-100, 0"><Image plain="true"/><Card/></Node>
            <Node name="cover" size="100, 100" position="-100, 0"><Image plain="true" catchesTaps="false"/></Node>
        </Node>)");
    }
    std::string Heard() { return std::exchange(heard, {}); }
};

TEST_F(TouchTest, TapsGoToTheNearestHandler)
{
    Tap("ui/button/face"); // the label lets it pass up
    EXPECT_EQ(Heard(), "down up click ");
    Tap("ui/cover"); // catches nothing, so the card below it does
    EXPECT_EQ(Heard(), "down up ");

    const Ptr<Button> button = At("ui/button").Get<Button>();
    button->interactable = false;
    Tap("ui/button");
    EXPECT_EQ(Heard(), "down up ");
    button->interactable = true;
    At("ui").Add<AlphaGroup>()->interactable = false;
    Tap("ui/button");
    EXPECT_EQ(Heard(), "down up ");
    At("ui").Get<AlphaGroup>()->interactable = true;
    button->Click();
    EXPECT_EQ(Heard(), "click ");

    // Shorter than a frame, and the face still sinks and comes back.
    Pointer::Press(PixelOf(At("ui/button")));
    Pointer::Release(PixelOf(At("ui/button")));
    Frames();
    EXPECT_TRUE(Pointer::WentDown());
    EXPECT_EQ(Heard(), "down up click ");
    Play(50ms);
    EXPECT_LT(At("ui/button/face").LocalPosition().y, -3);
    Play(200ms);
    EXPECT_EQ(At("ui/button/face").LocalPosition().y, 0);
}

TEST_F(TouchTest, ADragIsNoClick)
{
    Drag(At("ui/card"), { 500, 200 });
    EXPECT_EQ(Heard(), "down begin up end ");
    EXPECT_NEAR((At("ui/card").LocalPosition() - Vec3(400, 200)).Length(), 0, 0.1);
    Drag(At("ui/button/face"), { 30, 0 }); // the button moves with the finger, yet this was no tap
    EXPECT_EQ(Heard(), "down begin up end ");

    const Vec2 card = PixelOf(At("ui/card"));
    Pointer::Press(card);
    Pointer::Move(card - Vec2(50, 0));
    Pointer::Turn(card - Vec2(50, 0), { 0, 60 }); // the hand has touched the wheel: the card stays in it
    Frames();
    EXPECT_EQ(Heard(), "down begin ");
    Pointer::Release(card);
    Frames();
    EXPECT_EQ(Heard(), "up end ");

    At("ui/card").SetLocalPosition({ -400, -300 });
    At("ui/card").Get<Card>()->hidesWhenDropped = true;
    Drag(At("ui/card"), { 800, 0 }); // gone in the middle: the rest of the gesture is dropped
    EXPECT_EQ(Heard(), "down begin ");
}

TEST_F(TouchTest, AnInterruptedGestureIsOver)
{
    const Vec2 card = PixelOf(At("ui/card")), button = PixelOf(At("ui/button"));
    Pointer::Press(card);
    Frames();
    At("ui/card").SetShown(false);
    Frames();
    At("ui/card").SetShown(true); // as another card by now
    Pointer::Move(card + Vec2(100, 0));
    Pointer::Release(card + Vec2(100, 0));
    Frames();
    EXPECT_EQ(Heard(), "down ");

    Pointer::Press(button);
    Frames();
    Pointer::LetGo(); // a call comes in: that answers no question
    Frames();
    EXPECT_EQ(Heard(), "down up ");
    Pointer::Press(button);
    Pointer::LetGo(); // before anybody has seen the finger
    Frames(2);
    EXPECT_EQ(Heard(), "");
    EXPECT_EQ(Pointer::Fingers(), 0u);
}

TEST_F(TouchTest, EachFingerEntersAndLeaves)
{
    At("ui/card").Add<Star>();
    const Vec2 card = PixelOf(At("ui/card")), button = PixelOf(At("ui/button"));
    const Vec2 beside = button + Vec2(-90, 0); // nearer, they would be one flat finger
    Pointer::Press(beside, 0);
    Pointer::Press(button + Vec2(90, 0), 1);
    Frames();
    Heard();
    Pointer::Move(card, 1); // also while it is pressed
    Pointer::Move(beside + Vec2(1, 0), 0);
    Frames();
    EXPECT_EQ(Heard(), "enter begin ");
    Pointer::Release(card, 1);
    Frames();
    EXPECT_EQ(Heard(), "up end exit ");
}

TEST_F(TouchTest, WhatIsSqueezedToNothingCatchesNoTaps)
{
    At("ui/cover").Get<Image>()->catchesTaps = true;
    At("ui/cover").SetScale(0);
    Tap("ui/button/face");
    EXPECT_EQ(Heard(), "down up click ");
    At("ui/cover").SetScale({ 1, 1, 0 }); // flat, as everything is here
    Tap("ui/button/face");
    EXPECT_EQ(Heard(), "down up click ");
    EXPECT_EQ(Pointer::Under(PixelOf(At("ui/cover"))), &At("ui/cover"));
}

TEST_F(TouchTest, ACopyOfAPressedButtonIsNotPressed)
{
    Pointer::Press(PixelOf(At("ui/button")));
    Play(200ms);
    const Ptr<Node> copy = At("ui/button").Clone(&At("ui"));
    EXPECT_LT(At("ui/button/face").LocalPosition().y, -7);
    EXPECT_EQ(copy->Find("face")->LocalPosition().y, 0);
}

TEST_F(TouchTest, SeveralFingersHaveTheirOwnGestures)
{
    const Vec2 card = PixelOf(At("ui/card")), button = PixelOf(At("ui/button"));
    Pointer::Press(card, 0);
    Pointer::Press(button, 1);
    Frames();
    EXPECT_EQ(Pointer::Fingers(), 2u);
    Pointer::Release(button, 1);
    Pointer::Release(card, 0);
    Frames();
    EXPECT_EQ(Heard(), "down down up click up ");
    Pointer::Press({ 5, 5 }, 0); // a thumb that holds the tablet, and slides
    Pointer::Move({ 5, 90 }, 0);
    Pointer::Press(button, 1);
    Pointer::Release(button, 1);
    Frames();
    EXPECT_EQ(Heard(), "down up click ");
}

TEST_F(TouchTest, OfTwoFingersThatTapTogetherOneCounts)
{
    int taps = 0;
    const Ptr<Button> button = At("ui/button").Get<Button>();
    button->click.Add(On(button.Get(), [&taps] { ++taps; }));
    const Vec2 places[] { PixelOf(At("ui/button")), PixelOf(At("ui/button")) + Vec2(20, 0) };
    for (const auto& [first, last] : { std::pair(0, 1), { 1, 0 } }) {
        for (const int finger : { 0, 1 })
            Pointer::Press(places[finger], finger, 0, true);
        Frames();
        for (const int finger : { first, last })
            Pointer::Release(places[finger], finger, true);
        Play(1s);
    }
    EXPECT_EQ(taps, 2);
    Pointer::Press(places[0], 0, 0, true);
    Pointer::Press(places[1], 1, 0, true);
    for (int tap = 0; tap < 2; ++tap) { // the second finger stays, and is in nobody's way
        Pointer::Release(places[0], 0, true);
        Pointer::Press(places[0], 0, 0, true);
        Frames();
    }
    EXPECT_EQ(taps, 4);
}

// Else they would hit what comes next on the screen.
TEST_F(TouchTest, TapsDoNotPileUpWhenFramesAreSlow)
{
    const Vec2 place = PixelOf(At("ui/button"));
    for (int tap = 0; tap < 10; ++tap) {
        Pointer::Press(place);
        Pointer::Release(place);
    }
    Frames(2);
    EXPECT_EQ(Heard().size(), 10 * std::string_view("down up click ").size());
}

TEST_F(TouchTest, ListsScrollAndSlidersSlide)
{
    Show(R"(<Node name="view" size="1920, 1080"><Canvas/>
        <Node name="list" size="300, 200"><Image plain="true"/><ClipRect/><ScrollView content="list/content" bar="list/bar" handle="list/bar/handle"/>
            <Node name="content" anchors="top" pivot="0.5, 1" size="300, 700"/>
            <Node name="bar" anchors="1, 0, 1, 1" size="10, 0"><Node name="handle"/></Node></Node>
        <Node name="slider" size="200, 40" position="0, -300"><Image plain="true"/><Slider handle="slider/handle"/><Node name="handle" size="40, 40"/></Node>
    </Node>)");
    const Ptr<ScrollView> list = At("view/list").Get<ScrollView>();
    Frames();
    EXPECT_TRUE(list->IsBarShown());
    EXPECT_EQ(list->Position().y, 0);
    Drag(At("view/list"), { 0, 80 });
    EXPECT_GT(list->Position().y, 0.1f);
    Play(3s);
    const float rest = list->Position().y;
    EXPECT_GT(rest, 0.2f); // it glided on
    Drag(At("view/list"), { 0, -500 });
    Play(2s); // pulled beyond the end, it came back
    EXPECT_NEAR(list->Position().y, 0, 1e-3);
    const Vec2 high = PixelOf(At("view/list")) + Vec2(100, 60), low = high - Vec2(200, 120);
    Pointer::Press(low, 0);
    Pointer::Press(high, 1);
    for (const int by : { 30, 40 }) { // of two fingers, the last one scrolls: the other may only hold the tablet
        Pointer::Move(low + Vec2(0, float(2 * by)), 0);
        Pointer::Move(high + Vec2(0, float(by)), 1);
        Frames();
    }
    EXPECT_NEAR(At("view/list/content").LocalPosition().y, 110, 1e-2);
    Pointer::Release(low, 0);
    Pointer::Release(high, 1);
    Frames();
    list->ScrollTo({});

    int taps = 0;
    At("view/list/content").Add<Image>();
    const Ptr<Button> button = At("view/list/content").Add<Button>();
    button->click.Add(On(button.Get(), [&taps] { ++taps; }));
    Drag(At("view/list"), { 0, 20 }); // the finger has slipped
    EXPECT_EQ(taps, 1);
    Drag(At("view/list"), { 0, 50 });
    EXPECT_EQ(taps, 1);
    list->ScrollTo({ 0, 1 });
    EXPECT_NEAR(list->Position().y, 1, 1e-3);
    EXPECT_NEAR(At("view/list/content").LocalPosition().y, 600, 1e-2);
    At("view/list/content").SetHeight(100);
    Frames(2);
    EXPECT_FALSE(list->IsBarShown());
    Play(1s);
    Drag(At("view/list/content"), { 50, 0 }); // there is nothing to scroll
    EXPECT_EQ(taps, 2);

    Drag(PixelOf(At("view/slider")), PixelOf(At("view/slider")) + Vec2(50, 0));
    EXPECT_NEAR(At("view/slider").Get<Slider>()->Value(), 0.75, 1e-3);
    EXPECT_NEAR(At("view/slider/handle").LocalPosition().x, 50, 1e-2);
}

}
}

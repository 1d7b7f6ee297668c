#include "engine/motion/TouchBox.h"
#include "Harness.h"

using namespace engine;

struct TouchBoxTest : PlayerTest {
    void Listen(Node& node)
    {
        node.Get<TouchBox>()->touched.Add(
            On(&node, [this](Ptr<TouchBox> other) { touched.push_back(other->GetNode().Name()); }));
    }

    std::vector<std::string> touched;
};

TEST_F(TouchBoxTest, NothingIsMissedOrToldTwice)
{
    // Thirty things on a road that comes towards a car: at a crawl, and so fast that it leaps over several at once.
    for (float stride : { 20.f, 100.f, 400.f, 2500.f }) {
        const Ptr<Node> scene = Show(R"(<Node name="Scene"><Node name="Car"><TouchBox size="200, 100000, 150"/></Node>
            <Node name="Road"/></Node>)");
        const Ptr<Node> road = scene->Find("Road");
        std::vector<std::string> expected;
        for (int i = 0; i < 30; ++i) {
            const Ptr<Node> thing = road->AddChild(std::to_string(i));
            // Every third one lies on the next lane.
            thing->SetLocalPosition({ i % 3 == 2 ? 400.f : 30.f, 50, 300 + 300.f * i });
            thing->Add<TouchBox>()->size = { 80, 80, 10 };
            if (i % 3 != 2)
                expected.push_back(thing->Name());
        }
        Listen(*scene->Find("Car"));
        for (float gone = 0; gone < 12000; gone += stride) {
            Play(Seconds(Loop::stepTime));
            road->SetLocalPosition({ 0, 0, -gone });
        }
        Play(100ms);
        std::ranges::sort(touched, {}, [](const std::string& name) { return std::stoi(name); });
        EXPECT_EQ(touched, expected) << stride;
        touched.clear();
        scene->Destroy();
    }
}

TEST_F(TouchBoxTest, WhatWasHiddenIsMetAnew)
{
    const Ptr<Node> scene = Show(R"(<Node name="Scene"><Node name="Car"><TouchBox/></Node>
        <Node name="Star"><TouchBox/></Node><Node name="Far" position="0, 0, 900"><TouchBox/></Node></Node>)");
    Listen(*scene->Find("Car"));
    const Ptr<Node> star = scene->Find("Star"), far = scene->Find("Far");
    Play(200ms);
    EXPECT_EQ(touched.size(), 1u);
    star->SetShown(false);
    star->SetShown(true);
    Play(200ms);
    EXPECT_EQ(touched.size(), 2u);

    // Laid elsewhere, it has no way behind it that could lead through the car.
    far->SetShown(false);
    far->SetLocalPosition({ 0, 0, -900 });
    far->SetShown(true);
    Play(200ms);
    EXPECT_EQ(touched.size(), 2u);

    // A listener may take away whatever it likes.
    scene->Find("Car")->Get<TouchBox>()->touched.Add(On(scene.Get(), [&](Ptr<TouchBox>) { scene->Destroy(); }));
    far->SetLocalPosition({});
    star->SetShown(false);
    star->SetShown(true);
    Play(200ms);
    EXPECT_FALSE(scene);
    EXPECT_EQ(touched.size(), 3u);
}

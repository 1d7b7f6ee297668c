#include "Harness.h"

#include "engine/core/Random.h"
#include "engine/motion/Body.h"

namespace engine {
namespace {

class BodyTest : public PlayerTest {
protected:
    BodyTest()
    {
        Show(R"(<Node name="ui"><Canvas/><Node name="field" size="1600, 900">
            <Node name="a" size="100, 100" position="-600, 0"><Body drag="10"/></Node>
            <Node name="b" size="100, 100" position="0, 0"><Body drag="10"/></Node></Node></Node>)");
        for (const char* name : { "a", "b" }) {
            Body(name)->touched.Add(On(Body(name).Get(),
                [this, name](const Ptr<engine::Body>& other) { heard += name + other->GetNode().Name() + " "; }));
        }
        Frames(2);
    }
    Ptr<engine::Body> Body(const std::string& name) { return At("ui/field/" + name).Get<engine::Body>(); }
    float X(const std::string& name) { return At("ui/field/" + name).LocalPosition().x; }

    std::string heard;
};

TEST_F(BodyTest, SlidesAsFarAtAnyRate)
{
    for (const int rate : { 25, 60, 144 }) {
        framesPerSecond = rate;
        At("ui/field/a").SetLocalPosition({ -600, 300 });
        Frames(2);
        Body("a")->Push({ 2000, 0 });
        Play(2s);
        EXPECT_NEAR(X("a"), -200, 1) << rate;
        EXPECT_EQ(Body("a")->Speed().Length() < 0.01f, true);
    }
    EXPECT_EQ(heard, "");
}

TEST_F(BodyTest, BumpsIntoOthersAndStaysInItsRoom)
{
    Body("a")->Push({ 6000, 0 });
    Play(2s);
    EXPECT_EQ(heard, "ab ba ") << "one contact, heard by both";
    EXPECT_GT(X("b"), 50);
    EXPECT_LT(X("a"), X("b") - 99);
    for (int i = 0; i < 60; ++i) {
        for (const char* name : { "a", "b" })
            Body(name)->Push({ float(RandomNumber(-9000, 9000)), float(RandomNumber(-9000, 9000)) });
        Play(0.2s);
        for (const char* name : { "a", "b" }) {
            const Vec3 place = At(std::string("ui/field/") + name).LocalPosition();
            EXPECT_TRUE(std::abs(place.x) <= 751 && std::abs(place.y) <= 401) << PrintValue(place);
        }
    }
    Play(5s);
    At("ui/field").SetSize({ 300, 100 });
    Play(0.1s);
    for (const char* name : { "a", "b" })
        EXPECT_LE(std::abs(X(name)), 101) << "also when the room shrinks around it";
}

// A listener may take away either of the two.
TEST_F(BodyTest, WhoIsTouchedMayGo)
{
    Body("a")->touched.Add(On(this->Body("a").Get(), [this](const Ptr<engine::Body>& other) {
        other->GetNode().Destroy();
        Body("a")->SetOn(false);
    }));
    Body("a")->Push({ 6000, 0 });
    Play(1s);
    EXPECT_EQ(heard, "ab ");
    EXPECT_EQ(At("ui/field").Children().size(), 1u);
}

TEST_F(BodyTest, HearsNothingOnceItIsHidden)
{
    Body("a")->touched.Add(On(Body("a").Get(), [this](const Ptr<engine::Body>&) { At("ui/field/b").SetShown(false); }));
    Body("a")->Push({ 6000, 0 });
    Play(1s);
    EXPECT_EQ(heard, "ab ");
}

TEST_F(BodyTest, WaitsForAPlaceThatIsANumber)
{
    At("ui/field/b").SetLocalPosition({ NAN, 0 });
    Frames(2);
    At("ui/field").AddChild("c")->Add<engine::Body>()->GetNode().SetLocalPosition({ 0, INFINITY });
    Body("a")->Push({ 6000, 0 });
    Play(1s);
    EXPECT_EQ(heard, "");
    EXPECT_GT(X("a"), 0);
    At("ui/field/b").SetLocalPosition({ 700, 0 });
    Body("a")->Push({ 6000, 0 });
    Play(1s);
    EXPECT_EQ(heard, "ab ba ");
}

}
}

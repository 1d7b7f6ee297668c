#include "Harness.h"

#include "engine/motion/Figure.h"
#include "engine/ui/Canvas.h"

namespace engine {
namespace {

class FigureTest : public PlayerTest {
protected:
    FigureTest()
    {
        WriteFile("dot.svg",
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="40"><circle cx="20" cy="20" r="20" fill="#45b97c"/></svg>)");
        WriteFile("bear.figure.json", R"json({
            "bones": [{ "name": "body", "y": 100 }, { "name": "arm", "parent": "body", "x": 50 },
                { "name": "cup", "parent": "arm", "x": 30, "upright": true }],
            "slots": [{ "name": "belly", "bone": "body", "picture": "dot", "width": 100, "height": 100 },
                { "name": "paw", "bone": "arm", "picture": "dot", "x": 30 }],
            "animations": {
                "wave": { "length": 1, "bones": { "arm": { "rotation": "(0, 0), (1, 90)" } },
                    "events": [{ "time": 0.5, "name": "high" }] },
                "buzz": { "length": 1e-20 },
                "nod": { "length": 0.3, "bones": { "body": { "y": "(0, 0), (0.15, -10), (0.3, 0)" } } } } })json");
        Show(R"(<Node name="ui"><Canvas/><Node name="bear"><Figure data="bear"/>
            <Node name="hat" size="20, 20"><BoneFollower bone="arm"/></Node></Node></Node>)");
        bear = At("ui/bear").Get<Figure>();
        bear->completed.Add(On(bear.Get(), [this](const Shared<FigureEntry>& entry) { said += entry->name + " "; }));
        bear->happened.Add(On(bear.Get(), [this](const std::string& name) { said += name + "! "; }));
    }
    Ptr<Figure> bear;
    std::string said;
    std::string Said() { return std::exchange(said, {}); }
};

TEST_F(FigureTest, PlaysQueuesAndLoops)
{
    bear->Play("wave", false);
    bear->Queue("nod", true);
    Play(0.9s);
    EXPECT_EQ(Said(), "high! ");
    Play(0.75s);
    EXPECT_EQ(Said(), "wave nod nod ");
    bear->Play("nod", false);
    bear->Play("wave", false); // the replaced one never completes
    Play(2s);
    EXPECT_EQ(Said(), "high! wave ");
    EXPECT_EQ(bear->Current()->name, "wave"); // it holds its last pose
    EXPECT_NEAR((At("ui/bear/hat").LocalPosition() - Vec3(50, 100)).Length(), 0, 0.01);
    EXPECT_NEAR(At("ui/bear/hat").Rotation().z, 90, 0.01);
    EXPECT_NEAR((bear->BonePlace("cup").origin - Vec3(50, 130)).Length(), 0, 0.01);
    EXPECT_NEAR(bear->BonePlace("cup").Rotation().z, 0, 0.01);

    bear->Play("buzz", true);
    Frames(); // which comes to its end all the same
    Said();
    bear->PlayNothing();
    bear->Play("nod", false);
    Frames();
    EXPECT_EQ(Said(), "");
    bear->timeScale = 0;
    Play(1s);
    EXPECT_EQ(Said(), "");
    bear->timeScale = 1;
    bear->completed.Add(On(bear.Get(), [this](const auto&) { bear->GetNode().Destroy(); }));
    Play(1s);
    EXPECT_EQ(Said(), "nod ");
    EXPECT_FALSE(bear);
}

TEST_F(FigureTest, AnUnknownAnimationIsALogLineAndCompletes)
{
    bear->Play("dance", true);
    Frames();
    EXPECT_TRUE(Logged("bear: no animation \"dance\""));
    EXPECT_EQ(Said(), "dance ");
    EXPECT_EQ(bear->Duration("dance"), 0);
}

TEST_F(FigureTest, AMissingPictureIsOneLogLine)
{
    WriteFile("ghost.figure.json", R"({ "slots": [{ "name": "sheet", "picture": "gone" }] })");
    bear->data = Resources::Load<FigureData>("ghost");
    Picture();
    Picture();
    EXPECT_TRUE(Logged("ghost: no picture \"gone\""));
}

TEST_F(FigureTest, OneIsLikeAnother)
{
    WriteFile("cub.figure.json",
        R"({ "like": "bear", "instead": { "dot": "ball" }, "bones": [{ "name": "body", "y": 60 }] })");
    WriteFile("ball.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>)");
    WriteFile("egg.figure.json", R"({ "like": "egg" })");
    const Ptr<FigureData> cub = Resources::Load<FigureData>("cub");
    EXPECT_EQ(cub->bones[0].y, 60);
    EXPECT_EQ(cub->bones[1].parent, "body");
    EXPECT_EQ(cub->slots[1].picture, "ball");
    EXPECT_TRUE(cub->animations.Contains("wave"));
    EXPECT_TRUE(Resources::Load<FigureData>("egg"));
}

TEST_F(FigureTest, ItsNodeCoversWhatIsDrawn)
{
    bear->FitNode();
    EXPECT_EQ(At("ui/bear").LocalRect(), Rect(-50, 50, 150, 100));
    EXPECT_EQ(At("ui/bear").LocalPosition(), Vec3());
    EXPECT_EQ(Canvas::At({ 90, 100 }), bear);
    const Pixels picture = Picture("figure");
    EXPECT_EQ(picture.At(picture.width / 2 + 80, picture.height / 2 - 100)[1], 0xB9);
}
}
}

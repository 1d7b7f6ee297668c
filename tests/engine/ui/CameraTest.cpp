/*
 * Tests a canvas that is seen through a camera, once by the colours in the picture and once by
 * what the pointer hits. The fixture shows things at known places, and Seen projects a point of
 * that scene onto the canvas, so both tests can work out where it must appear.
 */
#include "engine/ui/Camera.h"
#include "Harness.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"

namespace engine {
namespace {

// A floor of 16 stripes lies in front of the eye, and a star stands far down on it.
class CameraTest : public PlayerTest {
protected:
    CameraTest()
    {
        std::string stripes = R"(<svg xmlns="http://www.w3.org/2000/svg" width="64" height="640">)";
        // 16 bars of 40 fill the height of 640, and the even ones are white.
        for (int i = 0; i < 16; ++i)
            stripes += Format(R"(<rect y="{0}" width="64" height="40" fill="{1}"/>)", i * 40, i % 2 ? "#000" : "#fff");
        WriteFile("stripes.svg", stripes + "</svg>");
        // Turned by 90 degrees, the floor's height of 2000 runs into the depth, from z 0 to 2000
        // around its centre at 1000. The star has its pivot at its foot, so it reaches from -300
        // to -200 and its middle is at -250.
        Show(R"(<Node name="ui"><Canvas/><Image plain="true" colour="#FF0000"/>
            <Node name="game" anchors="fill"><Canvas camera="game/eye"/>
                <Node name="eye" position="0, 100, -900"><Camera/></Node>
                <Node name="floor" position="0, -300, 1000" rotation="90, 0, 0" size="600, 2000"><Image sprite="stripes"/></Node>
                <Node name="star" position="200, -300, 1800" pivot="0.5, 0" size="100, 100"><Image plain="true" colour="#00FF00"/></Node>
                <Node name="behind" position="0, 0, -2000" size="900, 900"><Image plain="true"/></Node>
                <Node name="sign" position="-800, 400" size="100, 100"><Image plain="true" colour="#0000FF"/></Node>
            </Node></Node>)");
        Frames();
    }
    // The place must equal that of the eye in the fixture, or all expected points shift.
    static Vec2 Seen(Vec3 point) { return View { { 0, 100, -900 } }.OnCanvas(point); }
};

TEST_F(CameraTest, PicturesThatLeanAwayAreRight)
{
    const Pixels picture = Picture("floor");
    ASSERT_TRUE(picture);
    // Canvas places count from the middle upwards and pixel rows from the top down, hence the
    // minus.
    const auto at = [&](Vec2 place) {
        const uint8_t* p = picture.At(int(picture.width / 2 + place.x), int(picture.height / 2 - place.y));
        return Format("{0} {1} {2}", int(p[0]), int(p[1]), int(p[2]));
    };
    for (int i = 0; i < 16; ++i) {
        // 2000 / 16 makes each stripe 125 deep, and the half aims at its middle: 1937.5 for the
        // first, 62.5 for the last.
        const float z = 125 * (15.5f - float(i)); // the first stripe is the farthest
        for (const float x : { -290.f, -150.f, 5.f, 280.f })
            EXPECT_EQ(at(Seen({ x, -300, z })), i % 2 ? "0 0 0" : "255 255 255") << i << " at " << x;
        // The floor ends at x -300, so 10 further out the red background shows.
        EXPECT_EQ(at(Seen({ -310, -300, z })), "255 0 0") << "beside it";
    }
    EXPECT_EQ(at(Seen({ 200, -250, 1800 })), "0 255 0");
    EXPECT_EQ(at({ -800, 400 }), "0 0 255") << "what lies on the canvas stays where it is";

    // Far things fade in.
    At("ui/game/eye").Get<Camera>()->sight = 2750; // the star is 2700 away
    Picture("floor-fades");
}

TEST_F(CameraTest, TapsHitWhatIsSeen)
{
    const Node &star = At("ui/game/star"), &floor = At("ui/game/floor");
    EXPECT_EQ(Pointer::Under(PixelOf(star)), &star);
    EXPECT_NEAR((Screen::ToCanvas(PixelOf(star)) - Seen({ 200, -250, 1800 })).Length(), 0, 0.1);
    for (const Vec3 point : { Vec3(-290, -300, 10), Vec3(250, -300, 990), Vec3(-100, -300, 1990) }) {
        const PointerEvent event { Screen::FromCanvas(Seen(point)) };
        EXPECT_EQ(Pointer::Under(event.position), &floor);
        // The floor's own y follows the depth, counted from its centre: the point at z 10 is at y
        // -990 on it.
        EXPECT_NEAR((event.On(floor) - Vec2(point.x, point.z - 1000)).Length(), 0, 1);
    }
    EXPECT_EQ(Pointer::Under(Screen::FromCanvas({ 0, 300 })), &At("ui")) << "what is behind the eye is not in the way";
    EXPECT_EQ(Pointer::Under(PixelOf(At("ui/game/sign"))), &At("ui/game/sign"));
}

}
}

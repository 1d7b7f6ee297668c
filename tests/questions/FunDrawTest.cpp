#include "FunStoryTest.h"
#include "engine/host/Window.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "questions/fun/FunDrawImageUI.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "questions/fun/ScreenShut.h"
#include "questions/words/CourseLogics.h"
#include "screens/dialogs/AlertDialog.h"

namespace QuillbayTemplate {
namespace {

class FunDrawTest : public FunStoryTest {
protected:
    static std::string Region(const char* picture, const char* position)
    {
        return Format(R"({"ResourcesType": 2, "ResourcePath": "Drawings/{0}", "Position": "{1}"})", picture, position);
    }
    static Colour ColourOf(const Ptr<QwItemBase>& region) { return region->MainBody->Get<Image>()->colour; }
};

TEST_F(FunDrawTest, RegionsTakeTheChosenColour)
{
    const std::string sun = Region("sun", "-30000&0"), window = Region("houseWindow", "-30000&0");
    Begin({ Activity(drawing, sun + "," + window + "," + Region("sun", "20000&0"), { { { "sun" }, "" } }) });
    const Ptr<FunDrawImageUI> page = Page<FunDrawImageUI>();
    const List<Ptr<QwItemBase>> regions = page->Scene()->ItemList;
    const Colour red = page->NowSelectColor, white;
    EXPECT_EQ(red, Colour::Bytes(0xe5, 0, 0x27));

    Tap(*page->ColorItem->GetNode().Parent()->Child(4));
    const Colour yellow = page->NowSelectColor;
    EXPECT_NE(yellow, red);
    Tap(regions[0]->GetNode());
    EXPECT_EQ(ColourOf(regions[1]), yellow) << "it lies in front";
    EXPECT_EQ(ColourOf(regions[0]), white);

    page->SelectColor(red);
    const Vec2 edge(1, 1);
    Pointer::Press(edge);
    Frames();
    Pointer::Press(PixelOf(regions[1]->GetNode()), 1);
    Pointer::Release(PixelOf(regions[1]->GetNode()), 1, true);
    Frames(2);
    EXPECT_EQ(ColourOf(regions[1]), red) << "while a hand rests on the screen";
    Pointer::Release(edge);
    Frames();
    Drag(PixelOf(regions[0]->GetNode()) + Vec2(0, 250) * engine::Screen::Scale(), PixelOf(regions[2]->GetNode()));
    EXPECT_EQ(ColourOf(regions[2]), red);
    EXPECT_EQ(page->BgItemCtrl->colour, white) << "the finger only passed it";
    const Vec2 corner = PixelOf(regions[2]->GetNode()) + Vec2(100, 100) * engine::Screen::Scale();
    page->SelectColor(yellow);
    Pointer::Press(corner);
    Pointer::Release(corner); // within one frame
    Frames(2);
    EXPECT_EQ(ColourOf(regions[2]), red) << "nothing is painted in its corner";
    EXPECT_EQ(page->BgItemCtrl->colour, yellow);

    Picture("fun-colour");
    Card::drawsFrames = true;
    const Ptr<DrawLogic> logic = page->SimpleLogic.As<DrawLogic>();
    Tap(page->ScreenShutBtn->GetNode());
    Tap(page->ScreenShutBtn->GetNode());
    ASSERT_TRUE(PlayUntil([logic] { return !logic->ScreenShutBytes.empty(); }));
    Card::drawsFrames = false;
    const Pixels drawn = DecodePicture(logic->ScreenShutBytes, "the drawing");
    EXPECT_NEAR(drawn.width, 500, 1);
    const auto at = [&drawn](float x, float y) { // of the picture's middle, in canvas units
        const float scale = float(drawn.width) / 1140;
        const uint8_t* pixel = drawn.At(int(drawn.width / 2 + x * scale), int(drawn.height / 2 - y * scale));
        return Colour::Bytes(pixel[0], pixel[1], pixel[2]);
    };
    EXPECT_EQ(at(200, 0), red);
    EXPECT_EQ(at(0, -300), yellow);
    EXPECT_TRUE(ComesAfter());
}

TEST_F(FunDrawTest, AHandMayRestOnThePicture)
{
    Begin({ Activity(drawing, Region("sun", "20000&0"), { { { "sun" }, "" } }) });
    const Ptr<FunDrawImageUI> page = Page<FunDrawImageUI>();
    const Ptr<QwItemBase> sun = page->Scene()->ItemList[0];
    const Colour red = page->NowSelectColor;
    Pointer::Press(PixelOf(sun->GetNode()), 1);
    Frames();
    Tap(*page->ColorItem->GetNode().Parent()->Child(4));
    const Vec2 beside = PixelOf(page->BgItemCtrl->GetNode()) - Vec2(100, 0);
    Drag(beside, beside);
    EXPECT_EQ(page->BgItemCtrl->colour, page->NowSelectColor);
    EXPECT_EQ(ColourOf(sun), red);
    page->SelectColor(red);
    Pointer::Press(beside);
    Pointer::Press(beside - Vec2(200, 200), 2); // or on the sheet, while a finger paints
    for (const Vec2 place : { PixelOf(sun->GetNode()), beside }) {
        Pointer::Move(place);
        Frames();
    }
    Pointer::Press({ 5, 5 }, 3); // and another one comes down
    Frames();
    Pointer::Release(beside);
    Pointer::Release(beside - Vec2(200, 200), 2, true);
    Frames();
    EXPECT_NE(page->BgItemCtrl->colour, red) << "the finger only passed it";
}

TEST_F(FunDrawTest, AHandThatComesWithItsFingerPaintsNothing)
{
    Begin({ Activity(drawing, Region("sun", "20000&0"), { { { "sun" }, "" } }) });
    const Ptr<FunDrawImageUI> page = Page<FunDrawImageUI>();
    const Vec2 finger = PixelOf(page->Scene()->ItemList[0]->GetNode()), hand = finger - Vec2(400, 0);
    for (const auto& [first, last] : { std::pair(finger, hand), { hand, finger } }) {
        for (const bool liftsInOrder : { true, false }) {
            Pointer::Press(first, 0, 0, true);
            Frames();
            Pointer::Press(last, 1, 0, true);
            Frames(5);
            Pointer::Release(liftsInOrder ? first : last, !liftsInOrder, true);
            Frames();
            Pointer::Release(liftsInOrder ? last : first, liftsInOrder, true);
            Frames();
            EXPECT_EQ(page->BgItemCtrl->colour, Colour());
        }
    }
}

TEST_F(FunDrawTest, ATapOnANoticePaintsNothingBelowIt)
{
    Begin({ Activity(drawing, Region("sun", "20000&20000"), { { { "sun" }, "" } }) });
    const Ptr<FunDrawImageUI> page = Page<FunDrawImageUI>();
    for (const bool isFrameSlow : { false, true }) {
        CommonUtils::OpenAlertDialog(
            "", "", "", On(page.Get(), [](const Ptr<BaseUI>& notice) { notice->GetNode().Destroy(); }));
        Frames();
        const Vec2 button = PixelOf(Scenes::Find<AlertDialog>()->ButtonClicks[0]->GetNode());
        Pointer::Press(button);
        Frames(!isFrameSlow);
        Pointer::Release(button);
        Frames(2);
        EXPECT_FALSE(Scenes::Find<AlertDialog>());
        EXPECT_EQ(page->BgItemCtrl->colour, Colour());
    }
}

TEST_F(FunDrawTest, AFinishedPictureIsSeenWhileItSlidesAway)
{
    const std::string next = Activity(drawing, Region("sun", "0&0"), { { { "sun" }, "" } });
    Begin({ next, next });
    const Ptr<FunDrawImageUI> page = Page<FunDrawImageUI>();
    const Ptr<Node> board = page->DrawImageTransform;
    Tap(page->ScreenShutBtn->GetNode());
    ASSERT_TRUE(PlayUntil([board] { return board->RootPosition().x < -400; }));
    const Ptr<Node> front = Pointer::Under(PixelOf(*board));
    ASSERT_TRUE(front);
    EXPECT_EQ(front->GetAbove<FunDrawImageUI>(), page) << "the next board waits in front of it";
}

TEST_F(FunDrawTest, CapturesAreScaledByTheNearestPixel)
{
    const struct {
        int width, height, newWidth, newHeight;
    } cases[] = { { 1000, 800, 500, 400 }, { 1200, 900, 500, 375 }, { 960, 2, 499, 1 }, { 15, 3, 499, 100 } };
    for (const auto& expected : cases) {
        Pixels picture(expected.width, expected.height);
        *picture.At(0, expected.height - 1) = 200;
        const Pixels cut = ScreenShut::TextureCut(picture, 500.f / float(expected.width));
        EXPECT_EQ(cut.width, expected.newWidth);
        EXPECT_EQ(cut.height, expected.newHeight);
        EXPECT_EQ(*cut.At(0, cut.height - 1), 200) << "counted from the lower left corner";
    }
    EXPECT_EQ(ScreenShut::TextureCut(Pixels(3, 2), 0).width, 3);
    EXPECT_FALSE(ScreenShut::TextureCut({}, 2));
}

}
}

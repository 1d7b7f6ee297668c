/*
 * Lays out small scenes in markup, works them with pointer, keys, screen sizes and simulated time,
 * and reads the result from nodes and pixels. Most expected numbers come from the sizes in that
 * markup. The dialog tests have a fixture of their own, since they go through the screen manager
 * and need a loader for the dialog's template. Where many cases share a scene, a lambda turns its
 * state into a short string to compare.
 */
#include "Harness.h"

#include "engine/core/Pattern.h"
#include "engine/host/Device.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Pointer.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "launch/LessonData.h"
#include "resources/CoursePictures.h"
#include "resources/KiteResManager.h"
#include "screens/animation/IconAnimations.h"
#include "screens/animation/PathEditor.h"
#include "screens/animation/TextFlashMgr.h"
#include "screens/dialogs/AlertDialog.h"
#include "screens/dialogs/StartPanel.h"
#include "screens/elements/ButtonPointer.h"
#include "screens/elements/FixLineBeginSymbol.h"
#include "screens/elements/HomeWorkProgressMgr.h"
#include "screens/elements/ImageTouch.h"
#include "screens/elements/ImageWithHole.h"
#include "screens/elements/ScreenFit.h"
#include "screens/elements/TextNode.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {
namespace {

class WidgetsTest : public PlayerTest { };

struct Starter : BaseUI {
    HAS_FIELDS
    int starts = 0;
    // Only counted, so the tests can tell one start from two.
    void OnStartBtn() override { ++starts; }
};
FIELDS(Starter, BaseUI)

struct RoundHole : ImageWithHole {
    HAS_FIELDS
    bool FillMesh(Mesh& mesh) override
    {
        // RoundRect works on the mesh that the base class has filled, so the base call has to come
        // first.
        ImageWithHole::FillMesh(mesh);
        RoundRect(mesh);
        return true;
    }
};
FIELDS(RoundHole, ImageWithHole)

// ---- The dialog

struct TestResources : KiteResManager {
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component>) override { return Templates::Load(path); }
};

class AlertDialogTest : public PlayerTest {
protected:
    AlertDialogTest()
    {
        KiteResManager::Install(Make<TestResources>());
        Show("<Node name='ui'><Canvas/><Node name='bg' anchors='fill'><Image sprite='Sprites/BG/NewHomeWorkBg'/></Node>"
             "<UIManager ShowUIRoot='shown' HiddenRoot='hidden'/>"
             "<Node name='shown' anchors='fill'/><Node name='hidden'/></Node>");
    }
    ~AlertDialogTest() override
    {
        Scenes::Clear();
        KiteResManager::Install(nullptr);
        KiteEventManager::Instance().UnRegisterAllEvent();
    }
    // Opens the dialog with any number of buttons but always three reactions: none for the first
    // button, the same one for the next two. A fourth button has no entry at all.
    void Ask(List<std::string> buttons)
    {
        // Logs before it closes the dialog, and is tied to the manager, which outlives the dialog.
        const OpenAlertDialogParams::Reaction say = On(UIBaseManager::Instance().Get(), [this](Ptr<BaseUI> dialog) {
            said += "click ";
            UIHelp::Close(dialog);
        });
        UIHelp::OpenCommonUI(std::make_shared<OpenAlertDialogParams>(UIName::AlertDialog, "下载失败",
            "有些图片和声音没有下载好，换一个网络再试一次吧。", std::move(buttons),
            List<OpenAlertDialogParams::Reaction> { nullptr, say, say }));
    }
    std::string said;
};

TEST_F(AlertDialogTest, OffersAnyNumberOfButtons)
{
    Ask({ "再试一次", "退出", "Help", "以后再说" });
    Frames(2);
    Picture("alert");
    const std::string buttons = "ui/shown/AlertDialog/Card/Buttons";
    ASSERT_EQ(At(buttons).Children().size(), 4u);
    // The middle of the screen is at 960, so the last of four buttons must lie less than 450 to
    // the right of it.
    EXPECT_LT(PixelOf(*At(buttons).Child(3)).x, 960 + 450) << "the card holds them";
    // Its reaction is null: the tap must do no harm and leave the dialog open, or the tap on the
    // third button below would find nothing.
    Tap(*At(buttons).Child(0)); // has nothing to do
    EXPECT_EQ(said, "");
    Tap(*At(buttons).Child(2));
    EXPECT_EQ(said, "click ");
    // Either is accepted, an empty stack or an entry whose screen is gone, because a Ptr to a
    // destroyed object tests as false.
    EXPECT_TRUE(UIBaseManager::Instance()->Stack().empty() || !UIBaseManager::Instance()->Stack()[0]);

    Ask({ "好" });
    Frames();
    // Buttons beyond the number asked for stay in the card but are hidden.
    EXPECT_FALSE(At(buttons).Child(1)->IsShown());
    Send(QuillEventName::UnloadOrvix);
    EXPECT_TRUE(At("ui/shown").Children().empty());
    // The plain parameters bring no buttons, so the dialog does not open at all.
    UIHelp::OpenCommonUI(std::make_shared<OpenCommonEventParams>(UIName::AlertDialog)); // nobody could close it
    EXPECT_TRUE(At("ui/shown").Children().empty());
}

// ---- Texts

TEST_F(WidgetsTest, ATextNodeShowsWhatSuitsTheLesson)
{
    Show("<Node name='text'><TextNode CnWord='cn' EnWord='en' PyWord='py'/>"
         "<Node name='cn'><Text/></Node><Node name='en'><Text/></Node><Node name='py'><Text/></Node></Node>");
    const Ptr<TextNode> text = At("text").Get<TextNode>();
    // Joins the names of all shown children, so "cn" also says that the other two are hidden.
    const auto shown = [&](const char* words) {
        text->SetText(words);
        text->Show();
        std::string names;
        for (const Own<Node>& child : At("text").Children())
            names += child->IsShown() ? child->Name() : "";
        return names;
    };
    EXPECT_EQ(shown("你好"), "cn");
    EXPECT_EQ(shown("ni3hao3"), "py");
    LessonData::instance().BusinessLanguage = LessonData::Language::English;
    // In an English lesson even a Chinese text goes to the English node; before, the text itself
    // decided.
    EXPECT_EQ(shown("你好"), "en");
    text->Hide();
    EXPECT_FALSE(text->EnWord->IsActive());
}

TEST_F(WidgetsTest, NoLineBeginsWithAMark)
{
    // A line has room for four characters.
    Show("<Node name='page'><Node name='beside' size='230, 400'><Text size='50'/><FixLineBeginSymbol/></Node>"
         "<Node name='itself' size='230, 400'><SortText size='50'/></Node></Node>");
    // "|" stands where a line begins. When a mark would begin a line, the character before it
    // moves down too; if that is a mark as well, one more goes along, as in "今天|天！。好". Colour tags
    // take no room. A text of marks alone breaks after four, since nothing could go along, and a
    // line break that was written stays even before a mark.
    const struct {
        const char *text, *lines;
    } cases[]
        = { { "今天天气好。", "今天天气|好。" }, { "今天天气。我们去公园玩，好吗", "今天天|气。我们|去公园|玩，好吗" },
              { "今天天！。好", "今天|天！。好" }, { "今天天<color=#112233>气</color>。", "今天天|气。" },
              { "，，，，，，", "，，，，|，，" }, { "今天天气\n，好", "今天天气|，好" } };
    for (const Ptr<Text>& text : At("page").AllBelow<Text>()) {
        for (const auto& [written, expected] : cases) {
            text->SetText(written);
            Frames();
            std::string lines;
            std::u16string units = ToUnits(text->GetText());
            // Goes from the last line to the second, because each insertion shifts everything
            // behind it and would spoil the starts of later lines.
            for (size_t i = text->Lines().size(); --i > 0;)
                units.insert(text->Lines()[i].first, 1, '|');
            // Takes out line breaks and colour tags, so a line that wraps and one that is broken
            // by a newline read the same.
            lines = Pattern("\\n|</?color[^>]*>").Replace(FromUnits(units), "");
            EXPECT_EQ(lines, expected) << text->GetNode().Name();
        }
    }
}

// ---- Parts that fit themselves to the screen

TEST_F(WidgetsTest, AnchoredPartsFollowTheirEdge)
{
    Show("<Node name='s'><Node name='up' position='0, 500'><AnchorPointCtrl AnchorType='Up'/></Node>"
         "<Node name='right' position='900, 100'><AnchorPointCtrl AnchorType='Right' MaxRect='2400, 1440'/></Node>"
         "<Node name='held' position='900, 100'><AnchorPointCtrl AnchorType='Right'/></Node>"
         "<Node name='cover' size='1920, 1080'><BgResizeCtrl/></Node>"
         "<Node name='inside' size='1920, 1080'><BgResizeCtrl FixMaxRatio='false'/></Node></Node>");
    // The canvas stays 1920 wide and becomes 1440 high. The upper edge moves from 540 to 720, and
    // the part keeps its distance of 40 from it: 680. The right edge stays where it was.
    Screen::SetSize({ 1440, 1080 });
    EXPECT_EQ(At("s/up").LocalPosition(), Vec3(0, 680));
    EXPECT_EQ(At("s/right").LocalPosition(), Vec3(900, 100));
    // Now the canvas is 2400 wide and 1080 high. The right edge moves from 960 to 1200, so a part
    // 60 away from it goes to 1140. Without the larger MaxRect the part called "held" stays at
    // 900.
    Screen::SetSize({ 2400, 1080 }); // only the width changes
    EXPECT_EQ(At("s/up").LocalPosition(), Vec3(0, 500));
    EXPECT_EQ(At("s/right").LocalPosition(), Vec3(1140, 100));
    EXPECT_EQ(At("s/held").LocalPosition(), Vec3(900, 100));
    // Scaled by the larger ratio, 2400 / 1920 = 1.25, to leave no gap: 1080 becomes 1350. With
    // FixMaxRatio off, the smaller ratio of 1 counts.
    EXPECT_EQ(At("s/cover").Size(), Vec2(2400, 1350));
    EXPECT_EQ(At("s/inside").Size(), Vec2(1920, 1080));
    At("s/up").SetLocalPosition({ 5, 6 }); // what moves it later holds, until the canvas changes
    At("s/up").SetShown(false);
    // Showing a part again must not put it back at its edge, or a move made by other code would be
    // lost.
    At("s/up").SetShown(true);
    EXPECT_EQ(At("s/up").LocalPosition(), Vec3(5, 6));
}

// ---- Pictures

TEST_F(WidgetsTest, StarsLightUpAndFreeze)
{
    // Each star gets the list of all five, "0, 1, 2, 3, 4", since pointing at one also changes
    // those before it.
    std::string row = "<Node name='row'><Canvas/>", images;
    for (int i = 0; i < 5; ++i)
        images += Format(i ? ", {0}" : "{0}", i);
    for (int i = 0; i < 5; ++i) {
        row += Format(
            "<Node name='{0}' position='{1}, 0' size='100, 100'><Image plain='true'/><ButtonPointer Index='{0}' "
            "Images='{2}' SpriteOnPointerEnter='Sprites/Common/star' "
            "SpriteOnPointerExit='Sprites/Common/starEmpty'/></Node>",
            i, i * 200 - 400, images);
    }
    Show(row + "</Node>");
    const auto lit = [&] {
        std::string stars;
        for (const Own<Node>& star : At("row").Children())
            stars += star->Get<Image>()->GetSprite() == Utils::LoadCommonSprite("star") ? "*" : ".";
        return stars;
    };
    Pointer::Move(PixelOf(At("row/2")));
    Frames();
    // Pointing at a star lights it and all before it.
    EXPECT_EQ(lit(), "***..");
    Pointer::Move({ 1, 1 });
    Frames();
    // Leaving puts out only the star that was pointed at; the two before it stay lit.
    EXPECT_EQ(lit(), "**...");
    Tap("row/3");
    Pointer::Move(PixelOf(At("row/0")));
    Frames();
    // The tap on the fourth star fixed the row, so pointing at the first no longer changes it.
    EXPECT_EQ(lit(), "****.");
}

TEST_F(WidgetsTest, ASingleTouchClicksWhenItEnds)
{
    Show(
        "<Node name='page'><Canvas/><Node name='button' size='200, 200'><Button/><ImageTouch needListen='true'/></Node>"
        "<Node name='cover' size='200, 200'><Image plain='true'/><Starter/></Node></Node>");
    const Ptr<Starter> clicks = At("page/cover").Get<Starter>();
    At("page/button").Get<Button>()->click.Add(Bind(clicks.Get(), &Starter::OnStartBtn));
    const Vec2 inside = PixelOf(At("page/button"));
    // Presses and releases with some fingers and returns two counts, the clicks after the press
    // and those after the release.
    const auto clicked = [&](int fingers, bool touch) {
        clicks->starts = 0;
        for (int finger = 0; finger < fingers; ++finger)
            Pointer::Press(inside, finger, 0, touch);
        Frames();
        // Reads and resets the count, so the second number holds only what the release caused.
        const int before = std::exchange(clicks->starts, 0);
        for (int finger = 0; finger < fingers; ++finger)
            Pointer::Release(inside, finger, touch);
        Frames();
        return Format("{0} {1}", before, clicks->starts);
    };
    // A single finger clicks when it is lifted, two fingers do not click at all, and the mouse
    // clicks on the press.
    EXPECT_EQ(clicked(1, true), "0 1");
    EXPECT_EQ(clicked(2, true), "0 0");
    EXPECT_EQ(clicked(1, false), "1 0"); // the mouse
    clicks->starts = 0;
    Pointer::Press(inside, 0, 0, true);
    Frames();
    // The touch ends without a release, which must not count as a click.
    Pointer::LetGo();
    Frames();
    EXPECT_EQ(clicks->starts, 0);
}

TEST_F(WidgetsTest, AHoleLetsTheScreenBelowShine)
{
    Show("<Node name='page'><Canvas/><Node anchors='fill'><Image sprite='Sprites/BG/NewHomeWorkBg'/></Node>"
         "<Node anchors='fill'><RoundHole plain='true' colour='#3B4A63' Center='300, 100' Width='400' "
         "Height='300' Radius='60' TriangleNum='8'/>"
         "</Node></Node>");
    Frames();
    const Pixels picture = Picture("hole");
    // Takes canvas places, with the origin in the middle and y upwards, and turns them into
    // pixels, whose y runs down. Index 2 is the blue channel.
    const auto blue = [&](int x, int y) { return int(picture.At(960 + x, 540 - y)[2]); };
    // The hole reaches from 100 to 500 across and from -50 to 250 upwards. Its middle shows the
    // picture below, and 90 lies just outside on the darker cover.
    EXPECT_GT(blue(300, 100), blue(90, 100) + 50);
    // Each corner is checked at two places on its diagonal. With a radius of 60 the circle's
    // middle is 60 in from both sides: 5 in is about 78 away from it and still covered, 40 in is
    // about 28 away and open.
    for (const auto& [x, y] : { std::pair(100, -50), { 100, 250 }, { 500, -50 }, { 500, 250 } }) {
        const int right = x < 300 ? 1 : -1, up = y < 100 ? 1 : -1;
        EXPECT_GT(blue(x + 40 * right, y + 40 * up), blue(x + 5 * right, y + 5 * up) + 50) << x << " " << y;
    }
}

// ---- Texts that are swept

TEST_F(WidgetsTest, ATextIsSweptLineByLine)
{
    Show("<Node name='screen'><Canvas/><BaseUI/><Node name='text' size='500, 300'>"
         "<TextFlashMgr InitText='text/measure' NowRectTransform='text' Item='text/line' ItemParent='text/lines'"
         " ShowColor='#3B4A63' MaskColor='#FFA63D'/>"
         "<Node name='measure'><Text size='100'/></Node>"
         "<Node name='lines' anchors='fill'><Column/></Node>"
         "<Node name='line' shown='false'><ItemFlashCtrl ShowText='text/line/base' ShowMaskText='text/line/mask/top' "
         "MaskRectTransform='text/line/mask'/><Node name='base'><Text size='100' wraps='false'/><SizeFitter/></Node>"
         "<Node name='mask' pivot='0, 0.5'><ClipRect/><Node name='top' anchors='left' pivot='0, 0.5'>"
         "<Text wraps='false'/></Node></Node></Node></Node></Node>");
    const Ptr<BaseUI> screen = At("screen").Get<BaseUI>();
    screen->InitUI();
    const Ptr<TextFlashMgr> text = At("screen/text").Get<TextFlashMgr>();
    text->InitShowText("今天我们去公园玩", "公园");
    // Gives the width of each line's mask, that is, how far the sweep has come in that line.
    const auto swept = [&] {
        std::string parts;
        for (const Own<Node>& line : At("screen/text/lines").Children())
            parts += ToText(int(std::lround(line->Find("mask")->Width()))) + " ";
        return parts;
    };
    // Characters of 100 in a width of 500 make five to a line, so the eight characters take two
    // lines.
    EXPECT_EQ(swept(), "0 0 ");
    Task<> sweep = text->PlayAni(screen);
    Play(1s); // 0.4 a character
    Picture("swept");
    // 1 s at 0.4 s a character is 2.5 characters, or 250. The second line waits until the first is
    // done.
    EXPECT_EQ(swept(), "250 0 ");
    // Eight characters need 3.2 s, and 3.3 s have passed by now.
    Play(2.3s);
    EXPECT_TRUE(sweep.IsDone());
    EXPECT_EQ(swept(), "500 300 ");
    text->InitShowText("");
    // A sweep over an empty text has no line to begin with and must still go through.
    text->PlayAni(screen);
    text->NowRectTransform->SetWidth(20); // not even one fits
    text->InitShowText("你好");
    // Each character gets a line of its own even where the width holds none; breaking only at full
    // lines would never get on.
    EXPECT_EQ(At("screen/text/lines").Children().size(), 2u);
}

// ---- Parts of questions

TEST_F(WidgetsTest, OnlyATeacherStartsTheQuestion)
{
    Show("<Node name='page'><Canvas/><Starter/><StartPanel StartBtn='button' StartBtnTextNode='button'/>"
         "<Node name='button' size='200, 100'><Button/><Image plain='true'/><TextNode/></Node></Node>");
    const Ptr<StartPanel> panel = At("page").Get<StartPanel>();
    const Ptr<Starter> screen = At("page").Get<Starter>();
    panel->InitUI(screen);
    // Setting the panel up again must not add a second listener, or the one tap below would start
    // the question twice.
    panel->InitUI(screen); // for the next question
    Tap("page/button");
    EXPECT_EQ(screen->starts, 1);
    // With role 1 the button is hidden, so there is nothing to tap.
    LessonData::instance().ClassLiveMessage.CurClassInfo.user.role = 1;
    panel->InitUI(screen);
    EXPECT_FALSE(panel->StartBtn->IsActive());
    // The lesson data is one shared instance, so the class record is emptied again before the test
    // ends.
    LessonData::instance().ClassLiveMessage.CurClassInfo = {};
}

TEST_F(WidgetsTest, TheProgressMovesToItsPart)
{
    Show("<Node name='bar'><HomeWorkProgressMgr curPro='.' ProgressText='.'/><Image amount='0'/><Text/></Node>");
    const Ptr<HomeWorkProgressMgr> bar = At("bar").Get<HomeWorkProgressMgr>();
    // 3 of 10 fills 0.3 of the bar. It moves there over a short time: past 0.1 after 0.1 s, and
    // complete by 0.25 s.
    bar->UpdatePro(3, 10);
    Play(0.1s);
    EXPECT_GT(bar->curPro->amount, 0.1f);
    Play(0.15s);
    EXPECT_FLOAT_EQ(bar->curPro->amount, 0.3f);
    // No parts at all must not end in a division by zero; the bar goes back to empty.
    bar->UpdatePro(0, 0);
    Play(0.25s);
    EXPECT_EQ(bar->curPro->amount, 0);
}

// ---- Icons

TEST_F(WidgetsTest, IconsMoveWhileTheyAreShown)
{
    Show("<Node name='icons'><IconAnimation ImageAni='.' Frames='Sprites/Common/star, "
         "Sprites/Common/starEmpty'/><Image/>"
         "<IconPlayAnimation Left='left' Middle='middle'/><IconRecordAnimation TransformFront='front' "
         "TransformBehind='behind'/><Node name='left'/><Node name='middle'/><Node name='front'/>"
         "<Node name='behind'/></Node>");
    const auto scale = [&](const char* name) { return At("icons").Find(name)->Scale().y; };
    // The second round shows that the icons start again after they were hidden.
    for (int round = 0; round < 2; ++round) {
        At("icons").SetShown(true);
        Play(0.2s);
        const Ptr<Sprite> first = At("icons").Get<Image>()->GetSprite();
        Play(0.16s);
        // Between 0.2 s and 0.36 s the two pictures have changed places.
        EXPECT_FALSE(At("icons").Get<Image>()->GetSprite() == first);
        EXPECT_GT(scale("left"), 1);
        EXPECT_LT(scale("middle"), 1);
        EXPECT_GT(scale("behind"), 1);
        // The front part starts later than the one behind: at 0.36 s it still has its own size,
        // and only after 1.16 s has it grown.
        EXPECT_EQ(scale("front"), 1);
        Play(0.8s);
        EXPECT_GT(scale("front"), 1);
        At("icons").SetShown(false);
        // Hiding has to end every tween, or they would go on moving nodes that nobody sees.
        EXPECT_EQ(Tween::Count(), 0u);
    }
}

// ---- For authors

TEST_F(WidgetsTest, APathIsClickedOut)
{
    Show("<Node name='page'><Canvas/><PathEditor/></Node>");
    // A frame passes with the key down and another with it up, so pressing "A" again counts as a
    // new press.
    const auto hit = [&](char key) {
        Keys::Press(key);
        Frames();
        Keys::Release(key);
        Frames();
    };
    for (const Vec2 place : { Vec2 { 10, 20 }, { 30, 20 }, { 30, 50 } }) {
        Pointer::Move(Screen::FromCanvas(place));
        hit('A');
    }
    hit('R');
    hit('P');
    // The path holds steps, not places: each point less the one before, in hundredths. From (10,
    // 20) to (30, 20) is "2000&0", from there to (30, 50) is "0&3000", and the first point is the
    // start, "0&0".
    EXPECT_EQ(Device::Clipboard(), "0&0|2000&0|0&3000");
    hit('O');
    // The old positions are places on the canvas again, so the third is where the pointer was and
    // not the step that led there.
    EXPECT_EQ(At("page").Get<PathEditor>()->OldPoslist[2], Vec2(30, 50));
}

}
}

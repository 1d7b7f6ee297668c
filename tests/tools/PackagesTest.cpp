/*
 * Checks the packaging tools from both ends. The first two tests look at content that is already
 * packaged: they show it on a screen and open its bundles. The others write small sources below
 * in/ of the test's own folder, let packages::BuildFolder make a folder from them, and then load
 * the results or look for the reported faults in the log.
 */
#include "Harness.h"

#include "../tools/packages/Folders.h"
#include "engine/motion/Figure.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Bundle.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

// Sources go to in/ and targets beside it, since BuildFolder refuses a source that lies in the
// folder it makes.
class PackagesTest : public PlayerTest {
protected:
    std::string In(std::string_view name) { return Files::Join(Folder().string(), name); }
};

TEST_F(PackagesTest, TheContentCanBeSeen)
{
    const Ptr<Node> screen = Show(R"(<Node name="ui"><Canvas/>
        <Node name="sky" size="2400, 1440"><Image sprite="Sprites/BG/NewHomeWorkBg"/></Node>
        <Node name="sound" use="UI/Common/SoundButton" position="-317, 284"/>
        <Node name="left" size="424, 448" position="-492, -116"><Image sprite="Sprites/Common/bg" kind="Sliced"/>
            <Node name="picture" position="0, 10"><Image sprite="Sprites/Course/cat"/></Node></Node>
        <Node name="middle" size="424, 448" position="0, -116"><Image sprite="Sprites/Common/bgSelect" kind="Sliced"/>
            <Node name="picture" position="0, 10"><Image sprite="Sprites/Course/apple"/></Node></Node>
        <Node name="right" size="424, 448" position="492, -116"><Image sprite="Sprites/Common/bg" kind="Sliced"/>
            <Node name="picture" position="0, 10"><Image sprite="Sprites/Common/star"/></Node></Node>
        <Node name="chick" position="800, -520" scale="0.6, 0.6, 1"><Figure data="Figures/Chick/chick" animation="idle"/></Node>
    </Node>)");
    // The nodes called picture are written without a size, so they take that of their sprite
    // before anything is drawn or measured.
    for (const Ptr<Image>& image : screen->AllBelow<Image>()) {
        ASSERT_TRUE(image->GetSprite()) << image->GetNode().Path();
        if (image->GetNode().Name() == "picture")
            image->SetNativeSize();
    }
    Play(1s);
    Picture("content");
    EXPECT_EQ(At("ui/right/picture").Size(), Vec2(240, 240)) << "the margins that the atlas cut off count";
    EXPECT_EQ(At("ui/sky").Get<Image>()->GetSprite()->border.top, 470) << "a large picture keeps its border, too";
}

TEST_F(PackagesTest, TheLoadersFindTheirBundles)
{
    const std::string place = Folders::Assets() + "/AssetsBundle/Android/";
    const Own<Bundle> manifest = Bundle::Open(place + "Manifest"), sprites = Bundle::Open(place + "sprites-common"),
                      screens = Bundle::Open(place + "ui-common");
    ASSERT_TRUE(manifest && sprites && screens);
    const List<std::string> needed
        = manifest->Load<BundleManifest>("assetbundlemanifest")->AllDependencies("ui-common");
    EXPECT_TRUE(needed.Contains("figures-sound") && needed.Contains("sprites-common"));
    const Ptr<Template> button = screens->Load<Template>("SoundButton");
    ASSERT_TRUE(button);
    EXPECT_EQ(button->root->Find("Face")->Get<Image>()->GetSprite(), sprites->Load<Sprite>("soundFace"));
    EXPECT_NE(Files::ReadText(place + "fpbundleconfig.json").find(R"({"fileName":"ui-common"})"), std::string::npos);
}

TEST_F(PackagesTest, SoundsLastAsLongAsTheyAreWritten)
{
    // Both lines of ding go into one file; with beat and apple that makes the three files counted
    // at the end. The four steps of beat, 0.25 each, add up to 1, for which exactly 44100 frames
    // are expected.
    WriteFile("in/effects.txt", "beat loop bass 0.25 c3 - g3 -\nding chime 0.5 c5\nding chime 0.5 -*2 c6\n");
    // The text has a semicolon, quotes and a dollar sign, on which a shell would act. It has to be
    // spoken as it stands, which takes longer than a second.
    WriteFile("in/voices.txt", "apple en-us apple; rm -rf \"$HOME\"\n");
    ASSERT_TRUE(packages::BuildFolder(In("Audio"), { In("in/effects.txt"), In("in/voices.txt") }));
    const Ptr<AudioClip> beat = Resources::Load<AudioClip>("Audio/beat");
    ASSERT_TRUE(beat);
    EXPECT_EQ(beat->Frames(), 44100); // a loop must not stumble
    EXPECT_LT(std::ranges::max(beat->Samples()), 0.3f) << "music stays behind the voice";
    EXPECT_GT(Resources::Load<AudioClip>("Audio/ding")->Length(), 1.3);
    EXPECT_GT(Resources::Load<AudioClip>("Audio/apple")->Length(), 1);
    EXPECT_EQ(Files::FilesIn(In("Audio")).size(), 3u);
}

TEST_F(PackagesTest, LessonsGetTheStrokesThatTheyName)
{
    WriteFile("in/Sprites/Svg/strokes.txt", "十 1\n横 100,500,50 900,500,50\n竖 500,900,50 500,524,50 / 400,524,9\n");
    WriteFile("in/Configs/Lesson1Config.txt", R"([{"WriterData": "土"}, {"WriterData": "十"}])");
    // The lesson can be built before the strokes are: it reads them from
    // in/Sprites/Svg/strokes.txt among the sources, not from the finished folder.
    ASSERT_TRUE(packages::BuildFolder(In("Configs"), { In("in/Configs/Lesson1Config.txt") }));
    EXPECT_TRUE(Logged("Lesson1Config.txt: 土 has no strokes")) << "which is no reason to play no lesson at all";
    ASSERT_TRUE(packages::BuildFolder(In("Sprites/Svg"), { In("in/Sprites/Svg/strokes.txt") }));
    const std::string lesson = Files::ReadText(In("Configs/Lesson1Config.txt"));
    // x stays as written and y loses 124, so the end 900,500 becomes 900,376, and 524 becomes 400
    // below.
    EXPECT_NE(lesson.find(R"("EndPoint":{"x":900,"y":376}}]},)"), std::string::npos) << lesson;
    EXPECT_NE(lesson.find(R"({"StartPoint":{"x":500,"y":400},"EndPoint":{"x":400,"y":400}}]}]}}])"), std::string::npos);
    const auto Shade = [](const char* name, int x, int y) {
        // Strokes count y from the bottom, pixels from the top: y 800 is row 224. A picture that
        // does not load gives -1.
        const Ptr<Sprite> picture = Resources::Load<Sprite>(Format("Sprites/Svg/{0}", name));
        return picture ? int(picture->texture->GetPixels().At(x, 1024 - y)[0]) : -1;
    };
    // 200,500 lies on the first stroke and 500,800 on the second.
    EXPECT_EQ(Shade("21313", 200, 500), Shade("21313", 500, 800));
    EXPECT_LT(Shade("21313_1", 200, 500), Shade("21313_1", 500, 800)) << "one is written, the other one is asked";
}

TEST_F(PackagesTest, FaultsInTheSourcesFailTheBuild)
{
    WriteFile("in/effects.txt", "\n# one\nding chime 0.5 h5\n");
    WriteFile("in/emoji.txt", "apple 🍎\nnothing abc\n");
    WriteFile("in/bad.svg", "<svg");
    EXPECT_FALSE(packages::BuildFolder(In("out"), { In("in/effects.txt") }));
    EXPECT_TRUE(Logged("effects.txt:3: no note h5"));
    EXPECT_FALSE(packages::BuildFolder(In("out"), { In("in/emoji.txt") }));
    EXPECT_TRUE(Logged("emoji.txt:2: "));
    EXPECT_FALSE(packages::BuildFolder(In("out"), { In("in/bad.svg") }));
    EXPECT_TRUE(Logged("bad.svg: "));
    WriteFile("in/Sprites/Svg/strokes.txt", "十\n横 100,500,50\n");
    EXPECT_FALSE(packages::BuildFolder(In("out"), { In("in/Sprites/Svg/strokes.txt") }));
    EXPECT_TRUE(Logged("strokes.txt:2: "));
    // Each line of this film can be read; the missing picture shows only when the first frame is
    // drawn.
    WriteFile("in/Video/pond.film", "film 64 48 25 1\npicture duck 0:0,0\n");
    EXPECT_FALSE(packages::BuildFolder(In("out"), { In("in/Video/pond.film") }));
    EXPECT_TRUE(Logged("there is no picture Video/duck"));
    // Now two lines are wrong, and both are reported in one run.
    WriteFile("in/Video/pond.film", "film 64 48 25\npicture duck 3\n");
    EXPECT_FALSE(packages::BuildFolder(In("out"), { In("in/Video/pond.film") }));
    EXPECT_TRUE(Logged("pond.film:1: ") && Logged("pond.film:2: no place 3"));
}

}
}

/*
 * Checks how a lesson's packages open on demand, share their assets and close. The tests write
 * small archives into the lesson's folder, load from them on behalf of screens, and compare which
 * packages the loader has open, and what still exists, after screens release their assets. The
 * loader is a shared instance, so what a test leaves open would stay in its list.
 */
#include "Harness.h"

#include "bundles/ABUtils.h"
#include "bundles/BundleResManager.h"
#include "bundles/BundleUtils.h"
#include "engine/storage/Archive.h"
#include "engine/ui/Image.h"
#include "launch/LessonData.h"
#include "screens/SoundManager.h"
#include "server/FPBundleConfigData.h"

namespace QuillbayTemplate {
namespace {

class BundleLoaderTest : public PlayerTest {
protected:
    BundleLoaderTest()
    {
        LessonData::instance().FpBundleConfigData
            = ReadRecord<FPBundleConfigData>(BundleUtils::ReadFileFromStreamAssetBundle(LessonConst::FPBundleConfig));
        KiteResManager::Install(Make<BundleResManager>());
        Files::CreateFolder(ABUtils::LocalLessonPath());
        screen->uiName = "screen";
    }
    ~BundleLoaderTest() override
    {
        Scenes::Clear();
        // The function may hold a reference to a local variable of its test, which is gone by now,
        // so it must not be called again.
        KiteResManager::GetCurrentFunData = {};
        KiteResManager::Install(nullptr);
    }

    // A package in the lesson's folder: each file holds its own name.
    void Pack(const std::string& name, const std::string& folder, const List<std::string>& files)
    {
        ArchiveWriter archive(Files::Join(ABUtils::LocalLessonPath(), name));
        archive.Add("bundle.json", AsBytes(Format(R"({"name":"{0}","folders":["{1}"]})", name, folder)));
        // A picture has to load as a sprite, so .svg files hold a real drawing instead of their
        // name.
        for (const std::string& file : files)
            archive.Add(folder + "/" + file, AsBytes(file.ends_with(".svg") ? picture : file));
        EXPECT_TRUE(archive.Finish());
    }
    void PackManifest(const std::string& dependencies)
    {
        ArchiveWriter archive(Files::Join(ABUtils::LocalLessonPath(), "Manifest"));
        archive.Add("bundle.json", AsBytes(R"({"name":"Manifest"})"));
        const std::string manifest = R"({"dependencies":)" + dependencies + "}";
        archive.Add("assetbundlemanifest.json", AsBytes(manifest));
        EXPECT_TRUE(archive.Finish());
    }
    std::string Text(Ptr<BaseUI> ui, const std::string& path)
    {
        const Ptr<TextAsset> text = loader.LoadAssetInBundle<TextAsset>(ui, path);
        return text ? text->text : "";
    }
    std::string Open() const
    {
        List<std::string> names;
        for (const auto& [name, container] : loader.AllBundleList)
            names.push_back(name);
        std::sort(names.begin(), names.end());
        return Join(names, " ");
    }

    static constexpr std::string_view picture
        = R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"><rect width="4" height="4"/></svg>)";
    AssetBundleLoader& loader = AssetBundleLoader::instance();
    Ptr<BaseUI> screen = Scenes::Create("screen")->Add<BaseUI>(), other = Scenes::Create("other")->Add<BaseUI>();
};

TEST_F(BundleLoaderTest, APackageClosesWithItsLastUser)
{
    PackManifest(R"({"words":["letters"],"letters":["ink"]})");
    Pack("words", "Words", { "tree.txt", "sun.txt" });
    Pack("letters", "Letters", { "a.txt" });
    Pack("ink", "Ink", { "blue.txt" });
    // "words" needs "letters", which needs "ink", so this one load opens three packages besides
    // the manifest.
    EXPECT_EQ(Text(screen, "Words/tree"), "tree.txt");
    EXPECT_EQ(Text(screen, "Words/tree"), "tree.txt");
    EXPECT_EQ(Open(), "Manifest ink letters words");
    EXPECT_EQ(Text(other, "Words/sun"), "sun.txt");
    loader.LoadAssetBundle("words"); // once more, and nothing counts twice

    const Ptr<TextAsset> tree = loader.LoadAssetInBundle<TextAsset>(other, "Words/tree");
    // Both screens use the tree, so it outlives this release and goes with the next one. The sun,
    // still in use by other, then keeps the package open.
    loader.UnUseAllAssetByBaseUI(screen);
    EXPECT_TRUE(tree);
    loader.UnUseAssetByBaseUI(other, "tree");
    EXPECT_FALSE(tree);
    EXPECT_EQ(Open(), "Manifest ink letters words");

    // "letters" was opened for others, but what it needs stays as long as it does.
    EXPECT_EQ(Text(screen, "Letters/a"), "a.txt");
    other->Destroy(); // without a word
    // The destroyed screen has released nothing itself. This call drops its uses, so "words"
    // closes, while "letters" stays for screen and "ink" with it.
    loader.UnUseAllAssetByBaseUI(nullptr);
    EXPECT_EQ(Open(), "Manifest ink letters");
    loader.UnUseAllAssetByBaseUI(screen);
    EXPECT_EQ(Open(), "Manifest");
}

TEST_F(BundleLoaderTest, WhatIsMissingIsNullAndNothingCounts)
{
    PackManifest("{}");
    Pack("words", "Words", { "tree.txt" });
    EXPECT_EQ(Text(screen, "Words/moon"), "");
    // A path without a folder and one with ".." in it find nothing, although the file they mean
    // exists.
    EXPECT_EQ(Text(screen, "tree"), "");
    EXPECT_EQ(Text(screen, "Words/../Words/tree"), "");
    EXPECT_EQ(Text(screen, "Nowhere/tree"), "");
    EXPECT_TRUE(Logged("资源不是随包资源：nowhere"));
    // A failed load must not count, or nobody would ever release it and the package would stay
    // open.
    EXPECT_EQ(loader.AllBundleList["words"]->QuoteNum(), 0);
    EXPECT_EQ(Text(nullptr, "Words/tree"), "tree.txt"); // nobody's, so it stays
    loader.OrvixUnload();
    EXPECT_EQ(Open(), "");
}

TEST_F(BundleLoaderTest, AnActivitysOwnPicturesComeFirst)
{
    PackManifest("{}");
    Pack("fun-12-sprites-course", "Fun/12/Sprites/Course", { "apple.svg" });
    Pack("sprites-course", "Sprites/Course", { "apple.svg", "pear.svg" });
    Pack("fun-12-sprites-common", "Fun/12/Sprites/Common", { "star.svg" });
    Pack("fun-12-sprites-bg", "Fun/12/Sprites/BG", { "sea.svg" });
    int end = 0;
    // The mode leads to the folder Fun/12, and end counts how often it is asked for with true.
    KiteResManager::GetCurrentFunData = On(screen.Get(), [&end](bool tryGetEnd) {
        end += tryGetEnd;
        return KiteResManager::Mode { 12, "Fun" };
    });
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    // Two packages hold an "apple", so the name does not tell where a sprite comes from. The owner
    // is the package whose bundle returns the very same object.
    const auto owner = [this](const Ptr<Sprite>& sprite) {
        for (const auto& [name, container] : loader.AllBundleList) {
            if (sprite && container->Bundle()->Load<Sprite>(sprite->name) == sprite)
                return name;
        }
        return std::string();
    };
    // The path's folder and ending do not matter here. "apple" is found in the activity's own
    // package first, and "pear", which that lacks, falls back to the shared one.
    EXPECT_EQ(owner(resources->LoadCourseSprite(screen, "Any/apple.png")), "fun-12-sprites-course");
    EXPECT_EQ(owner(resources->LoadCourseSprite(screen, "pear")), "sprites-course");
    // Common sprites are an exception: the activity has a star of its own, yet the shared one is
    // taken.
    EXPECT_EQ(owner(resources->LoadCommonSprite(screen, "star")), "sprites-common");
    EXPECT_EQ(end, 0);
    EXPECT_EQ(owner(resources->LoadBgImage(screen, "sea")), "fun-12-sprites-bg");
    EXPECT_EQ(end, 1);

    const Ptr<Image> image = Scenes::Create("image")->Add<Image>();
    // The image was handed over with the load, so releasing the screen's assets also takes the
    // sprite off it.
    image->SetSprite(resources->LoadCourseSprite(screen, "pear", image));
    resources->UnUseAllAssetByBaseUI(screen);
    EXPECT_EQ(image->GetSprite(), nullptr);
}

TEST_F(BundleLoaderTest, PackagedScreensBringTheirPicturesAndSoundsPlayToTheirEnd)
{
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    const Ptr<Node> button = resources->LoadUiPrefab("Common/SoundButton");
    ASSERT_TRUE(button);
    EXPECT_TRUE(button->GetBelow<Image>()->GetSprite());

    SoundManager& sounds = SoundManager::Instance();
    sounds.Init();
    sounds.PlayUISound("right");
    sounds.PlayUISound("replay");
    Play(0.1s);
    sounds.StopSoundByCode(sounds.GetAudioCodeByAudioName("replay"));
    // "right" is still playing and holds its package open although a screen closes; the stopped
    // "replay" no longer counts.
    resources->UnUseAllAssetByBaseUI(screen); // a screen closes
    EXPECT_EQ(Playing(), (std::vector<std::string> { "right" }));
    EXPECT_EQ(loader.AllBundleList["audio-common"]->QuoteNum(), 1);
    // By then the sound is over, and the next release closes the package.
    Play(5s);
    resources->UnUseAllAssetByBaseUI(screen);
    EXPECT_FALSE(loader.AllBundleList.Contains("audio-common"));
}

}
}

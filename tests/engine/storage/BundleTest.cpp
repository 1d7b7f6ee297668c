/*
 * Tests bundles, which are zip archives whose bundle.json gives a name and the folders to search,
 * and how they work beside the player's packaged files. Pack writes one into the test folder and
 * opens it; the tests load from it by kind and name, follow references out of templates, and drop
 * or unload assets. Words and Word are asset kinds made for these tests, so that one file can
 * bring several assets. Many checks compare pointers, since they ask for the same asset and not
 * for an equal one.
 */
#include "Harness.h"

#include "engine/sound/AudioSource.h"
#include "engine/storage/Bundle.h"

namespace engine {
namespace {

// Templates fill these references from attributes of the same names, so a test can read where a
// path has led.
struct Holder : Component {
    HAS_FIELDS
    Ptr<TextAsset> own, common;
    Ptr<Node> part;
};
FIELDS(Holder, Component, own, common, part)

struct Words : AssetGroup { // "a=…" lines
    HAS_FIELDS
    Ptr<Asset> Find(std::string_view name) const override
    {
        // The map compares with std::less<>, so a string_view is looked up without building a
        // string.
        const auto found = words.find(name);
        return found == words.end() ? nullptr : Ptr<Asset>(found->second);
    }
    // The group owns its words, so what Find gives does not keep a word alive.
    std::map<std::string, Own<Asset>, std::less<>> words;
};
FIELDS(Words, AssetGroup)
struct Word : Asset {
    HAS_FIELDS
};
FIELDS(Word, Asset)
const AssetKind wordLists(typeid(Words), { ".list" }, [](const Bytes& file, const std::string&) -> Own<Asset> {
    Own<Words> list = Make<Words>();
    // "star moon" gives two words, each stored under its own name; a repeated one would replace
    // the first.
    for (const std::string& name : SplitAtSpaces(AsText(file)))
        (list->words[name] = Make<Word>())->name = name;
    return list;
});
// A Word has a file of its own or stands in the Words asset called "all" in the same folder.
const AssetKind words(
    typeid(Word), { ".word" }, [](const Bytes&, const std::string&) -> Own<Asset> { return Make<Word>(); },
    typeid(Words), "all");

class BundleTest : public PlayerTest {
protected:
    using Content = std::vector<std::pair<std::string, std::string>>;
    // The folders go into the JSON as they are, so callers pass them quoted and separated by
    // commas. An entry in files need not lie in one of them.
    Own<Bundle> Pack(const std::string& name, const std::string& folders, const Content& files)
    {
        const std::string path = (Folder() / name).string();
        ArchiveWriter archive(path);
        archive.Add("bundle.json", AsBytes(Format(R"({"name":"{0}","folders":[{1}]})", name, folders)));
        for (const auto& [file, content] : files)
            archive.Add(file, AsBytes(content));
        // The archive must be finished before Open reads it from the disk.
        EXPECT_TRUE(archive.Finish());
        return Bundle::Open(path);
    }
};

TEST_F(BundleTest, GivesAssetsByKindAndNameUntilItIsUnloaded)
{
    const std::string wave(
        "RIFF\x34\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\x10\0\0\0", 44);
    // Both files have the stem "cn", so only the requested kind tells them apart.
    const Content files { { "Lang/cn.txt", "中文" }, { "Audio/cn.wav", wave + std::string(16, 'x') } };
    Own<Bundle> bundle = Pack("lang", R"("Lang","Audio")", files);
    ASSERT_TRUE(bundle);
    EXPECT_EQ(bundle->Name(), "lang");
    const Ptr<TextAsset> text = bundle->Load<TextAsset>("cn");
    ASSERT_TRUE(text);
    EXPECT_EQ(text->text, "中文");
    EXPECT_EQ(text->name, "cn");
    EXPECT_EQ(text, bundle->Load<TextAsset>("cn"));
    EXPECT_FALSE(bundle->Load<TextAsset>("en"));
    // A name is looked up, not followed like a path, so it cannot step through folders.
    EXPECT_FALSE(bundle->Load<TextAsset>("../Lang/cn"));

    const Ptr<AudioSource> source = Scenes::Create("Sounds")->Add<AudioSource>();
    source->clip = bundle->Load<AudioClip>("cn");
    source->Play();
    EXPECT_TRUE(source->IsPlaying());
    // Takes the loaded assets along: the text pointer turns null and the playing source stops. The
    // bundle goes too, which empties the pointer that owned it.
    bundle->Unload(true);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_FALSE(bundle || text);

    bundle = Pack("lang", R"("Lang")", files);
    const Ptr<TextAsset> left = bundle->Load<TextAsset>("cn");
    // With false the bundle goes just the same, but what was loaded from it stays.
    bundle->Unload(false);
    EXPECT_TRUE(!bundle && left);
}

TEST_F(BundleTest, ReferencesLeadIntoTheBundlesButNeverOutOfThePackagedFiles)
{
    // The same path exists here and in a bundle with different texts, so the text tells which one
    // was taken.
    WriteFile("Text/common.txt", "packaged");
    WriteFile("UI/Part.xml", R"(<Node name="Part"><Holder common="Text/common"/></Node>)");
    const Own<Bundle> common = Pack("common", R"("Text")", { { "Text/common.txt", "from the bundle" } });
    const Own<Bundle> screens = Pack("screens", R"("UI")",
        { { "UI/Screen.xml",
              R"(<Node name="Screen"><Holder own="UI/own" common="Text/common" part="/UI/Part"/></Node>)" },
            { "UI/own.txt", "own" } });
    const Ptr<Template> screen = screens->Load<Template>("Screen");
    ASSERT_TRUE(screen);
    const Ptr<Holder> holder = screen->root->Get<Holder>();
    EXPECT_EQ(holder->own->text, "own");
    EXPECT_EQ(holder->common->text, "from the bundle");
    EXPECT_EQ(holder->part->Name(), "Part"); // "screens" stands for its folder, and the file came with the player
    // A packaged template keeps to the packaged text, although an open bundle has the same path.
    EXPECT_EQ(Templates::Load("UI/Part")->Get<Holder>()->common->text, "packaged");
    EXPECT_EQ(Resources::Load<TextAsset>("Text/common")->text, "packaged");
    // No packaged file has this path, so the open bundle supplies it.
    EXPECT_EQ(Resources::Load<TextAsset>("UI/own")->text, "own");
}

TEST_F(BundleTest, DropsWhatNoOtherAssetHasTakenIn)
{
    const Own<Bundle> bundle = Pack("screens", R"("UI")",
        { { "UI/Screen.xml", R"(<Node name="Screen"><Holder own="UI/own"/></Node>)" }, { "UI/own.txt", "own" },
            { "UI/free.txt", "free" } });
    // These pointers do not keep the texts alive. What saves "own" from Drop is that the loaded
    // template refers to it.
    const Ptr<TextAsset> own = bundle->Load<TextAsset>("own"), free = bundle->Load<TextAsset>("free");
    bundle->Load<Template>("Screen");
    bundle->Drop("own");
    bundle->Drop("free");
    EXPECT_TRUE(own && !free);
    // A dropped asset is not lost for good; the next Load makes it again.
    EXPECT_TRUE(bundle->Load<TextAsset>("free"));
}

TEST_F(BundleTest, TakesThePlayersOwnGroupsWhereItBringsNone)
{
    WriteFile("Words/all.list", "star");
    const Ptr<Word> star = Resources::Load<Word>("Words/star");
    // Names the folder but brings no files, so the word comes from the player's own list and is
    // the very same object.
    const Own<Bundle> label = Pack("label", R"("Words")", {});
    EXPECT_EQ(label->Load<Word>("star"), star);
    // Brings its own list, so its word has the same name but is another object.
    const Own<Bundle> own = Pack("own", R"("Words")", { { "Words/all.list", "star" } });
    EXPECT_TRUE(own->Load<Word>("star"));
    EXPECT_NE(own->Load<Word>("star"), star);
}

TEST_F(BundleTest, FindsWhatStandsInAGroup)
{
    WriteFile("Words/all.list", "star moon");
    WriteFile("Words/moon.word", "");
    const Ptr<Word> star = Resources::Load<Word>("Words/star");
    ASSERT_TRUE(star);
    EXPECT_EQ(star, Resources::Load<Word>("Words/star"));
    EXPECT_EQ(star, Resources::Load<Words>("Words/all")->Find("star"));
    // The moon stands in the list and has a file as well, and the file wins.
    EXPECT_NE(Resources::Load<Word>("Words/moon"), Resources::Load<Words>("Words/all")->Find("moon"));
    EXPECT_FALSE(Resources::Load<Word>("Words/sun"));
    // A group serves only the folder in which it lies.
    EXPECT_FALSE(Resources::Load<Word>("Other/star"));
}

TEST_F(BundleTest, TheManifestTellsAllDependenciesInOrder)
{
    const Own<Bundle> bundle = Pack("Manifest", R"("")",
        { { "assetbundlemanifest.json",
            R"({"dependencies":{"ui":["sprites","fonts"],"sprites":["common"],"common":["ui"]}})" } });
    const Ptr<BundleManifest> manifest = bundle->Load<BundleManifest>("assetbundlemanifest");
    ASSERT_TRUE(manifest);
    // Goes depth first: "sprites" brings in "common" before "fonts" has its turn. "common" leads
    // back to "ui", so the walk must stop there and leave "ui" out of its own list.
    EXPECT_EQ(manifest->AllDependencies("ui"), (List<std::string> { "sprites", "common", "fonts" }));
    EXPECT_TRUE(manifest->AllDependencies("unknown").empty());
}

TEST_F(BundleTest, WhatAnotherBundleShowsOutlivesItsOwn)
{
    Own<Bundle> pictures = Pack("pictures", R"("Text")", { { "Text/star.txt", "star" }, { "Text/free.txt", "free" } });
    const Own<Bundle> screens = Pack(
        "screens", R"("UI")", { { "UI/Screen.xml", R"(<Node name="Screen"><Holder common="Text/star"/></Node>)" } });
    // The template in one bundle has taken this text from the other, so unloading "pictures"
    // spares it, while "free", which nothing refers to, goes.
    const Ptr<TextAsset> star = screens->Load<Template>("Screen")->root->Get<Holder>()->common;
    const Ptr<TextAsset> free = pictures->Load<TextAsset>("free");
    pictures->Unload(true);
    EXPECT_TRUE(star && !free);
}

TEST_F(BundleTest, BrokenBundlesAreOneLogLineAndNothing)
{
    WriteFile("noarchive", "hello");
    EXPECT_FALSE(Bundle::Open((Folder() / "noarchive").string()));
    EXPECT_TRUE(Logged("noarchive: Not a zip archive"));
    // A proper zip this time, but without the bundle.json that would make it a bundle.
    ArchiveWriter archive((Folder() / "nolabel").string());
    archive.Add("a.txt", {});
    archive.Finish();
    EXPECT_FALSE(Bundle::Open((Folder() / "nolabel").string()));
    EXPECT_TRUE(Logged("nolabel: no bundle"));
}

}
}

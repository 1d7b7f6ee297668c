/*
 * Checks helper functions against fixed values, from seeded numbers and text tests to wave files
 * and reused child nodes, and then plays animation lists on a guide figure. The guide's fixture
 * writes a picture and a figure with known lengths and describes the lists in one record. Its
 * tests pick a list with PlayKey, let simulated time pass and look at the figure, its place and
 * the tasks. The expected moments follow from those lengths and from the path time set in Step.
 */
#include "Harness.h"

#include "data/DataSimple.h"
#include "engine/graphics/Font.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Image.h"
#include "foundation/Angles.h"
#include "foundation/DateTimeUtil.h"
#include "foundation/InstanceIds.h"
#include "foundation/Languages.h"
#include "resources/KiteResManager.h"
#include "resources/SpineMaterialAsset.h"
#include "screens/Random.h"
#include "screens/animation/AniAndPath.h"
#include "screens/animation/FunGuideBase.h"
#include "screens/elements/Children.h"
#include "speech/Recordings.h"

namespace QuillbayTemplate {
namespace {

class UtilsTest : public PlayerTest { };

// The other devices of a live class count on every single number.
TEST_F(UtilsTest, SeededNumbersAreTheSameEverywhere)
{
    Random random(0);
    // Each call moves the seed on and returns it divided by 233280. The expected seeds fit (seed *
    // 9301 + 49297) % 233280: 0 gives 49297, which gives 165494.
    for (const double seed : { 49297, 165494, 127551 }) {
        EXPECT_EQ(random.rnd(), seed / 233280);
        EXPECT_EQ(random.Seed, seed);
    }
    // The remainder for a negative seed is itself negative, here -153783, and the result is its
    // absolute value.
    EXPECT_EQ(Random(-1000).NextSeed(), 153783);
    EXPECT_EQ(Random(999998).NextSeed(), 157095); // beyond 32 bits on its way

    const List<int> list { 0, 1, 2, 3, 4 };
    Random first(42), second(42);
    EXPECT_EQ(first.Shuffle(list), (List<int> { 4, 0, 1, 2, 3 }));
    EXPECT_EQ(first.Range(3, 3), 3); // takes a number, too
    // Six numbers are used up by now, five by shuffling five elements and one by Range. Were
    // either to use more or fewer, every later number would differ between devices.
    for (int i = 0; i < 6; ++i)
        second.rnd();
    EXPECT_EQ(first.Seed, second.Seed);
}

TEST_F(UtilsTest, WhatIsAskedForTooOftenComesAsOftenAsItIsThere)
{
    List<int> places = RandomHelper::GetRandomList({ 1, 1, 0, 1 }, 9);
    // The places with a 1 are drawn first and the one with a 0 only when they run out, so place 2
    // comes last. Nine are asked for, four exist, and none comes twice.
    EXPECT_EQ(places.back(), 2);
    std::sort(places.begin(), places.end());
    EXPECT_EQ(places, (List<int> { 0, 1, 2, 3 }));
    EXPECT_EQ(RandomHelper::GetRandomList({ 1, 1, 1 }, 2).size(), 2u);
    EXPECT_TRUE(RandomHelper::GetRandomList({}, 2).empty());

    const auto data = std::make_shared<TemplateResourcesData>();
    // Positions are written in hundredths with "&" between x and y, so "150&-50" is (1.5, -0.5).
    // One record gives one place, although three are asked for.
    data->Position = "150&-50";
    EXPECT_EQ(Utils::GetRandomPos({ data }, 3, 7), (List<Vec2> { { 1.5f, -0.5f } }));

    const List<Colour> base { { 1, 0, 0 }, { 0, 1, 0 } };
    // Two calls in a row must not give the same colour; with two to choose from, the second has to
    // be the other one.
    const Colour one = Utils::RandomWriteColor(base), other = Utils::RandomWriteColor(base);
    EXPECT_FALSE(one == other);
    EXPECT_THROW(Utils::RandomWriteColor({}), std::exception);
}

TEST_F(UtilsTest, TextsAreToldApart)
{
    // An empty text has no Chinese character but fails neither of the other two checks. A
    // full-width comma is not a Chinese character. Pinyin here is letters with a tone digit:
    // digits alone, a space or an accented vowel rule it out.
    const struct {
        const char* text;
        bool some, all, pinyin;
    } cases[] = { { "", false, true, true }, { "我是", true, true, false }, { "a我", true, false, false },
        { "，", false, false, false }, { "hao3", false, false, true }, { "123", false, false, false },
        { "ni hao", false, false, false }, { "hǎo", false, false, false } };
    for (const auto& [text, some, all, pinyin] : cases) {
        EXPECT_EQ(Utils::CheckIsChinese(text), some) << text;
        EXPECT_EQ(Utils::CheckAllIsChinese(text), all) << text;
        EXPECT_EQ(Utils::CheckIsPinYin(text), pinyin) << text;
    }
    // The text decides which marks suit it: without Chinese characters the full-width comma
    // becomes ",". A comma alone tells nothing and stays, unless a second argument gives the whole
    // text to judge by, as in the next two cases.
    EXPECT_EQ(Utils::InItsOwnMarks("Yes，I do."), "Yes,I do.");
    EXPECT_EQ(Utils::InItsOwnMarks("，"), "，") << "a mark to choose";
    EXPECT_EQ(Utils::InItsOwnMarks("，", "Yes，I do."), ",");
    EXPECT_EQ(Utils::InItsOwnMarks("A，B", "A，B，我"), "A，B");
    EXPECT_EQ(Utils::GetChineseStr("我(wo)是"), "我是");
    // The name is the character's code point in decimal: U+6211 is 25105. An empty text has no
    // character to name, so it throws.
    EXPECT_EQ(Utils::GetChineseSvgName("我"), "25105");
    EXPECT_THROW(Utils::GetChineseSvgName(""), std::exception);
}

TEST_F(UtilsTest, AnglesAndDistances)
{
    // Here angles grow clockwise, the opposite of angle_180 below: (1, 1) gives -45 here and 45
    // there. The two also differ in sign for a line straight to the left. The z of 5 has no
    // effect.
    EXPECT_FLOAT_EQ(Utils::GetLineAngle({ 0, 0 }, { 1, 1 }), -45);
    EXPECT_FLOAT_EQ(Utils::GetLineAngle({ 0, 0 }, { -1, 0 }), 180);
    EXPECT_FLOAT_EQ(Utils::GetLineAngle({ 0, 0 }, { 0, -2, 5 }), 90);
    EXPECT_FLOAT_EQ(Utils::angle_180({ 0, 0 }, { 1, 1 }), 45);
    EXPECT_FLOAT_EQ(Utils::angle_180({ 0, 0 }, { 1, -1 }), -45);
    EXPECT_FLOAT_EQ(Utils::angle_180({ 0, 0 }, { -1, 0 }), -180);
    EXPECT_FLOAT_EQ(Utils::PointToLine({ 0, 0 }, { 10, 0 }, { 3, 4 }), 4);
    // Both ends are the same point, so there is no direction to measure against and the plain
    // distance counts: 3 and 4 give 5.
    EXPECT_FLOAT_EQ(Utils::PointToLine({ 0, 0 }, { 0, 0 }, { 3, 4 }), 5);
}

TEST_F(UtilsTest, RecordingsAreWaveFiles)
{
    // Three frames of two channels are six samples, at two bytes each 12 bytes after the header of
    // 44.
    Own<AudioClip> clip = Make<AudioClip>("me", 3, 2, 16000);
    clip->SetSamples(std::vector<float> { 1, -1, 0.5f, 1.5f, -1.5f, 0 });
    const Bytes file = Utils::GetWavBytes(clip);
    ASSERT_EQ(file.size(), 44u + 12);
    // Reads a little-endian number from its highest byte down: 00 FA 00 00 gives 0, 0, 0xFA and
    // then 0xFA00, which is 64000.
    const auto number = [&](size_t at, int size) {
        uint32_t value = 0;
        while (size-- > 0)
            value = value << 8 | file[at + size];
        return value;
    };
    // The size field leaves out itself and the four bytes before it: 56 - 8 = 48.
    EXPECT_EQ(number(4, 4), 36u + 12);
    EXPECT_EQ(number(22, 2), 2u);
    EXPECT_EQ(number(24, 4), 16000u);
    // Bytes per second: 16000 frames of two channels with two bytes each.
    EXPECT_EQ(number(28, 4), 64000u);
    EXPECT_EQ(number(32, 2), 4u);
    EXPECT_EQ(number(40, 4), 12u);
    // Samples are multiplied by 32767, cut to whole numbers and only then limited to 16 bits. So
    // 0.5 gives 16383, and -1.5 reaches -32768 while -1 stops at -32767. Without the limit, loud
    // samples would wrap round to the other sign.
    const int samples[] = { 32767, -32767, 16383, 32767, -32768, 0 }; // too loud is no noise
    for (size_t i = 0; i < 6; ++i)
        EXPECT_EQ(int16_t(number(44 + 2 * i, 2)), samples[i]);
    EXPECT_EQ(AudioClip::Decode(file, "me.wav")->Frames(), 3);
    EXPECT_TRUE(Utils::GetWavBytes(nullptr).empty());
    // The bytes are little-endian pairs, 0x7FFF and 0x8001, that is 32767 and -32767. The odd byte
    // at the end is dropped.
    EXPECT_EQ(
        Utils::ConvertBytesToClip(Bytes { 0xFF, 0x7F, 0x01, 0x80, 7 })->Samples(), (std::vector<float> { 1, -1 }));
}

TEST_F(UtilsTest, InstanceNumbersComeApartAgain)
{
    const int64_t id = Utils::CreateInstanceId(12, 34, 25);
    // 25 * 100000000 + 34 * 10000 + 12. This is more than a signed 32-bit number holds, hence the
    // int64_t.
    EXPECT_EQ(id, 2500340012);
    EXPECT_EQ(Utils::GetTypeId(id), 12);
    EXPECT_EQ(Utils::GetSubTypeId(id), 34);
    EXPECT_EQ(Utils::GetEventId(id), 25);
    EXPECT_EQ(Utils::ToGMTString(std::chrono::system_clock::from_time_t(1748937909)), "Tue, 03 Jun 2025 08:05:09 GMT");
}

TEST_F(UtilsTest, ChildrenAreUsedAgain)
{
    Show("<Node name='row'><Node name='one'><Image/></Node><Node name='two'/></Node>");
    Node& row = At("row");
    // Returns the number of items followed by one mark per child, "x" for shown: "1x---" is one
    // item and three hidden children.
    const auto count = [&](int needed) {
        const List<Ptr<Image>> items = Utils::AddChildrenInLayoutGroup<Image>(&row, row.Child(0), needed);
        std::string shown;
        for (const Own<Node>& child : row.Children())
            shown += child->IsShown() ? "x" : "-";
        return ToText(items.size()) + shown;
    };
    // Two nodes are there and two are added. The node without an Image counts as well, since four
    // images come back.
    EXPECT_EQ(count(4), "4xxxx");
    // Children that are not needed are hidden, not removed, so a later call can use them again.
    EXPECT_EQ(count(1), "1x---");
    EXPECT_EQ(count(0), "0----");
}

// ---- Figures and pictures that a lesson describes

struct TestResources : KiteResManager {
    Ptr<Node> LoadGameObject(const std::string& path, Ptr<Component>) override { return Templates::Load(path); }
    Ptr<Sprite> LoadSprite(Ptr<BaseUI>, const std::string& path, Ptr<Component>) override
    {
        return Resources::Load<Sprite>(path);
    }
    Ptr<FigureData> LoadSpine(Ptr<BaseUI>, const std::string& path, Ptr<Component>) override
    {
        return Resources::Load<FigureData>(path);
    }
};

// Makes one step of a list. The path is in hundredths like the positions, and a step with a path
// takes 0.5 s for it; without one, PathData stays null.
Shared<SpineAniData> Step(const std::string& name, int times = 1, List<std::string> path = {})
{
    auto data = std::make_shared<SpineAniData>();
    data->AniName = name;
    data->LoopTime = times;
    if (!path.empty()) {
        data->PathData = std::make_shared<PathData>();
        data->PathData->PathDataList = std::move(path);
        data->PathData->DurationTime = 0.5f;
    }
    return data;
}

class GuideTest : public PlayerTest {
protected:
    GuideTest()
    {
        KiteResManager::Install(Make<TestResources>());
        WriteFile("dot.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='40' height='40'><circle r='40'/></svg>");
        // The tests count on these lengths: "wave" lasts 1 s and "idle" 0.4 s.
        WriteFile("bear.figure.json",
            R"({ "bones": [{ "name": "body" }], "slots": [{ "name": "body", "bone": "body", "picture": "dot" }],
                "animations": { "wave": { "length": 1 }, "idle": { "length": 0.4 } } })");
        Show("<Node name='screen'><BaseUI/><Node name='guide'><FunGuideBase MainBody='guide/body'/>"
             "<Node name='body'><Image/></Node></Node></Node>");
        screen = At("screen").Get<BaseUI>();
        screen->InitUI();
        guide = At("screen/guide").Get<FunGuideBase>();
        data->ResourcePath = "bear";
        data->SourceType = QuillbayConstant::SourceType::Spine;
        data->Position = "1000&-2000";
        data->startAnimationList["0"] = { Step("wave", 1, { "10000&0" }), Step(""), Step("idle", -1) };
        data->idleAnimationList["0"] = { Step("wave", 3) };
        data->rightAnswerAnimationList["1"] = { Step("wave") };
        // The record has to be complete by now, since Init sets up the body from it.
        guide->Init(data, screen);
        guide->SetPlayStartAniCall(On(guide.Get(), [this](Ptr<FunGuideBase>) { said += "started "; }));
    }
    ~GuideTest() override
    {
        Scenes::Clear();
        KiteResManager::Install(nullptr);
    }
    // Hands over what was said and empties it, so each check sees only what came since the last
    // one.
    std::string Said() { return std::exchange(said, {}); }

    std::string said;
    Ptr<BaseUI> screen;
    Ptr<FunGuideBase> guide;
    Shared<TemplateResourcesData> data = std::make_shared<TemplateResourcesData>();
};

TEST_F(GuideTest, PlaysTheListsOfItsRecord)
{
    EXPECT_EQ(Utils::EnlishShowFont()->Families(), "Andika");
    Node& body = *guide->MainBody;
    EXPECT_EQ(body.LocalPosition(), Vec3(10, -20));
    // The body starts with an Image; a Spine source puts a Figure in its place, and Init with an
    // image source below swaps them back.
    EXPECT_FALSE(body.Get<Image>());
    guide->PlayStartAni();
    Play(0.3s);
    EXPECT_EQ(body.Get<Figure>()->Current()->name, "wave"); // while it moves
    EXPECT_GT(guide->GetNode().LocalPosition().x, 50);
    EXPECT_EQ(Said(), "");
    // After 0.6 s the step is over because its path took 0.5 s, though "wave" itself lasts 1 s.
    // The unnamed step does not hold up the list, and the final "idle" with -1 does not hold back
    // the start call.
    Play(0.3s);
    EXPECT_EQ(Said(), "started ");
    EXPECT_EQ(body.Get<Figure>()->Current()->name, "idle");
    EXPECT_EQ(guide->GetNode().LocalPosition(), Vec3(100, 0));

    guide->PlayKey = "1";
    // PlayKey "1" has a list for right answers but none for errors, so the second task is done
    // after a frame.
    const Task<> right = guide->PlayRightAni(), error = guide->PlayErrorAni();
    Frames();
    EXPECT_TRUE(error.IsDone()); // there is no such list
    Play(1.1s);
    EXPECT_TRUE(right.IsDone());

    data->SourceType = QuillbayConstant::SourceType::Image;
    data->ResourcePath = "dot";
    guide->Init(data, screen);
    EXPECT_EQ(body.Size(), Vec2(40, 40));
    EXPECT_FALSE(body.Get<Figure>());
    // A picture has no animations: the task is done at once and the start call stays out.
    EXPECT_TRUE(guide->PlayStartAni().IsDone());
    EXPECT_EQ(Said(), "");
}

// Who wanders about would otherwise never finish what it is told meanwhile.
TEST_F(GuideTest, TheLastListHasTheFigureAndTheOneBeforeGoesOn)
{
    // Each path counts from where the guide stands, so every step moves it 50 further in 0.5 s.
    const Shared<SpineAniData> step = Step("idle", -1, { "5000&0" });
    guide->PlayAniList({ step, step, step, step });
    Play(0.3s);
    guide->PlayKey = "1";
    const Task<> right = guide->PlayRightAni();
    const Ptr<Figure> figure = guide->MainBody->Get<Figure>();
    Play(0.9s);
    EXPECT_EQ(figure->Current()->name, "wave");
    // At 1.2 s the first list is in its third step and past 100, while the figure already shows
    // the "wave" of the second list.
    EXPECT_GT(guide->GetNode().LocalPosition().x, 100);
    Play(0.2s);
    EXPECT_TRUE(right.IsDone());
}

TEST_F(GuideTest, AnInterruptedListNeverEndsAndGoesWithTheScreen)
{
    const Task<> idle = guide->PlayIdleAni();
    Play(0.5s);
    guide->PlayKey = "1";
    const Task<> right = guide->PlayRightAni();
    Play(3s);
    EXPECT_TRUE(right.IsDone());
    // The idle list would have needed 3 s and was interrupted after 0.5 s. Its task stays open, so
    // whoever awaits it does not go on as if it had finished.
    EXPECT_FALSE(idle.IsDone());
    guide->PlayKey = "0";
    guide->PlayStartAni();
    Utils::PlayAniAndPath(
        nullptr, &guide->GetNode(), { Step("") }, 0.5f, On(screen.Get(), [this] { said += "over "; }), Vec3(), screen);
    Frames();
    screen->InitUI(); // the next question
    Play(1s);
    // Being done also covers a task that was dropped: InitUI ended this one without running the
    // calls that follow a finished list.
    EXPECT_TRUE(idle.IsDone());
    EXPECT_EQ(Said(), "");
    EXPECT_EQ(Wait::Count(), 0u);
}

}
}

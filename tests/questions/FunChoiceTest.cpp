#include "engine/core/Pattern.h"
#include "engine/motion/Figure.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lesson/OptionCard.h"
#include "lesson/SimpleBaseLogic.h"
#include "lessons/Lesson.h"
#include "pupil/WritingSkill.h"
#include "questions/fun/EndlessBackdrop.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/FunSingleFishingItemCtrl.h"
#include "questions/fun/FunSingleWordCtrl.h"
#include "questions/fun/FunSingleWordFishingCtrl.h"
#include "questions/fun/FunWriteFollowPanel.h"
#include "questions/fun/SingleSelectJumpUI.h"
#include "questions/fun/SingleWordGophersPanel.h"
#include "questions/fun/SingleWordGuideCtrl.h"
#include "questions/writing/Trace.h"
#include "questions/writing/WriteFollowUi.h"

namespace QuillbayTemplate {
namespace {

class FunChoiceTest : public LessonTest {
protected:
    // A lesson of ours, with something else in it.
    static std::string Changed(int lesson, const std::string& part = {}, const std::string& other = {})
    {
        const std::string text = Resources::ReadText(Format("Configs/Lesson{0}Config.txt", lesson)).value();
        EXPECT_NE(text.find(part), text.npos) << part;
        return part.empty() ? text : Replace(text, part, other);
    }
    template<class T>
    Ptr<T> Open(const std::string& lesson)
    {
        Start(lesson);
        EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        return Top()->GetNowShowUI().As<T>();
    }
    Ptr<QwItemBase> Item(bool isRight) const
    {
        for (const Ptr<QwItemBase>& item : Top()->GetNowShowUI()->Get<FunScene>()->ItemList) {
            if (item->OptionData->IsAnswer == isRight)
                return item;
        }
        return nullptr;
    }
    static std::string Playing(const Ptr<FunGuideBase>& one) { return one->MainBody->Get<Figure>()->Current()->name; }
    bool IsHeard(std::string_view name) const
    {
        const std::vector<std::string> sounds = LessonTest::Playing();
        return std::find(sounds.begin(), sounds.end(), name) != sounds.end();
    }
    // The question that comes after this one.
    bool GoesOn(const Ptr<QSimpleBaseUI>& page, Seconds atMost = 30s)
    {
        const Shared<DataSimple> question = page->SimpleData;
        return PlayUntil([&] { return !page || page->SimpleData != question; }, atMost);
    }
    bool IsOver() const { return IsOpen(UIName::GameOverUI); }
};

TEST_F(FunChoiceTest, GophersComeUpAndTheRightOneIsHit)
{
    const Ptr<SingleWordGophersPanel> page = Open<SingleWordGophersPanel>(Changed(81));
    const Ptr<FunGuideBase> hammer = page->Scene()->Guide(0);
    const Ptr<QwItemBase> right = Item(true), wrong = Item(false);
    EXPECT_EQ(right->GetNode().Scale().x, 0);
    ASSERT_TRUE(PlayUntil([&] { return wrong->GetNode().Scale().x > 0 && right->GetNode().Scale().x > 0; }));
    Play(0.5s);
    Tap(*wrong->MainBody);
    EXPECT_TRUE(hammer->GetNode().IsShown());
    Tap(*right->MainBody);
    EXPECT_FALSE(page->ThisQIsOver) << "the child is still told that it was wrong";
    Picture("gophers-wrong");
    ASSERT_TRUE(PlayUntil([page] { return page->IsCanCtrl; }, 2s));
    EXPECT_FALSE(hammer->GetNode().IsShown());
    Tap(*right->MainBody);
    EXPECT_EQ(page->SimpleLogic->CalculateStarNum(), 2);
    EXPECT_EQ(Playing(right), "hit");
    Play(0.2s);
    Picture("gophers-hit");
    ASSERT_TRUE(GoesOn(page));
    EXPECT_EQ(right->Index, 1) << "it keeps its carrier, though it lay in front";
    for (const Ptr<QwItemBase>& gopher : page->Scene()->ItemList)
        EXPECT_EQ(gopher->GetNode().Scale().x, 0);
}

TEST_F(FunChoiceTest, WhatLiesInFrontTellsNothing)
{
    const Ptr<FunSingleWordFishingCtrl> page = Open<FunSingleWordFishingCtrl>(Changed(83)); // they swim past each other
    for (const Ptr<QwItemBase>& fish : page->Scene()->ItemList)
        EXPECT_EQ(fish->GetNode().Index(), size_t(fish->Index));
}

TEST_F(FunChoiceTest, OfTwoGophersWithTheSameWordEitherIsRight)
{
    const Ptr<SingleWordGophersPanel> page = Open<SingleWordGophersPanel>(Changed(81, "青蛙", "小狗"));
    const Ptr<QwItemBase> second = page->Scene()->ItemList[2];
    ASSERT_TRUE(PlayUntil([&] { return page->CanChoose() && second->GetNode().Scale().x > 0; }));
    Play(0.5s);
    Tap(*second->MainBody);
    EXPECT_TRUE(page->ThisQIsOver);
}

TEST_F(FunChoiceTest, GophersMayHaveATimeLimit)
{
    const Ptr<SingleWordGophersPanel> page
        = Open<SingleWordGophersPanel>(Changed(81, "\"LimitedTime\": -1", "\"LimitedTime\": 6"));
    ASSERT_TRUE(PlayUntil([page] { return page->CanChoose(); }));
    Play(5.9s);
    EXPECT_FALSE(page->ThisQIsOver);
    Play(0.2s);
    EXPECT_TRUE(page->ThisQIsOver);
    EXPECT_TRUE(GoesOn(page, 1s)) << "without stars";
    ASSERT_TRUE(PlayUntil([page] { return page->CanChoose(); }));
    Answer(true);
    EXPECT_TRUE(GoesOn(page));
    ASSERT_TRUE(PlayUntil([page] { return page->CanChoose(); }));
    Play(4s);
    EXPECT_FALSE(page->ThisQIsOver) << "the time of the question before is over";
}

TEST_F(FunChoiceTest, TheRightWordComesToWhoWalksIn)
{
    const Ptr<FunSingleWordCtrl> page = Open<FunSingleWordCtrl>(Changed(82));
    const Ptr<Node> guide = &page->GuideImage->GetNode(), sound = page->SoundBtn->GetNode().Parent();
    EXPECT_EQ(sound->Scale().x, 0);
    ASSERT_TRUE(PlayUntil([guide] { return guide->IsShown(); }));
    EXPECT_NEAR(guide->RootPosition().x, page->StartPoint->RootPosition().x, 20);
    Play(2.05s);
    EXPECT_EQ(guide->RootPosition(), page->EndPoint->RootPosition());
    EXPECT_EQ(Playing(page->GuideImage.As<FunGuideBase>()), "idle");
    Play(0.4s);
    EXPECT_EQ(sound->Scale().x, 1);
    const List<Ptr<OptionCard>> cards = page->GetNode().AllBelow<OptionCard>();
    ASSERT_EQ(cards.size(), 3u);
    EXPECT_NE(cards[0]->GetNode().Parent(), cards[1]->GetNode().Parent());
    Answer(false);
    Answer(true); // while the wrong one still shakes
    EXPECT_TRUE(page->ThisQIsOver);
    ASSERT_TRUE(PlayUntil([this] { return IsOpen(UIName::StarPanel); }));
    EXPECT_EQ(page->GuideImage->CtrlPoint->Children().size(), 1u);
    Picture("word-given");
    ASSERT_TRUE(GoesOn(page));
    EXPECT_TRUE(page->GuideImage->CtrlPoint->Children().empty());
}

TEST_F(FunChoiceTest, FishSwimRoundUntilOneIsCaught)
{
    const Ptr<FunSingleWordFishingCtrl> page = Open<FunSingleWordFishingCtrl>(Changed(83));
    ASSERT_TRUE(PlayUntil([&] { return Item(true)->GetNode().Scale().x > 0; }));
    Play(0.1s);
    const Ptr<Node> fish = &Item(true)->GetNode(), other = &Item(false)->GetNode();
    const Vec3 start = fish->LocalPosition();
    Play(4s);
    EXPECT_NE(fish->LocalPosition(), start);
    Picture("fishing");
    Play(9.5s);
    Answer(false);
    Play(0.2s);
    const Vec3 moving = other->LocalPosition();
    Play(1s);
    EXPECT_NE(other->LocalPosition(), moving);
    Answer(true);
    const Vec3 caught = fish->LocalPosition();
    Play(1s);
    EXPECT_EQ(fish->LocalPosition(), caught);
    EXPECT_EQ(Playing(page->Scene()->Guide(0)), "right");
    ASSERT_TRUE(GoesOn(page));

    Play(1.1s);
    const Ptr<FunSingleFishingItemCtrl> one = Item(true).As<FunSingleFishingItemCtrl>();
    const Task<> trip = one->PlayMovePath({ { 0, 0 }, { 100, 0 } }, 0.5s, 0.1s);
    Play(0.8s);
    EXPECT_EQ(one->ParentPanel->Rotation().y, 180) << "it has turned round";
    Play(0.5s);
    EXPECT_TRUE(trip.IsDone());
}

TEST_F(FunChoiceTest, TheWorldMovesOnUnderTheJumper)
{
    const Ptr<SingleSelectJumpUI> page = Open<SingleSelectJumpUI>(Changed(84));
    const Ptr<Node> frog = &page->Scene()->Guide(0)->GetNode(), stone = &page->Scene()->Decorations[0]->GetNode();
    const Vec3 stand = frog->LocalPosition(), ground = stone->LocalPosition();
    for (int i = 0; i < 3; ++i) {
        const float before = page->world->at.x;
        Answer(true);
        const Ptr<QwItemBase> right = Item(true);
        const Vec3 goal = right->GetNode().LocalPosition();
        Play(0.4s);
        EXPECT_FALSE(stone->IsShown());
        Picture(Format("jump-{0}", i));
        Play(0.5s);
        EXPECT_EQ(stone->LocalPosition(), goal);
        EXPECT_EQ(frog->LocalPosition(), goal + stand - ground);
        ASSERT_TRUE(GoesOn(page));
        Tap(*right->MainBody);
        EXPECT_FALSE(page->ThisQIsOver) << "old words count no more";
        ASSERT_TRUE(PlayUntil([&] { return frog->LocalPosition() == stand; }, 2s));
        Frames(2);
        EXPECT_EQ(stone->LocalPosition(), ground);
        EXPECT_NEAR(page->world->at.x, before - (goal - ground).x, 0.1);
        Play(1s);
    }
    Picture("jump-next");
    while (Logged("点击承载物"))
        continue;
}

TEST_F(FunChoiceTest, SomebodyTakesPartInTheWriting)
{
    const Ptr<FunWriteFollowPanel> page = Open<FunWriteFollowPanel>(Changed(85));
    const Ptr<FunGuideBase> rabbit = page->GuideImage;
    const auto write = [&](Handwriting hand) {
        const Task<> stroke = WriteStroke(page->funWriteFollow, hand);
        Play(0.3s);
        EXPECT_EQ(Playing(rabbit), "watch");
        Picture("stage-writing");
        while (!stroke.IsDone())
            Frames();
    };
    Play(1s);
    EXPECT_EQ(page->funWriteFollow->SlipPointPfb->GetSprite()->name, "pinkDot");
    write(Handwriting::Backwards);
    EXPECT_EQ(Playing(rabbit), "idle");
    write(Handwriting::Neat);
    EXPECT_EQ(Playing(rabbit), "cheer");
    write(Handwriting::Neat);
    Play(0.5s);
    EXPECT_FALSE(IsOpen(UIName::StarPanel)) << "first it rejoices";
    ASSERT_TRUE(GoesOn(page));
    EXPECT_TRUE(IsHeard("meadowMusic"));
    EXPECT_FALSE(page->ThisQIsOver);
    Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return IsOver(); }, 30s));
    EXPECT_FALSE(IsHeard("meadowMusic"));
}

// Lessons are written by people, and figures get lost.
TEST_F(FunChoiceTest, ThinDataDoNotHoldUpTheLesson)
{
    struct {
        int lesson;
        const char *part, *other, *complaint;
    } const cases[] = {
        { 81, "\"ResourcesType\": 1", "\"ResourcesType\": 9", nullptr }, // no hammer
        { 81, "\"ResourcesType\": 2", "\"ResourcesType\": 9", "places for 0 of 3" },
        { 81, "\"ResourcesType\": 6", "\"ResourcesType\": 9", "places for 0 of 3" },
        { 81, "Games/gopher", "Games/lost", "lost" },
        { 81, "\"SourceType\": 1", "\"SourceType\": 0", nullptr }, // figures for pictures
        { 82, "\"ResourcesType\": 1", "\"ResourcesType\": 9", nullptr },
        { 82, "\"ResourcesType\": 6", "\"ResourcesType\": 9", "places for 0 of 3" },
        { 82, "\"Position\"", "\"nothing\"", nullptr }, // all are in the same place
        { 82, "\"idleAnimationList\"", "\"nothing\"", nullptr },
        { 83, "\"ResourcesType\": 1", "\"ResourcesType\": 9", nullptr },
        { 83, "\"Position\"", "\"nothing\"", nullptr },
        { 83, "\"idleAnimationList\"", "\"nothing\"", nullptr },
        { 83, "\"AniName\"", "\"Lost\"", nullptr },
        { 84, "\"ResourcesType\": 1", "\"ResourcesType\": 9", nullptr },
        { 84, "\"ResourcesType\": 7", "\"ResourcesType\": 9", nullptr },
        { 84, "\"ResourcesType\": 6", "\"ResourcesType\": 9", "places for 0 of 3" },
        { 84, R"([{"AniName": "jump"}])", // it jumps in its own way
            R"([{"PathData": {"DurationTime": 0.1}}, {"PathData": {"PathDataList": ["0&9"], "DurationTime": 9}}])",
            nullptr },
        { 85, "\"ResourcesType\": 1", "\"ResourcesType\": 9", nullptr },
        { 85, "\"ResourcesType\": 7", "\"ResourcesType\": 9", "笔迹资源图片不存在" },
        { 85, R"("rightAnswerAnimationList")", "\"nothing\"", nullptr },
        { 85, R"({"AniName": "watch")", R"({"AniName": "idle"}, {"AniName": "watch")", "只能配两个" },
    };
    for (const auto& thin : cases) {
        SCOPED_TRACE(Format("{0}: {1}", thin.lesson, thin.part));
        Start(Changed(thin.lesson, thin.part, thin.other));
        ASSERT_TRUE(AnswerUntil([this] { return IsOver(); }, 120s));
        EXPECT_TRUE(!thin.complaint || Logged(thin.complaint));
        for (const char* other :
            { "cannot be shown", "places for 0", "lost", "点击承载物", "资源不是随包资源", "笔迹", "只能配两个" }) {
            while (Logged(other))
                continue;
        }
        OpenStage();
    }
}

TEST_F(FunChoiceTest, AnAnswerIsNeverLeftOut)
{
    const std::string noHole = Changed(81, "\"ResourcesType\": 6", "\"ResourcesType\": 9");
    Open<SingleWordGophersPanel>(Replace(
        noHole, R"("ResourcesType": 9, "Position": "0&-6000")", R"("ResourcesType": 6, "Position": "0&-6000")"));
    EXPECT_TRUE(Logged("places for 1 of 3"));
    EXPECT_TRUE(Item(true)) << "it is the second of them";
}

TEST_F(FunChoiceTest, WhatHasNoRightAnswerIsNeverAsked)
{
    const Ptr<SingleWordGophersPanel> page
        = Open<SingleWordGophersPanel>(Changed(81, R"("ConfigAnswer": "小狗")", R"("ConfigAnswer": "小狗。")"));
    EXPECT_TRUE(Logged("no option is right in \"小狗\""));
    EXPECT_TRUE(LessonData::instance().HasSkippedQuestions);
    EXPECT_EQ(page->SimpleData->ConfigAnswer, "小鸟");
    EXPECT_TRUE(page->IsFirst()) << "it sets up the scene";
}

// The homework can still be finished: what nobody chose is told as it is.
TEST_F(FunChoiceTest, AFishThatSwimsAwayIsNoAnswerButNotLeftOut)
{
    const std::string away = R"("PathDataList": ["300000&0"], "DurationTime": 4.5, "IsLoop": false)";
    std::string lesson = Changed(83);
    for (const char* way : { "4000&1000\", \"4000&-1400", "-4000&1000\", \"-4000&-1400" })
        lesson = Replace(lesson, Format(R"("PathDataList": ["{0}"], "DurationTime": 4.5, "IsLoop": true)", way), away);
    TestServer server;
    ReportTo(server);
    const Ptr<FunSingleWordFishingCtrl> page = Open<FunSingleWordFishingCtrl>(lesson);
    EXPECT_TRUE(GoesOn(page, 50s));
    EXPECT_FALSE(LessonData::instance().HasSkippedQuestions);
    Play(1s);
    std::string told;
    static const Pattern answer(R"-("clickNum":(\d),"starNum":(\d).*"isRight":"(\d)".*"dimensionVal":(\d))-");
    for (const TestServer::Request& request : server.Requests()) {
        for (const Pattern::Match& fact : answer.FindAll(request.body))
            told += Format("{0} {1} {2} {3}, ", fact.groups[1], fact.groups[2], fact.groups[3], fact.groups[4]);
    }
    EXPECT_EQ(told, "0 0 0 0, ");
}

TEST_F(FunChoiceTest, CardsTakeTheLessonsPicture)
{
    const Ptr<FunSingleWordCtrl> words = Open<FunSingleWordCtrl>(Changed(82, "{\"ResourcesType\": 5,",
        R"({"ResourcesType": 9, "UID": "card", "ResourcePath": "bgSelect"}, {"ResourcesType": 5,)"));
    EXPECT_EQ(words->GetNode().GetBelow<OptionCard>()->Bg->GetSprite()->name, "bgSelect");
}

// Whatever is touched, and whenever the lesson goes on without it.
TEST_F(FunChoiceTest, NothingIsLeftOfAGameThatIsInterrupted)
{
    std::vector<std::string> games;
    for (int lesson = 81; lesson <= 85; ++lesson) {
        const std::string text = Replace(Changed(lesson), "\"StartTsAudio\"", "\"later\"");
        const size_t start = text.find('[') + 1;
        games.insert(games.end(), 2, text.substr(start, text.rfind(']') - start));
    }
    Start(Format(R"({"WorkList": [{0}]})", Join(games, ",")));
    Interrupt(int(games.size()));
    ASSERT_TRUE(PlayUntil([this] { return IsOver(); }));
    Play(3s);
    while (Logged("点击承载物"))
        continue;
    EXPECT_FALSE(IsHeard("meadowMusic"));
    EXPECT_EQ(At("ui/shown").Children().size(), 2u) << "the stage, and the end";
}

}
}

#include "TestHost.h"
#include "engine/core/Clock.h"
#include "engine/motion/Figure.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/events/QuillEventName.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/FunTurnTableUI.h"
#include "questions/fun/QwItemBase.h"
#include "questions/fun/SingleWordGuideCtrl.h"
#include "questions/fun/WordPlate.h"
#include "questions/fun/aloud/CatchWordUI.h"
#include "questions/fun/aloud/FunReadFollowFindMother.h"
#include "questions/fun/aloud/FunReadFollowFloatBalloonIMgr.h"
#include "questions/fun/aloud/MovingItem.h"
#include "questions/reading/ReadFollowLogic.h"
#include "speech/SpeechService.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {
namespace {

enum Game { Balloons = 77, Mothers, Sea, Wheel }; // their lessons

class FunReadingTest : public LessonTest {
protected:
    FunReadingTest() { framesPerSecond = 20; }

    void Use(SpeechService::Manner manner)
    {
        service = std::make_unique<SpeechService>();
        service->Use();
        service->Answer(manner);
        XVoice::Instance().XVoiceInit();
    }
    // The activities of the lesson that comes with the player.
    static std::string Activities(Game game)
    {
        const std::string lesson = Resources::ReadText(Format("Configs/Lesson{0}Config.txt", int(game))).value();
        const size_t start = lesson.find('[') + 1;
        return lesson.substr(start, lesson.rfind(']') - start);
    }
    void Open(const std::string& activities)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", activities));
    }
    void Open(Game game) { Open(Activities(game)); }
    template<class T>
    Ptr<T> Page() const
    {
        const Ptr<T> page = Top() ? Top()->GetNowShowUI().As<T>() : nullptr;
        return page && page->IsCanCtrl ? page : nullptr;
    }
    template<class T>
    Ptr<T> WaitFor()
    {
        EXPECT_TRUE(PlayUntil([this] { return bool(Page<T>()); }, 60s));
        return Page<T>();
    }
    Ptr<MovingItem> WaitForThing(bool hasWord)
    {
        EXPECT_TRUE(
            PlayUntil([&] { return Page<CatchWordUI>() && Page<CatchWordUI>()->Balloons()->Find(hasWord); }, 60s));
        return Page<CatchWordUI>()->Balloons()->Find(hasWord);
    }
    bool IsHeard(const std::string& sound) const
    {
        const std::vector<std::string> now = Playing();
        return std::find(now.begin(), now.end(), sound) != now.end();
    }
    bool ComesToItsEnd(Seconds atMost = 400s)
    {
        return PlayUntil([this] { return IsOpen(UIName::GameOverUI); }, atMost);
    }

    std::unique_ptr<SpeechService> service;
};

TEST_F(FunReadingTest, ThePupilPlaysThemAll)
{
    Use(SpeechService::Well);
    for (const Game game : { Balloons, Mothers, Sea, Wheel }) {
        SCOPED_TRACE(game);
        Open(game);
        const auto isOver = [this] { return IsOpen(UIName::GameOverUI); };
        while (PlayUntil([&] { return Pupil::Question() || isOver(); }, 60s) && !isOver()) {
            const Shared<DataSimple> question = Pupil::Question()->SimpleData;
            Answer(true);
            ASSERT_TRUE(PlayUntil(
                [&] { return isOver() || (Pupil::Question() && Pupil::Question()->SimpleData != question); }, 60s));
        }
        EXPECT_TRUE(isOver());
    }
    EXPECT_EQ(service->Readings().size(), 8u) << "once each: all were read well";
    EXPECT_EQ(service->Problems(), "");
}

TEST_F(FunReadingTest, TheBalloonWithTheWordIsShot)
{
    int told = 0;
    KiteEventManager::Instance().RegisterEventMessage(
        QuillEventName::OwnFunClickAnswer, On(pupil.Get(), [&told](EventParams) { ++told; }));
    Open(Balloons);
    const Ptr<MovingItem> wrong = WaitForThing(false);
    const Ptr<CatchWordUI> page = Page<CatchWordUI>();
    const Ptr<FunGuideBase> sling = page->Scene()->Guide(0);
    Tap(wrong->GetNode());
    EXPECT_EQ(sling->SpineAniPlayCtrl->SkeletonAni()->Current()->name, "wrong");
    EXPECT_TRUE(PlayUntil([this] { return IsHeard("balloonWrong"); }, 1s));
    EXPECT_FALSE(page->IsCaught());

    const Ptr<MovingItem> right = WaitForThing(true);
    EXPECT_EQ(right->ShowMsg->GetText(), "太阳");
    Tap(right->GetNode());
    Tap(right->GetNode());
    EXPECT_TRUE(page->IsCaught());
    EXPECT_EQ(told, 1);
    Picture("fun-balloons");
    EXPECT_TRUE(PlayUntil([this] { return IsHeard("taiyang"); }, 3s)) << "the reading begins by itself";
    Picture("fun-balloons-word", { 1440, 1080 });
    const Ptr<ReadFollowLogic> logic = page->ReadFollowLogic;
    ASSERT_TRUE(PlayUntil([logic] { return logic->IsRecording; }, 5s));
    Tap(page->RePlaySoundBtn->GetNode());
    EXPECT_FALSE(logic->IsRecording) << "it is heard once more";
    ASSERT_TRUE(PlayUntil([logic] { return logic->IsRecording; }, 5s));
    Play(1s);
    for (int i = 0; i < 3; ++i)
        Tap(page->MicroIphoneBtn->GetNode());
    EXPECT_EQ(logic->GetReadFollowTimes(), 1);
    Tap(page->RePlaySoundBtn->GetNode());
    EXPECT_FALSE(IsHeard("taiyang")) << "the pupil hears itself";

    const Ptr<FunReadFollowFloatBalloonIMgr> balloons = page->Balloons();
    ASSERT_TRUE(PlayUntil([&] { return page->SimpleData->Question == "月亮" && balloons->Find(true); }, 60s));
    EXPECT_EQ(balloons->Find(true)->ShowMsg->GetText(), "月亮");
    EXPECT_TRUE(sling->GetNode().IsShown());
}

TEST_F(FunReadingTest, WhatMovesIsCaughtThoughTheFingerStays)
{
    for (const Game game : { Balloons, Sea }) {
        Open(game);
        Pointer::Press(PixelOf(WaitForThing(true)->GetNode()));
        Play(3s);
        Pointer::Release(Pointer::Position());
        Frames(2);
        EXPECT_TRUE(Page<CatchWordUI>()->IsCaught());
    }
}

TEST_F(FunReadingTest, TheSkyIsNeverEmptyForLong)
{
    Open(Balloons);
    WaitForThing(true);
    const Ptr<FunReadFollowFloatBalloonIMgr> balloons = Page<CatchWordUI>()->Balloons();
    double longest = 0, seen = Clock::Time();
    PlayUntil(
        [&] {
            for (const Ptr<MovingItem>& one : balloons->BalloonItemList) {
                if (IsInSight(one->GetNode(), -150))
                    seen = Clock::Time();
            }
            longest = std::max(longest, Clock::Time() - seen);
            return false;
        },
        40s);
    EXPECT_LT(longest, 3);
}

TEST_F(FunReadingTest, WhoAllowsTheMicrophoneReadsOn)
{
    TestHost host;
    host.Answer("HasRecordPermission", "false");
    Open(Balloons);
    Tap(WaitForThing(true)->GetNode());
    const Ptr<CatchWordUI> page = Page<CatchWordUI>();
    ASSERT_TRUE(PlayUntil([page] { return page->ThisHasCheckNoRecord; }));
    Send(KiteEventName::EventInBack); // somebody looks for the setting
    Play(5s);
    host.Answer("HasRecordPermission", "true");
    Send(KiteEventName::EventInMain);
    EXPECT_TRUE(PlayUntil([page] { return page->ReadFollowLogic->IsRecording; }, 5s));
}

TEST_F(FunReadingTest, ATouchEndsWhatIsToldAtFirst)
{
    Open(Balloons);
    for (const char* words : { "qwReadBalloonStart", "shootBalloons" }) {
        ASSERT_TRUE(PlayUntil([&] { return IsHeard(words); }, 3s));
        Tap(Top()->GetNode());
        Frames(2);
        EXPECT_FALSE(IsHeard(words));
    }
    WaitForThing(false);
}

// What others of a live class have caught is caught here, too, and not told again.
TEST_F(FunReadingTest, AFishIsCaughtForAll)
{
    int told = 0;
    KiteEventManager::Instance().RegisterEventMessage(
        QuillEventName::OwnFunClickAnswer, On(pupil.Get(), [&told](EventParams) { ++told; }));
    Open(Sea);
    WaitForThing(true);
    const Ptr<CatchWordUI> page = Page<CatchWordUI>();
    Picture("fun-fish");
    Send(QuillEventName::OtherFunClickAnswer);
    Send(QuillEventName::OtherFunClickAnswer);
    EXPECT_TRUE(page->IsCaught());
    EXPECT_TRUE(
        PlayUntil([page] { return page->ShowTextTxtRoot->word->IsActive() && !page->Balloons()->Find(true); }, 5s));
    EXPECT_EQ(told, 0);
}

TEST_F(FunReadingTest, WhoReadsBadlyHearsTheMotherAgain)
{
    Use(SpeechService::Badly);
    const std::string scene = Activities(Mothers), frog = scene.substr(scene.rfind('{', scene.find("Games/frog")));
    Open(Replace(scene, frog, frog.substr(0, frog.find('\n')) + ",\n" + frog)); // two of them
    const Ptr<FunReadFollowFindMother> page = WaitFor<FunReadFollowFindMother>();
    EXPECT_EQ(page->Scene()->GuideCtrlList.size(), 2u);
    const Ptr<Figure> child = page->Scene()->ItemList[1]->SpineAniPlayCtrl->SkeletonAni();
    const Task<> reading = pupil->Answer(true);
    ASSERT_TRUE(PlayUntil([child] { return child->Current()->name == "sad"; }, 60s));
    EXPECT_EQ(page->ReadFollowLogic->GetReadFollowTimes(), 1);
    Play(1s);
    Picture("fun-mother");
    ASSERT_TRUE(PlayUntil([page] { return page->ReadFollowLogic->IsRecording; }));
    ASSERT_TRUE(PlayUntil([child] { return child->Current()->name == "cheer"; }, 60s));
    EXPECT_EQ(service->Readings().size(), 2u);
}

TEST_F(FunReadingTest, TheWheelStopsWhereItIsTold)
{
    Shared<TurnTableParams> stop;
    KiteEventManager::Instance().RegisterEventMessage(KiteEventName::TurnTableData,
        On(pupil.Get(), [&stop](EventParams told) { stop = told.As<TurnTableParams>(); }));
    Open(Wheel);
    for (const int options : { 2, 3, 4 }) {
        SCOPED_TRACE(options);
        ASSERT_TRUE(PlayUntil([&] {
            return Page<FunTurnTableUI>()
                && Page<FunTurnTableUI>()->SimpleData->OptionDataList.size() == size_t(options);
        }));
        const Ptr<FunTurnTableUI> page = Page<FunTurnTableUI>();
        EXPECT_EQ(stop->AngleNum, -(stop->WordIndex * 2 + 1 - stop->DiffIndex) * (360 / (options * 2)));
        Tap(page->StartBtn->GetNode());
        EXPECT_FALSE(page->StartBtn->IsActive());
        Play(2s);
        ASSERT_TRUE(PlayUntil([this] { return IsHeard("wheelStops"); }));
        const auto labels = page->GetNode().AllBelow<WordImageItem>();
        EXPECT_EQ(labels.size(), size_t(options * 2));
        const Ptr<WordImageItem> chosen = *std::max_element(labels.begin(), labels.end(),
            [](const auto& a, const auto& b) { return a->GetNode().RootPosition().y < b->GetNode().RootPosition().y; });
        const OptionData& drawn = *page->SimpleData->OptionDataList[stop->WordIndex];
        if (stop->DiffIndex)
            EXPECT_EQ(chosen->Word->GetText(), drawn.Option);
        else
            EXPECT_EQ(chosen->Icon->GetSprite()->name, drawn.PicName);
        EXPECT_EQ(chosen->Word->IsActive(), stop->DiffIndex == 1);
    }
    Picture("fun-wheel");
    EXPECT_TRUE(ComesToItsEnd());
}

// Lessons are written by people, and figures get lost.
TEST_F(FunReadingTest, ThinDataDoNotHoldUpTheLesson)
{
    struct {
        Game game;
        const char *what, *with, *complaint;
    } const cases[] = {
        { Balloons, "\"SourceType\": 1, \"ResourcePath\": \"Figures/Games/balloon",
            "\"ResourcePath\": \"Course/apple\", \"UID\": \"", nullptr },
        { Balloons, "Games/balloon", "Games/lost", "there is no figure" },
        { Balloons, "\"ResourcesType\": 2", "\"ResourcesType\": 4", "nothing can carry the word" },
        { Balloons, "\"ResourcesType\": 6", "\"ResourcesType\": 4", nullptr },
        { Balloons, "\"ConfigAnswer\": \"太阳\"", "\"ConfigAnswer\": \"\"", nullptr }, // there is only one
        { Balloons, "\"ConfigAnswer\": \"太阳\"", "\"ConfigAnswer\": \"月亮\"", "nothing can carry the word" },
        { Balloons, "idleAnimationList", "overAnimationList", "nothing can carry the word" },
        { Sea, "\"ResourcesType\": 2", "\"ResourcesType\": 4", nullptr },
        { Mothers, "\"ResourcesType\": 1", "\"ResourcesType\": 4", nullptr },
        { Wheel, "\"ResourcesType\": 2", "\"ResourcesType\": 4", "there is no wheel" },
        { Wheel, "\"ResourcesType\": 1", "\"ResourcesType\": 4", nullptr },
        { Wheel, "Games/wheel", "Games/lost", "there is no wheel" },
        { Wheel, "\"SourceType\": 1, \"ResourcePath\": \"Figures/Games/wheel",
            "\"ResourcePath\": \"Fun/startFace\", \"UID\": \"", nullptr },
        { Wheel, "\"AniName\": \"stop", "\"LoopTime\": 99999, \"AniName\": \"stop", nullptr },
        { Wheel, "\"AniName\": \"turn", "\"AniName\": \"lost", nullptr },
    };
    framesPerSecond = 10;
    for (const auto& [game, what, with, complaint] : cases) {
        SCOPED_TRACE(what);
        Open(Replace(Activities(game), what, with));
        EXPECT_TRUE(AnswerUntil([this] { return IsOpen(UIName::GameOverUI); }, 400s));
        EXPECT_TRUE(!complaint || Logged(complaint)) << complaint;
        for (const char* more :
            { "there is no figure", "nothing can carry", "there is no wheel", "there are looks for" }) {
            while (Logged(more)) { }
        }
    }
}

TEST_F(FunReadingTest, NothingIsLeftOfAGameThatIsInterrupted)
{
    const std::string games
        = Join(std::vector { Activities(Balloons), Activities(Mothers), Activities(Sea), Activities(Wheel) }, ",");
    Open(games + "," + games);
    Interrupt(10);
    EXPECT_TRUE(ComesToItsEnd(10s));
    Play(5s);
    EXPECT_TRUE(Playing().empty()) << Join(Playing(), " ");
    EXPECT_FALSE(LogicMng::Instance()->FindLogic("ReadFollowLogic").As<ReadFollowLogic>()->IsRecording);
}

TEST_F(FunReadingTest, ASecondSlingshotWaits)
{
    using Sling = FunReadFollowFloatBalloonIMgr;
    Show(R"(<Node name="balloons"><FunReadFollowFloatBalloonIMgr slingAniPlayCtrl="sling"/>
        <Node name="sling" position="300, 0"/></Node>)");
    const Ptr<Sling> sling = At("balloons").Get<Sling>();
    EXPECT_FALSE(At("balloons/sling").IsShown());
    EXPECT_EQ(sling->slingPos, Vec3(3, 0));
    EXPECT_NEAR(Sling::DotToAngle({ 1, 0 }, { -2, 0 }), 180, 0.01);
    const float places[] { 0, -350, 350, -700, 700, 0 };
    for (int i = 0; i < 6; ++i)
        EXPECT_EQ(Sling::CalXGapValue(i), places[i]);
}

}
}

#include "data/GameDataContainer.h"
#include "engine/motion/TouchBox.h"
#include "engine/ui/Button.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/GameOverTipUI.h"
#include "lesson/LogicMng.h"
#include "lesson/OptionCard.h"
#include "lessons/Lesson.h"
#include "questions/car/RacingCarCtrl.h"
#include "questions/car/RacingcarPanelUI.h"
#include "questions/car/Runner_SceneManager1.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/RaceQuestionUI.h"

namespace QuillbayTemplate {
namespace {

class CarTest : public LessonTest {
protected:
    // With a question for each letter, whose right answer it is.
    static std::string Game(const std::string& letters, const std::string& settings)
    {
        std::vector<std::string> questions;
        for (const char letter : letters) {
            questions.push_back(
                Format(R"({"PrefabName": "RacingcarPanel", "QType": "1", "PanelType": "28", "Question": "?",
                "OptionDataList": [{"Option": "wrong"}, {"Option": "{0}", "IsAnswer": true}]})",
                    std::string(1, letter)));
        }
        return Format(R"({"Data": {"DataClassName": "DataGameBaseRacingCarData", "LogicClassName": "GameModeLogic",
            "PrefabName": "RacingcarPanel", "GameEventClassName": "RacingCarData",
            "GameEventData": {"GameRacingcarData": {{0}"overPanel": {}}}, "QuestionList": [{1}]}})",
            settings, Join(questions, ","));
    }
    void StartWith(const std::vector<std::string>& games)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", Join(games, ",")));
    }
    Ptr<RacingcarPanelUI> Car() // ready to be driven
    {
        PlayUntil([] { return bool(Pupil::Question()); });
        return Pupil::Question().As<RacingcarPanelUI>();
    }
    // Off, and once to the other lane.
    void SetOff()
    {
        Tap(Car()->RacingCarCtrl->ThisBtn->GetNode());
        Play(1.5s);
        Tap(Car()->MoveRightBtn->GetNode());
    }
    bool IsAsked() { return Car()->RacingCarSingleUI->IsActive() && Car()->RacingCarSingleUI->IsCanCtrl; }
    void Answer(const std::string& option)
    {
        ASSERT_TRUE(PlayUntil([this] { return IsAsked(); }, 30s));
        Play(0.6s);
        for (const Ptr<OptionCard>& card : Car()->RacingCarSingleUI->GetNode().AllBelow<OptionCard>()) {
            if (card->OptionData->Option == option)
                return Tap(card->GetNode());
        }
        FAIL() << "no card " << option;
    }
    bool TipIsOpen() { return bool(Top().As<GameOverTipUI>()); }
};

TEST_F(CarTest, AFingerThatSlipsOnCarOrArrowHasTappedIt)
{
    StartWith({ Game("a", "") });
    const Ptr<RacingcarPanelUI> car = Car();
    Drag(car->RacingCarCtrl->ThisBtn->GetNode(), Vec2(60, 20));
    Play(1.5s);
    Drag(car->MoveRightBtn->GetNode(), Vec2(-60, 20));
    EXPECT_TRUE(car->RacingCarCtrl->IsRight);
    Drag(car->MoveLeftBtn->GetNode(), Vec2(5, 60));
    EXPECT_FALSE(car->RacingCarCtrl->IsRight);
    Drag(car->RacingCarCtrl->ThisBtn->GetNode(), Vec2(60, 0));
    EXPECT_TRUE(car->RacingCarCtrl->IsRight) << "a car that drives is steered";

    // Two thumbs: one lies on the screen while the other one slips.
    Pointer::Press({ 20, 20 }, 0, 0, true);
    Frames(2);
    const Vec2 arrow = PixelOf(car->MoveLeftBtn->GetNode());
    Pointer::Press(arrow, 1, 0, true);
    Frames(2);
    Pointer::Move(arrow + Vec2(60, 10), 1);
    Frames(2);
    Pointer::Release(arrow + Vec2(60, 10), 1, true);
    Frames(2);
    EXPECT_FALSE(car->RacingCarCtrl->IsRight);
}

TEST_F(CarTest, WhoPushesTheCarSetsItOff)
{
    StartWith({ Game("a", "") });
    const Ptr<RacingcarPanelUI> car = Car();
    Drag(car->RacingCarCtrl->ThisBtn->GetNode(), Vec2(0, 300));
    Tap(car->MoveRightBtn->GetNode());
    EXPECT_TRUE(car->RacingCarCtrl->IsRight);
}

TEST_F(CarTest, ADriveFromStartToEnd)
{
    StartWith({ Game("ab", R"("StarNum": 2, "ObstacleNum": 1, )"), Game("c", "") });
    Play(2s);
    const Ptr<RacingcarPanelUI> car = Car();
    EXPECT_EQ(car->ShowProgressMsg->GetText(), "0/2");
    Tap(car->MoveRightBtn->GetNode());
    EXPECT_FALSE(car->RacingCarCtrl->IsRight) << "it has not set off";
    Play(3s);
    SetOff();
    EXPECT_TRUE(car->RacingCarCtrl->IsRight);
    Drag(PixelOf(car->GetNode()), PixelOf(car->GetNode()) - Vec2(40, 0));
    EXPECT_TRUE(car->RacingCarCtrl->IsRight) << "too short a way";
    Drag(PixelOf(car->GetNode()), PixelOf(car->GetNode()) - Vec2(60, 0));
    EXPECT_FALSE(car->RacingCarCtrl->IsRight);

    ASSERT_TRUE(PlayUntil([this] { return IsAsked(); }, 30s));
    Tap(car->MoveRightBtn->GetNode());
    EXPECT_TRUE(car->RacingCarCtrl->IsRight) << "also while a question is open";
    Tap(car->MoveLeftBtn->GetNode());
    Answer("a");
    EXPECT_EQ(car->ShowProgressMsg->GetText(), "1/2");
    ASSERT_TRUE(PlayUntil([&] { return car->RacingCarCtrl->NowType() == CarNowType::TurnRoad; }, 15s));
    Tap(car->MoveRightBtn->GetNode());
    EXPECT_FALSE(car->RacingCarCtrl->IsRight) << "nobody steers at a fork";
    ASSERT_TRUE(PlayUntil([&] { return car->ShowStarPanel->IsShown(); }));
    Picture("car-stars");
    Picture("car-stars-tablet", { 1440, 1080 });
    Answer("wrong");
    Play(0.6s);
    Picture("car-wrong");
    ASSERT_TRUE(PlayUntil([&] { return car->RacingCarCtrl->NowType() == CarNowType::MuddyRoad; }, 20s));
    ASSERT_TRUE(PlayUntil([this] { return TipIsOpen(); }, 60s));
    Play(1s);
    Picture("car-end");

    // Again: everything is as at first, but nothing loads.
    Tap(Top().As<GameOverTipUI>()->PlayAgainBtn->GetNode());
    Play(1s);
    EXPECT_EQ(Car(), car);
    EXPECT_EQ(car->ShowProgressMsg->GetText(), "0/2");
    EXPECT_EQ(car->ShowStarNum->GetText(), "0");
    for (const char* answer : { "a", "b" }) {
        if (answer == std::string("a"))
            SetOff();
        Answer(answer);
    }
    ASSERT_TRUE(PlayUntil([this] { return TipIsOpen(); }, 60s));
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), 0);
    Tap(Top().As<GameOverTipUI>()->ContinueBtn->GetNode());
    for (const std::string& sound : Playing())
        EXPECT_NE(sound, "RacingCarBGM") << "the music is off before the lesson goes on";
    ASSERT_TRUE(Car());
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), 1);
    EXPECT_EQ(Car()->ShowProgressMsg->GetText(), "0/1") << "the next drive";
}

// Every star on the car's lane is taken, once, at any frame rate, and the road never shows a gap.
TEST_F(CarTest, NothingOnTheRoadIsMissedOrHitTwice)
{
    for (const int rate : { 10, 30, 60 }) {
        framesPerSecond = rate;
        StartWith({ Game("ab", R"("StarNum": 12, )") });
        const Ptr<RacingcarPanelUI> car = Car();
        SetOff();
        Answer("a");
        int expected = 0;
        std::set<Ptr<Node>> passed;
        const Ptr<Node> pieces = car->runnerSceneManager1->ParentTransform;
        for (int frames = 60 * rate; frames > 0 && !IsAsked(); --frames) {
            Frames();
            // What is just before the car, on its lane; it leaves the list with its piece.
            std::set<Ptr<Node>> near;
            for (const Ptr<TouchBox>& thing : pieces->AllBelow<TouchBox>()) {
                const Vec3 place = thing->GetNode().RootPosition();
                if (thing->GetNode().Name() == "Star" && place.z < 400 && place.x > 0 == car->RacingCarCtrl->IsRight)
                    near.insert(&thing->GetNode());
            }
            for (const Ptr<Node>& star : near)
                expected += !passed.contains(star);
            passed = near;

            const auto& all = pieces->Children();
            EXPECT_LE(std::ranges::count_if(all, [](const auto& piece) { return piece->IsShown(); }), 4)
                << "a long way";

            float end = -1e9f;
            for (size_t i = pieces->Children().size(); i-- > 0;) { // the nearest lies in front
                const Node& piece = *pieces->Child(i);
                if (!piece.IsShown())
                    continue;
                const float z = piece.LocalPosition().z, half = piece.Height() / 2;
                EXPECT_TRUE(end == -1e9f || std::abs(z - half - end) < 0.1f) << "a gap";
                end = z + half;
            }
        }
        EXPECT_GT(expected, 2) << rate;
        EXPECT_EQ(car->ShowStarNum->GetText(), ToText(expected)) << rate << " frames a second";
    }
}

TEST_F(CarTest, OddRecordsArePlayedAllTheSame)
{
    // Nothing on the way; maps that nobody knows; a question without anything to choose from.
    StartWith({ Game("", ""),
        Replace(
            Game("ab", R"("StarNum": 0, "ObstacleNum": 0, "MapData": [{"MapType": 1, "RoadPrefabName": "Nowhere"}], )"),
            R"([{"Option": "wrong"}, {"Option": "a", "IsAnswer": true}])", "[]") });
    const Ptr<RacingcarPanelUI> car = Car();
    ASSERT_TRUE(car);
    EXPECT_TRUE(Logged("there are no questions on the way"));
    EXPECT_TRUE(Logged("none of its options is right"));
    SetOff();
    Answer("b");
    EXPECT_EQ(car->ShowProgressMsg->GetText(), "2/2");
    ASSERT_TRUE(PlayUntil([this] { return TipIsOpen(); }, 60s));
}

TEST_F(CarTest, WildPlayLeavesNoTrace)
{
    StartWith({ Game("ab", ""), Game("cd", ""), Game("ef", ""), Game("gh", ""), Game("i", R"("StarNum": 1, )") });
    Interrupt(4);
    ASSERT_TRUE(Car());
    while (Pupil::Question())
        LessonTest::Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return TipIsOpen(); }));
    Tap(Top().As<GameOverTipUI>()->ContinueBtn->GetNode());
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
}

}
}

#include "data/QuestionSeries.h"
#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "lesson/GameOverTipUI.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/games/GameLogicBase.h"
#include "questions/path/GameSearchLogicCtrl.h"
#include "questions/path/GameSearchUI.h"
#include "questions/path/ReadFollowSearch.h"
#include "questions/path/SearchMoxi.h"
#include "questions/path/StageCtrl.h"

namespace QuillbayTemplate {
namespace {

using enum PathBoard::Step;

class PathTest : public LessonTest {
protected:
    // A round for each word; the first ones, two at least, go step by step. The same game on each of the screens.
    void Open(const std::vector<std::string>& words, const std::vector<std::string>& screens = { "GameSearchUI" })
    {
        std::vector<std::string> questions, games;
        for (const std::string& word : words)
            questions.push_back(Format(R"({"PrefabName": "GameSearchUI", "QType": "3", "PanelType": "3040",
                "ContentType": 2, "OptionDataList": [{"Option": "{0}", "AudioName": "pingguo", "IsAnswer": true}]})",
                word));
        for (const std::string& screen : screens)
            games.push_back(Format(R"({"Data": {"DataClassName": "DataGameSearchBase", "PrefabName": "{0}",
                "LogicClassName": "GameModeLogic", "GameEventClassName": "SearchData",
                "GameEventData": {"gameSearchData": {"overPanel": {}}}, "QuestionList": [{1}]}})",
                screen, Join(questions, ",")));
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", Join(games, ",")));
        PlayUntil([] { return bool(Pupil::Question()); });
        game = Pupil::Question().As<GameSearchUI>();
    }
    const PathBoard& Board() const { return game->searchCtrl->Board(); }
    void WaitForChoice()
    {
        ASSERT_TRUE(PlayUntil([this] { return game->stageCtrl->IsChoosing(); }));
        Play(0.3s);
    }
    void Press(PathBoard::Step step) { Tap(game->stageCtrl->directions[size_t(step)]->GetNode()); }
    bool IsShown(const Ptr<Button>& button) const { return button->GetNode().IsShown(); }
    bool IsReading() const { return game->readFollowSearch->GetNode().IsShown(); }
    bool IsAtHome() const // where the rules say
    {
        const GameSearchLogicCtrl& grid = *game->searchCtrl;
        return grid.moxiPlayer->GetNode().LocalPosition().XY() == grid.PositionOf(Board().Walker());
    }
    size_t Dots() const
    {
        const auto& dots = game->searchCtrl->PathNodeParent->Children();
        return size_t(std::ranges::count_if(dots, [](const auto& dot) { return dot->IsShown(); }));
    }
    void FindTheWay()
    {
        while (!IsReading()) {
            WaitForChoice();
            const PathBoard::Steps route = Board().FindRoute();
            Press(route[game->stageCtrl->MovePath().size()]);
            if (IsShown(game->stageCtrl->playPathBtn))
                Tap(game->stageCtrl->playPathBtn->GetNode());
            PlayUntil([this] { return game->stageCtrl->IsChoosing() || IsReading(); });
        }
    }
    void SayNothing()
    {
        ASSERT_TRUE(PlayUntil([this] { return !IsReading(); }, 90s));
    }

    Ptr<GameSearchUI> game;
};

TEST_F(PathTest, EveryGoalCanBeReached)
{
    for (const PathBoard& board : PathBoard::firstBoards)
        EXPECT_GE(board.FindRoute().size(), 3u);
    for (int i = 0; i < 2000; ++i) {
        const int steps = i % 4 + 1;
        const PathBoard board = PathBoard::ForRoute(steps);
        const PathBoard::Steps route = board.FindRoute();
        ASSERT_EQ(int(route.size()), steps);
        const PathBoard::Cells way = board.Trace(route);
        ASSERT_EQ(way.back(), board.Goal());
        for (const PathBoard::Cell cell : way)
            ASSERT_TRUE(PathBoard::Has(cell) && board.Figures().IndexOf(cell) < 2);
    }
}

TEST_F(PathTest, ThePlannedWayIsSeenWithoutDetours)
{
    const PathBoard board({ { 0, 3 }, { 2, 1 }, { 0, 1 }, { 1, 3 } });
    using Cells = PathBoard::Cells;
    EXPECT_EQ(board.Trace({ Right, Left }), Cells({ { 0, 3 } }));
    EXPECT_EQ(board.Trace({ Left, Down, Up, Down }), Cells({ { 0, 3 }, { 0, 2 }, { 1, 2 } }));
    EXPECT_EQ(board.Trace({ Right, Right, Right }), Cells({ { 0, 3 }, { 0, 4 }, { 0, 5 } }))
        << "it ends beside the board";
    EXPECT_EQ(board.Trace({ Down }), Cells({ { 0, 3 }, { 1, 3 } })) << "a stone is met on the way, not before";
}

TEST_F(PathTest, TheWalkerIsLedStepByStep)
{
    for (int seed = 1; !game || Board().Walker() != PathBoard::Cell { 2, 2 }; ++seed) {
        SeedRandom(seed);
        Open({ "苹果" }, { seed % 2 ? "GameSearchUI" : "GameUI/GameSearchContainer" });
        ASSERT_TRUE(game);
        WaitForChoice();
    }
    Picture("path");
    Picture("path-tablet", { 1440, 1080 });
    for (const PathBoard::Step step : { Up, Down }) { // into a stone, and over the edge
        Press(step);
        Play(0.7s);
        Picture(step == Up ? "path-stone" : "path-edge");
        Press(Left); // too early
        EXPECT_FALSE(game->stageCtrl->IsChoosing());
        WaitForChoice();
        EXPECT_EQ(Board().Walker(), PathBoard::Cell({ 2, 2 }));
        EXPECT_TRUE(IsAtHome());
    }
    Press(Right);
    WaitForChoice();
    EXPECT_EQ(Board().Walker(), PathBoard::Cell({ 2, 3 }));
    EXPECT_TRUE(IsAtHome());

    const Task<> playing = pupil->Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return IsReading(); }));
    Play(1.5s);
    Picture("path-word");
    Picture("path-word-tablet", { 1440, 1080 });
    EXPECT_EQ(game->readFollowSearch->questionText->GetText(), "苹果");
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::WayOn()); }, 60s));
    Tap(*Pupil::WayOn());
    EXPECT_TRUE(PlayUntil([] { return Pupil::LessonIsOver(); }));
}

TEST_F(PathTest, LaterAWholeWayIsPlanned)
{
    framesPerSecond = 25;
    Open({ "一", "二", "三", "四" });
    ASSERT_TRUE(game);
    for (int round = 0; round < 3; ++round) {
        FindTheWay();
        SayNothing();
    }
    WaitForChoice();
    const PathBoard::Cell start = Board().Walker();
    const PathBoard::Steps route = Board().FindRoute();
    ASSERT_EQ(route.size(), 2u);
    const StageCtrl& stage = *game->stageCtrl;
    Press(route[0]);
    EXPECT_EQ(Dots(), 3u);
    Play(0.4s);
    Picture("path-plan");
    Press(PathBoard::Step(int(route[0]) ^ 1)); // and back again
    EXPECT_EQ(Dots(), 0u);
    Tap(stage.clearBtn->GetNode());
    EXPECT_EQ(Dots(), 3u);
    Play(0.4s);
    Press(route[1]);
    EXPECT_EQ(Dots(), 6u);
    Play(0.4s);
    Picture("path-ready");
    Picture("path-ready-tablet", { 1440, 1080 });
    Tap(stage.clearBtn->GetNode());
    Play(0.4s);
    Press(PathBoard::Step(int(route[0]) ^ 1));
    Play(0.4s);
    Tap(stage.playPathBtn->GetNode());
    EXPECT_FALSE(stage.IsChoosing());
    WaitForChoice();
    EXPECT_FALSE(IsReading()) << "there was nothing";
    EXPECT_EQ(Board().Walker(), start);
    EXPECT_TRUE(IsAtHome());

    FindTheWay();
    SayNothing();
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::WayOn()); }));
    const Ptr<GameOverTipUI> end = Top().As<GameOverTipUI>();
    Picture("path-end");
    EXPECT_EQ(end->ShowScorceText->GetText(), "400") << "a star for each, although nobody spoke";
    Tap(end->PlayAgainBtn->GetNode());
    WaitForChoice();
    EXPECT_FALSE(stage.showBtnBg->IsShown()) << "step by step again";
    FindTheWay();
    EXPECT_EQ(game->readFollowSearch->questionText->GetText(), "一");
}

// Whoever does nothing sees what to press; the second time it is said, too.
TEST_F(PathTest, HintsWaitForTheirMoment)
{
    framesPerSecond = 25;
    Open({ "一" });
    ASSERT_TRUE(game);
    WaitForChoice();
    const auto isFlashing = [this] {
        return std::ranges::any_of(
            game->stageCtrl->directions, [](const auto& button) { return button->GetNode().Scale().x > 1.1f; });
    };
    Play(7s);
    EXPECT_FALSE(isFlashing());
    Tap(game->searchCtrl->moxiPlayer->GetNode());
    Play(7s);
    EXPECT_FALSE(isFlashing()) << "something was done";
    EXPECT_TRUE(PlayUntil(isFlashing, 2s));
    FindTheWay();
    Play(1.5s);
    EXPECT_FALSE(PlayUntil(isFlashing, 12s)) << "the word is being read";
}

// Somebody goes on while the word is put away.
TEST_F(PathTest, TheNextGameBeginsWithItsFirstWord)
{
    framesPerSecond = 25;
    const std::string own = "GameUI/GameSearchContainer", common = "GameUI/GameUIContainer";
    for (const auto& [screen, next] : { std::pair(own, own), { own, common }, { "GameSearchUI", common } }) {
        Open({ "一", "二" }, { screen, next });
        ASSERT_TRUE(game);
        FindTheWay();
        ASSERT_TRUE(PlayUntil([this] { return game->readFollowSearch->ThisQIsOver; }, 90s));
        Play(0.7s);
        const Ptr<GameLogicBase> logic = game->GameLogic;
        LogicMng::Instance()->StartNextQuestion();
        Play(1s);
        EXPECT_FALSE(game);
        EXPECT_EQ(logic->Series()->NowIndex, 0) << screen << ", " << next;
    }
}

TEST_F(PathTest, ItCanBeLeftAtAnyMoment)
{
    framesPerSecond = 25;
    for (const Seconds time : { 0.1s, 0.6s, 1.5s, 3.1s, 6.1s }) {
        Open({ "苹果" });
        const Task<> playing = pupil->Answer(true);
        PlayUntil([this] { return IsReading(); }, time < 1s ? time : 30s);
        Play(time);
    }
    OpenStage();
    Play(12s);
    EXPECT_TRUE(Playing().empty());
}

}
}

#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "lesson/GameOverTipUI.h"
#include "lessons/Lesson.h"
#include "questions/tiles/EliminateUICtrl.h"

namespace QuillbayTemplate {
namespace {

using Cell = TileBoard::Cell;

class TilesTest : public LessonTest {
protected:
    static std::string Game(const std::string& pictures, int seconds)
    {
        std::vector<std::string> options;
        for (const std::string& picture : Split(pictures, " "))
            options.push_back(Format(R"({"Option": "{0}", "PicName": "{0}", "AudioName": "hua|dashu"})", picture));
        return Format(R"({"Data": {"DataClassName": "DataGameBaseEliminate", "LogicClassName": "GameModeLogic",
            "PrefabName": "GameUI/EliminateUICtrl", "GameEventClassName": "DataGameEliminate",
            "GameEventData": {"JsonData": "{\"LimitedTime\": {0}, \"GetSourcesDataList\": [50, 100]}"},
            "QuestionList": [{"PrefabName": "GameUI/EliminateUICtrl", "OptionDataList": [{1}]}]}})",
            seconds, Join(options, ","));
    }
    Ptr<EliminateUICtrl> Open(const std::string& pictures, int seconds)
    {
        Start(Format(R"({"WorkList": [{0}]})", Game(pictures, seconds)));
        PlayUntil([] { return bool(Pupil::Question()); });
        return Pupil::Question().As<EliminateUICtrl>();
    }
};

// However it is played, it comes to rest without a line, and with a move.
TEST_F(TilesTest, TheBoardCanAlwaysBePlayed)
{
    for (int game = 0; game < 300; ++game) {
        SeedRandom(game);
        TileBoard board(3 + game % 4, 3 + game % 5, 3 + game % 6);
        for (int move = 0; move < 300; ++move) {
            const auto way = board.FindMove();
            ASSERT_TRUE(way && board.FindLines().empty()) << game << "/" << move;
            board.Swap(way->first, way->second);
            auto lines = board.FindLines({ way->second, way->first });
            ASSERT_FALSE(lines.empty());
            for (; !lines.empty(); lines = board.FindLines()) {
                for (const TileBoard::Cells& line : lines)
                    board.Remove(line);
                for (const TileBoard::Fall& fall : board.Fill())
                    ASSERT_LT(fall.to.row, fall.from.row);
            }
            if (!board.FindMove())
                board.Deal();
        }
    }
}

TEST_F(TilesTest, ARoundIsPlayedUntilTheTimeIsUp)
{
    const Ptr<EliminateUICtrl> game = Open("cat fish tulip apple tree", 12);
    ASSERT_TRUE(game);
    const Ptr<GameController> board = game->BoomGameController;
    const auto shows = [&board](Cell cell) { return board->GetItem(cell)->ShowMsg->GetText(); };
    PlayUntil([&board] { return !board->isOperation; });
    Play(0.5s);
    Picture("tiles");
    Picture("tiles-tablet", { 1440, 1080 });

    // A swap that makes no line is taken back, and so is one with the edge.
    const std::string corner = shows({ 0, 0 });
    Drag(board->GetItem({ 0, 0 })->GetNode(), Vec2(-100, 10));
    Play(0.5s);
    EXPECT_FALSE(board->isOperation);
    EXPECT_EQ(shows({ 0, 0 }), corner);
    EXPECT_EQ(board->GetItem({ 0, 0 })->GetNode().LocalPosition().XY(), board->PositionOf({ 0, 0 }));

    const auto move = board->Rules().FindMove();
    const Vec2 way = board->PositionOf(move->second) - board->PositionOf(move->first);
    Drag(board->GetItem(move->first)->GetNode(), way * 0.4f);
    EXPECT_TRUE(board->isOperation);
    Play(0.3s);
    EXPECT_NE(game->ShowSourceText->GetText(), "分数：0");
    PlayUntil([&board] { return !board->isOperation; });
    for (int row = 0; row < 5; ++row) {
        for (int column = 0; column < 5; ++column) {
            const Ptr<Item> item = board->GetItem({ row, column });
            EXPECT_TRUE(item->GetNode().IsShown());
            EXPECT_EQ(item->GetNode().LocalPosition().XY(), board->PositionOf({ row, column }));
        }
    }

    const auto isOver = [] { return bool(Pupil::WayOn()); };
    ASSERT_TRUE(PlayUntil(isOver));
    Picture("tiles-end");
    const Ptr<GameOverTipUI> end = Top().As<GameOverTipUI>();
    const std::string score = Replace(game->ShowSourceText->GetText(), "分数：", "");
    EXPECT_NE(end->ShowScorceText->GetText().find(">" + score + "<"), std::string::npos);
    Tap(end->PlayAgainBtn->GetNode());
    EXPECT_EQ(game->ShowSourceText->GetText(), "分数：0");
    PlayUntil([] { return bool(Pupil::Question()); });
    const Task<> playing = pupil->Answer(true);
    ASSERT_TRUE(PlayUntil(isOver, 30s));
    Tap(*Pupil::WayOn());
    EXPECT_TRUE(PlayUntil([] { return Pupil::LessonIsOver(); }));
}

// A tile that is still going when the next ones fall must not be missing there.
TEST_F(TilesTest, SlowFramesFreezeNothing)
{
    const Ptr<EliminateUICtrl> game = Open("cat fish tulip apple tree", 30);
    ASSERT_TRUE(game);
    const Task<> playing = pupil->Answer(true);
    EXPECT_TRUE(PlayUntil(
        [this] {
            framesPerSecond = RandomNumber(0, 4) ? 25 : 2;
            return bool(Pupil::WayOn());
        },
        90s));
    EXPECT_NE(game->ShowSourceText->GetText(), "分数：0");
}

TEST_F(TilesTest, ATileInTheHandHasNotMovedYet)
{
    const Ptr<EliminateUICtrl> game = Open("cat fish tulip apple tree", 4);
    ASSERT_TRUE(game);
    const Ptr<GameController> board = game->BoomGameController;
    PlayUntil([&board] { return !board->isOperation; });
    Play(0.5s);
    const auto move = board->Rules().FindMove();
    const Vec2 from = PixelOf(board->GetItem(move->first)->GetNode()),
               to = PixelOf(board->GetItem(move->second)->GetNode());
    Tap(board->GetItem(move->first)->GetNode());
    Play(0.1s);
    EXPECT_NE(board->GetItem(move->first)->GetNode().Rotation().z, 0) << "it says that it has to be dragged";
    Play(1s);
    for (const bool isBroughtBack : { true, false }) {
        Pointer::Press(from);
        Frames();
        Pointer::Move(to);
        Frames(3);
        EXPECT_TRUE(board->isOperation);
        if (!isBroughtBack)
            break;
        Pointer::Move(from + Vec2(6, -8));
        Frames();
        Pointer::Release(from + Vec2(6, -8));
        Play(0.5s);
        EXPECT_FALSE(board->isOperation);
    }
    EXPECT_TRUE(PlayUntil([] { return bool(Pupil::WayOn()); })) << "the time is up, whoever holds one";
    EXPECT_EQ(game->ShowSourceText->GetText(), "分数：0");
    Pointer::Release(to);
    Frames();
}

TEST_F(TilesTest, NobodyPlaysForNothing)
{
    const auto game = ReadRecord<DataGameEliminate>(R"({"JsonData": "{\"GetSourcesDataList\": null}"})");
    EXPECT_FALSE(game->BoomMapData.GetSourcesDataList.empty());
}

TEST_F(TilesTest, ThreeKindsAreTheLeast)
{
    EXPECT_FALSE(Open("cat fish fish", 5));
    EXPECT_TRUE(Logged("three kinds of tiles are the least"));
    EXPECT_TRUE(PlayUntil([] { return Pupil::LessonIsOver(); }));
    EXPECT_TRUE(Open("cat fish nothing", 5)) << "a word can take a picture's place";
    while (Logged("nothing")) { }
}

}
}

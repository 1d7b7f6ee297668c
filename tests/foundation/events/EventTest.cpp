/*
 * Tests how named events reach bound handlers and how timers count their time. Board is the
 * listener: its handlers append words to one string, and Calls takes that string and empties it,
 * so a check sees just what happened since the last one. Events go through the KiteEventManager
 * singleton, which outlives a test, so the fixture unregisters everything at the end.
 */
#include "Harness.h"

#include "foundation/events/KiteEventManager.h"
#include "foundation/events/KiteEventName.h"
#include "screens/KiteTimer.h"

namespace QuillbayTemplate {
namespace {

using namespace engine;

struct Score : BaseEventParams {
    HAS_FIELDS
    int points = 0;
};
FIELDS(Score, BaseEventParams, points)

struct Board : Component {
    HAS_FIELDS
    std::string calls;
    void WhenEnabled() override
    {
        Listen(this, "Score", &Board::OnScore);
        Listen(this, "Over", &Board::OnOver);
    }
    // An event sent without parameters arrives here as null and is noted as "none".
    void OnScore(Shared<Score> score) { calls += score ? ToText(score->points) + " " : "none "; }
    void OnOver() { throw std::runtime_error("over"); }
    void Once(EventParams)
    {
        calls += "once ";
        // A fresh Bind of the same object and method has to equal the registered one, otherwise
        // nothing would be removed here.
        KiteEventManager::Instance().UnRegisterEventMessage("Once", Bind(this, &Board::Once));
        KiteEventManager::Instance().RegisterEventMessage("Once", Bind(this, &Board::Again));
    }
    void Again(EventParams) { calls += "again "; }
    void Tick() { calls += "tick "; }
    void Done() { calls += "done "; }
    void Fail() { throw std::runtime_error("timer trouble"); }
};
FIELDS(Board, Component)

class EventTest : public PlayerTest {
protected:
    ~EventTest() override { KiteEventManager::Instance().UnRegisterAllEvent(); }
    Ptr<Board> board = Scenes::Create("board")->Add<Board>();
    std::string Calls() { return std::exchange(board->calls, {}); }
};

TEST_F(EventTest, HandlersHearWhatTheyExpectWhileTheyAreEnabled)
{
    auto score = std::make_shared<Score>();
    score->points = 3;
    Send("Score", score);
    Send("Score", std::make_shared<BaseEventParams>()); // another kind passes by
    Send("Score");
    Send("nobody listens");
    EXPECT_EQ(Calls(), "3 none ");
    board->GetNode().SetShown(false);
    Send("Score");
    EXPECT_EQ(Calls(), "");
    board->GetNode().SetShown(true);
    Send("Score");
    EXPECT_EQ(Calls(), "none ");
    EXPECT_THROW(Send("Over"), std::runtime_error); // it reaches the sender
}

TEST_F(EventTest, ASendKeepsItsOwnListOfHandlers)
{
    KiteEventManager& bus = KiteEventManager::Instance();
    bus.RegisterEventMessage("Once", Bind(board.Get(), &Board::Once));
    bus.RegisterEventMessage("Once", Bind(board.Get(), &Board::Again));
    Send("Once");
    // The new Again is registered during this send and waits for the next one. The list then holds
    // Again twice, and one unregistering takes away just one of them.
    EXPECT_EQ(Calls(), "once again ");
    Send("Once");
    EXPECT_EQ(Calls(), "again again ");
    bus.UnRegisterEventMessage("Once", Bind(board.Get(), &Board::Again));
    Send("Once");
    EXPECT_EQ(Calls(), "again ");
}

TEST_F(EventTest, TimersKeepTheirTimeInTheBackground)
{
    framesPerSecond = 10;
    // Fail is due at 1 s together with the first Tick, and is registered before it, so its
    // exception must not stop the timers behind it.
    KiteTimer::RegisterOnceTime(1, Bind(board.Get(), &Board::Fail));
    KiteTimer::RegisterIntervalTimer(3, 1, Bind(board.Get(), &Board::Tick), Bind(board.Get(), &Board::Done));
    const KiteTimer::Timer cancelled = KiteTimer::RepeaterTime(0.5f, Bind(board.Get(), &Board::Done));
    cancelled->Cancel();
    Play(1.5s);
    EXPECT_TRUE(Logged("timer trouble")); // and the one behind it still ran
    EXPECT_EQ(Calls(), "tick ");
    // The interval timer ticks at 1 s and 2 s and is done at 3 s. It has run for 1.5 s here; the
    // 10 s in the background do not count, so the next second brings the tick and the one after it
    // the end.
    Send(KiteEventName::EventInBack);
    Scenes::GoToBackground();
    Play(10s);
    Scenes::ComeToForeground();
    Send(KiteEventName::EventInMain);
    EXPECT_EQ(Calls(), "");
    Play(1s);
    EXPECT_EQ(Calls(), "tick ");
    Play(1s);
    EXPECT_EQ(Calls(), "done ");

    // One that is made in the background is on time, too.
    KiteTimer::RegisterOnceTime(1, Bind(board.Get(), &Board::Done));
    Send(KiteEventName::EventInMain);
    Play(1.1s);
    EXPECT_EQ(Calls(), "done ");

    // After a long frame a repeating timer fires once a frame until it has caught up.
    const KiteTimer::Timer repeating = KiteTimer::RepeaterTime(0.1f, Bind(board.Get(), &Board::Tick));
    // Three turns fit into 0.3 s: one runs in this frame, two in the next two frames of no length,
    // and the last frame has none left.
    Loop::RunFrame(0.3);
    EXPECT_EQ(Calls(), "tick ");
    Loop::RunFrame(0);
    Loop::RunFrame(0);
    Loop::RunFrame(0);
    EXPECT_EQ(Calls(), "tick tick ");
    KiteTimerManager::Instance()->CancelAllTime();
    EXPECT_TRUE(repeating->IsDone());
}

}
}

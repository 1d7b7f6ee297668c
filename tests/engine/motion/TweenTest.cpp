#include "Harness.h"

#include "engine/motion/Tween.h"

namespace engine {
namespace {

class TweenTest : public PlayerTest {
protected:
    Ptr<Node> node = Scenes::Create("node", { 10, 10 });
    struct Log : Object {
        std::string text;
        Task<> Follow(Ptr<Tween> tween, CancelToken token)
        {
            co_await tween->End(token);
            text += "after ";
        }
    };
    Own<Log> log = Make<Log>();
    Action Say(const char* what)
    {
        return On(log.Get(), [this, what] { log->text += what; });
    }
};

TEST_F(TweenTest, EndsWhereAndWhenItShouldAtAnyRate)
{
    for (int rate : { 10, 30, 60 }) {
        framesPerSecond = rate;
        node->ResetPlace();
        log->text.clear();
        // 0.25 s, 0.15 s and 0.2 s are no whole frames, yet the sequence ends after 0.6 s.
        Sequence::Start()
            ->Then(MoveTo(node, { 100, 0 }, 0.25s))
            ->ThenCall(Say("there "))
            ->ThenWait(0.15s)
            ->Then(MoveXTo(node, 40, 0.2s))
            ->OnEnd(Say("done "));
        Play(0.5s);
        EXPECT_EQ(log->text, "there ") << rate;
        EXPECT_NEAR(node->LocalPosition().x, 100 - 60 * 0.75f, 0.01f) << rate; // halfway, eased out
        Play(0.1s);
        EXPECT_EQ(log->text, "there done ") << rate;
        EXPECT_EQ(node->LocalPosition().x, 40) << rate;
        EXPECT_EQ(Tween::Count(), 0u);
    }
}

TEST_F(TweenTest, KillingEndsItWithoutItsAction)
{
    const Ptr<Tween> killed = MoveTo(node, { 100, 0 }, 1s)->OnEnd(Say("never "));
    CancelSource source;
    log->Follow(killed, source.Token());
    log->Follow(MoveYTo(node, 50, 0.5s), {});
    Play(0.1s);
    killed->Kill();
    Play(1s);
    EXPECT_LT(node->LocalPosition().x, 30);
    EXPECT_EQ(node->LocalPosition().y, 50);
    EXPECT_EQ(log->text, "after ");
    EXPECT_EQ(Wait::Count(), 1u); // the waiter of the killed one, until its token is cancelled
    source.Cancel();
    Frames();
    EXPECT_EQ(Wait::Count(), 0u);

    log->Follow(ScaleTo(node, 2, 1s)->OnEnd(Say("never ")), {});
    ScaleTo(node, 3, 0s)->OnEnd(On(log.Get(), [this] {
        node->Destroy();
    })); // the target goes in the middle of the pass
    Frames(3);
    EXPECT_EQ(log->text, "after ");
    EXPECT_EQ(Tween::Count() + Wait::Count(), 0u);
}

TEST_F(TweenTest, RepeatedSequencesStartFromTheBeginning)
{
    const Ptr<Sequence> sequence = Sequence::Start();
    sequence->Then(MoveXTo(node, 10, 0.1s)->SetEase(Eases::Linear)->Repeat(2, true))
        ->Then(MoveYTo(node, 20, 0.1s)->SetEase(Eases::Linear))
        ->Repeat(-1);
    for (int round = 0; round < 3; ++round) {
        Play(0.05s);
        EXPECT_NEAR(node->LocalPosition().x, 5, 0.01) << round;
        EXPECT_EQ(node->LocalPosition().y, 0) << round;
        Play(0.2s);
        EXPECT_NEAR(node->LocalPosition().x, 0, 0.01) << round;
        EXPECT_NEAR(node->LocalPosition().y, 10, 0.01) << round;
        Play(0.05s);
    }
    Play(0.25s);
    sequence->Rewind();
    EXPECT_EQ(node->LocalPosition(), Vec3());
    sequence->Resume();
    Play(0.05s);
    EXPECT_NEAR(node->LocalPosition().x, 5, 0.01);
}

TEST_F(TweenTest, NoneHoldsTheFrameOrItsWaiter)
{
    MoveXTo(node, 10, 0s)->Repeat(-1);
    Sequence::Start()->ThenCall(Say("x"))->Repeat(-1);
    Frames(2);
    EXPECT_EQ(log->text, "xx");
    MoveYTo(node, 10, Seconds(1e-10))->Repeat(-1);
    const Ptr<Sequence> again = Sequence::Start();
    again->ThenCall(Say("1"))->ThenCall(Say("2"))->ThenCall(On(log.Get(), [again] {
        again->Rewind();
        again->Resume();
    }));
    const Ptr<Tween> done = ScaleTo(node, 2, 1s);
    done->OnEnd(On(log.Get(), [this, done] {
        log->text += "done";
        done->Complete();
    }));
    log->text.clear();
    done->Complete();
    Frames(2);
    EXPECT_EQ(log->text, "donex12x12");
    Tween::KillEverything();
    log->Follow(
        Animate<float>(log.Get(), [] { return 0.f; }, [](float) { throw std::runtime_error("dizzy"); }, 1, 1s), {});
    Frames(2);
    EXPECT_TRUE(Logged("tween: dizzy"));
    EXPECT_EQ(Wait::Count(), 0u);

    ScaleTo(node, 2, 0s)->OnEnd(On(log.Get(), [] { Tween::KillEverything(); }));
    MoveYTo(node, 10, 0s)->OnEnd(Say("never"));
    Frames();
    EXPECT_EQ(Tween::Count(), 0u);
    EXPECT_EQ(log->text.find("never"), std::string::npos);
}

TEST_F(TweenTest, RepeatsTurnsAndFollowsAWay)
{
    MoveXTo(node, 10, 0.1s)->Repeat(3, true)->SetEase(Eases::Linear);
    node->SetRotation({ 0, 0, 350 });
    TurnTo(node, { 0, 0, 10 }, 1s)->SetEase(Eases::Linear);
    Play(0.15s);
    EXPECT_NEAR(node->LocalPosition().x, 5, 0.01);
    EXPECT_NEAR(node->Rotation().z, -7, 0.01);
    Play(0.2s);
    EXPECT_EQ(node->LocalPosition().x, 10);
    Tween::KillAll(*node);
    EXPECT_EQ(Tween::Count(), 0u);

    node->ResetPlace();
    MoveAlong(node, { { -100, 0 }, { -100, 100 } }, 1s, 1)->SetEase(Eases::Linear);
    Play(0.25s);
    EXPECT_LT(node->Scale().x, 0); // it looks to the left, head up
    EXPECT_LT(std::abs(node->Rotation().z), 45);
    Play(0.75s);
    EXPECT_NEAR((node->LocalPosition() - Vec3(-100, 100)).Length(), 0, 0.01);

    Curve curve;
    EXPECT_TRUE(ParseValue("(0, 0), (0.5, 1.2), (1, 1)", curve));
    EXPECT_FLOAT_EQ(curve(0.5f), 1.2f);
    EXPECT_FLOAT_EQ(curve(2), 1);
}

}
}

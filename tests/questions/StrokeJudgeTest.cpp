#include "questions/writing/StrokeJudge.h"

#include "Harness.h"

namespace QuillbayTemplate {
namespace {

using Line = List<Vec2>;

class StrokeJudgeTest : public PlayerTest {
protected:
    // A finger that goes straight from place to place, in steps of 20 units.
    StrokeJudge::Verdict Judge(const Line& stroke, const Line& finger)
    {
        judge.DoInitStrokeData(StrokeJudge::GetSimpleKeyPoints({ stroke }, 100));
        return Try(finger);
    }
    StrokeJudge::Verdict Try(const Line& finger)
    {
        judge.StartStroke(0);
        EXPECT_TRUE(judge.TryStart(finger[0]));
        judge.AddSlipPoint(finger[0]);
        for (size_t i = 1; i < finger.size(); ++i) {
            const Vec2 way = finger[i] - finger[i - 1];
            const int steps = std::max(1, int(way.Length() / 20));
            for (int step = 1; step <= steps; ++step)
                judge.AddSlipPoint(finger[i - 1] + way * (float(step) / float(steps)));
        }
        return judge.CheckResult();
    }

    StrokeJudge judge;
};

TEST_F(StrokeJudgeTest, KeyPointsKeepTheirDistance)
{
    const std::pair<std::vector<float>, std::vector<float>> cases[] {
        { { 0, 30, 60, 90, 120, 150, 180 }, { 0, 120, 180 } },
        { { 0, 30, 60, 90, 120, 150, 160 }, { 0, 160 } }, // the last two were too near to each other
        { { 0, 30 }, { 0, 30 } },
        { {}, {} },
    };
    for (const auto& [all, few] : cases) {
        Line line;
        for (float x : all)
            line.push_back({ x, 0 });
        const StrokeJudge::Lines simple = StrokeJudge::GetSimpleKeyPoints({ line }, 100);
        std::vector<float> kept;
        for (Vec2 point : simple[0])
            kept.push_back(point.x);
        EXPECT_EQ(kept, few);
    }
}

TEST_F(StrokeJudgeTest, WobblesPassAndMistakesDoNot)
{
    const Line flat { { 100, 500 }, { 900, 500 } }, corner { { 100, 900 }, { 800, 900 }, { 800, 200 } },
        point { { 500, 500 }, { 500, 500 } };
    const struct {
        const char* what;
        Line stroke, finger;
        const char* reason; // none: it passes
    } cases[] {
        { "neat", flat, flat, "" },
        { "wobbling", flat, { { 160, 540 }, { 300, 420 }, { 500, 580 }, { 850, 450 } }, "" },
        { "off the line", flat, { { 100, 500 }, { 500, 591 }, { 900, 500 } }, "超出笔画有效范围" },
        { "there and back", flat, { { 100, 500 }, { 500, 500 }, { 300, 510 }, { 900, 500 } }, "角度无效" },
        { "backwards", flat, { { 180, 500 }, { 100, 500 } }, "角度无效" },
        { "half of it", flat, { { 100, 500 }, { 600, 500 } }, "描点没有覆盖到这个关键点" },
        { "too long", flat, { { 100, 500 }, { 1000, 500 } }, "超出最后关键点有效范围。" },
        { "a dot", flat, { { 100, 500 } }, "只有一个描点" },
        { "round the corner", corner, { { 100, 900 }, { 760, 900 }, { 800, 860 }, { 800, 200 } }, "" },
        { "no corner", corner, { { 100, 900 }, { 800, 900 } }, "描点没有覆盖到这个关键点" },
        { "across", corner, { { 100, 900 }, { 800, 200 } }, "超出笔画有效范围" },
        { "a stroke without length", point, { { 480, 500 }, { 520, 480 } }, "" },
    };
    for (const auto& attempt : cases) {
        const StrokeJudge::Verdict verdict = Judge(attempt.stroke, attempt.finger);
        EXPECT_EQ(verdict.isOk, !*attempt.reason) << attempt.what << ": " << verdict.info;
        EXPECT_TRUE(verdict.info.starts_with(attempt.reason)) << attempt.what << ": " << verdict.info;
    }
}

TEST_F(StrokeJudgeTest, TheThirdAttemptPasses)
{
    const Line stroke { { 100, 500 }, { 900, 500 } }, wrong { { 100, 500 }, { 300, 300 } };
    EXPECT_FALSE(Judge(stroke, wrong).isOk);
    judge.StartStroke(0);
    EXPECT_FALSE(judge.TryStart({ 181, 500 })) << "and such a one does not count";
    EXPECT_FALSE(Try(wrong).isOk);
    EXPECT_TRUE(Try(wrong).isOk);
}

// Not all points of a long stroke need to be met, but more than 30 % and the last one.
TEST_F(StrokeJudgeTest, SomePointsMayBeMissed)
{
    Line stroke;
    for (int i = 0; i < 10; ++i)
        stroke.push_back({ float(i) * 100, 500 });
    const Line three { { 0, 560 }, { 460, 560 }, { 500, 500 }, { 540, 560 }, { 860, 560 }, { 900, 500 } };
    Line four = three;
    four.insert(four.begin() + 4, { { 660, 560 }, { 700, 500 }, { 740, 560 } });
    EXPECT_FALSE(Judge(stroke, three).isOk);
    EXPECT_TRUE(Judge(stroke, four).isOk);
    EXPECT_FALSE(Judge(stroke, { four.begin(), four.end() - 1 }).isOk);
    judge.ifStrictCoveredAllKeyPoints = true;
    EXPECT_FALSE(Judge(stroke, four).isOk);
}

TEST_F(StrokeJudgeTest, ATailMayBeForgiven)
{
    judge.ifIgnoreSlPsOutOfTheLastKePRange = true;
    const Line stroke { { 100, 500 }, { 600, 500 } };
    const StrokeJudge::Verdict verdict = Judge(stroke, { { 100, 500 }, { 740, 500 } });
    EXPECT_TRUE(verdict.isOk) << verdict.info;
    EXPECT_EQ(judge.SlipPoints()[verdict.slipPoints - 1].x, 680) << "what is beyond the end is cut off";
    EXPECT_FALSE(Judge(stroke, { { 100, 500 }, { 900, 500 } }).isOk);
}

TEST_F(StrokeJudgeTest, DirectionsAreAngles)
{
    EXPECT_EQ(StrokeJudge::angle_360({ 0, 0 }, { 10, 0 }), 180);
    EXPECT_EQ(StrokeJudge::angle_360({ 0, -10 }, { 0, 0 }), -90);
    judge.DoInitStrokeData({ { { 0, 0 }, { 100, 0 } } });
    EXPECT_TRUE(judge.IfInLegalRange({ 50, 40 }, { 40, 0 }));
    EXPECT_FALSE(judge.IfInLegalRange({ 40, 40 }, { 50, 0 }));
    judge.ifCheckAngleOffset = false;
    EXPECT_TRUE(judge.IfInLegalRange({ 40, 40 }, { 50, 0 }));
    EXPECT_TRUE(judge.IfInLegalBothAngleRange({ 50, 400 }, {}));
    EXPECT_FALSE(judge.IfInLegalBothAngleRange({ 101, 0 }, {}));
}

}
}

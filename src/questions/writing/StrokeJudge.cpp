#include "questions/writing/StrokeJudge.h"

#include "engine/core/Text.h"
#include "foundation/Angles.h"
#include "launch/QuillDebug.h"

#include <numbers>

namespace QuillbayTemplate {

static std::string Show(Vec2 place) { return Format("({0}, {1})", place.x, place.y); }

static float Degrees(float angle) { return angle * 180 / std::numbers::pi_v<float>; }

// From 0 to 180; nothing has no direction, and agrees with all.
static float AngleBetween(Vec2 a, Vec2 b)
{
    return Degrees(std::abs(std::atan2(a.x * b.y - a.y * b.x, a.x * b.x + a.y * b.y)));
}

// ---- The character

// The next point is the first one that is far enough away; the last one stays.
StrokeJudge::Lines StrokeJudge::GetSimpleKeyPoints(const Lines& keyPoints, float spacing)
{
    constexpr float shortestEnd = 50;
    Lines simple;
    for (const List<Vec2>& all : keyPoints) {
        if (all.size() < 3) {
            simple.push_back(all);
            continue;
        }
        List<Vec2>& few = simple.emplace_back(1, all.front());
        for (size_t i = 1; i + 1 < all.size(); ++i) {
            if ((all[i] - few.back()).Length() >= spacing)
                few.push_back(all[i]);
        }
        few.push_back(all.back());
        if (few.size() > 2 && (few.back() - few[few.size() - 2]).Length() < shortestEnd)
            few.erase(few.end() - 2);
    }
    return simple;
}

void StrokeJudge::DoInitStrokeData(const Lines& keyPoints)
{
    _strokesList.clear();
    for (const List<Vec2>& points : keyPoints) {
        StrokeData& data = _strokesList.emplace_back();
        data.IsRight = points.size() < 2; // there is nothing to write
        for (Vec2 point : points)
            data.PointList.push_back({ point });
    }
    _strokeWriteTimes.assign(_strokesList.size(), 0);
    path.clear();
}

// ---- An attempt

void StrokeJudge::StartStroke(int index)
{
    stroke = index;
    target = 1;
    path.clear();
}

bool StrokeJudge::IfMousePosInnerView(Vec2 p) const
{
    return p.x >= 0 && p.x <= innerViewRange.x && p.y >= 0 && p.y <= innerViewRange.y;
}

bool StrokeJudge::TryStart(Vec2 p) const { return IfLegalDisToKeyPoint(Points().front().Pos, p, true); }

bool StrokeJudge::AddSlipPoint(Vec2 p)
{
    if (path.Contains(p) || (!path.empty() && (p - path.back()).Length() <= createSlipPointPfbDis))
        return false;
    path.push_back(p);
    return true;
}

StrokeJudge::Verdict StrokeJudge::CheckResult()
{
    constexpr int patience = 3;
    QuillDebug::Log("书写结束检测");
    for (KeyPointData& point : Points())
        point.IsCovered = false;
    SetCurTargetedKeyPointIndex(1);
    const Verdict verdict = CalResult();
    if (++_strokeWriteTimes[stroke] >= patience && !verdict.isOk)
        return { true, "已经书写三次，必过" };
    return verdict;
}

StrokeJudge::Verdict StrokeJudge::CalResult()
{
    if (path.size() < 2) {
        QuillDebug::Log("only one point");
        return { false, "只有一个描点" };
    }
    for (size_t i = 1; i < path.size(); ++i) {
        if (!IfInPointToLine(path[i]))
            return { false, Format("超出笔画有效范围  {0} 下标： {1} ", Show(path[i]), i) };
        if (!IfLegalDisToKeyPoint(To(), path[i])) {
            if (IfInLegalAngleRange(path[i], path[i - 1]))
                continue;
            QuillDebug::Log(Format("      !isInnerDis   iiii = {0}", i));
            return { false,
                Format("角度无效 坐标：{0} 下标： {1} 当前笔画 {2}  并且不在目标关键点范围内 CurTargetedKeyPointIndex "
                       "={3}",
                    Show(path[i]), i, stroke, target) };
        }
        if (i + 1 == path.size())
            return JudgeEnd(i);
        if (IfLegalDisToKeyPoint(To(), path[i + 1])) {
            QuillDebug::Log(
                Format("下一个描点 在 关键点的有效范围 i = {0}  描点总数： {1} CurTargetedKeyPointIndex = {2}", i,
                    path.size(), target));
            continue;
        }
        QuillDebug::Log(" set  cursliplookingpos   " + Show(path[i]));
        if (IfCurKeyPointTargetIndexIsTheLast())
            return JudgeTail(i + 1);
        SetCurTargetedKeyPointIndex(target + 1);
    }
    // The finger never came by the point that it was heading for, or stopped on the way to the next one.
    CheckOtherKeyPointsIfBeCoveredByOtherSlipPoints();
    std::string info;
    if (IfAllKeyPointsCoveredLegal(info))
        return { true, "覆盖完成 PointsCovered=" + info };
    return { false,
        Format("描点没有覆盖到这个关键点 curKeyPointTargetIndex = {0}  关键点总数={1} PointsCovered={2}", target,
            Points().size(), info) };
}

// The finger was lifted at the point that it was heading for.
StrokeJudge::Verdict StrokeJudge::JudgeEnd(size_t last)
{
    CheckTheLastSlipPointIfCoverOtherKeyPoints(path[last]);
    if (IfCurKeyPointTargetIndexIsTheLast())
        return { true, Format("最后一个点 i= {0} 描点总数： {1}，刚好在目标关键点有效区域内！", last, path.size()) };
    return { false,
        Format("描点没有覆盖到这个关键点 curKeyPointTargetIndex = {0}  关键点总数={1}i = {2}  path.Count = {3} ",
            target, Points().size(), last, path.size()) };
}

// The finger ran on beyond the last point.
StrokeJudge::Verdict StrokeJudge::JudgeTail(size_t first) const
{
    const std::string place = Format("{0} 下标： {1} ", Show(path[first]), first);
    if (!ifIgnoreSlPsOutOfTheLastKePRange)
        return { false, "超出最后关键点有效范围。描点 " + place };
    if (!IfFitOutOfPercent(first))
        return { false, "超出最后关键点有效范围  " + place };
    return { true, "最后关键点有效范围  " + place, first };
}

bool StrokeJudge::IfFitOutOfPercent(size_t startIndex) const
{
    return float(path.size() - startIndex) / float(startIndex) * 100 <= float(ignoreOutOfRangePercent);
}

void StrokeJudge::CheckTheLastSlipPointIfCoverOtherKeyPoints(Vec2 lastPos)
{
    while (CheckIfCurKeyPointTargetIndexCanAdd() && IfLegalDisToKeyPoint(Points()[target + 1].Pos, lastPos))
        SetCurTargetedKeyPointIndex(target + 1);
}

void StrokeJudge::CheckOtherKeyPointsIfBeCoveredByOtherSlipPoints()
{
    for (size_t i = target; i < Points().size(); ++i) {
        KeyPointData& point = Points()[i];
        point.IsCovered = point.IsCovered
            || std::any_of(path.begin(), path.end(), [&](Vec2 slip) { return IfLegalDisToKeyPoint(point.Pos, slip); });
    }
}

bool StrokeJudge::IfAllKeyPointsCoveredLegal(std::string& info) const
{
    const List<KeyPointData>& points = Points();
    const auto covered = std::count_if(points.begin(), points.end(), [](const auto& point) { return point.IsCovered; });
    if (ifStrictCoveredAllKeyPoints)
        return covered == std::ssize(points);
    if (!points.back().IsCovered) {
        info = "the last point is not covered";
        return false;
    }
    const float ratio = 100 * float(covered) / float(points.size());
    info = Format(
        "  coveredCount  = {0} IfAllKeyPointsCoveredLegal ratio = {1} ignoreStrictCoveredAllKeyPointsPercent ={2}",
        covered, ratio, ignoreStrictCoveredAllKeyPointsPercent);
    return ratio > float(ignoreStrictCoveredAllKeyPointsPercent);
}

// ---- The tests

void StrokeJudge::SetCurTargetedKeyPointIndex(int index)
{
    target = index;
    Points()[target - 1].IsCovered = true;
}

bool StrokeJudge::IfLegalDisToKeyPoint(Vec2 keyPoint, Vec2 slipPoint, bool isSpecialRange) const
{
    const bool isWide = isSpecialRange || IfCurKeyPointTargetIndexIsTheLast();
    const float radius = float(slipPointToKeyPointLegalDis) * (isWide ? theSpecialKeyPointOfStrokeDisTimes : 1);
    const float distance = (slipPoint - keyPoint).Length();
    if (tellsAll)
        QuillDebug::Log(Format("{0} of {1} from {2} to {3}", distance, radius, Show(slipPoint), Show(keyPoint)));
    return distance <= radius;
}

bool StrokeJudge::IfInPointToLine(Vec2 position) const
{
    return Utils::PointToLine(To(), From(), position) <= disOffsetBetweenSlips;
}

bool StrokeJudge::IfInLegalAngleRange(Vec2 to, Vec2 from) const
{
    const float angle = AngleBetween(to - from, To() - From());
    if (tellsAll) {
        QuillDebug::Log(Format("pV: p.x={0}, p.y={1} fromAngle: {2}, toAngle: {3}, angle: {4}", to.x, to.y,
            AngleBetween(to - From(), To() - From()), AngleBetween(To() - to, To() - From()), angle));
    }
    return angle <= angleOffsetBetweenSlips;
}

bool StrokeJudge::IfInLegalRange(Vec2 p2, Vec2 p1) const
{
    return !ifCheckAngleOffset || std::abs(angle_360(p2, p1) - angle_360(To(), From())) <= angleOffsetBetweenSlips;
}

bool StrokeJudge::IfInLegalBothAngleRange(Vec2 to, Vec2) const
{
    const Vec2 line = To() - From();
    return std::max(AngleBetween(to - From(), line), AngleBetween(To() - to, line)) <= angleOffsetBetweenSlips;
}

float StrokeJudge::angle_360(Vec2 from, Vec2 to)
{
    const Vec2 way = from - to;
    return Degrees(std::atan2(way.y + 0.f, way.x)); // -0 would turn 180 into -180
}

}

#pragma once
#include "engine/core/Geometry.h"
#include "engine/core/List.h"

namespace QuillbayTemplate {

using namespace engine;

// Judges how a character is traced: strict about the order of its strokes and their direction, kind about wobbles. Of
// each stroke's centre line it keeps a few key points; the slip points of the finger must come by them one after the
// other. Places are those of the writing panel, in its units from its lower left corner.
class StrokeJudge {
public:
    // ---- What it allows

    int slipPointToKeyPointLegalDis = 40; // a key point is covered from this near
    float theSpecialKeyPointOfStrokeDisTimes = 2; // the ends of a stroke are covered from so many times as far
    float angleOffsetBetweenSlips = 90; // between the finger's direction and the stroke's
    float disOffsetBetweenSlips = 90; // from the stroke's line
    bool ifStrictCoveredAllKeyPoints = false; // every key point must be covered; else the last, and enough others
    int ignoreStrictCoveredAllKeyPointsPercent = 30; // more than this part of all key points must be covered then
    bool ifIgnoreSlPsOutOfTheLastKePRange = false; // the finger may run on beyond a stroke's end
    int ignoreOutOfRangePercent = 30; // how far the finger may run on, in percent of its way until then
    bool ifCheckAngleOffset = true; // for IfInLegalRange
    float createSlipPointPfbDis = 10; // between two slip points, at least
    float keyPointYOffsetToImg = 124; // lessons have their lines this much lower than they stand on the panel
    Vec2 innerViewRange { 1024, 1024 }; // where one can write
    bool tellsAll = false; // each test leaves a line in the log

    // ---- The character

    struct KeyPointData {
        Vec2 Pos;
        bool IsCovered = false;
    };
    struct StrokeData {
        bool IsRight = false; // written, or not to be written
        List<KeyPointData> PointList;
    };
    using Lines = List<List<Vec2>>; // one for each stroke

    static Lines GetSimpleKeyPoints(const Lines& keyPoints, float spacing);
    void DoInitStrokeData(const Lines& keyPoints); // nothing is written, nothing was tried
    const List<StrokeData>& Strokes() const { return _strokesList; }
    void SetRight(int stroke) { _strokesList[stroke].IsRight = true; }

    // ---- An attempt at a stroke

    void StartStroke(int stroke); // the one that is judged from now on
    bool IfMousePosInnerView(Vec2 p) const;
    bool TryStart(Vec2 p) const; // near enough to where the stroke begins?
    bool AddSlipPoint(Vec2 p); // false when it is too near to the one before
    const List<Vec2>& SlipPoints() const { return path; }

    struct Verdict {
        bool isOk;
        std::string info; // why, for the log
        size_t slipPoints = size_t(-1); // those that count; what comes after them ran on beyond the end
    };
    Verdict CheckResult(); // of the attempt that has ended; the third one always passes

    // ---- The tests

    int CurTargetedKeyPointIndex() const { return target; }
    void SetCurTargetedKeyPointIndex(int index); // the one before it is covered
    bool CheckIfCurKeyPointTargetIndexCanAdd() const { return !IfCurKeyPointTargetIndexIsTheLast(); }
    bool IfCurKeyPointTargetIndexIsTheLast() const { return target + 1 >= int(Points().size()); }
    bool IfLegalDisToKeyPoint(Vec2 keyPoint, Vec2 slipPoint, bool isSpecialRange = false) const;
    bool IfInPointToLine(Vec2 position) const;
    bool IfInLegalAngleRange(Vec2 to, Vec2 from) const;
    // Other ways to look at the direction, to try out: by angles, and as a band between the two key points.
    bool IfInLegalRange(Vec2 p2, Vec2 p1) const;
    bool IfInLegalBothAngleRange(Vec2 to, Vec2 from) const;
    static float angle_360(Vec2 from, Vec2 to); // above -180, up to 180

private:
    const List<KeyPointData>& Points() const { return _strokesList[stroke].PointList; }
    List<KeyPointData>& Points() { return _strokesList[stroke].PointList; }
    Vec2 From() const { return Points()[target - 1].Pos; } // the piece of the stroke that the finger is on
    Vec2 To() const { return Points()[target].Pos; }

    Verdict CalResult();
    Verdict JudgeEnd(size_t last);
    Verdict JudgeTail(size_t first) const;
    void CheckTheLastSlipPointIfCoverOtherKeyPoints(Vec2 lastPos);
    void CheckOtherKeyPointsIfBeCoveredByOtherSlipPoints();
    bool IfAllKeyPointsCoveredLegal(std::string& info) const;
    bool IfFitOutOfPercent(size_t startIndex) const;

    List<StrokeData> _strokesList;
    List<int> _strokeWriteTimes; // attempts at each stroke
    int stroke = 0, target = 1; // the key point that the finger is heading for
    List<Vec2> path;
};

}

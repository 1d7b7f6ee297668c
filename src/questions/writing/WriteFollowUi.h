#pragma once
#include "data/WriteFollowData.h"
#include "lesson/QSimpleBaseUI.h"
#include "questions/writing/StrokeJudge.h"

#include <set>

namespace engine {
class Line;
class Tween;
struct PointerEvent;
}

namespace QuillbayTemplate {

class Trace;
class WriteFollowLogic;

struct WriteFollowParams : BaseEventParams {
    int Index; // of a stroke
    Action Complate; // to be called when the end has been played
    explicit WriteFollowParams(int index, Action complete = {}) : Index(index), Complate(std::move(complete)) { }
};

struct WriteFollowStartParams : BaseEventParams {
    Vp StartPoint;
    explicit WriteFollowStartParams(Vp startPoint) : StartPoint(startPoint) { }
};
struct WriteFollowEndParams : BaseEventParams {
    List<Vp> Points;
    explicit WriteFollowEndParams(List<Vp> points) : Points(std::move(points)) { }
};

// What a fun activity hears of the writing inside it: places on the panel, while the finger is down.
struct WritingListener {
    Callback<void(Vp)> SendWriteStart;
    Callback<void(Vec3)> CollectionPos;
    Action SendWriteEnd;
};

// A character is traced stroke by stroke. A guide shows the way of each one; it is judged when the finger is lifted,
// and what was wrong goes and may be tried again.
class WriteFollowUi : public QSimpleBaseUI, public StrokeJudge {
    HAS_FIELDS
public:
    Ptr<Image> ImageText; // the character's picture
    Ptr<Trace> AskedStrokes, GivenStrokes; // without a picture: the strokes to write, and those that stand there
    Ptr<Node> wordPanelRoot; // the writing panel; its lower left corner is the origin of all places
    Ptr<Node> TipTweenItem; // the guide
    Ptr<Node> Pen; // the place under the finger
    Ptr<Trace> SlipPointPfb; // what the finger leaves, in dots
    int slipPointPfbSize = 20; // the size of such a dot
    bool ifAutoMakeupSlipPoint = false; // a quick finger leaves no gaps between them
    List<Colour> BaseColorList; // the trace has one of these
    Ptr<Node> keyPointPfb, keyPointsRoot; // a marker, and what holds them all
    Ptr<Node> linesRoot;
    bool ifShowSlipAndKeyPointOrder = false; // by numbers on the markers

    // Inside a fun activity, which ends the question itself. It says so before the record is set.
    bool IsFun = false;
    WritingListener funUI;
    std::string opening = ResourcesConstants::WriteSound; // what is said at first, until the pupil writes

    Shared<DataWriteFollow> Data;
    bool IsCanWrite = false;

    Task<> PlayStartAudio() override;
    Task<> PlayStemAudio() override;
    void EveryFrame() override;

    void RewriteTheWord(); // from its first stroke
    int CurrentStroke() const { return _curStrokeIndex; }
    const List<Vec2>& WayOf(int stroke) const { return _keyPoints[stroke]; }
    void SetIfShowKeyPoints() { ShowKeyPoints(!keyPointsRoot->IsShown()); }
    void SetSlipPointPfbImg(const std::string& path);
    std::string GetWriterCharacter() const { return Data->Character()->Option; }
    Ptr<Line> GetDrawOneLine(); // a new one
    void DrawStrokeOutLine(Ptr<Node>) { } // for outlines, which no lesson has yet

protected:
    void Build() override;

private:
    void InitWordData();
    void InitKeyPoints();
    void ShowKeyPoints(bool on);
    void AddDefaultStrokes();
    int NextStroke() const; // -1: all are written
    void StartWith(int stroke);
    void DoStrokeTip(bool show);

    void Follow(const PointerEvent& step);
    bool IsOnPaper(Vec2 place) const;
    void DoStartStroke(Vec2 place);
    void DoStroking(Vec2 place);
    void DoStrokeEnd(bool isCutOff); // true: it counts as if it had not begun
    void CallResult(const Verdict& verdict);
    void WriteFail();
    Task<> CheckQResult();
    Task<> PlayFunEnd();
    void PlayWriteStrokeSound();

    void DrawTrace(const List<Vec2>& points, size_t from, size_t end); // along these of them
    void DrawCharacter();

    Ptr<WriteFollowLogic> Logic;
    Lines _keyPoints; // the strokes' middle lines
    List<int> _order; // the strokes that are to be written
    int _curStrokeIndex = 0;
    Ptr<Tween> _tipTween;
    size_t dotsWritten = 0; // those of strokes that are right

    bool haveBegun = false; // a stroke was begun: nobody needs to be told what to do
    bool _ifDrawStart = false; // this attempt has begun where the stroke does
    std::set<int> fingers; // that came since the last stroke, until one of them begins the next
    bool _ifEverMouseInnerView = false; // the finger was on the paper during this press
    bool _ifCanPlayStrokeSound = true; // once for each time that the guide is shown
    bool _ifTheWordWriteDone = false;
};

}

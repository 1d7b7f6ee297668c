#include "questions/writing/WriteFollowUi.h"

#include "engine/core/Log.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Line.h"
#include "engine/ui/Pointer.h"
#include "foundation/events/QuillEventName.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "questions/writing/Trace.h"
#include "questions/writing/WriteFollowLogic.h"
#include "resources/KiteResManager.h"
#include "screens/Random.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(WriteFollowUi, QSimpleBaseUI, ImageText, AskedStrokes, GivenStrokes, wordPanelRoot, TipTweenItem, Pen,
    SlipPointPfb, slipPointPfbSize, ifAutoMakeupSlipPoint, BaseColorList, keyPointPfb, keyPointsRoot, linesRoot,
    ifShowSlipAndKeyPointOrder, IsFun, slipPointToKeyPointLegalDis, theSpecialKeyPointOfStrokeDisTimes,
    angleOffsetBetweenSlips, disOffsetBetweenSlips, ifStrictCoveredAllKeyPoints, ignoreStrictCoveredAllKeyPointsPercent,
    ifIgnoreSlPsOutOfTheLastKePRange, ignoreOutOfRangePercent, ifCheckAngleOffset, createSlipPointPfbDis,
    keyPointYOffsetToImg, innerViewRange)
ALSO_NAMED(WriteFollowUi, NewWriteFollowUi)

// ---- The character

void WriteFollowUi::Build()
{
    Data = SimpleData.As<DataWriteFollow>();
    Logic = SimpleLogic.As<WriteFollowLogic>();
    if (!Data || !Data->WriterData || !Logic)
        throw std::runtime_error("there are no strokes to write, or nobody to count them");
    SlipPointPfb->size = float(slipPointPfbSize);
    if (!IsFun)
        SlipPointPfb->colour = Utils::RandomWriteColor(BaseColorList);
    RewriteTheWord();
}

void WriteFollowUi::RewriteTheWord()
{
    IsCanWrite = true;
    haveBegun = _ifDrawStart = _ifTheWordWriteDone = false;
    dotsWritten = 0;
    SlipPointPfb->dots.clear();
    InitWordData();
    AddDefaultStrokes();
    DrawCharacter();
    StartWith(NextStroke());
}

void WriteFollowUi::InitWordData()
{
    const Ptr<Sprite> character = KiteResManager::Instance()->LoadSvgSprite(this, Data->PictureName(), ImageText);
    ImageText->SetSprite(character);
    if (character && !character->texture->IsReady())
        AwaitPictures(&ImageText->GetNode(), Ct());
    _keyPoints.clear();
    for (const DataChineseStrokes& stroke : Data->WriterData->Strokes) {
        List<Vec2>& points = _keyPoints.emplace_back();
        const auto add = [&](const Vp& point) { // on the paper, whatever the lesson says: no finger gets further
            points.push_back({ std::clamp(point.x, 0.f, innerViewRange.x),
                std::clamp(point.y + keyPointYOffsetToImg, 0.f, innerViewRange.y) });
        };
        for (const DataLinePoints& line : stroke.LinePoints) {
            if (points.empty())
                add(line.StartPoint);
            add(line.EndPoint);
        }
    }
    InitKeyPoints();
    ShowKeyPoints(false);
}

void WriteFollowUi::InitKeyPoints()
{
    const int spacing = RemoteConstants::writeSimpleKeyPointsOffset.ValueOr(GetWriterCharacter(), 100);
    QuillDebug::Log(Format("字:{0}, 关键点间距:{1}", GetWriterCharacter(), spacing));
    DoInitStrokeData(GetSimpleKeyPoints(_keyPoints, float(spacing)));

    keyPointsRoot->DestroyChildren(1); // the first one is the original
    for (size_t i = 0; i < Strokes().size(); ++i) {
        const List<KeyPointData>& points = Strokes()[i].PointList;
        for (size_t j = 0; j < points.size(); ++j) {
            const bool isAtEnd = j == 0 || j + 1 == points.size();
            const float side
                = 2 * float(slipPointToKeyPointLegalDis) * (isAtEnd ? theSpecialKeyPointOfStrokeDisTimes : 1);
            const Ptr<Node> marker = keyPointPfb->Clone(keyPointsRoot.Get());
            marker->SetSize({ side, side });
            marker->SetLocalPosition(points[j].Pos);
            marker->SetShown(true);
            const Ptr<Text> label = marker->GetBelow<Text>();
            label->SetText(Format("{0}-{1}", i, j));
            label->GetNode().SetShown(ifShowSlipAndKeyPointOrder);
        }
    }
}

// The strokes that are not asked count as written.
void WriteFollowUi::AddDefaultStrokes()
{
    const int count = int(Strokes().size());
    _order = Data->StrokeIndexList;
    if (std::erase_if(_order, [count](int stroke) { return stroke < 0 || stroke >= count; }))
        QuillDebug::LogWarning(Format("{0} has only {1} strokes", GetWriterCharacter(), count));
    for (int stroke = 0; stroke < count; ++stroke) {
        if (!Data->IsStrokes)
            _order.push_back(stroke);
        else if (!_order.Contains(stroke))
            SetRight(stroke);
    }
    if (NextStroke() < 0)
        throw std::runtime_error("no stroke is to be written");
}

int WriteFollowUi::NextStroke() const
{
    const auto next
        = std::find_if(_order.begin(), _order.end(), [this](int stroke) { return !Strokes()[stroke].IsRight; });
    return next == _order.end() ? -1 : *next;
}

void WriteFollowUi::StartWith(int stroke)
{
    _curStrokeIndex = stroke;
    StartStroke(stroke);
    DoStrokeTip(true);
}

void WriteFollowUi::DoStrokeTip(bool show)
{
    constexpr float pace = 160; // units a second
    if (_tipTween)
        _tipTween->Kill();
    TipTweenItem->SetShown(show);
    if (!show)
        return;
    _ifCanPlayStrokeSound = true;
    const List<Vec2>& way = _keyPoints[_curStrokeIndex];
    TipTweenItem->SetLocalPosition(way[0]);
    const Ptr<Sequence> walk = Sequence::Start(TipTweenItem.Get());
    for (size_t i = 1; i < way.size(); ++i) {
        const Seconds time((way[i] - way[i - 1]).Length() / pace);
        walk->Then(MoveTo(TipTweenItem, way[i], time)->SetEase(&Eases::Linear));
    }
    _tipTween = walk->Repeat(-1);
}

// ---- What is heard

Task<> WriteFollowUi::PlayStartAudio()
{
    if (!haveBegun)
        co_await PlayUISound(opening);
    co_await Delay(600ms);
    if (!ThisQIsOver)
        co_await QSimpleBaseUI::PlayStartAudio();
}

Task<> WriteFollowUi::PlayStemAudio()
{
    if (!haveBegun)
        co_await QSimpleBaseUI::PlayStemAudio();
    else if (!Sound(stem).empty())
        QuillDebug::Log("已经开始书写，跳过题干音");
}

// In place of whatever the pupil is being told.
void WriteFollowUi::PlayWriteStrokeSound()
{
    if (!std::exchange(_ifCanPlayStrokeSound, false))
        return;
    SoundManager& sounds = SoundManager::Instance();
    sounds.StopSound(opening);
    StopSoundPlay();
    const size_t place = size_t(Data->StrokeIndexList.IndexOf(_curStrokeIndex)); // none is far beyond the list
    sounds.PlayUISoundAlone(place < Data->StrokeAudioList.size()
            ? Data->StrokeAudioList[place]
            : Format("{0}{1}", ResourcesConstants::WriteStokeSoundPre, _curStrokeIndex + 1));
}

// ---- The finger

void WriteFollowUi::EveryFrame()
{
    const std::vector<PointerEvent>& steps = Pointer::Steps();
    const auto writes = [this](const PointerEvent& step) { return fingers.contains(step.finger); };
    if (_ifDrawStart && std::ranges::none_of(steps, writes)) // it was lifted while the paper was hidden
        DoStrokeEnd(true);
    for (const PointerEvent& step : steps) {
        if (step.wentDown && !_ifDrawStart)
            fingers.insert(step.finger);
        if (!_ifTheWordWriteDone && writes(step) && AlphaGroup::IsInteractable(GetNode())) // else it is not yet seen
            Follow(step);
    }
}

void WriteFollowUi::Follow(const PointerEvent& step)
{
    if (!IsCanWrite) {
        if (step.wentDown)
            QuillDebug::Log("当前不能写字 IsCanWrite = false");
        return;
    }
    const Vec2 place = step.On(*wordPanelRoot);
    if (step.wentDown) {
        DoStartStroke(place);
        funUI.SendWriteStart(Vp(place.x, place.y));
    }
    funUI.CollectionPos(place);
    DoStroking(place);
    if (_ifDrawStart)
        fingers = { step.finger }; // the others only rest
    if (step.wentUp)
        DoStrokeEnd(step.isCutOff);
}

// False where something lies on the paper, such as a notice.
bool WriteFollowUi::IsOnPaper(Vec2 place) const
{
    const Vec2 pixel = Screen::FromCanvas(wordPanelRoot->FromLocal(place));
    const Ptr<Node> touched = IfMousePosInnerView(place) ? Pointer::Under(pixel) : nullptr;
    return touched && touched->IsBelow(GetNode());
}

void WriteFollowUi::DoStartStroke(Vec2 place)
{
    QuillDebug::Log("开始------------------------------------------------------------");
    _ifEverMouseInnerView = false;
    if (IsOnPaper(place))
        DoStrokeTip(false);
    Send(QuillEventName::IdleExpect);
}

void WriteFollowUi::DoStroking(Vec2 place)
{
    if (!IsOnPaper(place))
        return QuillDebug::Log("DoStroking--------no in IfMousePosInnerView");
    _ifEverMouseInnerView = true;
    if (!_ifDrawStart && !TryStart(place)) {
        if (!TipTweenItem->IsShown())
            WriteFail();
        return;
    }
    if (!std::exchange(_ifDrawStart, true))
        DoStrokeTip(false);
    haveBegun = true;
    PlayWriteStrokeSound();
    Pen->SetShown(true);
    Pen->SetLocalPosition(place);
    const size_t before = SlipPoints().size();
    const Vec2 from = before ? SlipPoints().back() : place;
    const int steps = int((place - from).Length()) / std::max(slipPointToKeyPointLegalDis, 1) + 1;
    for (int step = 1; step < steps; ++step) // or a quick finger would pass key points between two frames
        AddSlipPoint(Mix(from, place, float(step) / float(steps)));
    AddSlipPoint(place);
    DrawTrace(SlipPoints(), before, SlipPoints().size());
}

void WriteFollowUi::DoStrokeEnd(bool isCutOff)
{
    funUI.SendWriteEnd();
    QuillDebug::Log("结束------------------------------------------------------------");
    Pen->SetShown(false);
    Send(QuillEventName::Idle);
    if (!isCutOff && _ifEverMouseInnerView)
        Logic->SetClickNum();
    if (!std::exchange(_ifDrawStart, false))
        return;
    if (isCutOff) // as if it had not begun
        WriteFail();
    else
        CallResult(CheckResult());
}

// ---- The verdict

void WriteFollowUi::CallResult(const Verdict& verdict)
{
    QuillDebug::Log(
        Format("  CallResult******CallResult          CallResult  isOk:{0}   info  {1}", verdict.isOk, verdict.info));
    Logic->SetWriteData(_curStrokeIndex, verdict.isOk);
    if (!verdict.isOk)
        return WriteFail();

    QuillDebug::Log("书写成功");
    PlaySuccessSound();
    if (verdict.slipPoints < SlipPoints().size()) {
        SlipPointPfb->dots.resize(dotsWritten);
        DrawTrace(SlipPoints(), 0, verdict.slipPoints);
    }
    dotsWritten = SlipPointPfb->dots.size();
    SetRight(_curStrokeIndex);
    const auto written = std::make_shared<WriteFollowParams>(_curStrokeIndex);
    const int next = NextStroke();
    if (next < 0) {
        QuillDebug::Log("   CallResult******CallResult          一个完整的字写完了  ");
        _ifTheWordWriteDone = true;
        CheckQResult();
        DoStrokeTip(false);
        Send(QuillEventName::StageAni, written);
        return;
    }
    Send(QuillEventName::StageAni, written);
    StartWith(next);
    QuillDebug::Log(Format(
        "  CallResult******CallResult        当前笔画写完请开始第 {0} 笔书写 ，一共是 {1} 笔", next, Strokes().size()));
}

void WriteFollowUi::WriteFail()
{
    QuillDebug::Log("书写失败");
    SlipPointPfb->dots.resize(dotsWritten);
    StartWith(_curStrokeIndex);
}

Task<> WriteFollowUi::CheckQResult()
{
    IsCanCtrl = false;
    ThisQIsOver = true;
    const int stars = Logic->CalculateStarNum();
    if (Logic->CheckResult(nullptr) && IsFun)
        co_await PlayFunEnd();
    QuillDebug::Log(Format("【写字结束】starNum: {0}", stars));
    PlayGoodAudio(stars);
    QuillDebug::Log("【写字结束】PlayStarUI");
    co_await PlayStarUI(stars);
    if (IsFun)
        Send(QuillEventName::EndAni);
    else
        QuestionSuccess();
}

Task<> WriteFollowUi::PlayFunEnd()
{
    const auto isOver = std::make_shared<bool>(false);
    Send(QuillEventName::AllEndAni,
        std::make_shared<WriteFollowParams>(_curStrokeIndex, On(this, [isOver] { *isOver = true; })));
    co_await Until([isOver] { return *isOver; });
}

// ---- The trace

// Without gaps, the dots lie so close together that they look like a line.
static void Draw(Trace& trace, const List<Vec2>& points, size_t from, size_t end, bool hasGaps)
{
    const float distance = trace.size / 5;
    for (size_t i = from; i < end; ++i) {
        const Vec2 before = i ? points[i - 1] : points[i];
        const int steps = hasGaps ? 1 : int(std::ceil((points[i] - before).Length() / distance));
        for (int step = 1; step < steps; ++step)
            trace.dots.push_back(Mix(before, points[i], float(step) / float(steps)));
        trace.dots.push_back(points[i]);
    }
}

void WriteFollowUi::DrawTrace(const List<Vec2>& points, size_t from, size_t end)
{
    Draw(*SlipPointPfb, points, from, end, !ifAutoMakeupSlipPoint);
}

void WriteFollowUi::DrawCharacter()
{
    for (const Ptr<Trace>& trace : { AskedStrokes, GivenStrokes })
        trace->dots.clear();
    if (ImageText->GetSprite())
        return;
    Log::Warning(Format("{0} has no picture {1}: its strokes are drawn", GetWriterCharacter(), Data->PictureName()));
    for (size_t i = 0; i < _keyPoints.size(); ++i)
        Draw(Strokes()[i].IsRight ? *GivenStrokes : *AskedStrokes, _keyPoints[i], 0, _keyPoints[i].size(), false);
}

void WriteFollowUi::SetSlipPointPfbImg(const std::string& path)
{
    if (const Ptr<Sprite> dot = KiteResManager::Instance()->LoadSprite(this, path, SlipPointPfb)) {
        SlipPointPfb->SetSprite(dot);
        SlipPointPfb->colour = { 1, 1, 1 };
    }
}

// ---- For those who tune the judge

void WriteFollowUi::ShowKeyPoints(bool on)
{
    tellsAll = on;
    keyPointsRoot->SetShown(on);
    linesRoot->SetShown(on);
}

Ptr<Line> WriteFollowUi::GetDrawOneLine()
{
    const Ptr<Line> line = linesRoot->AddChild("Line")->Add<Line>();
    line->GetNode().SetLocalPosition({}); // its points are places on the panel
    line->colour = { 0, 0, 1 };
    return line;
}

}

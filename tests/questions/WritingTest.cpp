#include "engine/graphics/Screen.h"
#include "engine/ui/Image.h"
#include "engine/ui/Line.h"
#include "engine/ui/Pointer.h"
#include "foundation/UIName.h"
#include "foundation/events/QuillEventName.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "pupil/WritingSkill.h"
#include "questions/writing/DrawPoints.h"
#include "questions/writing/StrokeTip.h"
#include "questions/writing/Trace.h"
#include "questions/writing/ValuesPanelMgr.h"
#include "questions/writing/WriteFollowLogic.h"

#include <set>

namespace QuillbayTemplate {
namespace {

class WritingTest : public LessonTest {
protected:
    // An entry of lesson 51, with something more in it.
    void Open(const std::string& character, const std::string& more = {})
    {
        const std::string lesson = Resources::ReadText("Configs/Lesson51Config.txt").value();
        const size_t named = lesson.find("\"WriterData\": {\"Character\":\"" + character + "\"");
        const size_t start = lesson.rfind("{ \"Data\": {", named), end = lesson.find("\n    } }", named);
        OpenStage();
        Start(Format(R"({"WorkList": [{0}{1}}}]})", lesson.substr(start, end - start), more));
        Frames();
        paper = Top().As<WriteFollowUi>();
        logic = LogicMng::Instance()->FindLogic("WriteFollowLogic").As<WriteFollowLogic>();
    }
    void Ask(const std::string& character, const std::string& more = {})
    {
        Open(character, more);
        EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    }
    void Write(Handwriting hand, float pace = 700)
    {
        heard.clear();
        const Task<> writing = WriteStroke(paper, hand, pace);
        while (!writing.IsDone()) {
            Frames();
            for (const std::string& sound : Playing())
                heard.insert(sound);
        }
    }
    size_t Dots() const { return paper->SlipPointPfb->dots.size(); }
    bool IsGuided() const { return paper->TipTweenItem->IsShown(); }
    bool IsPlaying(std::string_view name) const
    {
        const std::vector<std::string> sounds = Playing();
        return std::find(sounds.begin(), sounds.end(), name) != sounds.end();
    }
    Vec2 PixelOnPaper(Vec2 place) const { return Screen::FromCanvas(paper->wordPanelRoot->FromLocal(place)); }

    Ptr<WriteFollowUi> paper;
    Ptr<WriteFollowLogic> logic;
    std::set<std::string> heard; // while a stroke was written
};

// Whoever writes properly is never refused: slowly or quickly, on slow and on fast devices, with a calm or a shaky
// hand.
TEST_F(WritingTest, ProperWritingIsNeverRefused)
{
    // Frames a second, and units.
    const std::pair<int, float> devices[] { { 60, 250 }, { 60, 1500 }, { 25, 700 }, { 25, 3500 } };
    for (const char* character : { "人", "大", "木", "日", "小", "水" }) {
        Open(character);
        Play(0.6s); // it slides in
        paper->IsFun = true; // and stays, so that it can be written again
        for (const Handwriting hand : { Handwriting::Neat, Handwriting::Wobbling }) {
            for (const auto& [rate, pace] : devices) {
                framesPerSecond = rate;
                paper->RewriteTheWord();
                for (size_t i = 0; i < paper->Strokes().size(); ++i)
                    Write(hand, pace);
                EXPECT_TRUE(paper->Strokes().back().IsRight);
                EXPECT_EQ(logic->GetExtPhrase().find("false"), std::string::npos)
                    << Format("{0}, {1}, {2} units a second: {3}", character, int(hand), pace, logic->GetExtPhrase());
            }
        }
    }
}

TEST_F(WritingTest, WhatIsWrongGoesAndTheThirdAttemptPasses)
{
    Ask("木");
    EXPECT_TRUE(IsGuided());
    for (int attempt = 1; attempt <= 3; ++attempt) {
        EXPECT_EQ(Dots(), 0u);
        EXPECT_EQ(paper->CurrentStroke(), 0);
        Write(Handwriting::Backwards);
        EXPECT_TRUE(IsGuided());
    }
    EXPECT_EQ(paper->CurrentStroke(), 1);
    ASSERT_GT(Dots(), 0u);
    EXPECT_LT((paper->SlipPointPfb->dots.back() - paper->Strokes()[0].PointList.front().Pos).Length(), 80)
        << "the pupil's own stroke stays";
    const size_t before = Dots();
    Write(Handwriting::WrongOrder); // that is no attempt at the stroke that is asked
    EXPECT_EQ(Dots(), before);
    EXPECT_EQ(logic->GetExtPhrase(), R"([[{"IsRight":false},{"IsRight":false},{"IsRight":true}]])");
    EXPECT_EQ(ToJson(logic->GetSimpleExtra()), R"({"cnt":"4","errCnt":"0"})");
    EXPECT_EQ(logic->GetStarNum(), 3);
}

TEST_F(WritingTest, TheGuideGoesAlongTheStroke)
{
    Ask("日");
    Write(Handwriting::Neat);
    const Ptr<Node> guide = paper->TipTweenItem;
    const Vec3 start = guide->LocalPosition();
    Play(1s);
    EXPECT_NEAR((guide->LocalPosition() - start).Length(), 160, 6);
    Play(4s); // round the corner
    EXPECT_NEAR(guide->LocalPosition().x, 700, 15);
    Play(2s);
    EXPECT_LT((guide->LocalPosition() - start).Length(), 200) << "and begins again";

    // The guide hides from a finger that begins where the stroke does, also when that came from elsewhere.
    const size_t dots = Dots();
    Pointer::Press(PixelOnPaper({ -100, 500 }));
    Frames(2);
    EXPECT_TRUE(IsGuided());
    Pointer::Move(PixelOnPaper({ 500, 500 }));
    Frames(2);
    EXPECT_TRUE(IsGuided());
    EXPECT_EQ(Dots(), dots) << "nothing is drawn yet";
    Pointer::Move(PixelOnPaper(start.XY()));
    Frames(2);
    EXPECT_FALSE(IsGuided());
    Pointer::Press(PixelOnPaper({ 900, 100 }), 1); // the hand rests on the paper
    Frames();
    Pointer::Release(PixelOnPaper({ 900, 100 }), 1, true);
    Frames();
    EXPECT_TRUE(paper->Pen->IsShown());
    Pointer::Release(PixelOnPaper({ -100, 500 }));
    Frames(2);
    EXPECT_TRUE(IsGuided());
    EXPECT_EQ(logic->GetClickNum(), 2);
}

TEST_F(WritingTest, AStrokeMayBeginInASlowFrame)
{
    Ask("大");
    const List<Vec2> way = paper->WayOf(paper->CurrentStroke());
    Pointer::Press(PixelOnPaper(way.front()));
    Pointer::Move(PixelOnPaper(Mix(way.front(), way.back(), 0.4f)));
    Frames();
    EXPECT_GT(Dots(), 1u);
    EXPECT_FALSE(IsGuided());
}

TEST_F(WritingTest, AStrokeWithACornerMayBeWrittenWithinOneFrame)
{
    Ask("日");
    for (int stroke = 0; stroke < 2; ++stroke) {
        const List<Vec2> way = paper->WayOf(stroke);
        Pointer::Press(PixelOnPaper(way.front()));
        for (const Vec2 place : way)
            Pointer::Move(PixelOnPaper(place));
        Pointer::Release(PixelOnPaper(way.back()));
    }
    Frames();
    EXPECT_EQ(paper->CurrentStroke(), 2);
    EXPECT_EQ(logic->GetExtPhrase(), R"([[{"IsRight":true}],[{"IsRight":true}]])");
}

TEST_F(WritingTest, AFingerMayTrembleBetweenTwoFrames)
{
    Ask("大");
    const List<Vec2> way = paper->WayOf(0);
    Pointer::Press(PixelOnPaper(way.front()));
    for (int report = 1; report <= 800; ++report) {
        const Vec2 tremor(report % 2 ? 8 : -8, 0);
        Pointer::Move(PixelOnPaper(Mix(way.front(), way.back(), float(report) / 800) + tremor));
        if (report % 16 == 0)
            Frames();
    }
    Pointer::Release(PixelOnPaper(way.back()));
    Frames();
    EXPECT_TRUE(paper->Strokes()[0].IsRight);
}

TEST_F(WritingTest, TheNextStrokeMayBeginInTheFrameThatEndsOne)
{
    Ask("大");
    const List<Vec2> way = paper->WayOf(0), next = paper->WayOf(1);
    Pointer::Press(PixelOnPaper(way.front()));
    Frames();
    Pointer::Release(PixelOnPaper(way.back()));
    Pointer::Press(PixelOnPaper(next.front()));
    Frames(2);
    EXPECT_EQ(paper->CurrentStroke(), 1);
    EXPECT_FALSE(IsGuided());
}

TEST_F(WritingTest, AHandRestsOnThePaperBeforeTheFingerWrites)
{
    Ask("大");
    Vec2 hand { 900, 100 };
    Pointer::Press(PixelOnPaper(hand));
    Pointer::Move(PixelOnPaper(hand -= Vec2(200, 0)));
    Frames(2);
    for (const int stroke : { 0, 1 }) {
        const List<Vec2> way = paper->WayOf(stroke);
        Pointer::Press(PixelOnPaper(way.front()), 1);
        for (Vec2 place : way) {
            Pointer::Move(PixelOnPaper(place), 1);
            Pointer::Move(PixelOnPaper(hand -= Vec2(50, 0))); // it goes along
            Frames(2);
        }
        Pointer::Release(PixelOnPaper(way.back()), 1, true);
        Pointer::Move(PixelOnPaper(hand += Vec2(10, 0)));
        Frames(2);
        EXPECT_TRUE(paper->Strokes()[stroke].IsRight);
    }
}

TEST_F(WritingTest, TheHandIsLiftedWithTheFinger)
{
    Ask("大");
    const List<Vec2> way = paper->WayOf(0);
    const Vec2 hand = PixelOnPaper({ 900, 100 });
    Pointer::Press(PixelOnPaper(way.front()));
    Frames();
    Pointer::Press(hand, 1); // it has come to rest
    Pointer::Move(PixelOnPaper(way.back()));
    Frames(2);
    Pointer::Release(PixelOnPaper(way.back()), 0, true);
    Pointer::Release(hand, 1, true);
    Frames();
    EXPECT_TRUE(paper->Strokes()[0].IsRight);
}

TEST_F(WritingTest, AStrokeThatWasHiddenIsBegunAnew)
{
    Ask("大");
    Pointer::Press(PixelOnPaper(paper->WayOf(0).front()), 1);
    Frames(2);
    paper->GetNode().SetShown(false);
    Pointer::Release({}, 1, true);
    Frames();
    paper->GetNode().SetShown(true);
    Frames();
    EXPECT_TRUE(IsGuided());
    EXPECT_FALSE(paper->Pen->IsShown());
    Write(Handwriting::Neat);
    EXPECT_TRUE(paper->Strokes()[0].IsRight);
}

TEST_F(WritingTest, ACallThatComesInTheMiddleOfAStrokeIsNoMistake)
{
    Ask("大");
    std::string told;
    paper->funUI.SendWriteStart = On(pupil.Get(), [&](Vp) { told += "start "; });
    paper->funUI.SendWriteEnd = On(pupil.Get(), [&] { told += "end "; });
    const List<Vec2> way = paper->WayOf(0);
    for (int call = 0; call < 2; ++call) {
        Pointer::Press(PixelOnPaper(way.front()));
        Pointer::Move(PixelOnPaper(Mix(way.front(), way.back(), 0.4f)));
        Frames(2);
        EXPECT_GT(Dots(), 1u);
        Pointer::LetGo();
        Frames(2);
        EXPECT_EQ(Dots(), 0u);
        EXPECT_TRUE(IsGuided());
    }
    EXPECT_EQ(told, "start end start end ");
    EXPECT_EQ(logic->GetClickNum(), 0);
    Write(Handwriting::Backwards); // the first attempt: the third one would pass
    Write(Handwriting::Neat);
    EXPECT_EQ(logic->GetExtPhrase(), R"([[{"IsRight":false},{"IsRight":true}]])");
}

TEST_F(WritingTest, SomeStrokesAreAsked)
{
    // In any order; the one that does not exist is passed over.
    Ask("木", R"(, "StrokeIndexList": [1, 9, 3, 2], "StrokeAudioList": ["pingguo", "yu", "shu", "qiche"])");
    for (const auto& [stroke, sound] : { std::pair(1, "pingguo"), std::pair(3, "shu"), std::pair(2, "qiche") }) {
        EXPECT_EQ(paper->CurrentStroke(), stroke);
        EXPECT_FALSE(paper->ThisQIsOver);
        Write(Handwriting::Neat);
        EXPECT_TRUE(heard.contains(sound));
    }
    EXPECT_TRUE(paper->ThisQIsOver);
    EXPECT_EQ(logic->GetExtPhrase(), R"([[],[{"IsRight":true}],[{"IsRight":true}],[{"IsRight":true}]])");

    Ask("木", R"(, "StrokeIndexList": [3], "PrefabName": "SimplePrefab/NewWriteFollowUi")");
    paper->RewriteTheWord();
    EXPECT_EQ(paper->CurrentStroke(), 3);
    Write(Handwriting::Neat);
    EXPECT_TRUE(paper->ThisQIsOver);
}

// What is said ends when the pupil begins, and is not said afterwards.
TEST_F(WritingTest, NobodyIsToldWhatItDoesAlready)
{
    for (const char* sound : { "writeSound", "writeDa" }) {
        Open("大");
        EXPECT_TRUE(PlayUntil([&] { return IsPlaying(sound); }));
        Write(Handwriting::Neat, 2000);
        EXPECT_FALSE(IsPlaying(sound));
        EXPECT_TRUE(heard.contains("write1"));
        EXPECT_FALSE(PlayUntil([this] { return IsPlaying("writeDa"); }, 5s));
    }
}

TEST_F(WritingTest, TheAnswerIsReported)
{
    TestServer server;
    ReportTo(server);
    Ask("人");
    Write(Handwriting::Backwards);
    Write(Handwriting::Neat);
    Write(Handwriting::Neat);
    Play(1s);
    std::string homework;
    for (const TestServer::Request& request : server.Requests()) {
        if (request.target.ends_with("question"))
            homework += request.body;
    }
    for (const char* fact : { R"("clickNum":3)", R"("starNum":3)", R"("commitContent":"人")",
             R"-("extPhrase":"[[{\"IsRight\":false},{\"IsRight\":true}],[{\"IsRight\":true}]]")-" })
        EXPECT_NE(homework.find(fact), std::string::npos) << fact << " is not in " << homework;
}

TEST_F(WritingTest, BadLessonsDoNotHoldAnybody)
{
    Open("木", R"(, "ConfigAnswer": "林", "OptionDataList": [{"Option": "林"}])"); // there is no picture of it
    Play(0.6s);
    for (int stroke = 0; stroke < 4; ++stroke)
        Write(Handwriting::Neat);
    EXPECT_TRUE(paper->ThisQIsOver);

    Open(
        "木", R"(, "ConfigAnswer": "林", "OptionDataList": [{"Option": "林"}], "WriterData": {"Strokes": [{"LinePoints":
        [{"StartPoint": {"x": -2e9, "y": 500}, "EndPoint": {"x": 700, "y": 500}}]}]})"); // it begins off the paper
    Play(0.6s);
    Write(Handwriting::Neat);
    EXPECT_TRUE(paper->ThisQIsOver);

    Open("木", R"(, "StrokeIndexList": [7])");
    EXPECT_TRUE(Logged("WriteFollowUi cannot open: no stroke is to be written"));
    EXPECT_TRUE(IsOpen(UIName::GameOverUI));
    Open("木", R"(, "WriterData": null)");
    EXPECT_TRUE(Logged("WriteFollowUi cannot open: there are no strokes"));
    EXPECT_TRUE(IsOpen(UIName::GameOverUI));
}

TEST_F(WritingTest, AFunActivityHearsOfTheWriting)
{
    Ask("人");
    std::string heard;
    Action goOn;
    const auto listen = [&](const char* name) {
        KiteEventManager::Instance().RegisterEventMessage(name, On(pupil.Get(), [&, name](EventParams data) {
            const auto stroke = data.As<WriteFollowParams>();
            heard += Format("{0}{1} ", name, stroke ? ToText(stroke->Index) : "");
            if (stroke && stroke->Complate)
                goOn = stroke->Complate;
        }));
    };
    for (const char* name : { QuillEventName::IdleExpect, QuillEventName::Idle, QuillEventName::StageAni,
             QuillEventName::AllEndAni, QuillEventName::EndAni })
        listen(name);
    size_t places = 0;
    paper->IsFun = true;
    paper->funUI = { On(pupil.Get(), [&](Vp) { heard += "start "; }), On(pupil.Get(), [&](Vec3) { ++places; }),
        On(pupil.Get(), [&] { heard += "end "; }) };
    Write(Handwriting::Neat);
    EXPECT_GT(places, 20u);
    Write(Handwriting::Neat);
    EXPECT_EQ(heard, "IdleExpect start end Idle StageAni0 IdleExpect start end Idle AllEndAni1 StageAni1 ");
    Play(5s);
    EXPECT_FALSE(IsOpen(UIName::StarPanel)) << "its own end comes first";
    goOn();
    EXPECT_TRUE(PlayUntil([&] { return heard.ends_with("EndAni "); }));
    Play(2s);
    EXPECT_TRUE(paper) << "and the activity ends the question";
}

TEST_F(WritingTest, ALessonOfCharactersIsPlayed)
{
    Start(Resources::ReadText("Configs/Lesson51Config.txt").value());
    const Vec2 wide { 1920, 1080 }, tablet { 1440, 1080 };
    for (const char* name : { "ren", "da", "missing", "mu", "ri", "xiao", "shui" }) {
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        paper = Pupil::Question().As<WriteFollowUi>();
        Play(1s);
        Picture(Format("writing-{0}", name));
        Write(Handwriting::Neat);
        Screen::SetSize(Screen::Size() == wide ? tablet : wide);
        Frames();
        const Node &panel = *paper->wordPanelRoot, &grid = *panel.Parent()->Find("Grid");
        EXPECT_NEAR(panel.FromLocal({ 1024, 1024 }).x, grid.FromLocal({ grid.Width() / 2, 0 }).x, 1);
        EXPECT_NEAR(panel.FromLocal({ 1024, 1024 }).y, grid.FromLocal({ 0, grid.Height() / 2 }).y, 1);
        const Task<> second = WriteStroke(paper, Handwriting::Wobbling);
        Play(0.4s);
        Picture(Format("writing-{0}-half", name));
        while (!second.IsDone())
            Frames();
        while (!paper->ThisQIsOver)
            Write(Handwriting::Wobbling);
        ASSERT_TRUE(PlayUntil([this] { return !paper; }));
    }
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
}

// ---- Tools for those who work on the strokes

TEST_F(WritingTest, TheJudgeCanBeTuned)
{
    Ask("人");
    std::string controls;
    for (const char* name :
        { "allBtn", "keypointbtn", "strictbtn", "ignoreanglebtn", "rewritebtn", "makeupbtn", "RefreshLines" })
        controls
            += Format(R"(<Node name="{0}" size="100, 100"><Button/><Node name="Text"><Text/></Node></Node>)", name);
    for (const char* name : { "ignoreStrictPercent", "ignoreanglePercent", "createSlipPointPfbDis",
             "slipPointToKeyPointLegalDis", "slipPointToLineDis" })
        controls += Format(R"(<Node name="{0}" size="100, 40"><Slider/><Node name="Text"><Text/></Node></Node>)", name);
    const Ptr<Node> root = Show(Format(R"(<Node name="tuning"><ValuesPanelMgr uiRoot="body" allBtn="allBtn"
        keypointbtn="keypointbtn" strictbtn="strictbtn" ignoreanglebtn="ignoreanglebtn" rewritebtn="rewritebtn"
        makeupbtn="makeupbtn" RefreshLines="RefreshLines" ignoreStrictPercent="ignoreStrictPercent"
        ignoreanglePercent="ignoreanglePercent" createSlipPointPfbDis="createSlipPointPfbDis"
        slipPointToKeyPointLegalDis="slipPointToKeyPointLegalDis" slipPointToLineDis="slipPointToLineDis"/>
        <Node name="body"/>{0}</Node>)",
        controls));
    root->Get<ValuesPanelMgr>()->writeFollowTest = paper;
    Frames();
    const auto Label = [&](const char* name) { return root->Find(name)->GetBelow<Text>()->GetText(); };
    const auto Press = [&](const char* name) { root->Find(name)->Get<Button>()->Click(); };
    const auto Slide = [&](const char* name, float to) { root->Find(name)->Get<Slider>()->SetValue(to); };

    EXPECT_FALSE(root->Find("body")->IsShown());
    Press("allBtn");
    EXPECT_TRUE(root->Find("body")->IsShown());
    EXPECT_EQ(Label("strictbtn"), "Cover All KP = False");
    Press("strictbtn");
    EXPECT_TRUE(paper->ifStrictCoveredAllKeyPoints);
    EXPECT_EQ(Label("strictbtn"), "Cover All KP = True");
    EXPECT_EQ(Label("slipPointToLineDis"), "点到线的距离：90");
    EXPECT_EQ(root->Find("ignoreanglePercent")->Get<Slider>()->Value(), 0.75f);
    Slide("slipPointToKeyPointLegalDis", 0.42f);
    EXPECT_EQ(paper->slipPointToKeyPointLegalDis, 50);
    EXPECT_EQ(Label("slipPointToKeyPointLegalDis"), "关键点范围：50");

    Write(Handwriting::Neat);
    Press("keypointbtn");
    const Ptr<Line> line = paper->GetDrawOneLine();
    line->points = { { 200, 200 }, { 800, 200 }, { 800, 800 } };
    line->width = 12;
    Frames();
    const Vec2 onLine = PixelOnPaper({ 500, 200 });
    const Pixels picture = Picture("writing-tuned");
    EXPECT_EQ(picture.At(int(onLine.x), picture.height - int(onLine.y))[2], 255) << "it is blue";
    EXPECT_TRUE(paper->keyPointsRoot->IsShown());
    const Ptr<Node> marker = paper->keyPointsRoot->Child(1);
    EXPECT_NE(marker->Width(), 200) << "markers keep their size …";
    Press("rewritebtn");
    EXPECT_EQ(paper->keyPointsRoot->Child(1)->Width(), 200) << "… until the character is written again";
    EXPECT_EQ(paper->CurrentStroke(), 0);
    EXPECT_EQ(Dots(), 0u);
}

TEST_F(WritingTest, OutlinesAndTipsAreDrawn)
{
    const Ptr<Node> root = Show(R"(<Node name="tools"><Canvas/><PointTool m_LinePfb="line" m_LinePfb2="other"/>
        <DrawPoints pre1="point" pre2="point"/><Node name="line"/><Node name="other"/><Node name="point"/>
        <Node name="tip"><Text/><StrokeTip/></Node></Node>)");
    PointTool& tool = *PointTool::inst;
    const Ptr<Node> line = tool.CreateLine({ 0, 0 }, { 100, 0 }, true);
    EXPECT_EQ(line->Size(), Vec2(10, 100));
    EXPECT_NEAR(std::abs(line->Rotation().z), 90, 0.01);
    EXPECT_EQ(line->LocalPosition().x, 50);
    EXPECT_EQ(line->Index(), 0u);
    EXPECT_EQ(tool.CreateLine({ 5, 5 }, { 5, 5 }, false)->Height(), 1);
    const size_t before = root->Children().size();
    Keys::Press('K');
    Frames();
    EXPECT_GT(root->Children().size(), before + 60);

    const Ptr<StrokeTip> tip = root->Find("tip")->Get<StrokeTip>();
    const Ptr<Text> text = root->Find("tip")->Get<Text>();
    tip->ShowTip("写慢一点", true);
    EXPECT_EQ(text->GetText(), "写慢一点");
    tip->Setisshowtip(false);
    tip->ShowTip("写慢一点", true);
    EXPECT_EQ(text->GetText(), "");
    Play(9s);
    EXPECT_TRUE(tip->isShowing);
    Play(1.2s);
    EXPECT_FALSE(tip->isShowing);
}

}
}

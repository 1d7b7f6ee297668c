#include "FunStoryTest.h"
#include "engine/core/Json.h"
#include "engine/host/Window.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "foundation/events/QuillEventName.h"
#include "lesson/SimpleBaseLogic.h"
#include "pupil/WritingSkill.h"
#include "questions/fun/FunDrawImageUI.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunPicBookUI.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/FunSingPanel.h"
#include "questions/fun/FunSpineItem.h"
#include "questions/fun/FunWriteFollowPanel.h"
#include "questions/fun/QwItemBase.h"
#include "questions/fun/SingleBuildBridgeUI.h"
#include "questions/writing/WriteFollowUi.h"

namespace QuillbayTemplate {
namespace {

class FunBookTest : public FunStoryTest {
protected:
    int PageNumber() const { return Top()->GetNowShowUI().As<QFunSecondBaseUI>()->FunLogic()->Series()->NowIndex; }
    std::string Background() const { return Top()->GetNode().Find("Background")->Get<Image>()->GetSprite()->name; }
    void Swipe(float by)
    {
        const Vec2 middle = engine::Screen::Size() / 2;
        Drag(middle, middle + Vec2(by, 0));
    }

    const std::string rabbit = Figure(1, "rabbit", "0&0"), hand = Figure(2, "hand", "0&0");
};

TEST_F(FunBookTest, TheWordThatIsHeardIsRed)
{
    Begin({ Activity(
        book, rabbit, { { { "大|小|\\\\n小|\\\\n人|\\\\n口" }, "everybodyGoesHome", "0|1|x|2|x|x|x|3" } }) });
    const Ptr<FunPicBookUI> page = Page<FunPicBookUI>();
    const std::string rest = "\n小\n人\n口";
    const auto text = [page] { return page->sentence->GetText(); };
    Play(0.5s);
    EXPECT_EQ(text(), "<color=red>大</color>小" + rest);
    Play(1s);
    EXPECT_EQ(text(), "大<color=red>小</color>" + rest);
    Tap(page->PuaseBtn->GetNode());
    Play(3s);
    EXPECT_EQ(text(), "大<color=red>小</color>" + rest) << "it rests";
    Tap(page->PlayBtn->GetNode());
    Pointer::Press({ 5, 5 }, 1); // a thumb holds the tablet
    Play(1s);
    EXPECT_EQ(text(), "大小\n<color=red>小</color>\n人\n口") << "not the first that is written so";
    Play(1s);
    EXPECT_EQ(page->Content->Position().y, 1) << "the last line comes into sight";
    ASSERT_TRUE(PlayUntil([this] { return !IsHeard("everybodyGoesHome"); }));
    Frames(2);
    EXPECT_EQ(text(), "大小" + rest);
    EXPECT_EQ(page->Content->Position().y, 0);
    Tap(page->PlayBtn->GetNode());
    EXPECT_TRUE(IsHeard("everybodyGoesHome")) << "once more";
    Answer(true);
    EXPECT_TRUE(ComesAfter());
}

TEST_F(FunBookTest, PagesTurnByFingerAndByThemselves)
{
    const std::string backgrounds = R"({"ResourcePath": "startBg"}, {"ResourcePath": "meadowBg", "GroupID": 1},)";
    Begin({ Activity(book, backgrounds + rabbit + "," + hand + "," + Figure(1, "bear", "0&0", 1),
        { { { "一" }, "chickGoesOut" }, { { "二" }, "chickGoesOut" }, { { "三" }, "chickGoesOut" } }) });
    const Ptr<FunPicBookUI> page = Page<FunPicBookUI>();
    const Ptr<Node> guide = &page->GuideItem->GetNode(), character = &page->MainItem->GetNode();
    Swipe(300);
    Swipe(-60);
    EXPECT_EQ(PageNumber(), 0) << "there is none before it, and a small movement means nothing";
    Swipe(-300);
    EXPECT_EQ(PageNumber(), 1);
    EXPECT_EQ(Background(), "meadowBg");
    Swipe(300);
    EXPECT_EQ(PageNumber(), 0);
    EXPECT_EQ(Background(), "startBg");
    EXPECT_EQ(page->sentence->GetText(), "一");

    ASSERT_TRUE(PlayUntil([guide] { return guide->IsShown(); })) << "what can be tapped";
    Picture("fun-book-hint");
    Play(3s);
    EXPECT_FALSE(guide->IsShown());
    ASSERT_TRUE(PlayUntil([guide] { return guide->IsShown(); }, 4s));
    Tap(*character);
    EXPECT_FALSE(guide->IsShown());
    Tap(*character);
    EXPECT_TRUE(Logged("动画正在播放"));
    Play(2s);
    EXPECT_EQ(PageNumber(), 0);
    Play(1.5s);
    EXPECT_EQ(PageNumber(), 1);
    EXPECT_FALSE(page->MainItem->Clicked) << "another character, in the same place";
    Tap(page->Corner->GetNode());
    EXPECT_EQ(PageNumber(), 2);
    Swipe(-300);
    EXPECT_FALSE(page->ThisQIsOver) << "the last page can be heard to its end";
    EXPECT_TRUE(ComesAfter(10s));
    EXPECT_FALSE(IsHeard("meadowMusic"));
}

TEST_F(FunBookTest, OneSwipeIsOnePageWhateverOtherFingersDo)
{
    Begin({ Activity(book, rabbit, { { { "一" }, "chickGoesOut" }, { { "二" }, "chickGoesOut" }, { { "三" } } }) });
    Page<FunPicBookUI>();
    Pointer::Press({ 8, 200 }, 1); // a thumb holds the tablet, and slides
    Pointer::Move({ 8, 300 }, 1);
    Frames();
    const Vec2 left(1200, 900), right(1500, 900); // beside the rabbit
    Drag(right, left);
    EXPECT_EQ(PageNumber(), 1);
    for (const int finger : { 0, 2 })
        Pointer::Press(left, finger);
    Frames();
    for (const int finger : { 0, 2 })
        Pointer::Release(right, finger, true);
    Frames(2);
    EXPECT_EQ(PageNumber(), 0);
}

TEST_F(FunBookTest, ADoubleTapIsOneTap)
{
    Begin({ Activity(book, rabbit, { { { "一" }, "chickGoesOut" }, { { "二" }, "chickGoesOut" }, { { "三" } } }) });
    const Ptr<FunPicBookUI> page = Page<FunPicBookUI>();
    const auto tapTwice = [this](Vec2 place) {
        for (int i = 0; i < 2; ++i)
            Drag(place, place);
        Play(0.5s);
    };
    tapTwice(PixelOf(page->Corner->GetNode()));
    EXPECT_EQ(PageNumber(), 1);
    tapTwice(PixelOf(page->PuaseBtn->GetNode()));
    EXPECT_TRUE(page->PlayBtn->IsActive());
    tapTwice(PixelOf(page->PlayBtn->GetNode()));
    EXPECT_TRUE(page->PuaseBtn->IsActive());
}

// Two pages with the same new background, the second before that has come.
TEST_F(FunBookTest, ABackgroundComesHoweverFastPagesTurn)
{
    const std::string backgrounds = R"({"ResourcePath": "startBg"}, {"ResourcePath": "meadowBg", "GroupID": 1},
        {"ResourcePath": "meadowBg", "GroupID": 2},)";
    Begin({ Activity(book, backgrounds + rabbit + "," + hand + "," + Figure(1, "bear", "0&0", 1),
        { { { "一" }, "chickGoesOut" }, { { "二" }, "chickGoesOut" }, { { "三" }, "chickGoesOut" } }) });
    Page<FunPicBookUI>();
    Window::Open("test", false);
    Card::drawsFrames = true;
    for (int i = 0; i < 2; ++i) {
        Top()->GetNowShowUI().As<FunPicBookUI>()->FunLogic()->QuestionSuccess();
        Loop::RunFrame(0);
    }
    Play(0.5s);
    Card::drawsFrames = false;
    EXPECT_EQ(PageNumber(), 2);
    EXPECT_EQ(Background(), "meadowBg");
}

TEST_F(FunBookTest, SingersCanBeTapped)
{
    Begin({ Activity(song, rabbit, { { { "一\\\\n二" }, "chickGoesOut" }, { { "三" }, "rabbitComesToo" } }) });
    const Ptr<FunSingPanel> page = Page<FunSingPanel>();
    const Ptr<FunSpineItem> singer = page->Scene()->Guide(0).As<FunSpineItem>();
    EXPECT_EQ(page->TextSing->GetText(), "一\n二");
    EXPECT_TRUE(IsHeard("singAlong"));
    EXPECT_FALSE(IsHeard("chickGoesOut"));
    Tap(singer->GetNode());
    EXPECT_FALSE(singer->IsPlayOver);
    Play(1s);
    EXPECT_TRUE(singer->IsPlayOver);
    ASSERT_TRUE(PlayUntil([this] { return IsHeard("chickGoesOut"); }));
    Play(2.5s);
    Tap(singer->GetNode());
    ASSERT_TRUE(PlayUntil([page] { return page->TextSing->GetText() == "三"; }));
    EXPECT_TRUE(singer->IsPlayOver) << "the next verse has interrupted it";
    EXPECT_FALSE(IsHeard("singAlong"));
    EXPECT_TRUE(IsHeard("rabbitComesToo"));
    LogicMng::Instance()->StartNextQuestion();
    Play(1s);
    EXPECT_FALSE(IsHeard("rabbitComesToo")) << "it ends with its page";
    EXPECT_TRUE(ComesAfter());
}

TEST_F(FunBookTest, EachAnswerIsAStone)
{
    const std::string scene = rabbit + "," + Figure(1, "stone", "0&0") + "," + Figure(1, "stone", "20000&0") + ","
        + Figure(2, "bubble", "-40000&30000") + "," + Figure(2, "bubble", "0&30000");
    Begin({ Activity(bridge, scene, { { { "大", "小" }, "xiaomao" }, { { "人", "口" }, "xiaogou" } }) });
    const Ptr<SingleBuildBridgeUI> page = Page<SingleBuildBridgeUI>();
    const auto isLaid = [page](int stone) { return page->Scene()->Guide(stone)->GetNode().IsShown(); };
    Frames(3);
    EXPECT_TRUE(IsHeard("xiaomao"));
    EXPECT_EQ(page->Scene()->Guide(0)->front, 1) << "it looks where it goes";
    Answer(false);
    Play(1s);
    EXPECT_FALSE(page->ThisQIsOver);
    EXPECT_FALSE(isLaid(1));
    Answer(true);
    EXPECT_EQ(page->SimpleLogic->CalculateStarNum(), 2);
    ASSERT_TRUE(PlayUntil([&] { return isLaid(1); }));
    ASSERT_TRUE(PlayUntil([this] { return IsHeard("xiaogou"); }));
    EXPECT_TRUE(isLaid(1));
    EXPECT_FALSE(isLaid(2));
    EXPECT_FALSE(IsHeard("singAlong"));
    Answer(true);
    EXPECT_TRUE(PlayUntil([&] { return isLaid(2); }));
    EXPECT_TRUE(ComesAfter());
}

// Somebody who is still walking in, and a character without strokes.
TEST_F(FunBookTest, WhoWritesIsNotHeldUp)
{
    const std::string lesson = Resources::ReadText("Configs/Lesson85Config.txt").value();
    const std::string slow = Replace(lesson, R"("startAnimationList": {"0": [)",
        R"("startAnimationList": {"0": [{"AniName": "idle", "LoopTime": -1,
            "PathData": {"PathDataList": ["9000&0"], "DurationTime": 2.2}}, )");
    ASSERT_NE(slow, lesson);
    Json thin = *ParseJson(slow, "the lesson");
    thin["WorkList"][0]["Data"]["QuestionList"][0]["WriterData"] = nullptr;
    Start(thin.dump());
    EXPECT_EQ(Page<FunWriteFollowPanel>()->SimpleData->ConfigAnswer, "大");
    EXPECT_TRUE(Logged("there are no strokes"));
    Answer(true);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }, 10s));
}

TEST_F(FunBookTest, OneVoiceIsHeardWhenThePupilWritesAtOnce)
{
    Start(Resources::ReadText("Configs/Lesson85Config.txt").value());
    Ptr<FunWriteFollowPanel> page;
    const auto comes = [&] {
        if (Top())
            page = Top()->GetNowShowUI().As<FunWriteFollowPanel>();
        return bool(page);
    };
    ASSERT_TRUE(PlayUntil(comes));
    const Ptr<WriteFollowUi> paper = page->funWriteFollow;
    Pointer::Press(engine::Screen::FromCanvas(paper->wordPanelRoot->FromLocal(paper->WayOf(0)[0])));
    const auto isHeard = [this](const std::string& sound) {
        const std::vector<std::string> sounds = Playing();
        return std::find(sounds.begin(), sounds.end(), sound) != sounds.end();
    };
    ASSERT_TRUE(PlayUntil([&] { return isHeard("writeForTheRabbit"); }));
    ASSERT_TRUE(PlayUntil([&] { return isHeard("write1"); }, 1s));
    EXPECT_FALSE(isHeard("writeForTheRabbit"));
    Pointer::LetGo();
}

// The teacher goes on in the moment in which a question ends.
TEST_F(FunBookTest, TheNextQuestionHearsNothingOfTheOneBefore)
{
    Begin({ Activity(drawing, "", { { { "大" }, "" } }) });
    Tap(Page<FunDrawImageUI>()->ScreenShutBtn->GetNode());
    LogicMng::Instance()->StartNextQuestion();
    ASSERT_TRUE(PlayUntil([this] { return IsAfter() || IsOpen(UIName::StarPanel); }));
    EXPECT_TRUE(IsAfter());

    Json lesson = *ParseJson(Resources::ReadText("Configs/Lesson85Config.txt").value(), "the lesson");
    Json& entries = lesson["WorkList"];
    entries.push_back(Json(entries[0]));
    OpenStage();
    Start(lesson.dump());
    Page<FunWriteFollowPanel>();
    LogicMng::Instance()->StartNextQuestion();
    Send(QuillEventName::AllEndAni, std::make_shared<WriteFollowParams>(1));
    EXPECT_TRUE(Page<FunWriteFollowPanel>()) << "it is not over yet";
}

// With few data, lost figures, or nobody there: each comes to its end.
TEST_F(FunBookTest, EveryOneEnds)
{
    const std::string lost = Figure(1, "lost", "0&0") + "," + Figure(2, "lost", "0&0");
    const std::string picture = R"({"ResourcesType": 1, "ResourcePath": "Course/apple"})";
    std::vector<std::string> activities;
    for (const Kind& kind : { drawing, song, book, bridge }) {
        for (const std::string& resources : { std::string(), rabbit + "," + hand, lost, picture })
            activities.push_back(Activity(kind, resources, { { { "大" }, "xiaomao", "|x|1" }, { {}, "" } }));
    }
    Begin(activities);
    EXPECT_TRUE(AnswerUntil(&IsAfter, 1200s));
    while (Logged("lost") || Logged("places for") || Logged("cannot be shown") || Logged("no option is right")) { }
}

TEST_F(FunBookTest, NothingIsLeftOfOneThatIsInterrupted)
{
    const std::string scene = rabbit + "," + hand + "," + Figure(1, "stone", "0&0") + "," + Figure(1, "bear", "0&0", 1);
    std::vector<std::string> activities;
    for (const Kind& kind : { drawing, song, book, bridge }) {
        const Question question { { "大" }, "chickGoesOut", "0|1" };
        activities.insert(activities.end(), 2, Activity(kind, scene, { question, question, question }));
    }
    Begin(activities);
    Interrupt(int(activities.size()));
    EXPECT_TRUE(ComesAfter());
    Play(3s);
    EXPECT_EQ(Playing().size(), 0u);
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), int(activities.size()));
    EXPECT_EQ(At("ui/shown").Children().size(), 1u) << "the stage, with the question";
    while (Logged("动画正在播放")) { }
}

}
}

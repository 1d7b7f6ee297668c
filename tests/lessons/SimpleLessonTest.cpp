#include "Lesson.h"

#include "engine/core/Pattern.h"
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "lesson/LogicMng.h"
#include "lesson/QSimpleBaseUI.h"

namespace QuillbayTemplate {
namespace {

class SimpleLessonTest : public LessonTest {
protected:
    // Answers the question on stage, wrongly as often as told before it is right; then its word, and the stars.
    std::string PlayQuestion(int wrongAnswers = 0)
    {
        while (wrongAnswers-- > 0) {
            Answer(false);
            Play(1s);
        }
        EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        const std::string word = Pupil::Question()->SimpleData->ConfigAnswer;
        Answer(true);
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::StarPanel); }));
        Play(1s);
        int stars = 0;
        for (const char* place : { "Left/Star", "Middle/Star", "Right/Star" })
            stars += Top()->GetNode().Find(place)->IsVisible();
        EXPECT_TRUE(PlayUntil([this] { return !IsOpen(UIName::StarPanel); }));
        return word + " " + ToText(stars);
    }
    bool IsOver() const { return IsOpen(UIName::GameOverUI); }
};

TEST_F(SimpleLessonTest, AllRight)
{
    Start();
    std::vector<std::string> played;
    while (played.size() < 10)
        played.push_back(PlayQuestion());
    EXPECT_EQ(Join(played, ", "), "苹果 3, 小猫 3, 香蕉 3, 汽车 3, dog 3, banana 3, fish 3, 太阳 3, 竹子 3, 人 3");
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }));
}

TEST_F(SimpleLessonTest, SomeWrong)
{
    Start();
    Answer(false);
    const Ptr<Node> options = Top()->GetNode().Find("Page/Options");
    Play(0.1s);
    const auto Moved = [&] {
        const auto isMoved = [](const Own<Node>& option) { return option->Child(0)->LocalPosition().x != 0; };
        return std::count_if(options->Children().begin(), options->Children().end(), isMoved);
    };
    EXPECT_EQ(Moved(), 1) << "the wrong card shakes";
    EXPECT_EQ(Playing(), std::vector<std::string> { "error" }) << "and the question is silent";
    EXPECT_TRUE(PlayUntil([this] { return Playing() == std::vector<std::string> { "pingguo" }; })) << "then it says it";
    EXPECT_EQ(Moved(), 0);
    EXPECT_EQ(PlayQuestion(), "苹果 2");
    EXPECT_EQ(PlayQuestion(2), "小猫 1");
    EXPECT_EQ(PlayQuestion(3), "香蕉 1");
}

// Taps all over the screen, all the time: each question still comes once, and ends once.
TEST_F(SimpleLessonTest, Impatient)
{
    int opened = 0;
    KiteEventManager::Instance().RegisterEventMessage(
        KiteEventName::OpenCourseUI, On(pupil.Get(), [&opened](EventParams) { ++opened; }));
    Start();
    EXPECT_TRUE(PlayUntil(
        [this] {
            const List<Ptr<Button>> buttons = At("ui").AllBelow<Button>();
            if (LogicMng::Instance()->IsLastQuestion() && Pupil::Question()) // nobody writes by tapping
                pupil->Answer(true);
            else if (!IsOver() && !buttons.empty())
                pupil->Tap(&AnyOf(buttons)->GetNode());
            return IsOver();
        },
        200s));
    EXPECT_EQ(opened, 10);
    Play(1s);
    EXPECT_TRUE(At("ui/shown/QuestionSimpleMgr/Content").Children().empty());
}

TEST_F(SimpleLessonTest, ClosedInTheMiddle)
{
    for (const Seconds moment : { 0.1s, 0.6s, 1.2s, 2.2s, 3.4s, 4.6s, 5.8s, 6.4s, 7.0s }) {
        Start();
        PlayUntil([] { return bool(Pupil::Question()); });
        Answer(true);
        Play(moment);
        const int now = LogicMng::Instance()->NowIndex();
        At("ui/shown").DestroyChildren();
        Play(10s);
        EXPECT_EQ(LogicMng::Instance()->NowIndex(), now) << "after " << moment.count() << " s";
        EXPECT_TRUE(Playing().empty());
        OpenStage();
    }
}

TEST_F(SimpleLessonTest, Replayed)
{
    Start();
    size_t left = 0;
    for (int play = 1; play <= 3; ++play) {
        LogicMng::Instance()->InitGameStartIndex(8);
        PlayQuestion();
        PlayQuestion();
        ASSERT_TRUE(PlayUntil([this] { return IsOver(); }));
        Tap(*Top()->GetNode().Find("Replay"));
        EXPECT_TRUE(IsOver()) << "this tap was meant for the last question";
        Play(8s);
        const size_t now = Object::Count() + Wait::Count() + Tween::Count();
        if (play > 2)
            EXPECT_EQ(now, left) << "a play leaves nothing behind";
        left = now;
        Tap(*Top()->GetNode().Find("Replay"));
        EXPECT_EQ(LogicMng::Instance()->NowIndex(), 0);
        EXPECT_TRUE(
            PlayUntil([] { return Pupil::Question() && Pupil::Question()->SimpleData->ConfigAnswer == "苹果"; }));
    }
}

TEST_F(SimpleLessonTest, AnswersAreReported)
{
    TestServer server;
    ReportTo(server);
    Start();
    Answer(false);
    Answer(true);
    Play(1s);
    std::vector<std::string> told;
    static const Pattern facts(R"-("(eventName|clickNum|starNum|submitVal|errCnt)":([^,}]+))-");
    for (const TestServer::Request& request : server.Requests()) {
        told.push_back(request.target.substr(request.target.rfind('/') + 1));
        for (const Pattern::Match& fact : facts.FindAll(request.body))
            told.back() += " " + fact.groups[1] + "=" + fact.groups[2];
    }
    std::sort(told.begin(), told.end());
    EXPECT_EQ(Join(told, "\n"), R"(data errCnt="1"
metadata submitVal="" eventName="START_QUESTION"
metadata submitVal="苹果" errCnt="1" eventName=null
question clickNum=2 starNum=2)");
}

TEST_F(SimpleLessonTest, LooksRight)
{
    for (const auto& [size, name] : { std::pair(Vec2(1920, 1080), "wide"), std::pair(Vec2(1024, 768), "tablet") }) {
        Screen::SetSize(size);
        const auto Look = [&, name = std::string(name)](const char* what) { Picture("lesson-" + name + "-" + what); };
        Start();
        PlayUntil([] { return bool(Pupil::Question()); });
        Look("asks");
        Answer(false);
        Play(0.2s);
        Look("wrong");
        Answer(true);
        Play(0.2s);
        Look("right");
        PlayUntil([this] { return IsOpen(UIName::StarPanel); });
        Play(0.7s);
        Look("stars");
        PlayUntil([this] { return !IsOpen(UIName::StarPanel); });
        LogicMng::Instance()->InitGameStartIndex(4);
        PlayUntil([this] { return At("ui/shown/QuestionSimpleMgr/Content").Children().size() == 2; });
        Play(0.12s);
        Look("moves");
        PlayUntil([] { return bool(Pupil::Question()); });
        Play(1s);
        Look("english");
        Answer(true);
        PlayUntil([] { return Pupil::Question() && Pupil::Question()->SimpleData->ConfigAnswer == "banana"; });
        LogicMng::Instance()->InitGameStartIndex(6);
        Answer(true);
        PlayUntil([] { return bool(Pupil::Question()); });
        Play(1s);
        Look("read");
        LogicMng::Instance()->InitGameStartIndex(9);
        Answer(true);
        PlayUntil([this] { return IsOver(); });
        Play(1s);
        Look("over");
        UIHelp::Close(Top());
    }
}

}
}

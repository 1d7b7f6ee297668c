#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/GameOverTipUI.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/bullet/BulletCarrierItem.h"
#include "questions/bullet/BulletItem.h"
#include "questions/bullet/GameBulletUI.h"
#include "questions/bullet/GameBulletUILogic.h"

namespace QuillbayTemplate {
namespace {

class BulletTest : public LessonTest {
protected:
    static std::string Question(const std::vector<std::string>& words, const std::string& wrongWords)
    {
        std::vector<std::string> options;
        for (const std::string& word : words)
            options.push_back(Format(R"({"Option": "{0}", "PicName": "apple"})", word));
        return Format(R"({"PrefabName": "GameBulletUI", "QType": "10001", "PanelType": "1", "Remarks": "{0}",
            "OptionDataList": [{1}]})",
            wrongWords, Join(options, ","));
    }
    static std::string Game(const std::vector<std::string>& questions, int time)
    {
        return Format(R"({"Data": {"DataClassName": "DataGameBaseBullet", "LogicClassName": "GameBulletContainerLogic",
            "PrefabName": "GameBulletUI", "GameEventClassName": "BulletData",
            "GameEventData": {"JsonData": "{\"LimitedTime\": {0}, \"BgAudio\": \"meadowMusic\", \"BulletOverAudio\": \"timeIsUp\"}"}, "QuestionList": [{1}]}})",
            time, Join(questions, ","));
    }
    void StartWith(const std::vector<std::string>& games)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", Join(games, ",")));
    }
    Ptr<GameBulletUI> Page()
    {
        PlayUntil([] { return bool(Pupil::Question()); });
        return Pupil::Question().As<GameBulletUI>();
    }
    Ptr<BulletItem> Find(bool isRight) // a word that can be taken now
    {
        for (const Ptr<BulletItem>& item : Page()->BulletItemList) {
            if (item->CanBeTaken() && bool(Page()->CarrierOf(item->Word)) == isRight)
                return item;
        }
        return nullptr;
    }
    void Shoot(bool rightly)
    {
        ASSERT_TRUE(PlayUntil([&] { return bool(Find(rightly)); }));
        Drag(Find(rightly)->GetNode(), *Page()->TargetPos);
        Play(0.75s);
    }
    std::string Numbers() { return Page()->ScoreText->GetText() + " " + Page()->ComboText->GetText(); }
    std::string Words()
    {
        std::string words;
        for (const Ptr<BulletItem>& item : Page()->BulletItemList)
            words += item->Word;
        std::sort(words.begin(), words.end());
        return words;
    }
    bool IsTipOpen() const { return bool(Top().As<GameOverTipUI>()); }
};

TEST_F(BulletTest, WordsAreShotInStreaks)
{
    StartWith({ Game({ Question({ "a", "b", "c", "d" }, "x|y|z") }, 60) });
    ASSERT_TRUE(Page());
    PlayUntil([this] { return bool(Find(true)); });
    const std::string words = Words();
    EXPECT_EQ(words.size(), 4u);
    Play(1.5s);
    Picture("bullet-two");
    Picture("bullet-two-tablet", { 1024, 768 });
    Shoot(true);
    Picture("bullet-hit");
    EXPECT_EQ(Numbers(), "100 × 1");
    Shoot(false);
    EXPECT_EQ(Numbers(), "100 × 0");
    EXPECT_EQ(Words().size(), 4u) << "another wrong word comes";
    Shoot(true);
    Shoot(true);
    EXPECT_EQ(Numbers(), "400 × 2");
    EXPECT_TRUE(PlayUntil([&] { return Words() != words && Find(true); })) << "the other words come first";
}

TEST_F(BulletTest, FiguresOfALessonStandWhereItSays)
{
    const std::string cannon
        = R"({\"ResourcePath\": \"Figures/Bullet/cannon\", \"SourceType\": 1, \"ResourcesType\": 1, \"Position\": \"5000&-37000\"})";
    StartWith({ Replace(Game({ Question({ "a", "b" }, "x|y") }, 60), R"(\"LimitedTime\")",
        Format(R"(\"ResourcesListData\": [{0}], \"LimitedTime\")", cannon)) });
    EXPECT_EQ(Page()->Launcher->GetNode().RootPosition(), Vec3(50, -370)) << "from the middle of the screen";
}

TEST_F(BulletTest, ASecondFingerStopsNoWordOnItsWayBack)
{
    StartWith({ Game({ Question({ "a", "b" }, "x|y") }, 60) });
    PlayUntil([this] { return bool(Find(true)); });
    const Vec2 home = PixelOf(Find(true)->GetNode()), beside = home + Vec2(0, 100);
    Pointer::Press(home);
    Frames();
    Pointer::Move(beside);
    Frames();
    Pointer::Release(beside);
    Pointer::Press(beside, 1);
    Pointer::Release(beside, 1, true);
    Play(1s);
    Shoot(true);
    EXPECT_EQ(Numbers(), "100 × 1");
}

TEST_F(BulletTest, OneWordMovesAtATime)
{
    StartWith({ Game({ Question({ "a", "b" }, "x|y") }, 60) });
    PlayUntil([this] { return bool(Find(true)); });
    Play(2s);
    const Ptr<GameBulletUI> page = Page();
    const Vec2 target = PixelOf(*page->TargetPos);
    for (int finger = 0; finger < 4; ++finger)
        Pointer::Press(PixelOf(page->BulletItemList[finger]->GetNode()), finger);
    Frames();
    for (int finger = 0; finger < 4; ++finger)
        Pointer::Move(target, finger);
    Frames();
    EXPECT_EQ(page->MidLayer->Children().size(), 1u);
    Picture("bullet-held");
    for (int finger = 0; finger < 4; ++finger)
        Pointer::Release(target, finger, true);
    Play(3s);
    const auto logic = LogicMng::Instance()->FindLogic("GameBulletUILogic");
    EXPECT_EQ(logic->GetClickNum(), 1);

    // A ball has to be dragged; beside the launcher it is not judged.
    const Ptr<Node> ball = &Find(false)->GetNode();
    Tap(*ball);
    Frames(3);
    EXPECT_NE(ball->LocalPosition().x, 0) << "it shakes";
    Play(0.6s);
    Drag(Find(false)->GetNode(), Vec2(0, 300));
    Play(1s);
    EXPECT_EQ(logic->GetClickNum(), 1);
    EXPECT_EQ(page->MidLayer->Children().size(), 0u);
    EXPECT_TRUE(Find(true));
}

// In the last seconds, the special carrier takes the other one with it.
TEST_F(BulletTest, TheGameEndsWithTheTime)
{
    StartWith(
        { Game({ Question({ "a", "b" }, "x|y"), Question({ "c", "d" }, "") }, 10), Game({ Question({}, "x") }, 10) });
    ASSERT_TRUE(Page());
    Shoot(true);
    Shoot(true);
    EXPECT_EQ(Numbers(), "300 × 2");
    const Ptr<Node> special = &Page()->CarrierList[2]->GetNode();
    ASSERT_TRUE(PlayUntil([&] { return special->IsShown(); }));
    Play(2s);
    Picture("bullet-special");
    const std::string word = Page()->CarrierList[2]->curData->Option;
    for (const Ptr<BulletItem>& item : Page()->BulletItemList) {
        if (item->Word == word) {
            Drag(item->GetNode(), *Page()->TargetPos);
            break;
        }
    }
    Play(1.2s);
    EXPECT_EQ(Numbers(), "700 × 4");
    const auto logic = LogicMng::Instance()->FindLogic("GameBulletUILogic");
    EXPECT_EQ(logic->GetClickNum(), 3);
    EXPECT_FALSE(logic->GetSubQFinish()) << "the server awaits another round";
    ASSERT_TRUE(PlayUntil([this] { return IsTipOpen(); }));
    EXPECT_EQ(Top().As<GameOverTipUI>()->ShowScorceText->GetText(), "700");

    EXPECT_EQ(Playing(), std::vector<std::string> { "timeIsUp" });
    Tap(Top().As<GameOverTipUI>()->PlayAgainBtn->GetNode());
    EXPECT_EQ(std::ranges::count(Playing(), "timeIsUp"), 0) << "the next voice speaks alone";
    Play(4.5s); // without loading
    ASSERT_TRUE(Pupil::Question());
    EXPECT_EQ(Numbers(), "0 × 0");
    EXPECT_EQ(Words(), "abxy");
    EXPECT_EQ(logic->GetClickNum(), 0);
    ASSERT_TRUE(PlayUntil([this] { return IsTipOpen(); }));

    Tap(*Pupil::WayOn());
    ASSERT_TRUE(Page());
    PlayUntil([this] { return bool(Find(true)); });
    EXPECT_EQ(Words(), "cd") << "the next question's, without wrong ones";
    EXPECT_EQ(logic->GetSubQIndex(), 1);
    EXPECT_TRUE(logic->GetSubQFinish());
    ASSERT_TRUE(PlayUntil([this] { return IsTipOpen(); }));
    Tap(*Pupil::WayOn());
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    EXPECT_TRUE(Logged("there are no words to shoot at"));
}

TEST_F(BulletTest, TheReportsKnowTheWords)
{
    StartWith({ Game({ Question({ "日", "月" }, "水|火") }, 10) });
    ASSERT_TRUE(Page());
    const auto logic = LogicMng::Instance()->FindLogic("GameBulletUILogic").As<GameBulletUILogic>();
    EXPECT_EQ(logic->GetOptions(*logic->CurrentData), "日,月,水,火");
    EXPECT_EQ(logic->GetRightOptionContent(*logic->CurrentData), "日,月");
    EXPECT_EQ(logic->GetReportCommitContent(), "");
    for (const char* word : { "日", "水", "日" })
        logic->Shoot(word);
    EXPECT_EQ(logic->GetReportCommitContent(), "日,水,日");
}

// Whatever is grabbed, moved and dropped, and with however many fingers.
TEST_F(BulletTest, WildPlayComesToTheSameEnd)
{
    framesPerSecond = 25;
    StartWith({ Game({ Question({ "a", "b", "c" }, "x|y") }, 20) });
    const Ptr<GameBulletUI> page = Page();
    ASSERT_TRUE(page);
    size_t most = 0;
    const auto Play = [&] {
        for (int finger = 0; finger < 3; ++finger) {
            const Ptr<BulletItem> item = page->BulletItemList[RandomNumber(0, 3)];
            const Vec2 place = PixelOf(RandomNumber(0, 1) ? item->GetNode() : *page->TargetPos);
            switch (RandomNumber(0, 3)) {
            case 0:
                Pointer::Release(place, finger, true);
                break;
            case 1:
                Pointer::Press(place, finger);
                break;
            default:
                Pointer::Move(place, finger);
            }
        }
        Frames();
        most = std::max(most, page->MidLayer->Children().size());
        return IsTipOpen();
    };
    EXPECT_TRUE(PlayUntil(Play, 40s));
    EXPECT_EQ(most, 1u);
    EXPECT_GT(LogicMng::Instance()->FindLogic("GameBulletUILogic")->GetClickNum(), 5);
    for (int finger = 0; finger < 3; ++finger)
        Pointer::Release({}, finger, true);
    Frames(2);
    Tap(Top().As<GameOverTipUI>()->PlayAgainBtn->GetNode());
    Shoot(true);
    EXPECT_EQ(Numbers(), "100 × 1");
}

TEST_F(BulletTest, TheLessonGoesOnWithoutThePupil)
{
    const std::string game = Game({ Question({ "a", "b" }, "x") }, 10);
    StartWith({ game, game, game });
    Shoot(true);
    LogicMng::Instance()->StartNextQuestion();
    ASSERT_TRUE(PlayUntil([this] { return IsTipOpen(); }, 40s));
    LogicMng::Instance()->StartNextQuestion();
    Shoot(true);
    EXPECT_EQ(Numbers(), "100 × 1");
    EXPECT_EQ(Playing(), std::vector<std::string> { "meadowMusic" });
}

TEST_F(BulletTest, ItCanBeLeftAtAnyMoment)
{
    for (const Seconds time : { 0.05s, 0.25s, 0.35s, 0.5s, 0.65s, 0.9s }) {
        StartWith({ Game({ Question({ "a", "b" }, "x") }, 60) });
        PlayUntil([this] { return Page() && Find(true); });
        Drag(Find(true)->GetNode(), *Page()->TargetPos);
        Play(time);
    }
    OpenStage();
    Play(12s);
    EXPECT_TRUE(Playing().empty());
}

}
}

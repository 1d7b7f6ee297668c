#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/SingleLogic.h"
#include "lessons/Lesson.h"
#include "questions/video/Film.h"

namespace QuillbayTemplate {
namespace {

struct NewLogic : SingleLogic {
    HAS_FIELDS
    void Init() override { ++inits; }
    int inits = 0;
};
FIELDS(NewLogic, SingleLogic)

class StageTest : public LessonTest {
protected:
    // One question for each panel type; the answers are their numbers.
    static std::string Lesson(const std::vector<std::string>& panels)
    {
        std::vector<std::string> entries;
        for (size_t i = 0; i < panels.size(); ++i) {
            entries.push_back(Format(R"({"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic",
                "PrefabName": "SimplePrefab/SinglePictureUI", "QType": "1", "PanelType": "{0}", "ConfigAnswer": "{1}",
                "BgName": "bg_{2}", "OptionDataList": [{"Option": "{1}", "PicName": "cat"}, {"Option": "other"}]}})",
                panels[i], i, i % 3));
        }
        return Format(R"({"WorkList": [{0}]})", Join(entries, ","));
    }
    void BringStage() // of a package
    {
        WriteFile("UI/CommonPrefab/QuestionMgr.xml",
            "<Node name='QuestionMgr' use='UI/CommonPrefab/QuestionSimpleMgr'><QuestionMgr/></Node>");
    }
    std::string Now() // the question that can be answered
    {
        return PlayUntil([] { return bool(Pupil::Question()); }, 9s) ? Pupil::Question()->SimpleData->ConfigAnswer : "";
    }
    std::string Next()
    {
        Answer(true);
        return Now();
    }
    std::string Background() { return At("ui/shown/QuestionSimpleMgr/Background").Get<Image>()->GetSprite()->name; }
};

TEST_F(StageTest, BackgroundsChangeWithTheKindOfQuestion)
{
    Start(Lesson({ "4", "4", "6", "4", "6" }));
    std::vector<std::string> seen;
    for (std::string question = Now(); !question.empty(); question = seen.size() < 5 ? Next() : "")
        seen.push_back(Background());
    EXPECT_EQ(seen, (std::vector<std::string> { "bg_0", "bg_0", "bg_1", "bg_2", "bg_0" }));
    EXPECT_EQ(At("ui/shown/QuestionSimpleMgr").Children().size(), 2u) << "the old ones are gone";

    OpenStage();
    LessonData::instance().CurrentClassType = ClassType::Stream; // each question names its own
    Start(Lesson({ "4", "4", "4" }));
    Now();
    EXPECT_EQ(Background(), "bg_0");
    Next();
    EXPECT_EQ(Background(), "bg_1");

    OpenStage();
    Start(Replace(Lesson({ "4" }), "bg_0", ""));
    Now();
    EXPECT_EQ(Background(), UIName::NewHomeWorkBg) << "nothing is asked in the dark";
}

// Somebody else may go on with the lesson while the stars of a question are shown.
TEST_F(StageTest, AnOldQuestionDoesNotMoveTheLesson)
{
    Start(Replace(Lesson({ "4", "4", "4" }), "\"SingleLogic\"", "\"EvaSingleLogic\"")); // as evaluations call it
    Now();
    Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return IsOpen(UIName::StarPanel); }));
    LogicMng::Instance()->StartNextQuestion();
    EXPECT_EQ(Now(), "1");
    Play(9s);
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), 1);
    EXPECT_EQ(At("ui/shown/QuestionSimpleMgr/Content").Children().size(), 1u);
}

TEST_F(StageTest, APackageMayBringItsOwnStage)
{
    BringStage();
    WriteFile("UI/SimplePrefab/Film.xml", "<Node name='Film' anchors='fill'><QuestionBaseUI/></Node>");
    std::string lesson = Lesson({ "4", "6", "4", "4" });
    Start(lesson.replace(lesson.find("SinglePictureUI", lesson.find("\"6\"") - 60), 15, "Film"));
    const Node& stage = At("ui/shown/QuestionMgr");
    const auto BackgroundAt = [&] { return stage.Child(0)->LocalPosition().x; };
    EXPECT_EQ(Now(), "0");
    EXPECT_EQ(BackgroundAt(), 0);
    Answer(true);
    ASSERT_TRUE(PlayUntil([&] { return stage.Find("Content")->Children().size() == 2; }));
    Play(0.9s);
    EXPECT_EQ(BackgroundAt(), -1920) << "it left with its question …";
    EXPECT_EQ(stage.Find("Content")->Children().size(), 2u) << "… which is still there";
    Play(0.2s);
    EXPECT_EQ(stage.Find("Content")->Children().size(), 1u);
    LogicMng::Instance()->QuestionSuccessFunc();
    EXPECT_EQ(Now(), "2");
    EXPECT_EQ(BackgroundAt(), 0);
    EXPECT_EQ(Next(), "3");
}

TEST_F(StageTest, APackagesStageShowsFilmsWithQuestions)
{
    BringStage();
    const std::string film = Format(R"({"Data": {"DataClassName": "DataVideo", "LogicClassName": "VideoLogic",
        "PrefabName": "VideoPrefab/VideoUI", "VideoUrl": "boat", "TimesToOpen": [1, 2], {0}})",
        Replace(Lesson({ "4", "6" }), "WorkList", "QuestionList").substr(1));
    Start(Format(R"({"WorkList": [{0}, {0}]})", film));
    const Node& content = *At("ui/shown/QuestionMgr").Find("Content");
    for (int entry = 0; entry < 2; ++entry) {
        EXPECT_EQ(Now(), "0");
        const Ptr<VideoPlayer> player = Scenes::Find<Film>()->ImagePlayer;
        EXPECT_EQ(player->Position(), 1);
        Answer(true);
        EXPECT_TRUE(PlayUntil([&] { return player->Position() > 1; })) << "it goes on …";
        EXPECT_EQ(content.Children().size(), 1u) << "… and nothing lies over it";
        EXPECT_EQ(Now(), "1");
        EXPECT_EQ(player->Position(), 2);
        Answer(true);
        EXPECT_TRUE(PlayUntil([entry] { return LogicMng::Instance()->NowIndex() > entry; }));
    }
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    Play(1s);
    EXPECT_TRUE(content.Children().empty());
}

TEST_F(StageTest, AStreamedPackagesStageShowsEveryKindOfScreen)
{
    BringStage();
    OpenStage();
    LessonData::instance().CurrentClassType = ClassType::Stream;
    const std::string film = Format(R"({"Data": {"DataClassName": "DataVideo", "LogicClassName": "VideoLogic",
        "PrefabName": "VideoPrefab/VideoUI", "VideoUrl": "boat", "TimesToOpen": [1], {0}})",
        Replace(Lesson({ "4" }), "WorkList", "QuestionList").substr(1));
    Start(Format(R"({"WorkList": [{0}, {0}]})", film));
    EXPECT_EQ(Now(), "0");
}

TEST_F(StageTest, AQuestionThatCannotBeShownIsLeftOut)
{
    Start(Lesson({ "none", "4", "none", "", "4", "none" }));
    EXPECT_EQ(Now(), "1");
    EXPECT_EQ(Next(), "4");
    EXPECT_EQ(At("ui/shown/QuestionSimpleMgr/Content").Children().size(), 1u);
    Answer(true);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    EXPECT_TRUE(At("ui/shown/QuestionSimpleMgr/Content").Children().empty());
    for (int i = 0; i < 4; ++i)
        EXPECT_TRUE(Logged("SinglePictureUI cannot open: \""));
}

TEST_F(StageTest, AQuestionWithoutAScreenIsLeftOut)
{
    const std::string known = "SinglePictureUI", lesson = Lesson({ "4", "4", "4", "4" });
    const auto Spoil = [&](std::string text, int question, const char* screen) {
        size_t at = 0;
        for (int i = 0; i <= question; ++i)
            at = text.find(known, at) + 1;
        return text.replace(at - 1, known.size(), screen);
    };
    WriteFile("UI/SimplePrefab/Alert.xml", "<Node name='Alert'><BaseUI/></Node>");
    Start(Spoil(Spoil(Spoil(lesson, 3, "Nobody"), 2, "Alert"), 0, "Nobody"));
    EXPECT_EQ(Now(), "1");
    Answer(true);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    EXPECT_TRUE(At("ui/shown/QuestionSimpleMgr/Content").Children().empty());
    for (int i = 0; i < 2; ++i)
        EXPECT_TRUE(Logged("there is no screen SimplePrefab/"));
    EXPECT_TRUE(Logged("BaseUI cannot open: nothing shows screens of its kind"));
}

TEST_F(StageTest, TheLessonGoesOnWithoutStars)
{
    WriteFile("UI/CommonPrefab/StarPanelUI.xml", "<Node name='nothing'/>");
    Start(Lesson({ "4", "4" }));
    Now();
    EXPECT_EQ(Next(), "1");
    EXPECT_TRUE(Logged("there is no screen CommonPrefab/StarPanelUI"));
}

TEST_F(StageTest, OnlyALogicThatOpensAScreenPlays)
{
    for (const char* none : { "SimpleBaseLogic", "GameLogicBase", "MediaLogic" }) {
        SCOPED_TRACE(none);
        std::string lesson = Lesson({ "4", "4" });
        OpenStage();
        Start(lesson.replace(lesson.find("SingleLogic"), 11, none));
        EXPECT_EQ(Now(), "1");
        EXPECT_TRUE(Logged("nothing plays questions"));
    }
}

TEST_F(StageTest, ANewLogicIsMadeReadyOnce)
{
    Start(Replace(Lesson({ "4" }), "SingleLogic", "NewLogic"));
    EXPECT_EQ(Now(), "0");
    EXPECT_EQ(Pupil::Question()->SimpleLogic.As<NewLogic>()->inits, 1);
}

TEST_F(StageTest, NoStarsStayWhenTwoCome)
{
    Start(Lesson({ "4" }));
    Now();
    for (int i = 0; i < 2; ++i) {
        UIHelp::OpenCommonUI(std::make_shared<OpenStarUIParams>(UIName::StarPanel, 3 - i));
        Play(0.5s);
    }
    Play(5s);
    EXPECT_FALSE(IsOpen(UIName::StarPanel));
}

TEST_F(StageTest, WhoeverClosesTheStarsTakesOver)
{
    Start(Lesson({ "4", "4" }));
    Now();
    Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return IsOpen(UIName::StarPanel); }));
    Send(KiteEventName::CloseStarUI);
    EXPECT_FALSE(IsOpen(UIName::StarPanel));
    Play(10s);
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), 0);
}

}
}

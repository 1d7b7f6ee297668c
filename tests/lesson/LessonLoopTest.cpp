#include "Harness.h"

#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "screens/stack/UIHelp.h"

namespace QuillbayTemplate {
namespace {

std::string calls;

struct CountingLogic : QuestionLogicBase {
    void StartLogic(Shared<DataBase> data) override { calls += data->GetSimpleData(0)->Title + " "; }
    bool IsNeedControl() override { return more-- > 0; }
    int more = 0;
};

struct TestLesson : LogicMng {
    using LogicMng::IndexAfterQuestion;
    TestLesson() { LogicContainer["Counting"] = Make<CountingLogic>(); }
};

struct TestText : KiteResManager {
    std::string LoadConfig(const std::string& path) override
    {
        return path == "Configs/JsonDataConfig" ? text : R"({"langDic": {"1000": "loading"}})";
    }
    std::string text;
};

class LessonLoopTest : public PlayerTest {
protected:
    LessonLoopTest()
    {
        calls.clear();
        KiteResManager::Install(Make<TestText>());
        const auto over = [](EventParams data) {
            const auto end = data.As<OpenGameOverParams>();
            calls += end ? "over " + end->BgName : "notice";
        };
        KiteEventManager::Instance().RegisterEventMessage(
            KiteEventName::OpenCommonUI, On(KiteResManager::Instance().Get(), over));
        LessonData::instance().AppParams.courseType = CourseType::Homework;
        LessonData::instance().AppParams.IsPreView = true;
    }
    ~LessonLoopTest() override
    {
        LogicMng::Install(nullptr);
        KiteResManager::Install(nullptr);
        KiteEventManager::Instance().UnRegisterAllEvent();
    }
    // A letter for each entry: capitals have a logic.
    LogicMng& Load(const std::string& questions, const std::string& name = "U3L12Q5")
    {
        std::vector<std::string> entries;
        for (const char title : questions) {
            entries.push_back(
                Format(R"({"Data": {"DataClassName": "DataSimple", "LogicClassName": "{0}", "Title": "{1}",
                "BgName": "behind{1}", "OptionDataList": [{"Option": "a"}], "ConfigAnswer": "a"}})",
                    title < 'a' ? "Counting" : "Missing", std::string(1, title)));
        }
        return LoadText(Format(R"({"CourseName": "{0}", "WorkList": [{1}]})", name, Join(entries, ",")));
    }
    LogicMng& LoadText(const std::string& text)
    {
        KiteResManager::Instance().As<TestText>()->text = text;
        LogicMng::Install(Make<TestLesson>());
        LogicMng::Instance()->Init();
        return *LogicMng::Instance();
    }
    static std::string Calls() { return std::exchange(calls, {}); }
};

TEST_F(LessonLoopTest, GoesFromQuestionToQuestion)
{
    LogicMng& lesson = Load("aBcdEf");
    EXPECT_EQ(lesson.CourseNum(), 12);
    lesson.StartFirstQuestion();
    EXPECT_EQ(Calls(), "B ");
    EXPECT_EQ(lesson.GetQuestionNum(), 2);
    lesson.FindLogic("Counting").As<CountingLogic>()->more = 2;
    lesson.QuestionSuccessFunc();
    lesson.QuestionSuccessFunc();
    lesson.QuestionSuccessFunc();
    EXPECT_EQ(Calls(), "B B E ") << "what has more inside comes again";
    EXPECT_FALSE(lesson.IsLastQuestion());
    lesson.QuestionSuccessFunc();
    EXPECT_EQ(Calls(), "over behindE");
    EXPECT_EQ(lesson.GetCurrentData()->Data, lesson.AiContainerData()->WorkList[5]->Data);
    EXPECT_FALSE(lesson.GetNowUseDataBase());
    lesson.QuestionSuccessFunc(); // too late
    lesson.RestartQuestion();
    EXPECT_EQ(Calls(), "B ");
    lesson.FindLogic("Counting").As<CountingLogic>()->more = 1;
    lesson.SkipQuestion(std::make_shared<DataSimple>()); // one inside it: the others are still to come
    EXPECT_EQ(Calls(), "B ");
    lesson.SkipQuestion(lesson.GetNowUseDataBase()); // for good
    lesson.RestartQuestion();
    EXPECT_EQ(Calls(), "E E ");
    for (const int start : { std::numeric_limits<int>::min(), std::numeric_limits<int>::max() }) {
        lesson.InitGameStartIndex(start);
        lesson.StartFirstQuestion();
    }
    EXPECT_EQ(Calls(), "E over behindf");
    while (Logged("nothing plays questions for \"Missing\"")) { }
}

TEST_F(LessonLoopTest, AGamesAnswersCarryItsNumber)
{
    LogicMng& lesson
        = LoadText(R"({"WorkList": [{"Data": {"DataClassName": "DataGameBase", "LogicClassName": "Counting",
        "QuestionList": [{"QId": 71, "QNum": 9, "Title": "G"}]}}]})");
    lesson.StartFirstQuestion();
    EXPECT_EQ(Calls(), "G ");
    EXPECT_EQ(lesson.GetQuestionNum(), 9);
}

TEST_F(LessonLoopTest, APupilGoesOnBehindWhatIsDone)
{
    const auto entry = [](const char* kind, int id, int number) {
        const std::string question = Format(R"("QId": {0}, "QNum": {1})", id, number);
        return Format(R"({"Data": {"DataClassName": "{0}", "LogicClassName": "Counting", {1},
            "QuestionList": [{{1}}]}})",
            kind, question);
    };
    const char *simple = "DataSimple", *game = "DataGameBase";
    const struct {
        std::vector<std::string> entries;
        const char* next; // after 0 questions, 1, 2 and 3
    } cases[] = {
        { { entry(simple, 71, 1), entry(simple, 73, 3) }, "0112" }, // the second one is left out
        { { entry(game, 71, 1), entry(game, 71, 1), entry(simple, 72, 2) }, "0233" }, // cards, and the same to pair
        { { entry(game, 0, 1), entry(simple, 0, 2), entry(game, 0, 3) }, "0222" }, // games without ids have no number
    };
    for (const auto& [entries, next] : cases) {
        LogicMng& lesson = LoadText(Format(R"({"WorkList": [{0}]})", Join(entries, ",")));
        std::string found;
        for (int done = 0; done <= 3; ++done)
            found += ToText(static_cast<TestLesson&>(lesson).IndexAfterQuestion(done));
        EXPECT_EQ(found, next);
    }
}

TEST_F(LessonLoopTest, EndsWhenThereIsNothingToPlay)
{
    for (const char* text : { "", "{ no lesson", R"({"CourseName": "U1", "WorkList": []})" }) {
        LogicMng& lesson = LoadText(text);
        lesson.StartFirstQuestion();
        EXPECT_EQ(Calls(), "notice") << text;
        EXPECT_TRUE(Logged("no question that can be played"));
        EXPECT_FALSE(lesson.CanBePlayed());
    }
    EXPECT_TRUE(Logged("string.IsNullOrEmpty(textData)"));
    EXPECT_TRUE(Logged("the lesson"));
    EXPECT_TRUE(Logged("no lesson number in the course name \"U1\""));
    Load("ab").StartFirstQuestion();
    EXPECT_EQ(Calls(), "notice");
    EXPECT_TRUE(Logged("no question that can be played"));
    while (Logged("nothing plays questions for \"Missing\"")) { }
}

TEST_F(LessonLoopTest, TheClassroomEndsItsLessons)
{
    LessonData::instance().AppParams.courseType = CourseType::ClassIn;
    LogicMng& lesson = Load("A");
    lesson.StartFirstQuestion();
    lesson.QuestionSuccessFunc();
    EXPECT_EQ(Calls(), "A ");
}

}
}

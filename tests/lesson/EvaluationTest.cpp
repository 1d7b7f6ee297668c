#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/evaluation/AnswerViews.h"
#include "lesson/evaluation/EvaResultUI.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "lesson/evaluation/QuestionResultItem.h"
#include "lessons/Lesson.h"
#include "screens/SoundManager.h"
#include "screens/dialogs/AlertDialog.h"

namespace QuillbayTemplate {
namespace {

// Tells which question it was given, and answers with the option that a test has chosen; the first one is right.
struct ToldLogic : QuestionLogicBase {
    void StartLogic(Shared<DataBase> data) override
    {
        told += data->CurrentQuestion()->Question + " ";
        if (!choice)
            LogicMng::Instance()->SkipQuestion(data); // it cannot be shown
    }
    int GetFirstChoice() override { return choice; }
    std::vector<bool> GetFirstResults() override { return { choice == 1 }; }

    std::string told;
    int choice = 1;
};

struct ToldLesson : LogicMng {
    ToldLesson() { LogicContainer["SingleLogic"] = Make<ToldLogic>(); }
};

class EvaluationTest : public LessonTest {
protected:
    EvaluationTest() { LessonData::instance().AppParams.courseType = CourseType::Evaluation; }

    // A node with the questions a, b and c.
    static std::string NodeText(int id, int parent, const std::string& rules)
    {
        std::vector<std::string> questions;
        for (const char* letter : { "a", "b", "c" }) {
            questions.push_back(Format(R"({"questionType": 1, "templateType": 1, "panelType": 4, "sceneId": 42,
                "data": [{"Question": "{0}{1}", "Option1": "right", "Option2": "wrong"}]})",
                id, letter));
        }
        return Format(R"({"id": {0}, "pid": {1}, "questionDataResources": [{2}], "multipathConfig": {{3}}})", id,
            parent, Join(questions, ","), rules);
    }
    void Load(const std::vector<std::string>& nodes,
        const char* more = R"("evaluationResult": [{"id": 1, "resultName": "low"},
        {"id": 2, "resultName": "high"}])")
    {
        ASSERT_TRUE(EvaluationMgr::instance().SetDataConfig(Format(R"({"evaluationType": 3, "traceId": "t7",
            "sceneInfo": [null, {"id": 42, "sceneConfig": {"picUrl": "a/farm.png"}}],
            {1}, "pathTree": [{0}]})",
            Join(nodes, ","), more)));
        LogicMng::Install(Make<ToldLesson>());
        LogicMng::Instance()->Init();
        UIBaseManager::Instance()->Init();
    }
    ToldLogic& Logic() { return *LogicMng::Instance()->FindLogic("SingleLogic").As<ToldLogic>(); }

    // The option that is chosen at each question; then the way that it went, and the result.
    std::string Play(const std::string& choices)
    {
        Logic().told.clear();
        LogicMng::Instance()->RestartQuestion();
        for (const char choice : choices) {
            Logic().choice = choice - '0';
            LogicMng::Instance()->QuestionSuccessFunc();
        }
        const Shared<EvaluationResult> result = EvaluationMgr::instance().JumpResult;
        std::string way = Logic().told + (result ? result->resultName : "");
        if (Pupil::LessonIsOver()) {
            way += "!";
            UIHelp::Close(Top());
        }
        return way;
    }
};

TEST_F(EvaluationTest, TheFirstTriesDecideOnTheWay)
{
    const EvaluationMgr& evaluation = EvaluationMgr::instance();
    Load({ // the first node is the one without a parent
        NodeText(2, 1, R"("questionModel": 2, "questions": [
            {"questionNum": 1, "correctScore": 10, "errorScore": 1}, {"questionNum": 3, "correctScore": 10}],
            "results": [{"minVal": 0, "maxVal": 10, "jumpWay": {"multipathId": 3, "questionNum": 2}},
                {"minVal": 11, "maxVal": 20, "jumpWay": {"resultId": 2}}])"),
        NodeText(1, 0, R"("questions": [
            {"questionNum": 1, "jumpType": "2", "option": [{"optionNum": 1, "jumpWay": {}},
                {"optionNum": 2, "jumpWay": {"multipathId": 2}}, {"optionNum": 3, "jumpWay": {"resultId": 1}}]},
            {"questionNum": 2, "jumpType": "3", "jumpWay": {"multipathId": 99, "resultId": 99}}])"),
        NodeText(3, 2, "") });
    EXPECT_EQ(evaluation.EvaRemoteData.traceId, "t7");
    EXPECT_EQ(evaluation.NowUseQuillAiContainer()->WorkList[0]->Data->GetBgName(), "farm");

    EXPECT_EQ(Play("3"), "1a low!");
    EXPECT_EQ(Play("111"), "1a 1b 1c !") << "rules that lead nowhere";
    while (Logged("has a rule that leads nowhere")) { }
    EXPECT_EQ(evaluation.GetScoreRateByTreeId(1), 100);
    EXPECT_EQ(Play("2111"), "1a 2a 2b 2c high!");
    EXPECT_EQ(Play("2211"), "1a 2a 2b 2c high!") << "11 points are within the range";
    EXPECT_EQ(Play("211211"), "1a 2a 2b 2c 3b 3c !") << "and so are 10";
    EXPECT_EQ(evaluation.GetScoreRateByTreeId(2), 66);
    EXPECT_EQ(evaluation.GetScoreRateByTreeId(1), 0);
    EXPECT_EQ(evaluation.GetScoreRateByTreeId(4), -1);
    EXPECT_EQ(evaluation.QuestionsResults.size(), 6u);
    EXPECT_EQ(Play(""), "1a ") << "from the beginning";
    EXPECT_TRUE(evaluation.QuestionsResults.empty());
}

TEST_F(EvaluationTest, NodesMayComeOneAfterTheOther)
{
    const auto at = [](int place, std::string node) { return node.insert(1, Format(R"("sortNum": {0}, )", place)); };
    Load(
        { at(2, NodeText(1, 0, R"("questions": [{"questionNum": 1, "jumpType": "3", "jumpWay": {"questionNum": 3}}])")),
            at(1, NodeText(2, 0, "")) },
        R"("isMultipath": 0, "evaluationResult": [{"id": 1, "resultName": "low", "maxVal": 50},
            {"id": 2, "resultName": "high", "minVal": 51}])");
    EXPECT_EQ(Play("11111"), "2a 2b 2c 1a 1c high!");
    EXPECT_EQ(Play("22211"), "2a 2b 2c 1a 1c low!");
}

TEST_F(EvaluationTest, WithoutPointsAScoreIsAShare)
{
    Load({ NodeText(1, 0, R"("questionModel": 2, "questions": [{"questionNum": 1}, {"questionNum": 2}], "results": [
            {"maxVal": 59, "jumpWay": {"multipathId": 2}}, {"minVal": 60, "jumpWay": {"multipathId": 3}}])"),
        NodeText(2, 1, ""), NodeText(3, 1, "") });
    EXPECT_EQ(Play("111111"), "1a 1b 1c 3a 3b 3c !");
}

TEST_F(EvaluationTest, ALostPictureCostsNoPoints)
{
    std::vector<std::string> rules;
    for (int number = 1; number <= 3; ++number)
        rules.push_back(Format(R"({"questionNum": {0}, "correctScore": 2, "errorScore": 1})", number));
    Load({ NodeText(1, 0,
        Format(R"("questionModel": 2, "questions": [{0}], "results": [
            {"minVal": 3, "maxVal": 5, "jumpWay": {"resultId": 1}}, {"minVal": 6, "jumpWay": {"resultId": 2}}])",
            Join(rules, ","))) });
    EvaluationMgr::instance().NowUseQuillAiContainer()->WorkList[1]->Data->LogicClassName.clear();
    EXPECT_EQ(Play("11"), "1a 1c high!");
    EXPECT_EQ(Play("12"), "1a 1c low!");
    EXPECT_EQ(Play("22"), "1a 1c low!") << "a wrong answer has its points, too";

    Load({ NodeText(1, 0, "") }, R"("evaluationResult": [{"id": 1, "resultName": "low", "maxVal": 34},
        {"id": 2, "resultName": "high", "minVal": 66}])"); // of three questions, none gives what lies between
    EvaluationMgr::instance().NowUseQuillAiContainer()->WorkList[1]->Data->LogicClassName.clear();
    EXPECT_EQ(Play("12"), "1a 1c high!");

    Load({ NodeText(1, 0, ""), NodeText(2, 0, "") }, R"("isMultipath": 0, "evaluationResult": [
        {"id": 1, "resultName": "low", "maxVal": 34}, {"id": 2, "resultName": "high", "minVal": 35}])");
    for (const Shared<QuillAIBase>& entry : EvaluationMgr::instance().NowUseQuillAiContainer()->WorkList)
        entry->Data->LogicClassName.clear();
    EXPECT_EQ(Play("222"), "2a 2b 2c low!") << "nor does a lost group give any";
}

TEST_F(EvaluationTest, LostGroupsCountAsTheOthersWent)
{
    const std::string first = NodeText(1, 0, R"("results": [
        {"maxVal": 59, "jumpWay": {"multipathId": 2}}, {"minVal": 60, "jumpWay": {"multipathId": 3}}])");
    const std::string withPoints = NodeText(2, 1, R"("questionModel": 2, "questions": [
        {"questionNum": 1, "correctScore": 10}, {"questionNum": 2, "correctScore": 10},
        {"questionNum": 3, "correctScore": 10}], "results": [
        {"maxVal": 0, "jumpWay": {"resultId": 1}}, {"minVal": 10, "maxVal": 10, "jumpWay": {"resultId": 3}},
        {"minVal": 20, "jumpWay": {"resultId": 2}}])");
    const std::string byOption = NodeText(3, 1, R"("questions": [{"questionNum": 1, "jumpType": "2", "option": [
        {"optionNum": 1, "jumpWay": {"resultId": 2}}, {"optionNum": 2, "jumpWay": {"resultId": 3}}]}])");
    Load({ first, withPoints, byOption }, R"("evaluationResult": [{"id": 1, "resultName": "low"},
        {"id": 2, "resultName": "high"}, {"id": 3, "resultName": "fair"}])");
    struct Case {
        std::vector<int64_t> lost;
        const char *choices, *way;
        bool isWhole;
    };
    for (const Case& c : { Case { { 2 }, "1111", "1a 1b 1c 3a high!", true }, { { 3 }, "111", "1a 1b 1c high!", false },
             { { 2 }, "122", "1a 1b 1c fair!", false }, { { 2 }, "222", "1a 1b 1c low!", false },
             { { 1 }, "1", "3a high!", false }, { { 1, 3 }, "222", "2a 2b 2c low!", false } }) {
        for (const auto& [id, group] : EvaluationMgr::instance().TreeNodeList->TreeNodeDic) {
            const bool isLost = std::find(c.lost.begin(), c.lost.end(), id) != c.lost.end();
            for (const Shared<QuillAIBase>& entry : group->WorkList)
                entry->Data->LogicClassName = isLost ? "" : "SingleLogic";
        }
        EXPECT_EQ(Play(c.choices), c.way);
        EXPECT_EQ(!LessonData::instance().HasSkippedQuestions, c.isWhole) << c.way;
    }
}

TEST_F(EvaluationTest, ALostQuestionGoesOnFromItsRightOption)
{
    const std::string node = NodeText(1, 0, R"("questions": [{"questionNum": 2, "jumpType": "2", "option": [
        {"optionNum": 1, "jumpWay": {"resultId": 1}}, {"optionNum": 2, "jumpWay": {"resultId": 2}}]}])");
    Load({ Replace(node, R"("Option2": "wrong")", R"("Option2": "right, too", "IsAnswer2": true)") });
    EvaluationMgr::instance().NowUseQuillAiContainer()->WorkList[1]->Data->LogicClassName.clear();
    EXPECT_EQ(Play("1"), "1a high!");
    EXPECT_EQ(Play("2"), "1a low!");
}

TEST_F(EvaluationTest, NobodyTriesALostGroupAgainAndAgain)
{
    Load({ NodeText(1, 0, R"("results": [{"jumpWay": {"multipathId": 2}}])"), NodeText(2, 1, R"("results": [
        {"maxVal": 99, "jumpWay": {"multipathId": 2}}, {"minVal": 100, "jumpWay": {"resultId": 2}}])") });
    const std::pair<const char*, const char*> cases[] { { "2222211", "1a 1b 1c 2b 2c 2b 2c high!" },
        { "22221", "1a 1b 1c 2c 2c high!" }, { "222", "1a 1b 1c high!" } };
    for (int lost = 0; lost < 3; ++lost) {
        EvaluationMgr::instance().TreeNodeList->TreeNodeDic[2]->WorkList[lost]->Data->LogicClassName.clear();
        EXPECT_EQ(Play(cases[lost].first), cases[lost].second);
    }
}

TEST_F(EvaluationTest, WhatRulesPassOverIsAskedWhenNothingElseIsThere)
{
    Load({ NodeText(1, 0, R"("questions": [{"questionNum": 1, "jumpType": "3", "jumpWay": {"questionNum": 3}},
        {"questionNum": 3, "jumpType": "3", "jumpWay": {"resultId": 2}}])") });
    for (const int lost : { 0, 2 })
        EvaluationMgr::instance().NowUseQuillAiContainer()->WorkList[lost]->Data->LogicClassName.clear();
    EXPECT_EQ(Play("1"), "1b high!");

    Load({ NodeText(1, 0, R"("questions": [{"questionNum": 1, "jumpType": "3", "jumpWay": {"multipathId": 2}}])"),
        R"({"id": 2})" });
    EvaluationMgr::instance().NowUseQuillAiContainer()->WorkList[0]->Data->LogicClassName.clear();
    EXPECT_EQ(Play("11"), "1b 1c !");
}

TEST_F(EvaluationTest, GroupsWithoutRulesFollowEachOther)
{
    Load({ R"({"id": 1, "questionDataResources": [{"questionType": 1, "templateType": 1, "panelType": 4,
            "data": [{"Question": "first", "Option1": "right", "Option2": "wrong"}]}]})",
        "null", R"({"id": 2, "questionDataResources": [{"questionType": 1, "templateType": 1, "panelType": 4,
            "data": [{"Question": "second", "Option1": "right", "Option2": "wrong"}]}]})" });
    EXPECT_TRUE(Logged("has no id and is left out"));
    EXPECT_EQ(Play("11"), "first second !");
}

TEST_F(EvaluationTest, WithoutGroupsAllQuestionsAreOne)
{
    ASSERT_FALSE(EvaluationMgr::instance().SetDataConfig(R"({"pathTree": null})"));
    Load({}, R"("evaluationResult": [{"resultName": "low", "maxVal": 99}, {"resultName": "high", "minVal": 100}],
        "questionDataResources": [
            {"questionType": 1, "templateType": 1, "panelType": 4, "data": [{"Question": "a", "Option1": "right"}]},
            {"questionType": 1, "templateType": 1, "panelType": 4, "data": [{"Question": "b", "Option1": "right"}]}])");
    EXPECT_EQ(Play("11"), "a b high!");
    EXPECT_EQ(Play("12"), "a b low!");
    EXPECT_EQ(EvaluationMgr::instance().QuestionsResults.size(), 2u);
}

TEST_F(EvaluationTest, ItEndsWhenNoQuestionCanBeShown)
{
    Load({ NodeText(1, 0, R"("results": [{"jumpWay": {"multipathId": 2}}])"),
        NodeText(2, 1, R"("results": [{"jumpWay": {"multipathId": 1}}])") });
    Logic().choice = 0;
    Play("");
    EXPECT_TRUE(Top().As<AlertDialog>());
    EXPECT_TRUE(Logged("leads nowhere"));
    EXPECT_TRUE(Logged("no question that can be played"));
    UIHelp::Close(Top());
    Load({ R"({"name": "lost"})" });
    Play("");
    EXPECT_TRUE(Top().As<AlertDialog>());
    while (Logged("")) { }
}

TEST_F(EvaluationTest, NoRuleHoldsThePupil)
{
    Load({ R"({"id": 1, "multipathConfig": {"results": [{"jumpWay": {"multipathId": 2}}]}})",
        NodeText(2, 1, R"("questions": [{"questionNum": 1, "jumpType": "3", "jumpWay": {"multipathId": 2}}])") });
    EXPECT_EQ(Play("1111111"), "2a 2a 2a 2a 2a 2b 2c !")
        << "the first node has no questions, the second leads to itself";
    EXPECT_TRUE(Logged("has a rule that leads nowhere"));
    Load({ NodeText(1, 0, R"("questions": [{"questionNum": 1, "jumpType": "3", "jumpWay": {"multipathId": 1}}])") });
    EXPECT_EQ(Play("1111111"), "1a 1a 1a 1a 1a 1b 1c !") << "the beginning is a visit, too";
    EXPECT_TRUE(Logged("has a rule that leads nowhere"));
}

TEST_F(EvaluationTest, RulesLeadThroughALongNode)
{
    std::vector<std::string> questions, rules;
    for (int i = 1; i <= 13; ++i) {
        questions.push_back(Format(R"({"questionId": 90{0}, "questionType": 1, "templateType": 1, "panelType": 4,
            "data": [{"Question": "{0}", "Option1": "right", "Option2": "wrong"}]})",
            i));
        rules.push_back(Format(R"({"questionNum": {0}, "jumpType": "3",
            "jumpWay": {"multipathId": 0, "questionNum": 0, "questionId": 90{1}}})",
            i, i + 2));
    }
    rules.resize(11);
    Load({ Format(R"({"id": 1, "questionDataResources": [{0}], "multipathConfig": {"questions": [{1}]}})",
        Join(questions, ","), Join(rules, ",")) });
    EXPECT_EQ(Play("1111111"), "1 3 5 7 9 11 13 !");
}

TEST_F(EvaluationTest, ARowShowsHowAQuestionWent)
{
    const Ptr<Node> row = Show(R"(<Node name="row">
        <QuestionResultItem TextQNum="number" RightImageBg="right" ErrorImageBg="wrong"/>
        <Node name="number"><Text/></Node><Node name="right"><Image/></Node><Node name="wrong"><Image/></Node></Node>)");
    for (const bool isRight : { true, false }) {
        row->Get<QuestionResultItem>()->InitItem({ nullptr, { .Results = { true, isRight } }, 2 });
        EXPECT_EQ(row->Find("number")->Get<Text>()->GetText(), "3");
        EXPECT_EQ(row->Find("right")->IsShown(), isRight);
        EXPECT_EQ(row->Find("wrong")->IsShown(), !isRight);
    }
}

// An evaluation leads in with a page, and tells at its end what was answered first, and what would have been right.
TEST_F(EvaluationTest, ItHasABeginningAndAnEnd)
{
    OpenStage();
    ASSERT_TRUE(EvaluationMgr::instance().SetDataConfig(R"({"evaluationType": 1, "langType": 1,
        "guidePageConfig": {"showText": "Let's see!", "playAudioUrl": "https://a.b/howMuchDoYouKnow.mp3"},
        "evaluationResult": [{"id": 1, "resultName": "Level 3", "resultText": "Well done!", "courseName": "Animals"}],
        "pathTree": [{"id": 1, "questionDataResources": [
            {"questionType": 1, "templateType": 1, "panelType": 4,
                "data": [{"Question": "Frog?", "Option1": "frog", "PicName1": "frog", "Option2": "bird", "PicName2": "bird"}]},
            {"questionType": 4, "templateType": 21, "panelType": 43,
                "data": [{"Question": "Match them.", "Option1": "a", "LineItemType1": "Text", "Option2": "frog, green",
                    "LineItemType2": "Text", "PicName3": "bird", "Option4": "a little bird", "LineItemType4": "Text"}]},
            {"questionType": 21, "templateType": 19, "panelType": 41,
                "data": [{"Question": "animals", "Option1": "frog", "Option2": "cat"}, {"Question": "toys", "Option1": "kite"}]},
            {"questionType": 22, "templateType": 20, "panelType": 42,
                "data": [{"Question": "Sort them.", "Option1": "egg", "Option2": "chick", "Option3": "hen"}]},
            {"questionType": 20, "templateType": 18, "panelType": 40,
                "data": [{"ShowMsg": "The frog sings in the pond.", "Question": "Who?", "Option1": "the frog", "Option2": "the cat"},
                    {"Question": "Where?", "Option1": "in the pond", "Option2": "at home"}]},
            {"questionType": 19, "templateType": 17, "panelType": 39,
                "data": [{"Question": "What flies?", "Option1": "a kite", "Option2": "an egg"}]}],
            "multipathConfig": {"questions": [{"questionNum": 6, "jumpType": "3", "jumpWay": {"resultId": 1}}]}}]})"));
    LogicMng::Install(Make<LogicMainMng>());
    LogicMng::Instance()->Init();
    UIBaseManager::Instance()->Init();
    SoundManager::Instance().Init();
    LogicMng::Instance()->StartLesson();
    PlayerTest::Play(1s);
    EXPECT_EQ(Playing(), std::vector<std::string> { "howMuchDoYouKnow" });
    Picture("evaluation-guide");
    Tap(*Pupil::WayOn());
    EXPECT_TRUE(Playing().empty());
    const auto playAll = [this](bool withMistakes) {
        const int count = LogicMng::Instance()->questionsMax();
        for (int i = 0; i < count; ++i) {
            SCOPED_TRACE(i);
            ASSERT_TRUE(PlayUntil([i] { return LogicMng::Instance()->NowIndex() == i && Pupil::Question(); }));
            if (withMistakes) {
                Answer(false);
                PlayerTest::Play(1s);
            }
            Answer(true);
        }
        ASSERT_TRUE(PlayUntil([] { return Pupil::LessonIsOver(); }));
        PlayerTest::Play(1s);
    };
    const auto counts = [] {
        return EvaResultUI::Instance->ShowRightMsg->GetText() + "/" + EvaResultUI::Instance->ShowErrorMsg->GetText();
    };
    const auto textOf = [](const Ptr<AnswerView>& answer) {
        std::string all;
        for (const Ptr<Text>& text : answer->GetNode().AllBelow<Text>())
            all += text->GetNode().IsVisible() ? text->GetText() + " " : "";
        return all;
    };
    playAll(true);
    EXPECT_EQ(counts(), "0/6");
    EXPECT_TRUE(EvaResultUI::Instance->GradingPanel->IsShown());
    Picture("evaluation-end");
    const char* const right[] { "", "a frog, green a little bird ", "animals frog cat toys kite ", "egg chick hen ",
        "the frog in the pond ", "a kite " };
    for (size_t i = 0; i < std::size(right); ++i) {
        SCOPED_TRACE(i);
        const Ptr<EvaResultUI> result = EvaResultUI::Instance;
        Tap(result->ResultItemList[i]->GetNode());
        EXPECT_EQ(textOf(result->Information->Right), right[i]);
        EXPECT_EQ(textOf(result->Information->Given) == right[i], i == 0) << "pictures have no words";
        EXPECT_EQ(result->Information->Given->GetNode().IsShown(), i < 5) << "there is no empty card";
        Picture(Format("evaluation-answer-{0}", i));
        Picture(Format("evaluation-answer-{0}-tablet", i), { 1440, 1080 });
    }
    EXPECT_EQ(EvaluationMgr::instance().QuestionsResults[0].QuestionInformation.SingleSelectOption->Option, "bird");

    // What went wrong is played again.
    Tap(EvaResultUI::Instance->FixQuestionBtn->GetNode());
    EXPECT_EQ(EvaluationMgr::instance().AnswerQuestionType, QuillbayConstant::EvaAnswerQuestionType::FixQuestion);
    playAll(false);
    EXPECT_EQ(counts(), "6/0");
    EXPECT_FALSE(EvaResultUI::Instance->FixQuestionBtn->GetNode().IsShown());
    Picture("evaluation-fixed");
    Tap(EvaResultUI::Instance->RestarQuestionBtn->GetNode());
    EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    EXPECT_TRUE(EvaluationMgr::instance().QuestionsResults.empty());
}

TEST_F(EvaluationTest, OtherLessonsAreNone)
{
    for (const char* text : { "", R"({"CourseName": "U1L1", "WorkList": []})", R"({"pathTree": []})" })
        EXPECT_FALSE(EvaluationMgr::instance().SetDataConfig(text));
    EXPECT_FALSE(EvaluationMgr::instance().NowUseQuillAiContainer());
    EXPECT_FALSE(EvaluationMgr::instance().NowJumpQuestionDataByQNum(1));
}

}
}

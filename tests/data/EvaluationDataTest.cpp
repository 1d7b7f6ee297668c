#include "data/EvaluationData.h"
#include "data/QuestionsResultData.h"
#include "launch/LessonData.h"

#include "Harness.h"

namespace QuillbayTemplate {
namespace {

struct EvaluationDataTest : PlayerTest { };

TEST_F(EvaluationDataTest, AnEvaluationIsATreeWithRules)
{
    const auto evaluation = ReadRecord<EvaluationRemoteData>(R"({"evaluationType":2,"evaluationId":7000000000,
        "guidePageConfig":{"showText":"hello"},"sceneInfo":[{"id":42,"sceneConfig":{"picUrl":"a/farm.png"}}],
        "evaluationResult":[{"id":3,"minVal":0,"maxVal":60,"resultName":"L1"}],
        "pathTree":[{"id":7000000001,"pid":0,"name":"start","questionModel":1,"levelNum":null,
            "questionDataResources":[{"questionId":5,"templateType":19,"panelType":41,"data":[{"Option1":"a"}]}],
            "multipathConfig":{"questions":[
                {"questionNum":1,"jumpType":"1"},
                {"questionNum":2,"jumpType":2,"option":[{"optionNum":1,"jumpWay":{"multipathId":7000000002}}]},
                {"questionNum":3,"jumpType":"3","jumpWay":{"resultId":3}},
                {"questionNum":4,"jumpType":"4","correctScore":10,"errorScore":1}, 5]}},
            {"id":7000000002,"multipathConfig":{"questionModel":2,
                "questions":[{"jumpType":"2","correctScore":20,"option":[{}]}],
                "results":[{"minVal":0,"maxVal":60,"JumpType":1,"jumpWay":{"resultId":3}}]}}]})");
    EXPECT_TRUE(Logged("pathTree[0].multipathConfig.questions[4]: an object was expected"));
    EXPECT_EQ(evaluation->evaluationId, 7000000000);
    EXPECT_EQ(evaluation->sceneInfo.at(0)->GetBgName(), "farm");
    EXPECT_EQ(evaluation->evaluationResult.at(0)->maxVal, 60);

    const QuesionTreeData& start = *evaluation->pathTree.at(0);
    EXPECT_EQ(start.id, 7000000001);
    EXPECT_EQ(start.levelNum, std::nullopt);
    EXPECT_EQ(start.questionDataResources.at(0)->GetClass().Name(), "ClassificationRemoteData");
    const auto& rules = start.multipathConfig->questions;
    ASSERT_EQ(rules.size(), 4u);
    EXPECT_TRUE(rules[0].As<JumpQuestionNext>());
    EXPECT_EQ(rules[1].As<JumpToOptionNext>()->option.at(0)->jumpWay->multipathId, 7000000002);
    EXPECT_EQ(rules[2].As<JumpResult>()->jumpWay->resultId, 3);
    EXPECT_EQ(rules[3].As<JumpScoreNum>()->correctScore, 10);

    const MultipathConfig& scored = *evaluation->pathTree.at(1)->multipathConfig;
    EXPECT_EQ(scored.questions.at(0).As<JumpScoreNum>()->correctScore, 20); // whatever the type says
    EXPECT_EQ(scored.results.at(0)->jumpWay->resultId, 3);
}

// ---- What the pupil answered

static std::string Print(const Shared<OptionData>& option) { return option ? option->Option : "-"; }
static std::string Print(const LineSelectShowResultData& line) { return line.LeftMsg + "=" + line.RightMsg; }
template<class T>
static std::string Print(const List<T>& list)
{
    std::vector<std::string> texts;
    for (const auto& item : list)
        texts.push_back(Print(item));
    return Join(texts, "+");
}
static std::string Print(const QuestionsAnswerInformationData::Groups& groups)
{
    std::string text;
    for (const auto& [title, members] : groups)
        text += title + ":" + Print(List<Shared<OptionData>>(members.begin(), members.end())) + " ";
    return text;
}

TEST_F(EvaluationDataTest, EachKindOfQuestionShowsItsAnswers)
{
    const auto question = [](const char* type, const char* templateType, auto record) {
        record->QType = type;
        record->TemplateType = templateType;
        return record;
    };
    const char* three = R"({"OptionDataList":[{"Option":"a"},{"Option":"b, c","IsAnswer":true},{"Option":"d"}]})";
    const char* reading = R"({"QuestionList":[{"OptionDataList":[{"Option":"a"},{"Option":"b"}]},
        {"OptionDataList":[{"Option":"c"}]}]})";
    const char* groups = R"({"Num":2,"OptionDataList":[{"Option":"cat","OptionTitle":"animals"},
        {"Option":"dog","OptionTitle":"animals"},{"Option":"tree","OptionTitle":"plants","GoalId":1}]})";
    const auto simple = [&] { return ReadRecord<DataSimple>(three); };
    struct Case {
        Shared<DataSimple> question;
        const char *submitted, *right, *selected, *correct;
    };
    const Case cases[] {
        { question("1", "1", simple()), "b， c", "", "b, c", "b, c" },
        { question("1", "1", ReadRecord<DataSimple>(R"({"OptionDataList":[{"Option":"yes， please"}]})")),
            "yes， please", "", "yes， please", "-" },
        { question("1", "1", ReadRecord<DataSimple>(R"({"OptionDataList":[{"Option":"b， c"},{"Option":"b, c"}]})")),
            "b, c", "", "b, c", "-" },
        { question("20", "23", simple()), "x", "", "-", "b, c" },
        { question("3", "1", simple()), "a", "", "-", "b, c" }, // of other kinds only the right answer is known
        { question("4", "8", simple()), "a - b， c,d - e", "a - d | b-c", "-a=b, c+d=e", "-a=d+=" },
        { question("22", "20", simple()), "d,a,x", "", "-d+a", "-a+b, c+d" },
        { question("22", "20", simple()), "d", "", "-", "-a+b, c+d" },
        { question("20", "18", ReadRecord<SimpleDataContainer>(reading)), "b,x,c", "a;c", "-b+-", "-a+c" },
        { question("21", "19", ReadRecord<DataClassification>(groups)), "animals * cat - x | plants * tree - dog | odd",
            "", "-animals:cat plants:tree+dog ", "-animals:cat+dog plants:tree " },
        { question("21", "19", ReadRecord<DataClassification>(groups)), "animals * cat", "", "-",
            "-animals:cat+dog plants:tree " },
        { question("21", "19", simple()), "animals * cat | b", "", "-", "-" },
    };
    LessonData::instance().BusinessLanguage = LessonData::Language::English;
    for (const Case& c : cases) {
        SCOPED_TRACE(&c - cases);
        const QuestionsAnswerInformationData shown(c.question, { .SubmitVal = c.submitted, .RightContent = c.right });
        EXPECT_EQ(Print(shown.SingleSelectOption) + Print(shown.ClassificationSelectOtion)
                + Print(shown.PicSortSelectOption) + Print(shown.LineSelectSelectOption)
                + Print(shown.ReadingSingleSelectOption),
            c.selected);
        EXPECT_EQ(Print(shown.SingleRightOption) + Print(shown.ClassificationRightOtion)
                + Print(shown.PicSortRightOption) + Print(shown.LineSelectRightOption)
                + Print(shown.ReadingSingleRightOption),
            c.correct);
    }
    LessonData::instance().BusinessLanguage = LessonData::Language::Chinese;
    EXPECT_TRUE(QuestionsAnswerInformationData(cases[0].question, { .SubmitVal = "b， c" }).SingleSelectOption);
}

TEST_F(EvaluationDataTest, OneWrongPartMakesAQuestionWrong)
{
    const auto isWrong = [](const AnsweredQuestionData& answer) {
        return QuestionsResultData(std::make_shared<DataBase>(), answer, 2).IsWrong();
    };
    EXPECT_TRUE(isWrong({ .Results = { true, false } }));
    EXPECT_FALSE(isWrong({}));
    EXPECT_FALSE(isWrong({ .Results = { false }, .ReadScore = 70 })); // reading aloud has a score instead
    EXPECT_TRUE(isWrong({ .Results = { true }, .ReadScore = 69.9f }));
}

}
}

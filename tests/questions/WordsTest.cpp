#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lesson/NextBtnNode.h"
#include "lesson/OptionCard.h"
#include "lesson/SingleLogic.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "lessons/Lesson.h"
#include "questions/words/CourseLogics.h"
#include "questions/words/LeadWordUI.h"
#include "questions/words/PowerPointUI.h"
#include "questions/words/ReadingLogic.h"
#include "questions/words/ReadingUI.h"
#include "questions/words/WordCardUI.h"
#include "questions/words/WordSwitchCardUI.h"

namespace QuillbayTemplate {
namespace {

class WordsTest : public LessonTest {
protected:
    static std::string Entry(const char* record, const char* logic, const char* screen, const std::string& fields)
    {
        return Format(R"({"Data": {"DataClassName": "{0}", "LogicClassName": "{1}", "PrefabName": "SimplePrefab/{2}",
            "QType": "1", "PanelType": "1", {3}}})",
            record, logic, screen, fields);
    }
    static std::string Reading(const std::string& fields)
    {
        return Entry("ReadingChoiceData", "ReadingLogic", "ReadingUI", fields);
    }
    static std::string Pairs(const std::string& fields)
    {
        return Entry("DataSingleSelect", "WordCardLogic", "WordCardUI", fields);
    }
    static std::string Cards(const std::string& fields)
    {
        return Entry("DataWordSwitchCard", "WordSwitchCardLogic", "WordSwitchCardUI", fields);
    }
    static std::string Words(const std::string& fields)
    {
        return Entry("DataSingleSelect", "LearnWordLogic", "LeadWordUI", fields);
    }
    static std::string Slides(const std::string& fields)
    {
        return Entry("DataSingleSelect", "PowerPointLogic", "PowerPointUI", fields);
    }
    // The question of this lesson that can be answered first.
    Ptr<QSimpleBaseUI> Ask(const std::vector<std::string>& entries)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", Join(entries, ",")));
        PlayUntil([] { return bool(Pupil::Question()); });
        Frames(2);
        return Pupil::Question();
    }
    // The option with these words, as a finger reaches it.
    void Choose(const std::string& words)
    {
        for (const Ptr<OptionCard>& option : Top()->GetNode().AllBelow<OptionCard>()) {
            if (option->OptionData->Option == words)
                return Tap(option->GetNode());
        }
        FAIL() << "there is no " << words;
    }
    bool IsOver() { return Pupil::LessonIsOver(); }
    std::string Heard() const { return Join(Playing(), "+"); }
};

TEST_F(WordsTest, AReadingIsOverWhenAllAnswersAreRight)
{
    Ask({ Reading(R"("ShowMsg": "text", "QuestionList": [
        {"Question": "?", "ConfigAnswer": "a1", "OptionDataList": [{"Option": "a1"}, {"Option": "a2"}]},
        {"Question": "?", "ConfigAnswer": "b,1", "OptionDataList": [{"Option": "b,1"}, {"Option": "b2"}]}])") });
    const Ptr<ReadingLogic> logic = LogicMng::Instance()->FindLogic("ReadingLogic").As<ReadingLogic>();
    const auto IsAsked = [] { return bool(Pupil::Question()); };
    Choose("b2");
    EXPECT_EQ(Heard(), "error");
    Choose("b,1");
    EXPECT_TRUE(IsAsked()) << "the first one has no answer";
    EXPECT_EQ(logic->CalculateStarNum(), 0);
    Choose("a2");
    Choose("b2");
    Choose("a1");
    EXPECT_TRUE(IsAsked()) << "the second one is wrong again";
    Choose("b,1");
    EXPECT_FALSE(IsAsked());
    Choose("a2"); // too late
    EXPECT_EQ(logic->SetCommitContent(), "b，1,a1") << "in the order in which they were tried";
    EXPECT_EQ(ToJson(logic->GetSimpleExtra()), R"({"cnt":"6","errCnt":"3"})");
    EXPECT_EQ(logic->GetQuestionResult(), (std::vector<bool> { true, true }));
    EXPECT_EQ(logic->GetFirstResults(), (std::vector<bool> { false, false }));
    EXPECT_EQ(logic->CalculateStarNum(), 1) << "1.5";
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }));
}

TEST_F(WordsTest, ATallQuestionLeavesTheOthersInView)
{
    std::string options;
    for (int i = 0; i < 9; ++i)
        options += Format(R"(, {"Option": "{0}"})", i);
    Ask({ Reading(R"("ShowMsg": "text", "QuestionList": [
        {"Question": "?", "ConfigAnswer": "yes", "OptionDataList": [{"Option": "yes"}, {"Option": "no"}]},
        {"Question": "?", "ConfigAnswer": "a", "OptionDataList": [{"Option": "a"})"
        + options + "]}]") });
    Choose("yes");
    EXPECT_EQ(LogicMng::Instance()->FindLogic("ReadingLogic")->GetQuestionResult().size(), 1u);
}

TEST_F(WordsTest, ATextCanBeHeardAgain)
{
    const Ptr<QSimpleBaseUI> screen = Ask({ Reading(R"("IntroduceSound": "readWord", "ShowMsg": "text",
        "QuestionList": [{"Question": "?", "ConfigAnswer": "a", "OptionDataList": [{"Option": "a"}]}])") });
    EXPECT_TRUE(PlayUntil([this] { return Heard().empty(); }));
    Tap(screen->SoundBtn->GetNode());
    EXPECT_EQ(Heard(), "readWord");
}

TEST_F(WordsTest, EachPairOfCardsHasItsOwnStars)
{
    Ask({ Pairs(R"("ConfigAnswer": "cat", "QuestionImage": "cat", "OptionDataList": [{"Option": "dog"},
        {"Option": "cat"}, {"Option": "cat"}, {"Option": "car"}, {"Option": "odd"}])") });
    const Ptr<SingleLogic> logic = LogicMng::Instance()->FindLogic("WordCardLogic").As<SingleLogic>();
    for (const int mistakes : { 1, 0 }) {
        if (mistakes) {
            Choose("dog");
            Choose("dog"); // while it is still heard that the first tap was wrong
            EXPECT_EQ(logic->GetClickNum(), 1);
        }
        Answer(true);
        EXPECT_EQ(logic->GetStarNum(), 3 - mistakes);
        EXPECT_EQ(ToJson(logic->GetSimpleExtra()), Format(R"({"errCnt":"{0}"})", mistakes));
    }
    const Ptr<AlphaGroup> card = Top().As<WordCardUI>()->WordCardMng;
    EXPECT_TRUE(PlayUntil([card] { return card->alpha == 1; })) << "at last the large card";
    Play(3.5s);
    EXPECT_FALSE(IsOver()) << "there is time to look at it";
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }, 2s));
}

TEST_F(WordsTest, TheArrowToTheLargeCardPassesBetweenTheRows)
{
    const std::string pair = R"({"Option": "cat"}, {"Option": "dog"})";
    Ask({ Pairs(Format(R"("ConfigAnswer": "cat", "QuestionImage": "cat", "OptionDataList": [{0}])",
        Join(std::vector<std::string>(6, pair), ","))) });
    const Ptr<WordCardUI> screen = Top().As<WordCardUI>();
    for (int i = 0; i < 6; ++i)
        Answer(true);
    ASSERT_TRUE(PlayUntil([screen] { return screen->RightArrow->alpha == 1; }));
    const Node& arrow = screen->RightArrow->GetNode();
    for (const Ptr<OptionCard>& card : screen->GetNode().AllBelow<OptionCard>()) {
        const float height = card->GetNode().Height() * card->GetNode().RootScale().y;
        EXPECT_GT(std::abs(card->GetNode().RootPosition().y - arrow.RootPosition().y), (height + arrow.Height()) / 2);
    }
}

TEST_F(WordsTest, EachPairOfCardsSaysItsOwnAnswer)
{
    const Ptr<QSimpleBaseUI> screen = Ask({ Pairs(R"("IntroduceMsg": "choose", "OptionDataList": [
        {"Option": "apple", "AudioName": "pingguo", "IsAnswer": true}, {"Option": "fish"},
        {"Option": "car"}, {"Option": "dog", "AudioName": "dog", "IsAnswer": true}])") });
    const Ptr<AlphaGroup> introduction = screen->ShowIntroduceText->GetNode().Parent()->Get<AlphaGroup>();
    for (const char* answer : { "pingguo", "dog" }) {
        EXPECT_TRUE(PlayUntil([&] { return Pupil::Question() && Heard() == answer; })) << "nobody has to ask for it";
        PlayUntil([this] { return Heard().empty(); });
        EXPECT_EQ(introduction->alpha, 1);
        Tap(screen->SoundBtn->GetNode());
        EXPECT_EQ(Heard(), answer);
        Answer(true);
    }
    PlayUntil([introduction] { return introduction->alpha == 0; });
    EXPECT_FALSE(PlayUntil([introduction] { return introduction && introduction->alpha > 0; }, 3s)) << "it only leaves";
}

TEST_F(WordsTest, WhichCardIsMeantCanBeReadWhereNothingIsHeard)
{
    for (const std::string sound : { "", "pingguo" }) {
        const Ptr<QSimpleBaseUI> screen = Ask({ Pairs(Format(R"("IntroduceMsg": "choose", "Question": "Find the apple.",
            "OptionDataList": [{"Option": "apple", "AudioName": "{0}", "IsAnswer": true}, {"Option": "fish"}])",
            sound)) });
        EXPECT_EQ(screen->ShowIntroduceText->GetText(), sound.empty() ? "Find the apple." : "choose");
    }
}

TEST_F(WordsTest, CardsAreTurnedAsOftenAsOneLikes)
{
    Ask({ Cards(R"("OptionDataList": [{"Option": "sun", "PicName": "sun"}, {"Option": "cat", "PicName": ""}])") });
    const Ptr<WordSwitchCardUI> screen = Top().As<WordSwitchCardUI>();
    const List<Ptr<SwitchItem>> cards = screen->GetNode().AllBelow<SwitchItem>();
    EXPECT_EQ(cards[0]->Instead->GetText(), "");
    EXPECT_EQ(cards[1]->Instead->GetText(), "cat");
    const auto Sides = [&] {
        std::string sides;
        for (const Ptr<SwitchItem>& card : cards)
            sides += Format("{0}{1} ", card->WordImg->Scale().x, card->CardIcon->Scale().x);
        return sides;
    };
    EXPECT_EQ(Sides(), "10 10 ");
    Choose("sun");
    Choose("sun"); // while it turns
    Play(0.7s);
    EXPECT_EQ(Sides(), "01 10 ");
    EXPECT_FALSE(screen->Next->GetNode().IsShown());
    Choose("sun");
    Choose("cat");
    Play(0.7s);
    EXPECT_EQ(Sides(), "10 01 ");
    Tap(screen->Next->NextBtn->GetNode());
    EXPECT_TRUE(IsOver());
}

TEST_F(WordsTest, WordsAreReadOneAfterTheOther)
{
    Ask({ Words(R"("IntroduceSound": "readWord", "QuestionSound": "whichDog", "OptionDataList": [
        {"Option": "dog", "AudioName": "dog"}, {"Option": "a silent dog"}, {"Option": "cat", "AudioName": "cat"}])") });
    std::string heard = Heard();
    EXPECT_TRUE(PlayUntil(
        [&] {
            if (const std::string now = Heard(); !now.empty() && !heard.ends_with(now))
                heard += " " + now;
            return IsOver();
        },
        40s));
    EXPECT_EQ(heard, "readWord whichDog dog cat gameOver");
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), 1);
}

TEST_F(WordsTest, WordsDoNotCoverEachOther)
{
    std::string words;
    for (int i = 0; i < 9; ++i)
        words += Format(R"({0}{"Option": "一心一意"})", i ? "," : "");
    Screen::SetSize({ 1440, 1080 });
    const Ptr<QSimpleBaseUI> screen
        = Ask({ Words(R"("QuestionSound": "whichDog", "OptionDataList": [)" + words + "]") });
    Play(1.4s); // all have come, and none has gone to its place
    std::vector<Rect> cards;
    for (const Ptr<LeadItemCtrl>& word : screen->GetNode().AllBelow<LeadItemCtrl>()) {
        const Rect card = word->Card->LocalRect();
        const Vec3 low = word->Card->FromLocal({ card.x, card.y }),
                   high = word->Card->FromLocal({ card.Right(), card.Top() });
        for (const Rect& other : cards)
            EXPECT_TRUE(low.x >= other.Right() || high.x <= other.x || low.y >= other.Top() || high.y <= other.y);
        cards.push_back({ low.x, low.y, high.x - low.x, high.y - low.y });
    }
    EXPECT_EQ(cards.size(), 9u);
}

TEST_F(WordsTest, SlidesWaitForTheirButton)
{
    const Ptr<QSimpleBaseUI> screen = Ask({ Slides(R"("ConfigAnswer": "car", "OptionDataList": [
        {"Option": "car", "PicName": "car"}, {"Option": "car, carcar", "PicName": "dog"}, {"Option": "none"}])") });
    const PowerPointUI& slides = *screen.As<PowerPointUI>();
    const auto Shown = [&] {
        return Format("{0}{1}{2}", slides.FirstLayer->alpha, slides.WordLayer->alpha, slides.SecondLayer->alpha);
    };
    EXPECT_EQ(slides.ShowWordText->GetText(), "<color=red>car</color>, <color=red>car</color><color=red>car</color>");
    EXPECT_EQ(slides.ShowSentenceText->GetText(), "none");
    EXPECT_EQ(slides.ShowCharText->GetText(), "car");
    EXPECT_EQ(Shown(), "100");
    for (const char* next : { "110", "011" }) {
        Tap(slides.Next->GetNode());
        Tap(slides.Next->GetNode()); // while it is coming
        Play(2.4s);
        EXPECT_EQ(Shown(), next);
    }
    Tap(slides.Next->GetNode());
    EXPECT_TRUE(IsOver());
}

TEST_F(WordsTest, LiveClassesHaveTheQuestionList)
{
    LessonData::instance().AppParams.courseType = CourseType::ClassIn;
    Start(
        R"({"WorkList": [{"Data": {"DataClassName": "QuillbayTemplate.DataClassIn", "PrefabName": "QuestionListUI", "QType": "19",
        "LogicClassName": "QuillbayTemplate.EvaQuestionListSingleLogic", "ConfigAnswer": "yes",
        "OptionDataList": [{"Option": "yes"}, {"Option": "no"}]}}]})");
    Answer(false);
    Play(1s);
    Answer(true);
    EXPECT_FALSE(Pupil::Question());
}

TEST_F(WordsTest, NoBadDataLeavesALessonStanding)
{
    const std::vector<std::string> broken {
        Reading(R"("ShowMsg": "no questions")"),
        Reading(R"("QuestionList": [{"Question": "?", "OptionDataList": [{"Option": "none is right"}]}])"),
        Entry("DataSimple", "ReadingLogic", "ReadingUI", R"("Question": "?")"),
        Pairs(R"("OptionDataList": [{"Option": "alone", "IsAnswer": true}])"),
        Pairs(R"("OptionDataList": [{"Option": "", "PicName": "cat"}, {"Option": "none is right"}])"),
        Cards(R"("Question": "no cards")"),
        Words(R"("Question": "no words")"),
    };
    // Questions that lack something, but show enough to be asked.
    const std::vector<std::string> poor {
        Pairs(R"("QuestionImage": "none", "OptionDataList": [{"PicName": "none", "IsAnswer": true}, {"Option": "b"}])"),
        Cards(R"("OptionDataList": [{"Option": "a", "PicName": "none"}])"),
        Words(R"("QuestionSound": "none", "OptionDataList": [{"Option": "a", "AudioName": "none"}, {}])"),
        Slides(R"("Question": "nothing")"),
    };
    std::vector<std::string> all = broken;
    all.insert(all.end(), poor.begin(), poor.end());
    Ask(all);
    for (size_t i = 0; i < poor.size(); ++i) {
        EXPECT_EQ(LogicMng::Instance()->NowIndex(), int(broken.size() + i));
        Answer(true);
        PlayUntil([this] { return IsOver() || Pupil::Question(); }, 20s);
    }
    EXPECT_TRUE(IsOver());
    for (size_t i = 0; i < broken.size(); ++i)
        EXPECT_TRUE(Logged("cannot open: "));
    EXPECT_TRUE(Logged("a question about a text is left out"));
    while (Logged("资源不是随包资源") || Logged("there is no sound none"))
        ;
}

// Whatever a lesson says, all of it can be read.
TEST_F(WordsTest, ThereIsRoomForEverything)
{
    std::string words, options, text;
    for (int i = 0; i < 3; ++i)
        words += "小明和小红在公园里唱歌，";
    for (int i = 0; i < 8; ++i) {
        text += words;
        options += Format(R"({0}{"Option": "{1}{2}", "IsAnswer": true})", i ? "," : "", i, words);
    }
    const auto Named = [&](const char* list) { return Format(R"("{0}": [{1}])", list, options); };
    const std::string question = Format(R"({"Question": "{0}", {1}})", words, Named("OptionDataList"));
    const std::vector<std::string> all {
        Reading(Format(R"("IntroduceMsg": "{0}", "ShowMsgTitle": "{0}", "ShowMsg": "{1}", "QuestionSound": "dog",
            "QuestionList": [{2}, {2}])",
            words, text, question)),
        Pairs(Named("OptionDataList")),
        Cards(Named("OptionDataList")),
        Words(Named("OptionDataList")),
        Slides(Format(R"("ConfigAnswer": "{0}", {1})", words, Named("OptionDataList"))),
    };
    framesPerSecond = 10;
    for (const Vec2 size : { Vec2(1920, 1080), Vec2(1440, 1080) }) {
        Screen::SetSize(size);
        for (size_t i = 0; i < all.size(); ++i) {
            SCOPED_TRACE(i);
            const Ptr<PowerPointUI> slides = Ask({ all[i] }).As<PowerPointUI>();
            if (slides)
                Tap(slides->Next->GetNode());
            Play(3s);
            Picture(Format("words-room-{0}-{1}", i, size.x));
            for (const Ptr<Text>& shown : Top()->GetNode().AllBelow<Text>()) {
                if (shown->GetText().empty())
                    continue;
                const float lines = float(shown->Lines().size());
                EXPECT_LE(lines * shown->Lines()[0].height, shown->GetNode().Height() + 2) << shown->GetNode().Path();
                EXPECT_LE(shown->Lines()[0].width, shown->GetNode().Width() + 2) << shown->GetNode().Path();
            }
        }
    }
}

// The lessons of our own course.
TEST_F(WordsTest, LessonsArePlayed)
{
    for (const int number : { 14, 15, 16, 17 }) {
        SCOPED_TRACE(number);
        OpenStage();
        const std::string lesson = *Resources::ReadText(Format("Configs/Lesson{0}Config.txt", number));
        const bool isEvaluation = EvaluationMgr::instance().SetDataConfig(lesson);
        LessonData::instance().AppParams.courseType = isEvaluation ? CourseType::Evaluation : CourseType::Homework;
        Start(lesson);
        while (PlayUntil([] { return bool(Pupil::Question()); }, 15s)) {
            const Task<> answer = pupil->Answer(true);
            EXPECT_TRUE(PlayUntil([&answer] { return answer.IsDone(); }, 60s));
        }
        EXPECT_TRUE(IsOver());
    }
    EXPECT_EQ(EvaluationMgr::instance().JumpResult->resultName, "L2");
}

}
}

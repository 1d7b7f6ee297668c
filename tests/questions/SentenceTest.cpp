#include "engine/scene/Scenes.h"
#include "engine/ui/DashedFrame.h"
#include "engine/ui/Pointer.h"
#include "foundation/UIName.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/matching/DragItem.h"
#include "questions/sentences/BlanksUI.h"
#include "questions/sentences/SortWordsUI.h"

namespace QuillbayTemplate {
namespace {

class WordsInSentencesTest : public LessonTest {
protected:
    // Each question is that of a record inside, with distractors behind it: "水[果] 果园|树".
    static std::string Record(const char* kind, const std::string& questions)
    {
        List<std::string> records;
        for (const std::string& question : Split(questions, "\n")) {
            const std::vector<std::string> parts = Split(question, "|");
            List<std::string> others;
            for (size_t i = 1; i < parts.size(); ++i)
                others.push_back(Format(R"({"Option":"{0}"})", parts[i]));
            records.push_back(Format(R"({"Question":"{0}","OptionDataList":[{1}]})", parts[0], Join(others, ",")));
        }
        return Format(R"({"Data":{"DataClassName":"SimpleDataContainer","LogicClassName":"{0}Logic","PanelType":"31",
            "PrefabName":"SimplePrefab/{0}UI","QType":"9","QuestionList":[{1}]}})",
            kind, Join(records, ","));
    }
    void Ask(const char* kind, const std::string& questions)
    {
        OpenStage();
        Start(Format(R"({"WorkList":[{0}]})", Record(kind, questions)));
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        Frames(2);
    }
    ConfirmLogic& Logic() { return *Top().As<QSimpleBaseUI>()->SimpleLogic.As<ConfirmLogic>(); }

    // Words, and numbers of blanks.
    void TapAll(const std::string& steps)
    {
        for (const std::string& step : SplitAtSpaces(steps)) {
            int blank = 0;
            if (ParseValue(step, blank))
                Tap(Blanks()[blank]->frame->GetNode());
            else
                Tap(Word(step));
            Play(0.5s);
        }
    }
    List<Ptr<Blank>> Blanks()
    {
        List<Ptr<Blank>> blanks = Top()->GetNode().AllBelow<Blank>();
        std::erase_if(blanks, [](const Ptr<Blank>& blank) { return !blank->frame->GetNode().IsShown(); });
        return blanks;
    }
    Node& Word(const std::string& text)
    {
        for (const Ptr<MatchCard>& card : Top()->GetNode().AllBelow<MatchCard>()) {
            if (card->OptionData->Option == text)
                return card->GetNode();
        }
        throw std::runtime_error("there is no word " + text);
    }
    bool CanHandIn() { return Top()->GetNode().Find("Next")->IsVisible(); }
};

TEST_F(WordsInSentencesTest, FilledBlanksAreReported)
{
    const struct {
        const char *kind, *questions, *steps, *marks, *given, *right, *options, *title;
        int clicks;
    } cases[] = {
        { "ChooseInsert", "小猫吃[鱼]，小狗吃[骨头]。|草\n鸟在[天上]飞。", "鱼 0 1 草 天上 2", "0;1,0;1", "鱼,草;天上",
            "鱼,骨头;天上", "鱼,骨头,草,天上", "小猫吃[鱼]，小狗吃[骨头]。,鸟在[天上]飞。", 3 },
        // A tap takes a word back, whatever is chosen. A sentence without a blank has its place in the report.
        { "ChooseInsert", "天亮了。\n[The] sun|A", "A 0 The 0 0", "1;;1", ";The", ";The", "The,A", "天亮了。,[The] sun",
            2 },
        // Here, the chosen one takes its place.
        { "WordGroup", "水[果] 果园|树\n白天 明[天]\n[大]人 工人", "树 0 大 1 果 0", "1;1;;1", "果;;大", "果;;大",
            "果;大;树", "水[果] 果园;白天 明[天];[大]人 工人", 3 },
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.steps);
        Ask(expected.kind, expected.questions);
        ConfirmLogic& logic = Logic();
        EXPECT_FALSE(CanHandIn());
        TapAll(expected.steps);
        EXPECT_FALSE(Contains(Join(Playing(), " "), "right")) << "nobody has judged it";
        ASSERT_TRUE(CanHandIn());
        Picture(Format("sentence-{0}", expected.steps));
        Tap(*Top()->GetNode().Find("Next"));
        EXPECT_EQ(logic.IsRightMsg, expected.marks);
        EXPECT_EQ(logic.GetDimensionVal(), expected.marks[0] == '1');
        EXPECT_EQ(logic.RightMsg, expected.given);
        EXPECT_EQ(logic.RightOptionContent, expected.right);
        EXPECT_EQ(logic.OptionMsg, expected.options);
        EXPECT_EQ(logic.QTitleMsg, expected.title);
        EXPECT_EQ(logic.ClickNum, expected.clicks);
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    }
}

TEST_F(WordsInSentencesTest, QuickTapsTakeNoWordBackHoweverManyTheyAre)
{
    for (const char* kind : { "ChooseInsert", "WordGroup" }) {
        SCOPED_TRACE(kind);
        Ask(kind, "水[果] 果园|树");
        Tap(Word("果"));
        const Node& blank = Blanks()[0]->frame->GetNode();
        for (int taps = 0; taps < 5; ++taps) {
            Tap(blank);
            Play(0.15s);
        }
        Play(0.5s);
        EXPECT_TRUE(CanHandIn());
        Tap(blank);
        EXPECT_FALSE(CanHandIn());
    }
}

// Above and below; "_" is a blank, "." no cell.
TEST_F(WordsInSentencesTest, WordsCrossAtWhatTheyShare)
{
    for (const auto& [question, cells] : std::map<const char*, const char*> { { "[火]车 火[山]", "_车_." },
             { "[白]天 明[天]", "._明天" }, { "水[果] 果园", "水_.园" }, { " 果[园]　水果 ", "水果._" } }) {
        Ask("WordGroup", question);
        std::string shown;
        for (const Ptr<Blank>& cell : Top()->GetNode().AllBelow<Blank>()) {
            const std::string character = cell->GetNode().Find("Character")->Get<Text>()->GetText();
            shown += cell->frame->GetNode().IsShown() ? "_" : character.empty() ? "." : character;
        }
        EXPECT_EQ(shown, cells) << question;
    }
    Ask("WordGroup", "水[果] 果园\n[香]蕉 牛奶");
    EXPECT_TRUE(Logged("are no two words that cross"));
    EXPECT_NO_THROW(Word("香")) << "it is still to choose from";
}

TEST_F(WordsInSentencesTest, WordsAreTappedAndDraggedIntoASentence)
{
    Ask("SortWords", "今天[我][去][大][学校]。");
    const Ptr<SortWordsUI> screen = Top().As<SortWordsUI>();
    const auto Sentence = [&] {
        std::string words;
        for (const Ptr<DragItem>& item : screen->Answer())
            words += item->OptionData->Option + " ";
        return words;
    };
    TapAll("学校 我 大 去");
    EXPECT_EQ(Sentence(), "学校 我 大 去 ");
    const Vec2 place = PixelOf(Word("大"));
    for (int taps = 0; taps < 2; ++taps) { // the second one finds the next word there
        Drag(place, place);
        Play(0.15s);
    }
    EXPECT_FALSE(CanHandIn());
    EXPECT_EQ(Sentence(), "学校 我 去 ");
    Drag(Word("学校"), PixelOf(Word("去")) - PixelOf(Word("学校")) + Vec2 { 20, 0 });
    Play(0.5s);
    EXPECT_EQ(Sentence(), "我 去 学校 ");
    Drag(Word("学校"), Vec2 { -2000, 0 }); // not before what is given
    Play(0.5s);
    EXPECT_EQ(Sentence(), "我 去 学校 ") << "outside is the end";
    Drag(Word("大"), Vec2 { 30, 0 });
    Play(0.5s);
    EXPECT_EQ(Sentence(), "我 去 学校 大 ") << "a finger that slips has tapped";
    Drag(Word("大"), Vec2 { 20, 0 });
    Play(0.5s);
    EXPECT_EQ(Sentence(), "我 去 学校 ") << "also when it takes a word back";
    TapAll("大");

    // The app goes to the background in the middle of a drag.
    const Vec2 from = PixelOf(Word("大"));
    Pointer::Press(from);
    Frames();
    Pointer::Move(PixelOf(Word("学校")) - Vec2 { 20, 0 });
    Frames(20);
    Picture("sentence-dragged");
    const Ptr<Node> next = Top()->GetNode().Find("Next");
    Pointer::Press(PixelOf(*next), 1); // by the other hand
    Pointer::Release(PixelOf(*next), 1, true);
    Frames();
    EXPECT_TRUE(screen->IsCanCtrl) << "a word is still in the hand";
    Scenes::GoToBackground();
    Scenes::ComeToForeground();
    EXPECT_TRUE(Logged("主动结束拖拽"));
    Pointer::LetGo();
    Play(0.5s);
    EXPECT_EQ(Sentence(), "我 去 大 学校 ");
    EXPECT_FALSE(screen->DragingItem);
    ConfirmLogic& logic = Logic();
    Tap(*next);
    EXPECT_EQ(logic.IsRightMsg, "1;1,1,1,1");
    EXPECT_EQ(logic.RightMsg, "我,去,大,学校");
    EXPECT_EQ(logic.ClickNum, 6);
}

TEST_F(WordsInSentencesTest, AWordThatIsTappedInFlightCanStillBeDragged)
{
    Ask("SortWords", "今天[我][去][大][学校]。");
    const Ptr<SortWordsUI> screen = Top().As<SortWordsUI>();
    TapAll("学校 我 大 去");
    Drag(Word("学校"), PixelOf(Word("去")) - PixelOf(Word("学校")) + Vec2 { 20, 0 });
    Tap(Word("学校")); // on its way to its new place
    Play(0.5s);
    EXPECT_EQ(screen->Answer().size(), 3u);
    TapAll("学校");
    Drag(Word("学校"), PixelOf(Word("我")) - PixelOf(Word("学校")) - Vec2 { 20, 0 });
    Play(0.5s);
    EXPECT_EQ(screen->Answer()[0]->OptionData->Option, "学校");
}

// What cannot be played is left out, and the lesson goes on.
TEST_F(WordsInSentencesTest, BadRecordsArePassedOver)
{
    List<std::string> records { Record("SortWords", "[a][b]\n[c]"), Record("SortWords", "no words"),
        Record("ChooseInsert", "no blanks"), Record("WordGroup", "苹果\n香蕉 牛奶\n水果汁 果园"),
        Record("ChooseInsert", "[好") };
    records.push_back(Record("SortWords", "[好]吗？"));
    Start(Format(R"({"WorkList":[{0}]})", Join(records, ",")));
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    EXPECT_EQ(LogicMng::Instance()->NowIndex(), 5);
    for (const char* problem :
        { "题目数量不对", "nothing to drag", "no blanks", "\"苹果\" are no two words", "\"香蕉 牛奶\"",
            "\"水果汁 果园\"", "no blanks", "no blanks, in \"", "\"吗？\" stands outside the brackets" })
        EXPECT_TRUE(Logged(problem)) << problem;
    Answer(true);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
}

}
}

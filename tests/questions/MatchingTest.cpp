#include "engine/core/Json.h"
#include "engine/core/Pattern.h"
#include "engine/core/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/matching/DragItem.h"
#include "questions/matching/DragSortUI.h"
#include "questions/matching/DragUI.h"
#include "questions/matching/LineCard.h"
#include "questions/matching/LinesSelectUI.h"
#include "questions/matching/PairData.h"
#include "questions/matching/PairLogic.h"
#include "questions/matching/VerticalLineUI.h"

namespace QuillbayTemplate {
namespace {

class MatchingTest : public LessonTest {
protected:
    void StartLesson(int number) { Start(Resources::ReadText(Format("Configs/Lesson{0}Config.txt", number)).value()); }
    void Ask(const char* screen, const char* data, const char* logic, std::string_view more)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{"Data": {"PrefabName": "{0}", "DataClassName": "{1}", "LogicClassName": "{2}",
            "IntroduceMsg": "连一连", "QType": "4", "PanelType": "1", {3}}}]})",
            screen, data, logic, more));
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        Frames(2);
    }
    // Options like "1a 1b 2a 2b": the number is the pair.
    void AskPairs(const std::string& options, const char* kind = "ComplexLineSelect")
    {
        List<std::string> records;
        for (const std::string& option : SplitAtSpaces(options))
            records.push_back(
                Format(R"({"Option": "{0}", "GoalId": {1}, "Type": "Text"})", option, option.substr(0, 1)));
        Ask(kind == std::string("SelectPicToInsert") ? "SelectPicToInsertUI" : "ComplexLineSelectUI",
            Format("Data{0}", kind).c_str(), Format("{0}Logic", kind).c_str(),
            Format(R"("OptionDataList": [{0}])", Join(records, ", ")));
    }
    PairLogic& Pairs() { return Pupil::Question().As<LinesSelectUI>()->Logic(); }
    Ptr<DragUI> Board() { return Top().As<DragUI>(); }

    // Each is on the screen, and none lies on another.
    void CheckCards()
    {
        std::vector<Rect> cards;
        for (const Ptr<OptionCard>& card : Top()->GetNode().AllBelow<OptionCard>()) {
            const Vec2 size = card->GetNode().Size() * card->GetNode().RootScale().XY();
            const Vec2 corner = card->GetNode().RootPosition().XY() - size / 2;
            cards.push_back({ corner.x, corner.y, size.x, size.y });
        }
        const Vec2 edge = Screen::CanvasSize() / 2 - Vec2 { 47, 19 };
        for (size_t i = 0; i < cards.size(); ++i) {
            EXPECT_TRUE(cards[i].x >= -edge.x && cards[i].Right() <= edge.x && cards[i].y >= -edge.y
                && cards[i].Top() <= edge.y - 100);
            for (size_t j = 0; j < i; ++j)
                EXPECT_TRUE(cards[i].x >= cards[j].Right() || cards[j].x >= cards[i].Right()
                    || cards[i].y >= cards[j].Top() || cards[j].y >= cards[i].Top());
        }
    }

    Shared<OptionData> Option(const std::string& text)
    {
        for (const Shared<OptionData>& option : Pairs().CurrentData->GetOptionList()) {
            if (option->Option == text)
                return option;
        }
        return nullptr;
    }
};

// The sample lessons, with a mistake in each question.
TEST_F(MatchingTest, TheLessonsArePlayed)
{
    for (const int lesson : { 21, 22, 23, 24, 25, 26 }) {
        StartLesson(lesson);
        const int questions = LogicMng::Instance()->questionsMax();
        for (int i = 0; i < questions; ++i) {
            SCOPED_TRACE(Format("lesson {0}, question {1}", lesson, i + 1));
            ASSERT_TRUE(PlayUntil([i] { return LogicMng::Instance()->NowIndex() == i && Pupil::Question(); }));
            Frames(2);
            Picture(Format("matching-{0}-{1}", lesson, i + 1));
            Answer(false);
            Play(1s);
            Answer(true);
        }
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
        OpenStage();
    }
}

// ---- Pairs

TEST_F(MatchingTest, NobodyIsToldWhatIsDoneAlready)
{
    const auto isTold = [this] { return std::ranges::count(Playing(), "joinWords") > 0; };
    StartLesson(21);
    ASSERT_TRUE(PlayUntil(isTold, 5s));
    Answer(true);
    EXPECT_FALSE(isTold()) << "it would go on over the praise";
}

TEST_F(MatchingTest, WrongAttemptsCountForThePairThatWasChosenFirst)
{
    // Each attempt is "first second". Then the stars, and what the servers are told.
    const struct {
        const char *options, *attempts;
        int stars;
        const char* extra;
    } cases[] = {
        { "1a 1b 2a 2b", "1a1b 2a2b", 3, R"({"cnt":"0","errCnt":"0"})" },
        { "1a 1b 2a 2b", "1a2b", 3, R"({"cnt":"2","errCnt":"1"})" }, // 2.5 on average
        { "1a 1b 2a 2b", "1a2b 2a1b 2a1b", 2, R"({"cnt":"6","errCnt":"3"})" },
        { "1a 1b 2a 2b 3a 3b", "2b1a 2a1b 3a1b", 2, R"({"cnt":"7","errCnt":"3"})" },
        { "1a 1b", "", 3, R"({"cnt":"0","errCnt":"0"})" },
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.attempts);
        AskPairs(expected.options);
        for (const std::string& attempt : SplitAtSpaces(expected.attempts)) {
            const bool isRight = attempt[0] == attempt[2];
            EXPECT_EQ(Pairs().CheckLinesResult(Option(attempt.substr(0, 2)), Option(attempt.substr(2))), isRight);
        }
        EXPECT_EQ(Pairs().CalculateStarNum(), expected.stars);
        EXPECT_EQ(ToJson(Pairs().GetSimpleExtra()), expected.extra);
    }
}

TEST_F(MatchingTest, EachPairIsReportedAndThenTheWhole)
{
    TestServer server;
    ReportTo(server);
    AskPairs("1a 1b 2a 2b");
    Pairs().CheckLinesResult(Option("1a"), Option("2b"));
    Answer(true);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    Play(1s);
    std::vector<std::string> told;
    static const Pattern facts(R"-("(clickNum|starNum|rightContent|submitVal|correctAnswer)":("[^"]*"|[^,}]+))-");
    for (const TestServer::Request& request : server.Requests()) {
        std::string line = request.target.substr(request.target.rfind('/') + 1);
        for (const Pattern::Match& fact : facts.FindAll(request.body))
            line += " " + fact.groups[1] + "=" + fact.groups[2];
        if (line.find('=') != line.npos)
            told.push_back(line);
    }
    std::sort(told.begin(), told.end());
    EXPECT_EQ(Join(told, "\n"), R"(metadata submitVal=""
metadata submitVal=""
metadata submitVal="" correctAnswer="1a - 1b | 2a - 2b"
question rightContent="1a-1b" clickNum=2 starNum=2
question rightContent="2a-2b" clickNum=1 starNum=3)");
}

// What has no partner is left out, so that the question can be ended.
TEST_F(MatchingTest, WhatHasNoPartnerIsLeftOut)
{
    AskPairs("1a 2a 2b 3a 3b 3c 4a 4b");
    EXPECT_TRUE(Logged("pair 1 of"));
    EXPECT_TRUE(Logged("pair 3 of"));
    EXPECT_EQ(Top().As<LinesSelectUI>()->left.size(), 2u);
    Answer(true);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));

    Start(R"({"WorkList": [{"Data": {"PrefabName": "ComplexLineSelectUI", "DataClassName": "DataComplexLineSelect",
        "LogicClassName": "ComplexLineSelectLogic", "OptionDataList": [{"Option": "a", "GoalId": 1}]}}]})");
    Play(1s);
    EXPECT_TRUE(Logged("pair 1 of"));
    EXPECT_TRUE(Logged("none of its options has a partner"));
}

TEST_F(MatchingTest, ATapOnTheSameSideChoosesAnother)
{
    AskPairs("1a 1b 2a 2b 3a 3b");
    const Ptr<LinesSelectUI> lines = Top().As<LinesSelectUI>();
    const auto Dots = [&] {
        std::string dots;
        for (const auto* column : { &lines->left, &lines->right }) {
            for (const Ptr<LineCard>& card : *column) {
                const Ptr<Sprite> dot = card->Point->GetNode().IsVisible() ? card->Point->GetSprite() : nullptr;
                dots += !dot ? '.' : dot == lines->chosenDot ? 'C' : dot == lines->joinedDot ? 'J' : 'o';
            }
            dots += ' ';
        }
        return dots;
    };
    EXPECT_EQ(Dots(), "... ... ");
    Tap(lines->left[0]->GetNode());
    EXPECT_EQ(Dots(), "C.. ooo ");
    Tap(lines->left[2]->GetNode());
    EXPECT_EQ(Dots(), "..C ooo ");
    Picture("matching-chosen");
    EXPECT_EQ(ToJson(lines->Logic().GetSimpleExtra()), R"({"cnt":"0","errCnt":"0"})");
    Tap(lines->left[2]->GetNode());
    EXPECT_EQ(Dots(), "..C ooo ");
    for (const Ptr<LineCard>& card : lines->right) {
        if (lines->Logic().BelongTogether(card->OptionData, lines->left[2]->OptionData))
            Tap(card->GetNode());
    }
    EXPECT_EQ(Dots().substr(0, 4), "..J ");
}

// ---- The server's form

TEST_F(MatchingTest, SlotsBecomePairs)
{
    const auto read = [](int templateType, int questionType, int panelType) {
        const auto question = QuestionRemoteBaseData::GetDataRemote(
            *ParseJson(Format(R"({"questionId": 5, "questionType": {0}, "templateType": {1}, "panelType": {2}, "data": [
                {"Option1": "月", "LineItemType1": "Text", "Option2": "yuè", "LineItemType2": "2", "PicName5": "sun|moon",
                 "Option6": "太阳", "LineItemType6": "1", "Option7": "a", "LineItemType7": "1", "Option8": "b",
                 "LineItemType8": "1"}]})",
                questionType, templateType, panelType)),
            {});
        const WorkEntries entries = question->GetRealData(1);
        std::string all = entries[0]->Data->GetClass().fullName + ":";
        for (const auto& option : entries[0]->Data.As<DataComplexLineSelect>()->OptionDataList)
            all += Format(" {0}{1}", option->GoalId, ToText(option->Type));
        return all + " " + Join(entries[0]->Data->GetAllFile(), ",");
    };
    EXPECT_EQ(read(21, 4, 43), "QuillbayTemplate.DataComplexLineSelect: 1Text 1PinYin 3Pic 3Text sun,moon");
    EXPECT_EQ(
        read(22, 4, 44), "QuillbayTemplate.DataSentenceLineSelect: 1Text 1PinYin 3Pic 3Text 4Text 4Text sun,moon");
    EXPECT_EQ(
        read(24, 20, 47), "QuillbayTemplate.DataSelectPicToInsert: 1Text 1PinYin 3Pic 3Text 4Text 4Text sun,moon");
}

// ---- Answers that are handed in

TEST_F(MatchingTest, LinesThatAreNotJudgedCanBeDrawnAnew)
{
    Ask("SimplePrefab/VerticalLineUI", "SimpleDataContainer", "VerticalLineLogic",
        R"("QuestionList": [{"Question": "一[A]"}, {"Question": "二[B]"}, {"Question": "没有"}])");
    EXPECT_TRUE(Logged("has no second half"));
    const Ptr<ConfirmLogic> logic = LogicMng::Instance()->FindLogic("VerticalLineLogic").As<ConfirmLogic>();
    const Ptr<Node> next = Top()->GetNode().Find("Next");
    Answer(false); // one line crosswise
    EXPECT_FALSE(Contains(Join(Playing(), " "), "right")) << "nobody has judged it";
    EXPECT_FALSE(next->IsVisible());
    const Ptr<VerticalLineUI> lines = Top().As<VerticalLineUI>();
    const auto TapTwice = [this](const Ptr<LineCard>& card) { // as clumsy fingers do
        for (int taps = 0; taps < 2; ++taps) {
            Tap(card->GetNode());
            Play(0.1s);
        }
    };
    for (const Ptr<LineCard>& card : lines->left) {
        TapTwice(card);
        TapTwice(lines->right[lines->right[0]->OptionData->Id != card->OptionData->Id]);
    }
    Picture("matching-next");
    Tap(*next);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    EXPECT_EQ(logic->ClickNum, 3);
    EXPECT_EQ(logic->IsRightMsg, "1;1;1");
    EXPECT_EQ(logic->RightMsg, logic->RightOptionContent);
    EXPECT_EQ(logic->OptionMsg, Replace(logic->RightMsg, ";", ","));
}

// ---- Dragging

TEST_F(MatchingTest, ACardThatIsDroppedElsewhereFindsItsWayHome)
{
    StartLesson(22);
    PlayUntil([] { return bool(Pupil::Question()); });
    const Ptr<Node> hand = Top()->GetNode().Find("Guide/Hand");
    EXPECT_TRUE(PlayUntil([&] { return hand->IsVisible(); })) << "nobody has begun";
    Play(0.5s);
    Picture("matching-hand");
    const Ptr<DragItem> item = Board()->ItemList[0], other = Board()->ItemList[1];
    const Vec2 from = PixelOf(item->GetNode());
    const auto MoveTo = [&](Vec2 place, int finger = 0) {
        Pointer::Move(place, finger);
        Frames();
    };
    Pointer::Press(from + Vec2 { 20, 10 });
    MoveTo(from + Vec2 { 60, 10 });
    EXPECT_FALSE(hand->IsVisible());
    Play(0.2s);
    EXPECT_NEAR((PixelOf(item->GetNode()) - from).x, 40, 1) << "it follows the finger";
    MoveTo({ 900, 700 });
    Play(0.2s);
    Picture("matching-dragged");
    // A second finger takes nothing.
    Pointer::Press(PixelOf(other->GetNode()), 1);
    MoveTo({ 500, 500 }, 1);
    EXPECT_EQ(other->GetNode().Parent(), other->home);
    Pointer::Release({ 500, 500 }, 1);
    Pointer::Release({ 900, 1070 });
    Frames();
    // While it shakes, it can't be taken again.
    Drag(item->GetNode(), *item->goal);
    EXPECT_FALSE(item->isPlaced);
    Play(1s);
    EXPECT_EQ(item->GetNode().Parent(), item->home);
    EXPECT_EQ(item->GetNode().LocalPosition(), Vec3());
    EXPECT_FALSE(Board()->DragingItem);
    EXPECT_EQ(ToJson(Board()->SimpleLogic.As<SimpleBaseLogic>()->GetSimpleExtra()), R"({"cnt":"1","errCnt":"1"})");
    Answer(true);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::StarPanel); }));
}

TEST_F(MatchingTest, AHandShowsWhoHoldsTheTabletHowToDrag)
{
    StartLesson(22);
    Pointer::Press({ 5, 5 }); // the thumb
    const auto isShown = [this] { return Board() && Board()->HandGuideMgr->HandImage->GetNode().IsShown(); };
    EXPECT_TRUE(PlayUntil(isShown));
    Play(0.5s);
    EXPECT_TRUE(isShown());
}

TEST_F(MatchingTest, ACardThatNobodyDropsGoesHome)
{
    StartLesson(22);
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<DragItem> item = Board()->ItemList[0];
    for (const bool isHidden : { true, false }) {
        Pointer::Press(PixelOf(item->GetNode()));
        Pointer::Move({ 900, 700 });
        Frames();
        EXPECT_EQ(Board()->DragingItem, item);
        if (isHidden) {
            Board()->GetNode().SetShown(false);
            Frames();
            Pointer::Release({ 900, 700 });
            Frames();
            Board()->GetNode().SetShown(true);
        } else {
            Pointer::LetGo(); // a call comes in
        }
        Play(1s);
        EXPECT_EQ(item->GetNode().Parent(), item->home);
    }
    EXPECT_EQ(Board()->SimpleLogic.As<SimpleBaseLogic>()->GetClickNum(), 0);
    Answer(true);
}

// All in one slow frame, on a board that was begun while the one before was still leaving.
TEST_F(MatchingTest, TwoFingersDragOneCard)
{
    StartLesson(26);
    for (int question = 0; question < 2; ++question) {
        const auto isNext = [&] { return LogicMng::Instance()->NowIndex() == question && Top().As<DragSortUI>(); };
        ASSERT_TRUE(PlayUntil(isNext));
        Top().As<DragSortUI>()->OnStartBtn();
        Play(2s);
        const Ptr<DragItem> item = Board()->ItemList[0];
        const Vec2 from = PixelOf(item->GetNode());
        for (const int finger : { 0, 1 })
            Pointer::Press(from + Vec2(0, 10) * float(finger), finger, 0, true);
        for (const int finger : { 0, 1 })
            Pointer::Move(from + Vec2(60, 10), finger);
        for (const int finger : { 0, 1 })
            Pointer::Release(from + Vec2(60, 10), finger, true);
        Play(2s);
        Drag(item->GetNode(), *item->goal);
        ASSERT_TRUE(item->isPlaced);
        Answer(true);
    }
}

TEST_F(MatchingTest, DropsAreCountedAndGroupsReported)
{
    const auto Drop = [this](bool rightly) {
        Answer(rightly);
        Play(1s);
    };
    Ask("ClassificationUI", "DataClassification", "ClassificationLogic", R"("OptionDataList": [
        {"Option": "马,牛", "PicName": "horse", "OptionTitle": "动物", "GoalId": 1},
        {"Option": "船", "OptionTitle": "车船", "GoalId": 0}, {"Option": "鱼,虾", "PicName": "fish", "OptionTitle": "动物", "GoalId": 1}])");
    const Ptr<SimpleBaseLogic> groups = Board()->SimpleLogic;
    EXPECT_EQ(groups->CalculateStarNum(), 3);
    EXPECT_EQ(groups->SetCommitContent(), "动物 * 马,牛 - 鱼，虾 | 车船 * 船");
    EXPECT_EQ(groups->GetReportPicPath(), "horse|fish");
    Answer(false);
    EXPECT_EQ(std::ranges::count(Playing(), "error"), 1) << "the question brings no sound of its own";
    Play(1s);
    EXPECT_EQ(groups->CalculateStarNum(), 2);
    Drop(false);
    EXPECT_EQ(groups->CalculateStarNum(), 1);

    Ask("PicSortUI", "DataSimple", "PicSortLogic", R"("OptionDataList": [{"Option": "蛋", "PicName": "egg"},
        {"Option": "小,鸡", "PicName": "chick"}])");
    const Ptr<SimpleBaseLogic> sorted = Board()->SimpleLogic;
    EXPECT_EQ(sorted->CalculateStarNum(), 0);
    EXPECT_EQ(sorted->SetCommitContent(), "蛋,小，鸡");
    EXPECT_EQ(sorted->GetReportPicPath(), "egg,chick");
    for (const int stars : { 2, 2, 1 }) {
        Drop(false);
        EXPECT_EQ(sorted->CalculateStarNum(), stars);
    }
    // Beside all places, nothing is counted.
    Drag(Board()->ItemList[0]->GetNode(), Vec2 { 0, -40 });
    EXPECT_EQ(sorted->GetClickNum(), 3);
}

TEST_F(MatchingTest, WhoLeavesDuringTheStarsHasAnswered)
{
    TestServer server;
    ReportTo(server);
    Ask("ClassificationUI", "DataClassification", "ClassificationLogic", R"("OptionDataList": [
        {"Option": "马", "OptionTitle": "动物", "GoalId": 1}, {"Option": "船", "OptionTitle": "车船", "GoalId": 0}])");
    Answer(true);
    Play(0.2s);
    EXPECT_EQ(std::ranges::count_if(server.Requests(),
                  [](const TestServer::Request& request) { return request.target.ends_with("/student/question"); }),
        1);
}

// Three fingers press, pull and let go anywhere: the lesson always goes on.
TEST_F(MatchingTest, WildFingers)
{
    framesPerSecond = 30;
    for (const int lesson : { 21, 22, 23, 24, 25, 26 }) {
        StartLesson(lesson);
        std::map<int, bool> down;
        const auto Anywhere = [] { return Vec2 { float(RandomNumber(0, 1919)), float(RandomNumber(0, 1079)) }; };
        for (int i = 0; i < 3000 && !IsOpen(UIName::GameOverUI); ++i) {
            const int finger = RandomNumber(0, 2);
            if (!std::exchange(down[finger], !down[finger]))
                Pointer::Press(Anywhere(), finger);
            else
                Pointer::Release(Anywhere(), finger, true);
            Pointer::Move(Anywhere(), RandomNumber(0, 2));
            Frames();
        }
        for (const auto& [finger, isDown] : down) {
            if (isDown)
                Pointer::Release({}, finger, true);
        }
        while (!IsOpen(UIName::GameOverUI)) {
            ASSERT_TRUE(PlayUntil([this] { return Pupil::Question() || IsOpen(UIName::GameOverUI); }))
                << "lesson " << lesson << ", question " << LogicMng::Instance()->NowIndex() + 1;
            if (Pupil::Question())
                Answer(true);
            Play(1s);
        }
        OpenStage();
    }
}

// ---- Looks

TEST_F(MatchingTest, OneLargeWordMakesTheOthersNoSmaller)
{
    AskPairs("1a 1b 2<size=300>a</size> 2b");
    for (const Ptr<LineCard>& card : Top().As<LinesSelectUI>()->left) {
        if (card->OptionData->Option == "1a")
            EXPECT_GE(card->ShowText->DrawnSize(), 40);
    }
}

TEST_F(MatchingTest, ThereIsRoomForEverything)
{
    const std::string longText = "小明和小红在公园里一边唱歌一边跳舞，大家都很高兴。";
    for (const int count : { 2, 8 }) {
        List<std::string> pairs, pictures, groups, blanks, crossings;
        std::string words;
        for (int i = 0; i < count; ++i) {
            pairs.push_back(
                Format(R"({"Option": "{0}", "Type": "Text", "GoalId": {1}}, {"Option": "{2}", "Type": "Text",
                "GoalId": {1}})",
                    i % 2 ? longText : "短", i, longText));
            blanks.push_back(Format(R"({"Question": "{0}[{1}]{0}", "OptionDataList": [{"Option": "{2}"}]})", longText,
                i % 2 ? "一边唱歌" : "短", longText));
            crossings.push_back(R"({"Question": "[火]车 火[山]"})");
            words += i % 2 ? "[小兔子乖乖]" : "[好]";
            pictures.push_back(R"({"Option": "鱼", "PicName": "fish"})");
            for (const char* title : { "动物", "会在水里游来游去的小动物" })
                groups.push_back(Format(R"({"Option": "{0}", "OptionTitle": "{1}", "GoalId": {2}})",
                    i % 2 ? "鱼" : "小兔子乖乖", title, int(title == std::string("动物"))));
        }
        const auto Look = [&](const char* name) {
            SCOPED_TRACE(Format("{0} {1}", name, count));
            Picture(Format("matching-room-{0}-{1}", name, count));
            CheckCards();
            Screen::SetSize({ 1440, 1080 });
            Frames();
            CheckCards();
            Screen::SetSize({ 1920, 1080 });
        };
        const auto List = [](const auto& records) { return Format(R"("OptionDataList": [{0}])", Join(records, ", ")); };
        Ask("SentenceLineSelectUI", "DataSentenceLineSelect", "SentenceLineSelectLogic", List(pairs));
        Look("lines");
        Ask("SelectPicToInsertUI", "DataSelectPicToInsert", "SelectPicToInsertLogic", List(pairs));
        Look("insert");
        Ask("ClassificationUI", "DataClassification", "ClassificationLogic", List(groups));
        Look("groups");
        Ask("PicSortUI", "DataSimple", "PicSortLogic", List(pictures));
        Look("sort");
        Ask("SimplePrefab/DragPicTempLateUI", "DataSingleSelect", "DragPicLogic", List(pictures));
        Look("drag");
        const auto Inside = [](const auto& records) { return Format(R"("QuestionList": [{0}])", Join(records, ", ")); };
        Ask("SimplePrefab/ChooseInsertUI", "SimpleDataContainer", "ChooseInsertLogic", Inside(blanks));
        Look("blanks");
        Ask("SimplePrefab/WordGroupUI", "SimpleDataContainer", "WordGroupLogic", Inside(crossings));
        Look("crossings");
        Ask("SimplePrefab/SortWordsUI", "SimpleDataContainer", "SortWordsLogic",
            Format(R"("QuestionList": [{"Question": "昨天{0}{0}"}])", words));
        Look("words");
    }
}

}
}

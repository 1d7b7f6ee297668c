#include "engine/core/Pattern.h"
#include "engine/core/Random.h"
#include "engine/ui/Button.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "lesson/GameOverTipUI.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/games/WordIconItem.h"
#include "questions/memory/MemoryGameUI.h"
#include "questions/memory/MemoryLogics.h"

namespace QuillbayTemplate {
namespace {

class MemoryGameTest : public LessonTest {
protected:
    enum Kind { Cards, Barrels };

    // A round for each text; its words are letters. None of them makes a sound, unless told otherwise.
    static std::string Game(Kind kind, const std::vector<std::string>& rounds, const std::string& sound = "")
    {
        const bool isCards = kind == Cards;
        std::vector<std::string> questions;
        for (const std::string& words : rounds) {
            std::vector<std::string> options;
            for (const char word : words)
                options.push_back(Format(R"({"Option": "{0}", "AudioName": "{1}"})", std::string(1, word), sound));
            questions.push_back(Format(R"({"PrefabName": "{0}", "QType": "10001", "PanelType": "1",
                "OptionDataList": [{1}]})",
                isCards ? "GameUI/CardGameUI" : "GameBareelUI", Join(options, ",")));
        }
        return Format(R"({"Data": {"DataClassName": "{0}", "LogicClassName": "{1}", "PrefabName": "{2}",
            "GameEventClassName": "{3}", "GameEventData": {"JsonData": "{\"MountType\": 1, \"overPanel\": {}, \"BareelAudio\": \"barrelsBump\"}"},
            "QuestionList": [{4}]}})",
            isCards ? "GameDataCard" : "DataGameBaseBareel", isCards ? "GameCardLogic" : "GameBareelContainerLogic",
            isCards ? "GameUI/GameCardUIContainer" : "GameBareelUI", isCards ? "CardGameEventData" : "BareelData",
            Join(questions, ","));
    }
    void StartWith(const std::vector<std::string>& games)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", Join(games, ",")));
    }
    Ptr<MemoryGameUI> Page() // that can be played
    {
        PlayUntil([] {
            const auto page = Pupil::Question().As<MemoryGameUI>();
            return page && page->isCanPlayerClick;
        });
        return Pupil::Question().As<MemoryGameUI>();
    }
    static List<Ptr<CardSpintImg>> All(const Ptr<MemoryGameUI>& page)
    {
        return page->GetNode().AllBelow<CardSpintImg>();
    }
    static size_t CountOpen(const Ptr<MemoryGameUI>& page)
    {
        const List<Ptr<CardSpintImg>> cards = All(page);
        return size_t(std::count_if(cards.begin(), cards.end(), [](const auto& card) { return card->isFrontImg; }));
    }
    void Open(const char* word, size_t which = 0) // the first or second card of a word
    {
        for (const Ptr<CardSpintImg>& card : All(Pupil::Question().As<MemoryGameUI>())) {
            if (card->optionData->Option == word && !which--)
                return Tap(card->GetNode());
        }
        ADD_FAILURE() << "there is no " << word;
    }
    void Pair(const char* one, const char* other)
    {
        ASSERT_TRUE(Page());
        Open(one);
        Open(other, *one == *other);
    }
    bool IsTipOpen() const { return bool(Top().As<GameOverTipUI>()); }
    std::string Score() { return Top().As<GameOverTipUI>()->ShowScorceText->GetText(); }
    void GoOn()
    {
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::WayOn()); }));
        Tap(*Pupil::WayOn());
    }
};

TEST_F(MemoryGameTest, PairsAreFoundAndOthersShutAgain)
{
    for (const Kind kind : { Cards, Barrels }) {
        const std::string name = kind == Cards ? "cards" : "barrels";
        StartWith({ Game(kind, { "abcd" }) });
        ASSERT_TRUE(Page());
        EXPECT_EQ(All(Page()).size(), 8u);
        const Ptr<MemoryGameUI> page = Page();
        Pair("a", "b");
        Open("a"); // it can be heard again, but not shut
        Play(0.8s);
        Picture("memory-" + name + "-open");
        EXPECT_EQ(CountOpen(page), 2u);
        Play(1.2s);
        Picture("memory-" + name + "-shut");
        EXPECT_EQ(page->FaceCards.size(), kind == Cards ? 0u : 2u) << "barrels are knocked away";
        for (const Ptr<CardSpintImg>& card : All(page))
            EXPECT_FALSE(card->Word->GetNode().IsVisible());
        Pair("c", "c");
        Play(1.5s);
        Picture("memory-" + name + "-paired");
        Pair("a", "a");
        Pair("b", "b");
        Pair("d", "d");
        ASSERT_TRUE(PlayUntil([this] { return IsTipOpen(); }));
        Picture("memory-" + name + "-over");
        EXPECT_NE(Score().find("1000"), std::string::npos) << "100, 200, 300, 400";
        Tap(Top().As<GameOverTipUI>()->PlayAgainBtn->GetNode());
        Frames(2);
        EXPECT_EQ(All(Page()).size(), 8u) << "it begins at once";
        EXPECT_EQ(LogicMng::Instance()
                      ->FindLogic(kind == Cards ? "CradGameLogic" : "GameBareelUILogic")
                      .As<CradGameLogic>()
                      ->Score,
            0);
        Answer(true);
        GoOn();
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    }
}

// Whatever is tapped, and with however many fingers.
TEST_F(MemoryGameTest, NoTapsOpenAThirdCardOrLoseOne)
{
    framesPerSecond = 25;
    for (const Kind kind : { Cards, Barrels }) {
        StartWith({ Game(kind, { "abc" }, "pingguo") });
        const Ptr<MemoryGameUI> page = Page();
        ASSERT_TRUE(page);
        const auto logic = page->GetNode().IsVisible()
            ? LogicMng::Instance()->FindLogic(kind == Cards ? "CradGameLogic" : "GameBareelUILogic").As<CradGameLogic>()
            : nullptr;
        size_t cards = 6, most = 0;
        int score = 0;
        const auto Play = [&] {
            const List<Ptr<CardSpintImg>> all = All(page);
            for (int finger = 0; finger < 3 && !all.empty(); ++finger) {
                const Vec2 place = PixelOf(AnyOf(all)->GetNode());
                Pointer::Press(place, finger);
                Pointer::Release(place, finger, finger > 0);
            }
            Frames();
            const size_t now = All(page).size();
            EXPECT_TRUE(now == cards || now + 2 == cards || now + 1 == cards);
            cards = now;
            most = std::max(most, CountOpen(page));
            EXPECT_LE(std::ranges::count(Playing(), "pingguo"), 1) << "one word at a time";
            EXPECT_TRUE(logic->Score == score || logic->Score == score + 100 || logic->Score == score + 200
                || logic->Score == score + 300);
            score = logic->Score;
            return cards == 0;
        };
        EXPECT_TRUE(PlayUntil(Play, 400s)) << "all pairs can be found";
        EXPECT_EQ(most, 2u);
        EXPECT_TRUE(PlayUntil([this] { return IsTipOpen(); }));
    }
}

TEST_F(MemoryGameTest, AnImpatientTapDoesNotCutTheWordOff)
{
    for (const Kind kind : { Cards, Barrels }) {
        StartWith({ Game(kind, { "ab" }, "pingguo") });
        ASSERT_TRUE(Page());
        const auto isHeard = [this] { return std::ranges::count(Playing(), "pingguo") == 1; };
        Open("a");
        ASSERT_TRUE(PlayUntil(isHeard));
        Open("a");
        Frames(3);
        EXPECT_TRUE(isHeard());
        ASSERT_TRUE(PlayUntil([&] { return !isHeard(); }));
        Play(1s);
        Open("a");
        Frames(3);
        EXPECT_TRUE(isHeard()) << "once more";
    }
}

TEST_F(MemoryGameTest, BarrelsStayWhereTheyCanBeTapped)
{
    framesPerSecond = 25;
    StartWith({ Game(Barrels, { "abcdefghij" }) });
    PlayUntil([this] {
        EXPECT_EQ(std::ranges::count(Playing(), "barrelsBump"), 0) << "nobody has knocked them yet";
        return Pupil::Question() && Pupil::Question()->IsCanCtrl;
    });
    const Ptr<MemoryGameUI> page = Page();
    Picture("memory-barrels-many", { 1024, 768 });
    for (int i = 0; i < 12; ++i)
        Pair("a", "b");
    ASSERT_TRUE(Page());
    Picture("memory-barrels-knocked");
    const Rect meadow = page->CardsView->GetNode().LocalRect();
    for (const Ptr<CardSpintImg>& barrel : All(page))
        EXPECT_TRUE(meadow.Contains(barrel->GetNode().LocalPosition().XY()));
}

TEST_F(MemoryGameTest, OddGamesArePlayedAsFarAsTheyGo)
{
    framesPerSecond = 25;
    StartWith({ Game(Cards, { "" }), Game(Barrels, { "", "" }),
        Replace(Game(Barrels, { "", "a", "", "bb" }), "GameBareelContainerLogic", "GameModeLogic"),
        Game(Cards, { "a" }), Game(Cards, { "aaaaaa" }) });
    for (int games = 0; games < 3; ++games) {
        Answer(true);
        GoOn();
    }
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    EXPECT_TRUE(Logged("there are no cards to turn"));
    EXPECT_TRUE(Logged("there is nothing in the barrels"));
    EXPECT_EQ(LogicMng::Instance()->AiContainerData()->WorkList[0]->Data->LogicBase, nullptr);
}

// What it has begun ends with it.
TEST_F(MemoryGameTest, ItCanBeLeftAtAnyMoment)
{
    for (const Kind kind : { Cards, Barrels }) {
        for (const Seconds time : { 0.1s, 0.7s, 1.2s, 1.8s, 2.3s }) {
            StartWith({ Game(kind, { "ab" }, "pingguo") });
            Pair("a", "b");
            Play(time);
            EXPECT_TRUE(Top());
        }
        OpenStage();
        Play(7s);
        EXPECT_TRUE(Playing().empty());
    }
}

TEST_F(MemoryGameTest, EveryPairInABarrelIsReported)
{
    TestServer server;
    ReportTo(server);
    const std::string streamed = Replace(Game(Barrels, { "a", "b" }), R"("PanelType")", R"("QId": 7, "PanelType")");
    StartWith({ Replace(streamed, R"("Option": "a")", R"("Option": "a", "PicName": "https://x/cat.png")") });
    Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return IsTipOpen(); }));
    Play(1s);
    std::vector<std::string> told;
    static const Pattern facts(R"-("(clickNum|rightContent|questionImageUrl)":("[^"]*"|[^,}]+))-");
    for (const TestServer::Request& request : server.Requests()) {
        std::string line;
        for (const Pattern::Match& fact : facts.FindAll(request.body))
            line += " " + fact.groups[1] + "=" + fact.groups[2];
        if (request.target.ends_with("question"))
            told.push_back(line);
    }
    std::sort(told.begin(), told.end());
    EXPECT_EQ(Join(told, "\n"),
        " rightContent=\"a\" clickNum=1 questionImageUrl=\"https://x/cat.png\"\n"
        " rightContent=\"b\" clickNum=2 questionImageUrl=\"\"");
}

}
}

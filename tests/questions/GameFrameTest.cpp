#include "data/FlashCardData.h"
#include "data/GameDataContainer.h"
#include "engine/host/Window.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "lesson/GameOverTipUI.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "questions/car/RacingCarData.h"
#include "questions/games/GameContainerLogic.h"
#include "questions/games/GameResLoadPanel.h"
#include "questions/games/GameSecondBaseUI.h"
#include "questions/games/InGameLogics.h"
#include "questions/race/RunData.h"
#include "questions/tiles/EliminateData.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {
namespace {

// A game as its engineer writes it, from here to the test's own class. The game's settings:
struct BubbleData : GameEventData {
    HAS_FIELDS
    int Points = 0;
};
FIELDS(BubbleData, GameEventData, Points)

// The game's screen, with its rules: of some bubbles with words, the right one is to be popped.
class BubbleUI final : public GameSecondBaseUI {
    HAS_FIELDS
public:
    Ptr<Node> Bubbles, Bubble;
    Ptr<GameResLoadPanel> Loading;

    void Build() override
    {
        Loading->InitUIData(this, {});
        Ask();
    }
    Task<> PlayStartAudio() override
    {
        co_await Loading->StartProgress();
        IsCanCtrl = true;
    }

private:
    void Ask()
    {
        const auto& options = GameLogic->Series()->CurrentQuestion()->OptionDataList;
        const auto bubbles = Utils::AddChildrenInLayoutGroup<Button>(Bubbles, Bubble, int(options.size()));
        for (size_t i = 0; i < options.size(); ++i) {
            bubbles[i]->GetNode().SetName(options[i]->Option);
            bubbles[i]->click.RemoveAll();
            bubbles[i]->click.Add(On(this, [this, option = options[i]] { Pop(option->IsAnswer); }));
        }
    }
    void Pop(bool isRight)
    {
        GameLogic->QuestionOverOne(isRight);
        GameLogic->AddScore(isRight ? Settings<BubbleData>()->Points : 0);
        if (GameLogic->Series()->CurrentQuestion())
            return Ask();
        const auto end = std::make_shared<OverPanel>();
        end->ScoreNum = ToText(GameLogic->Score);
        OpenOverTip(end);
    }
};
FIELDS(BubbleUI, GameSecondBaseUI, Bubbles, Bubble, Loading)

// The game's own logic. Only a game that counts what others don't needs one.
class BubbleContainerLogic final : public GameContainerLogic {
    HAS_FIELDS
    const char* PlayedBy() const override { return "SingleLogic"; }
};
FIELDS(BubbleContainerLogic, GameContainerLogic)

class GameFrameTest : public LessonTest {
protected:
    GameFrameTest()
    {
        WriteFile("UI/BubbleUI.xml", R"(<Node name="BubbleUI" anchors="fill">
            <BubbleUI Bubbles="Bubbles" Bubble="/UI/Bubble" Loading="Loading"/>
            <Node name="Bubbles" size="1200, 300"><Row childWidth="Preferred"/></Node>
            <Node name="Loading" use="UI/GameUI/GameLoading"/></Node>)");
        WriteFile("UI/Bubble.xml", R"(<Node name="Bubble" size="300, 300"><Button/><Image plain="true"/></Node>)");
    }
    // A game with a question for each letter; the right bubble is called after it.
    static std::string Game(
        const std::string& screen, const std::string& letters, const std::string& more = R"("GameOverUIName": "none")")
    {
        std::vector<std::string> questions;
        for (const char letter : letters) {
            questions.push_back(Format(R"({"PrefabName": "BubbleUI", "QType": "10001", "PanelType": "1",
                "OptionDataList": [{"Option": "wrong"}, {"Option": "{0}", "IsAnswer": true}]})",
                std::string(1, letter)));
        }
        return Format(R"({"Data": {"DataClassName": "DataGameBase", "LogicClassName": "GameModeLogic",
            "PrefabName": "{0}", "GameEventClassName": "BubbleData", "GameEventData": {"Points": 100, {1}},
            "QuestionList": [{2}]}})",
            screen, more, Join(questions, ","));
    }
    void StartWith(const std::vector<std::string>& games) { Start(Format(R"({"WorkList": [{0}]})", Join(games, ","))); }

    Ptr<BubbleUI> Page() // that can be played
    {
        PlayUntil([] { return bool(Pupil::Question()); });
        return Pupil::Question().As<BubbleUI>();
    }
    void Pop(const std::string& bubble) { Tap(*Page()->Bubbles->Find(bubble)); }
    void Choose(const char* button) { Tap(Format("ui/shown/GameOverTip/Panel/{0}", button)); }
    std::string Score() { return At("ui/shown/GameOverTip/Panel").GetBelow<Text>()->GetText(); }

    const std::string question = R"({"Data": {"DataClassName": "DataSimple", "LogicClassName": "SingleLogic",
        "PrefabName": "SimplePrefab/SinglePictureUI", "QType": "1", "PanelType": "4", "ConfigAnswer": "cat",
        "OptionDataList": [{"Option": "cat", "PicName": "cat"}, {"Option": "dog", "PicName": "dog"}]}})";
};

TEST_F(GameFrameTest, AGameIsPlayedOnItsOwnScreenAndAsAPage)
{
    for (const char* screen : { "BubbleUI", "GameUI/GameUIContainer" }) {
        OpenStage();
        StartWith({ Game(screen, "ab"), Game(screen, "c", R"("GameOverUIName": "BubbleUI")") }); // that is no end
        ASSERT_TRUE(PlayUntil([] { return UIBaseManager::Instance()->Stack().size() == 1; }));
        Play(2s);
        EXPECT_FALSE(Pupil::Question()) << "it loads";
        Picture("game-loading");
        const Ptr<BubbleUI> first = Page();
        Pop("a");
        Pop("wrong");
        EXPECT_EQ(Score(), "100");
        Choose("PlayAgain");
        Pop("a");
        Pop("b");
        EXPECT_EQ(Score(), "200") << "from the beginning";
        const Ptr<BaseUI> shown = UIBaseManager::Instance()->Stack()[0];
        Choose("Continue");
        const Ptr<BubbleUI> second = Page();
        EXPECT_EQ(UIBaseManager::Instance()->Stack()[0], shown) << "the next game of the kind takes the same screen";
        EXPECT_EQ(second == first, shown == first) << "a container slides a new page in";
        EXPECT_TRUE(second->Bubbles->Find("c"));
        Pop("c");
        EXPECT_EQ(Score(), "100");
        Choose("Continue");
        EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
    }
}

TEST_F(GameFrameTest, GamesAndQuestionsTakeTurns)
{
    const std::string page = Game("GameUI/GameUIContainer", "a"), screen = Game("BubbleUI", "a");
    StartWith({ question, page, question, screen, page, screen, question });
    for (int i = 0; i < 7; ++i) {
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); })) << i;
        ASSERT_EQ(LogicMng::Instance()->NowIndex(), i);
        EXPECT_EQ(At("ui").AllBelow<QSimpleBaseUI>().size(), 1u) << "the one before is gone";
        if (!Pupil::Question().As<BubbleUI>()) {
            Answer(true);
        } else {
            Pop("a");
            Choose("Continue");
        }
        PlayUntil([i] { return LogicMng::Instance()->NowIndex() != i; });
    }
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
}

// The lesson may go on while a game still waits, unseen, for its pictures.
TEST_F(GameFrameTest, NothingStaysBehindAGameThatCameUnseen)
{
    const std::string game = Game("GameUI/GameUIContainer", "a");
    StartWith({ question, game, game });
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<QSimpleBaseUI> before = Pupil::Question();
    Window::Open("test", false);
    Card::drawsFrames = true;
    LogicMng::Instance()->StartNextQuestion();
    EXPECT_FALSE(before->IsCanCtrl) << "an answer would count for the next one";
    LogicMng::Instance()->StartNextQuestion();
    Frames();
    Card::drawsFrames = false;
    EXPECT_TRUE(Page());
    Play(1s);
    EXPECT_EQ(At("ui").AllBelow<QSimpleBaseUI>().size(), 1u);
}

TEST_F(GameFrameTest, TheEndCannotBeLeftBeforeItIsSeen)
{
    StartWith({ Game("BubbleUI", "a") });
    Page();
    Window::Open("test", false);
    Card::drawsFrames = true;
    int left = 0;
    const auto end = std::make_shared<OverPanel>();
    end->GoNextAction = On(pupil.Get(), [&left] { ++left; });
    UIHelp::OpenCommonUI(std::make_shared<OpenNewGameOverParams>(UIName::GameOverTip, end));
    const Ptr<Button> button = Top().As<GameOverTipUI>()->ContinueBtn;
    button->Click();
    EXPECT_EQ(left, 0);
    Frames();
    Card::drawsFrames = false;
    button->Click();
    EXPECT_EQ(left, 1);
}

TEST_F(GameFrameTest, AGameThatCannotBePlayedIsLeftOut)
{
    const std::string game = Game("BubbleUI", "a"), inside = Game("GameUI/GameUIContainer", "a");
    StartWith({ Replace(game, "BubbleUI\", \"GameEvent", "Nowhere\", \"GameEvent"),
        Replace(inside, R"({"PrefabName": "BubbleUI")", R"({"PrefabName": "Nowhere")"),
        Game("GameUI/GameUIContainer", ""), Replace(game, "DataGameBase", "DataSimple"),
        Replace(game, "GameModeLogic", "GameSingleLogic"), Game("BubbleUI", "z") });
    ASSERT_TRUE(Page());
    EXPECT_TRUE(Page()->Bubbles->Find("z"));
    EXPECT_TRUE(Logged("there is no screen Nowhere"));
    EXPECT_TRUE(Logged("cannot open: there is no page Nowhere"));
    EXPECT_TRUE(Logged("cannot open: there is no question in it"));
    EXPECT_TRUE(Logged("is left out: GameModeLogic finds no questions of its kind in it"));
    for (int i = 0; i < 5; ++i)
        EXPECT_FALSE(LogicMng::Instance()->AiContainerData()->WorkList[i]->Data->LogicBase) << i;
}

TEST_F(GameFrameTest, AGameMayHaveALogicOfItsOwn)
{
    StartWith({ Replace(Game("BubbleUI", "ab"), "GameModeLogic", "BubbleContainerLogic") });
    ASSERT_TRUE(Page());
    EXPECT_TRUE(Page()->GameLogic.As<BubbleContainerLogic>());
    EXPECT_EQ(
        LogicMng::Instance()->FindLogic("SingleLogic").As<SimpleBaseLogic>()->CurrentData->GetAnswer()->Option, "a");
    Pop("a");
    Pop("b");
    Choose("Continue");
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
}

TEST_F(GameFrameTest, AGameKnowsWhatItNeeds)
{
    DataGameBase game;
    for (const char* names : { "a|b", "", "b|c" }) {
        game.QuestionList.push_back(std::make_shared<DataGameQuestion>());
        game.QuestionList.back()->OptionDataList.push_back(
            std::make_shared<OptionData>("", names, names, false, "", 0));
    }
    const auto settings = ReadRecord<FlashCardStrengthenData>(R"({"StartAudio": "a", "BgName": "sky",
        "CardItemSpine": {"ResourcePath": "card", "idleAnimationList": {"0": [{"AniAudioName": "idle"}, {}]},
        "startAnimationList": {"0": [{"AniAudioName": "start"}]},
        "ErrorGuideData": {"0": {"AnimationList": [{"AniAudioName": "start"}]}}}})");
    game.GameEventData = settings;
    EXPECT_EQ(game.GetQuestionSpriteList(), (List<std::string> { "a", "b", "c" }));
    EXPECT_EQ(game.GetAllAudioNameList(), (List<std::string> { "a", "b", "c", "a", "start", "idle", "start" }));
    EXPECT_EQ(game.GetSpineNameList(), (List<std::string> { "card", "" }));
    EXPECT_EQ(game.GetBgList(), (List<std::string> { "sky" }));
}

// As tools write it.
TEST_F(GameFrameTest, NullIsAsGoodAsNoSettings)
{
    EXPECT_EQ(ReadRecord<RunData>(R"({"GameRunData": null})")->GameRunData->OverRunData.runOverUI.LeftUI,
        "Run/ico-paobu-zaiwan");
    EXPECT_EQ(ReadRecord<RacingCarData>(R"({"GameRacingcarData": null})")->GameRacingcarData->StarNum, 15);
    const auto tiles = ReadRecord<DataGameEliminate>(R"({"BoomMapData": {"GameOverAssetData": null}})");
    EXPECT_EQ(tiles->BoomMapData.GameOverAssetData.PanelBg, "");
}

TEST_F(GameFrameTest, TheLogicKnowsHowFarTheGameIs)
{
    StartWith({ Game("BubbleUI", "abc") });
    Page();
    const Ptr<GameLogicBase> game = Pupil::Question().As<BubbleUI>()->GameLogic;
    const Own<GameSingleLogic> question = Make<GameSingleLogic>();
    std::string seen;
    for (const bool isRight : { true, true, false }) {
        const Shared<DataSimple> asked = game->Series()->CurrentQuestion();
        question->StartLogic(asked);
        question->SetPlace(game->Series()->NowIndex, 3);
        EXPECT_EQ(question->CheckResult(asked->OptionDataList[isRight]), isRight);
        seen += Format("{0} {1}{2} {3}, ", ToText(game->GetQuestionType()), question->GetSubQIndex(),
            question->GetSubQFinish() ? " last" : "", question->GetStarNum());
        game->QuestionOverOne(isRight);
    }
    EXPECT_EQ(seen, "Start 0 3, Playing 1 3, End 2 last 1, ");
    EXPECT_EQ(game->RightNum, 2);
    EXPECT_EQ(game->ErrorNum, 1);
}

}
}

#include "TestHost.h"
#include "data/PreviewData.h"
#include "engine/core/Pattern.h"
#include "engine/core/Random.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Pointer.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lessons/Lesson.h"
#include "pupil/SpeakingSkill.h"
#include "questions/cards/CardFace.h"
#include "questions/cards/FlashCardReadFollowUI.h"
#include "questions/cards/NewShowWordMgr.h"
#include "questions/cards/PreviewFlashCardIntensifyUI.h"
#include "questions/cards/PreviewFlashCardUI.h"
#include "questions/cards/PreviewItemCtrl.h"
#include "questions/cards/ShowIconCtrl.h"
#include "questions/cards/StrengthenItemCtrl.h"
#include "questions/reading/ReadFollowLogic.h"
#include "speech/SpeechService.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {
namespace {

class FlashCardTest : public LessonTest {
protected:
    enum Kind { Taken, ByThemselves, Read, Paired };
    static constexpr const char* apple
        = R"({"Option": "苹果", "Pronunciation": "píng_guǒ", "PicName": "apple", "AudioName": "pingguo", "IsAnswer": true})";
    static constexpr const char* cat
        = R"({"Option": "小猫", "PicName": "cat", "AudioName": "xiaomao", "IsAnswer": true})";

    static std::string Game(Kind kind, const std::vector<std::string>& cards, const std::string& settings = {})
    {
        const bool isPaired = kind == Paired;
        const char* const screen = isPaired ? "PreviewFlashCardIntensifyUI" : "PreviewFlashCardUI";
        std::vector<std::string> questions;
        for (const std::string& card : cards)
            questions.push_back(Format(
                R"({"PrefabName": "{0}", "QType": "10001", "PanelType": "1", "OptionDataList": [{1}]})", screen, card));
        return Format(R"({"Data": {"DataClassName": "{0}", "LogicClassName": "GameModeLogic", "PrefabName": "{1}",
            "GameEventClassName": "{2}", "GameEventData": {{3}}, "HasInteractive": {4}, "IsOpenVoiceTest": {5},
            "QuestionList": [{6}]}})",
            isPaired ? "DataGameStrFlashCard" : "DataGamePreFlashCard", screen,
            isPaired ? "FlashCardStrengthenData" : "FlashCardPreData", settings, int(kind == Taken), int(kind == Read),
            Join(questions, ","));
    }
    void StartWith(const std::vector<std::string>& games)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", Join(games, ",")));
    }
    bool IsOver() const { return IsOpen(UIName::GameOverUI); }

    // The pupil plays the rest of the lesson.
    bool PlayOn()
    {
        while (PlayUntil([this] { return IsOver() || Pupil::Question(); }, 60s) && !IsOver()) {
            const int entry = LogicMng::Instance()->NowIndex();
            const Task<> answer = pupil->Answer(true);
            if (!PlayUntil([entry] { return LogicMng::Instance()->NowIndex() != entry; }, 200s))
                return false;
        }
        return IsOver();
    }
    void CountStars()
    {
        KiteEventManager::Instance().RegisterEventMessage(
            KiteEventName::OpenCommonUI, On(pupil.Get(), [this](EventParams opened) {
                if (const auto panel = opened.As<OpenStarUIParams>())
                    stars += ToText(panel->Num);
            }));
    }
    void ForgetWhatIsMissing() // pictures, sounds, figures, syllables
    {
        while (Logged("资源不是随包资源") || Logged("there is no figure") || Logged("there is no sound")
            || Logged("字和拼音数量对不上")) { }
    }
    std::string SampleLesson() const { return Resources::ReadText("Configs/Lesson61Config.txt").value(); }

    std::string stars;
};

TEST_F(FlashCardTest, TheLessonIsPlayedWithASpeechService)
{
    SpeechService service;
    service.Use();
    XVoice::Instance().XVoiceInit();
    CountStars();
    Start(SampleLesson());
    EXPECT_TRUE(PlayOn());
    EXPECT_EQ(stars, "333");
    std::string heard;
    for (const SpeechService::Reading& reading : service.Readings())
        heard += reading.text;
    EXPECT_EQ(Replace(heard, "\uFEFF", ""), "苹果香蕉葡萄");
    EXPECT_EQ(service.Problems(), "");
}

TEST_F(FlashCardTest, TheLessonIsPlayedWithoutASpeechService)
{
    CountStars();
    Start(SampleLesson());
    EXPECT_TRUE(PlayOn());
    EXPECT_EQ(stars, "111");
}

TEST_F(FlashCardTest, AListOfWordsFromTheServersIsPlayed)
{
    const auto words = DataRemotePreview::GetDataRemotePreview(Lesson("preview.json"));
    Start(ToJson(*words->CreateLessonJson({})));
    EXPECT_TRUE(PlayOn());
    ForgetWhatIsMissing();
}

TEST_F(FlashCardTest, CardsComeByThemselves)
{
    StartWith({ Game(ByThemselves, { apple, cat }) });
    std::vector<std::string> heard;
    const auto Listen = [&] {
        const std::vector<std::string> now = Playing();
        const std::string sound = now.empty() ? "" : now.back();
        if (heard.empty() || heard.back() != sound)
            heard.push_back(sound);
        return IsOver();
    };
    EXPECT_TRUE(PlayUntil(Listen, 30s));
    EXPECT_EQ(Join(heard, " "), " pingguo  pingguo  xiaomao  xiaomao  gameOver") << "each before and after its turn";

    // The arrows lead from card to card, and past the last one to the end.
    StartWith({ Game(ByThemselves, { apple, cat }) });
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<FlashCardReadFollowUI> panel = Top()->GetNode().GetBelow<FlashCardReadFollowUI>();
    const auto Card = [&] { return panel->SimpleData->GetAnswer()->Option; };
    Tap(panel->LastCardBtn->GetNode());
    EXPECT_EQ(Card(), "苹果");
    Tap(panel->NextCardBtn->GetNode());
    Tap(panel->NextCardBtn->GetNode());
    EXPECT_EQ(Card(), "小猫") << "one at a time";
    Play(1s);
    Tap(panel->LastCardBtn->GetNode());
    EXPECT_EQ(Card(), "苹果");
    Play(1s);
    Tap(panel->NextCardBtn->GetNode());
    Play(1s);
    Tap(panel->NextCardBtn->GetNode());
    EXPECT_TRUE(PlayUntil([this] { return IsOver(); }, 5s));
}

TEST_F(FlashCardTest, WhoMayNotRecordCanTryAgain)
{
    StartWith({ Game(Read, { apple }) });
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<FlashCardReadFollowUI> panel = Top()->GetNode().GetBelow<FlashCardReadFollowUI>();
    TestHost host;
    host.Answer("HasRecordPermission", "false");
    bool isTold = false;
    const auto hear = [&](const char* event, bool isOpen) {
        KiteEventManager::Instance().RegisterEventMessage(
            event, On(pupil.Get(), [&isTold, isOpen](EventParams) { isTold = isOpen; }));
    };
    hear(KiteEventName::EventExceptionTip, true);
    hear(KiteEventName::CloseEventExceptionTip, false);
    Tap(panel->StartRecordBtn->GetNode());
    EXPECT_FALSE(panel->ReadFollowLogic->IsRecording);
    EXPECT_TRUE(isTold);
    Send(KiteEventName::EventInBack); // somebody looks for the setting
    Send(KiteEventName::EventInMain);
    EXPECT_FALSE(isTold) << "the notice would stay for the rest of the lesson";
    Play(10s);
    host.Answer("HasRecordPermission", "true");
    Tap(panel->StartRecordBtn->GetNode());
    EXPECT_TRUE(panel->ReadFollowLogic->IsRecording);

    // Who leaves the app while it is recorded begins anew, and has all the time again.
    Play(10s);
    Send(KiteEventName::EventInBack);
    Send(KiteEventName::EventInMain);
    Play(14s);
    EXPECT_TRUE(panel->ReadFollowLogic->IsRecording);
    Play(2s);
    EXPECT_FALSE(panel->ReadFollowLogic->IsRecording);
    EXPECT_EQ(panel->ReadFollowLogic->GetReadFollowTimes(), 1);
}

TEST_F(FlashCardTest, AReadingThatWasBrokenOffDoesNotCount)
{
    SpeechService service;
    service.Use();
    XVoice::Instance().XVoiceInit();
    CountStars();
    StartWith({ Game(Read, { apple }) });
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<FlashCardReadFollowUI> panel = Top()->GetNode().GetBelow<FlashCardReadFollowUI>();
    for (const bool leavesTheApp : { false, true }) {
        GetReadyToSpeak(panel);
        Tap(panel->StartRecordBtn->GetNode());
        Play(2s);
        if (leavesTheApp) {
            Send(KiteEventName::EventInBack);
            Send(KiteEventName::EventInMain);
            Play(2s);
        }
        Tap(panel->StartRecordBtn->GetNode());
        Play(10s);
    }
    EXPECT_EQ(stars, "33");
}

TEST_F(FlashCardTest, ACardWithoutThisOrThatIsACardToo)
{
    const char* const odd[]
        = { R"({"Option": "猫"})", R"({"Option": "猫", "IsAnswer": true})", R"({"PicName": "cat", "IsAnswer": true})",
              R"({"IsAnswer": true, "PicName": "nobody", "AudioName": "nobody"})", "" };
    for (const Kind kind : { Taken, ByThemselves, Read, Paired }) {
        std::vector<std::string> cards(std::begin(odd), std::end(odd));
        StartWith({ Game(kind, cards), Game(kind, {}), Game(kind, cards, R"("CardItemSpine": {"SourceType": 1})") });
        EXPECT_TRUE(PlayOn()) << kind << " " << LogicMng::Instance()->NowIndex();
    }
    ForgetWhatIsMissing();
}

// What is on a card is seen as the figure says: the large one by its bone, those to pair by their slot.
TEST_F(FlashCardTest, CardsLookAsTheirGameSays)
{
    WriteFile("Figures/Cards/stand.figure.json", R"({
        "bones": [{"name": "root"}, {"name": "GD", "parent": "root", "x": 7, "scaleX": 0.5}],
        "slots": [{"name": "GD", "bone": "GD", "colour": "#FFFFFF40"}],
        "animations": {"turn": {"length": 0.4, "events": [{"time": 0.2, "name": "ChangeState"}]}}})");
    const std::string figure = R"({"SourceType": 1, "ResourcePath": "Figures/Cards/stand",
        "rightAnswerAnimationList": {"0": [{"AniName": "turn"}]}})";
    StartWith({ Game(Taken, { apple }, R"("ShowQuestionSpine": )" + figure),
        Game(Paired, { apple }, R"("CardItemSpine": )" + figure) });
    ASSERT_TRUE(PlayUntil([this] { return bool(At("ui").GetBelow<PreviewItemCtrl>()); }));
    Play(1s);
    Tap(At("ui").GetBelow<PreviewItemCtrl>()->GetNode());
    const auto Card = [this] { return At("ui").GetBelow<ShowIconCtrl>(); };
    ASSERT_TRUE(PlayUntil([&] { return bool(Card()); }));
    EXPECT_EQ(Card()->Face->GetNode().Parent()->LocalPosition().x, 7);
    EXPECT_EQ(Card()->Face->Get<AlphaGroup>()->alpha, 0.5f);
    Play(0.5s);
    Tap(Card()->GetNode());
    Play(0.1s);
    EXPECT_TRUE(Card()->Face->Icon->IsActive());
    Play(0.1s);
    EXPECT_FALSE(Card()->Face->Icon->IsActive()) << "in the middle of the turn";
    Play(2s);
    Tap(Top()->GetNode().GetBelow<FlashCardReadFollowUI>()->StopThisQuestionBtn->GetNode());
    ASSERT_TRUE(PlayUntil([this] { return bool(At("ui").GetBelow<StrengthenItemCtrl>()); }));
    EXPECT_NEAR(At("ui").GetBelow<StrengthenItemCtrl>()->Face->Get<AlphaGroup>()->alpha, 0.25f, 0.01f);
}

TEST_F(FlashCardTest, WordsFillTheirPlace)
{
    Show(R"(<Node name="Canvas"><Canvas/><Node name="Place" size="300, 400">
        <NewShowWordMgr Item="/UI/GameUI/WordCell" GridLayoutGroup="Place/Grid" SizeRate="1, 1.25"/>
        <Node name="Grid" anchors="fill"><Grid/></Node></Node></Node>)");
    const Ptr<NewShowWordMgr> words = At("Canvas/Place").Get<NewShowWordMgr>();
    struct {
        const char *word, *pinyin, *shown;
    } const cases[] = {
        { "", "", "1: (100, 100)" },
        { "大", "dà", "1: (300, 375) 大dà" },
        { "苹果", "píng_guǒ", "2: (160, 200) 苹píng 果guǒ" },
        { "向日葵", "", "3: (100, 125) 向 日 葵" },
        { "一二三四", "", "2: (160, 200) 一 二 三 四" },
        { "一二三四五", "", "3: (100, 125) 一 二 三 四 五" },
        { "苹果", "píng guǒ", "2: (160, 200) 苹 果" },
        { "apple", "", "1: (300, 375) apple" },
    };
    for (const auto& [word, pinyin, expected] : cases) {
        words->Init(word, pinyin);
        std::string shown
            = Format("{0}: {1}", words->GridLayoutGroup->Columns(), PrintValue(words->GridLayoutGroup->Cell()));
        for (const Ptr<FlashCardShowIWordItem>& cell : At("Canvas/Place/Grid").AllBelow<FlashCardShowIWordItem>())
            shown
                += " " + cell->ShowWord->GetText() + (cell->ShowPinYin->IsActive() ? cell->ShowPinYin->GetText() : "");
        EXPECT_EQ(shown, expected);
    }
    EXPECT_TRUE(Logged("字和拼音数量对不上"));
}

TEST_F(FlashCardTest, APreviewTellsHowItWent)
{
    TestServer server;
    ReportTo(server);
    LessonData::instance().AppParams.courseType = CourseType::Preview;
    SpeechService service;
    service.Use();
    XVoice::Instance().XVoiceInit();
    StartWith({ Game(Read, { apple }), Game(Paired, { apple, cat }) });
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return bool(At("ui").GetBelow<StrengthenItemCtrl>()); }));
    Play(1s);
    Node& card = At("ui").GetBelow<StrengthenItemCtrl>()->GetNode();
    Tap(card);
    Play(0.1s);
    EXPECT_NE(card.Rotation(), Vec3()) << "a tap doesn't take it, but is answered";
    Play(1s);
    Answer(false); // one dropped at the wrong place
    Play(1s);
    EXPECT_TRUE(PlayOn());
    Play(2s);
    std::string told;
    static const Pattern event(R"-("dimensionVal":([^,]+).*"eventName":"(VoiceScore|MakePair)".*"(cnt|star)":"(\d)")-");
    for (const TestServer::Request& request : server.Requests()) {
        for (const Pattern::Match& fact : event.FindAll(request.body))
            told += Format("{0} {1} {2} {3}, ", fact.groups[2], fact.groups[1], fact.groups[3], fact.groups[4]);
    }
    EXPECT_EQ(told, "VoiceScore 90.0 star 3, MakePair 1.0 cnt 2, MakePair 1.0 cnt 1, ");
}

TEST_F(FlashCardTest, OfTwoWordsThatLookTheSameEitherGoesWithAPicture)
{
    const std::string fruit = R"({"Option": "orange", "PicName": "apple", "IsAnswer": true})";
    for (const bool isWordTaken : { true, false }) {
        StartWith({ Game(Paired, { fruit, cat, Replace(fruit, "apple", "cat") }) });
        ASSERT_TRUE(PlayUntil([this] { return bool(At("ui").GetBelow<StrengthenItemCtrl>()); }));
        Play(2s);
        const List<Ptr<StrengthenItemCtrl>> cards = At("ui").AllBelow<StrengthenItemCtrl>();
        const Ptr<StrengthenItemCtrl> picture = cards[0], word = cards[5];
        isWordTaken ? Drag(word->GetNode(), picture->GetNode()) : Drag(picture->GetNode(), word->GetNode());
        Play(3s);
        EXPECT_FALSE(picture->Data || word->Data) << isWordTaken;
        EXPECT_TRUE(PlayOn());
    }
}

TEST_F(FlashCardTest, WithoutAWordBothCardsShowThePicture)
{
    StartWith({ Game(Paired, { Replace(apple, "苹果", "") }) });
    ASSERT_TRUE(PlayUntil([this] { return bool(At("ui").GetBelow<StrengthenItemCtrl>()); }));
    for (const Ptr<StrengthenItemCtrl>& card : At("ui").AllBelow<StrengthenItemCtrl>())
        EXPECT_TRUE(card->Face->Icon->IsActive());
    ForgetWhatIsMissing();
}

TEST_F(FlashCardTest, EveryCardThatIsReadIsReported)
{
    TestServer server;
    ReportTo(server);
    SpeechService service;
    service.Use();
    XVoice::Instance().XVoiceInit();
    StartWith({ Game(Read, { apple, cat }) });
    EXPECT_TRUE(PlayOn());
    Play(2s);
    std::string told;
    static const Pattern card(R"-("rightContent":"([^"]+)".*"starNum":(\d))-");
    for (const TestServer::Request& request : server.Requests()) {
        for (const Pattern::Match& fact : card.FindAll(request.body.substr(0, 1000)))
            told += fact.groups[1] + fact.groups[2];
    }
    EXPECT_EQ(told, "苹果3小猫3");
}

TEST_F(FlashCardTest, ACardThatIsLeftUnreadIsReportedInItsPlace)
{
    TestServer server;
    ReportTo(server);
    StartWith({ Game(Read, { apple, cat, apple }) });
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    const Ptr<FlashCardReadFollowUI> panel = Top()->GetNode().GetBelow<FlashCardReadFollowUI>();
    for (int i = 0; i < 3; ++i) {
        ASSERT_TRUE(PlayUntil([panel] { return panel->StopThisQuestionBtn->interactable; }));
        Tap(panel->StopThisQuestionBtn->GetNode());
        Play(1s);
    }
    std::string told;
    static const Pattern place(R"-("subQIndex":(\d),"subQFinish":(\d))-");
    for (const TestServer::Request& request : server.Requests()) {
        for (const Pattern::Match& fact : place.FindAll(request.body))
            told += fact.groups[1] + fact.groups[2] + " ";
    }
    EXPECT_EQ(told, "00 10 21 ");
}

// Three fingers do anything at any time; then the pupil finds all cards that are left.
TEST_F(FlashCardTest, AWildChildLosesNoCard)
{
    framesPerSecond = 20;
    for (int seed = 1; seed <= 3; ++seed) {
        SeedRandom(seed);
        StartWith({ Game(Taken, { apple, cat }), Game(Paired, { apple, cat, apple, cat }) });
        std::optional<Vec2> fingers[3];
        const auto Somewhere = [this] {
            List<Ptr<Node>> things { &At("ui") };
            for (const Ptr<Button>& button : At("ui").AllBelow<Button>())
                things.push_back(&button->GetNode());
            for (const Ptr<StrengthenItemCtrl>& card : At("ui").AllBelow<StrengthenItemCtrl>())
                things.push_back(&card->GetNode());
            return PixelOf(*AnyOf(things));
        };
        const auto Fumble = [&] {
            const int number = RandomNumber(0, 2);
            std::optional<Vec2>& finger = fingers[number];
            if (!finger)
                Pointer::Press(*(finger = Somewhere()), number);
            else if (RandomNumber(0, 2))
                Pointer::Move(*(finger = Somewhere()), number);
            else
                Pointer::Release(*std::exchange(finger, {}), number);
            return IsOver();
        };
        PlayUntil(Fumble, 60s);
        Pointer::LetGo();
        EXPECT_TRUE(IsOver() || PlayOn()) << seed;
    }
}

}
}

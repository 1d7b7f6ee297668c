#include "TestHost.h"
#include "data/GameDataContainer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "lesson/GameOverTipUI.h"
#include "lesson/LogicMng.h"
#include "lesson/OptionCard.h"
#include "lessons/Lesson.h"
#include "questions/games/GameLogicBase.h"
#include "questions/games/RaceQuestionUI.h"
#include "questions/games/RunBgMove.h"
#include "questions/race/GameRunUI.h"
#include "questions/race/MainUI.h"
#include "questions/race/RunGameEndCtrl.h"
#include "questions/race/RunGameStartCtrl.h"
#include "questions/race/RunReadFollowUI.h"
#include "questions/reading/ReadFollowLogic.h"
#include "screens/animation/CountIn.h"

namespace QuillbayTemplate {
namespace {

class RaceTest : public LessonTest {
protected:
    static std::string Game(size_t questions, const std::string& logic = "GameModeLogic")
    {
        const std::string question = R"({"PrefabName": "GameRunUI", "QType": "1", "PanelType": "28", "Question": "?",
            "OptionDataList": [{"Option": "wrong"}, {"Option": "right", "IsAnswer": true}, {"Option": "right"}]})";
        return Format(
            R"({"Data": {"DataClassName": "DataGameRunBase", "LogicClassName": "{0}", "PrefabName": "GameRunUI",
            "GameEventClassName": "RunData", "GameEventData": {"GameRunData": {
                "OverRunData": {"runOverUI": {"LeftUI": "", "RightUI": "", "BgUI": ""}}}}, "QuestionList": [{1}]}})",
            logic, Join(std::vector<std::string>(questions, question), ","));
    }
    void StartWith(const std::vector<std::string>& games)
    {
        OpenStage();
        Start(Format(R"({"WorkList": [{0}]})", Join(games, ",")));
    }
    Ptr<GameRunUI> Page()
    {
        PlayUntil([] { return bool(Pupil::Question()); });
        return Pupil::Question().As<GameRunUI>();
    }
    void Choose(size_t place)
    {
        ASSERT_TRUE(PlayUntil([this] { return Page()->RunGameStartCtrl->CanChoose(); }));
        Tap(*Page()->RunGameStartCtrl->RoleItemParent->Child(place));
    }
    Ptr<RaceQuestionUI> Panel() { return Page()->MainUI->runSingleUI; }
    void Answer(const std::string& option)
    {
        ASSERT_TRUE(PlayUntil([this] { return Panel()->IsActive() && Panel()->IsCanCtrl; }, 30s));
        Play(0.6s);
        Ptr<OptionCard> last; // of twins, the one that the record doesn't call right
        for (const Ptr<OptionCard>& card : Panel()->GetNode().AllBelow<OptionCard>()) {
            if (card->OptionData->Option == option)
                last = card;
        }
        Tap(last->GetNode());
    }
    List<Ptr<RunPlayer>> Runners() { return Page()->MainUI->playerParent->AllBelow<RunPlayer>(); }
    bool TipIsOpen() { return bool(Top().As<GameOverTipUI>()); }
};

TEST_F(RaceTest, TheBestRunnerWins)
{
    StartWith({ Game(3) });
    const Ptr<GameRunUI> race = Page();
    ASSERT_TRUE(race);
    Play(3s);
    Choose(0);
    ASSERT_TRUE(PlayUntil([&] { return race->MainUI->DownTime->GetNode().IsShown(); }));
    Play(0.5s);
    int steps = 0;
    for (const char* answer : { "right", "wrong", "right" }) {
        Answer(answer);
        steps += answer == std::string("right");
        const bool isSecond = answer == std::string("wrong");
        ASSERT_TRUE(PlayUntil([&] { return !Panel()->IsActive(); }));
        EXPECT_EQ(Runners()[1]->PosIndex, steps) << "the chosen one";
        if (isSecond)
            EXPECT_GT(Runners()[0]->PosIndex + Runners()[2]->PosIndex, 0) << "the others get ahead";
    }
    EXPECT_EQ(race->GameLogic->Score, 400);
    ASSERT_TRUE(PlayUntil([&] { return race->MainUI->caidai->IsShown(); }));
    Play(1.6s);
    Picture("race-finish");
    ASSERT_TRUE(PlayUntil([&] { return race->RunGameEndCtrl->IsActive(); }, 40s));
    Play(2s);
    Picture("race-podium");
    ASSERT_TRUE(PlayUntil([this] { return TipIsOpen(); }));
    EXPECT_EQ(Top()->GetNode().GetBelow<Text>()->GetText(), "400");

    // Once more: the pupil chooses anew.
    Tap(Top().As<GameOverTipUI>()->PlayAgainBtn->GetNode());
    ASSERT_EQ(Page(), race);
    EXPECT_EQ(race->GameLogic->Score, 0);
    Choose(2);
    for (int i = 0; i < 3; ++i)
        Answer("wrong");
    ASSERT_TRUE(PlayUntil([this] { return TipIsOpen(); }, 60s));
    EXPECT_EQ(Top()->GetNode().GetBelow<Text>()->GetText(), "0");
    Tap(Top().As<GameOverTipUI>()->ContinueBtn->GetNode());
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
}

TEST_F(RaceTest, WhatIsMissingLooksAsEver)
{
    StartWith({ Replace(
        Replace(Game(1), R"("Question":)", R"("QuestionSound": "none", "QuestionImage": "none", "Question":)"),
        R"("GameRunData": {)", R"("GameRunData": {"paodaoBG": "no/track", "MainRunData": {
            "ResourcesListData": [{"ResourcePath": "no/runner", "SourceType": 1}]}, )") });
    Choose(0);
    ASSERT_TRUE(PlayUntil([this] { return Panel()->IsActive(); }, 30s));
    for (const Ptr<RunPlayer>& runner : Runners())
        EXPECT_TRUE(runner->CanBeSeen()) << runner->ID;
    EXPECT_TRUE(Page()->PaoDao->GetNode().Child(0)->Get<Image>()->GetSprite());
    EXPECT_TRUE(Panel()->ShowTsMsg->IsActive()) << "the text in place of sound and picture";
    ASSERT_TRUE(PlayUntil([this] { return Panel()->IsCanCtrl; }));
    EXPECT_FALSE(Panel()->SoundBtn->IsActive()) << "there is nothing to hear";
    while (Logged("no") || Logged("audio")) { } // each of them
}

// What may not be recorded counts as a mistake, whatever is read as right.
TEST_F(RaceTest, QuestionsAreReadAloud)
{
    StartWith({ Replace(Game(2), R"("QType": "1")", R"("QType": "3")") });
    TestHost host;
    host.Answer("HasRecordPermission", "false");
    Choose(1);
    ASSERT_TRUE(PlayUntil([this] { return Page()->GameLogic->ErrorNum == 1; }, 40s));
    host.Answer("HasRecordPermission", "true");
    LessonTest::Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return TipIsOpen(); }));
    EXPECT_EQ(Top()->GetNode().GetBelow<Text>()->GetText(), "200");
}

// The music of the race is no reason to wait.
TEST_F(RaceTest, WhoAllowsTheMicrophoneReadsOn)
{
    StartWith({ Replace(Replace(Game(1), R"("QType": "1")", R"("QType": "3")"), R"("GameRunData": {)",
        R"("GameRunData": {"StartRunData": {"BgAudio": "meadowMusic"}, )") });
    TestHost host;
    host.Answer("HasRecordPermission", "false");
    Choose(1);
    const Ptr<RunReadFollowUI> reading = Page()->MainUI->runReadFollowUI;
    ASSERT_TRUE(PlayUntil([&] { return reading->ThisHasCheckNoRecord; }, 40s));
    Send(KiteEventName::EventInBack);
    host.Answer("HasRecordPermission", "true");
    Send(KiteEventName::EventInMain);
    ASSERT_TRUE(PlayUntil([&] { return reading->ReadFollowLogic->IsRecording; }));
    Tap(reading->MicroIphoneBtn->GetNode());
    EXPECT_TRUE(reading->ReadFollowLogic->IsRecording) << "nobody is ready at once";
    Play(1s);
    Tap(reading->MicroIphoneBtn->GetNode());
    EXPECT_FALSE(reading->ReadFollowLogic->IsRecording);
}

// Nobody runs off the track in a long race, and each question is asked once.
TEST_F(RaceTest, ALongRaceGoesOn)
{
    StartWith({ Game(13, "GameRunContainLogic") });
    Choose(1);
    for (int i = 0; i < 13; ++i) {
        Answer("right");
        ASSERT_TRUE(PlayUntil([&] { return !Panel()->IsActive(); })) << i;
        Play(2s);
        EXPECT_EQ(Page()->GameLogic->Series()->NowIndex, i + 1);
        for (const Ptr<RunPlayer>& runner : Runners())
            EXPECT_LT(std::abs(runner->Place()), 900) << i;
    }
    EXPECT_TRUE(PlayUntil([this] { return TipIsOpen(); }, 40s));
}

TEST_F(RaceTest, WildPlayLeavesNoTrace)
{
    StartWith({ Game(2), Game(2), Game(2), Game(2), Game(0), Game(1) });
    Interrupt(4);
    ASSERT_TRUE(Page());
    EXPECT_TRUE(Logged("there are no questions in the race"));
    while (Pupil::Question())
        LessonTest::Answer(true);
    ASSERT_TRUE(PlayUntil([this] { return TipIsOpen(); }, 40s));
    Tap(Top().As<GameOverTipUI>()->ContinueBtn->GetNode());
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::GameOverUI); }));
}

}
}

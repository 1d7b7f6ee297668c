#include "Harness.h"

#include "app/AppResponse.h"
#include "foundation/events/KiteEventManager.h"
#include "foundation/events/KiteEventName.h"
#include "foundation/ui/UIBaseManager.h"
#include "foundation/ui/UIName.h"
#include "pupil/Pupil.h"
#include "question/QSimpleBaseUI.h"
#include "resources/AssetBundleLoader.h"
#include "startup/LessonData.h"
#include "startup/LessonStart.h"

namespace QuillbayTemplate {
namespace {

// The player as it starts by itself, with its packages.
class LessonStartTest : public PlayerTest {
protected:
    LessonStartTest()
    {
        Scenes::SetList({ "Scenes/Lesson" });
        LessonData::instance().AppParams.envType = EnvType::Develop; // or the log keeps its errors to itself
    }
    ~LessonStartTest() override
    {
        Scenes::Clear();
        LogicMng::Install(nullptr);
        KiteResManager::Install(nullptr);
        KiteEventManager::Instance().UnRegisterAllEvent();
    }
    bool PlayUntil(const std::function<bool()>& condition)
    {
        for (int frames = 0; frames < 3000 && !condition(); ++frames)
            Frames();
        return condition();
    }
    void PlayQuestion()
    {
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        const Ptr<QSimpleBaseUI> question = Pupil::Question();
        pupil->Answer(true);
        ASSERT_TRUE(PlayUntil([&] { return !question; }));
    }
    std::string Top() { return UIBaseManager::Instance()->Stack().back()->uiName; }
    Own<Pupil> pupil = Make<Pupil>();
};

TEST_F(LessonStartTest, PlaysTheFirstLessonAgainAndAgainAndKeepsNothing)
{
    Scenes::Load(0);
    EXPECT_EQ(QuillbayStart::Instance(), Scenes::Find<LessonStart>());
    const auto used = [] {
        int uses = 0;
        for (const auto& [name, container] : AssetBundleLoader::instance().AllBundleList)
            uses += container->QuoteNum();
        return uses;
    };
    size_t objects = 0;
    int uses = 0;
    for (int play = 1; play <= 3; ++play) {
        for (int question = 0; question < 8; ++question)
            PlayQuestion();
        ASSERT_EQ(Top(), UIName::GameOverUI);
        Play(8s);
        if (play > 2) {
            EXPECT_EQ(Object::Count(), objects);
            EXPECT_EQ(used(), uses);
        }
        objects = Object::Count();
        uses = used();
        UIHelp::Close(UIBaseManager::Instance()->Stack().back());
        LogicMng::Instance()->RestartQuestion();
    }
}

TEST_F(LessonStartTest, ALaunchChoosesTheLessonAndTheQuestion)
{
    Scenes::Load(0);
    Scenes::Find<AppResponse>()->RecesiveAppMsg(R"({"questionNum":4,"envType":1})");
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    EXPECT_EQ(Pupil::Question()->SimpleData->ConfigAnswer, "dog");

    Scenes::Clear();
    Scenes::Load(0);
    Scenes::Find<AppResponse>()->RecesiveAppMsg(R"({"serialNumber":99,"envType":1})");
    Play(1s);
    EXPECT_TRUE(Logged("there is no lesson Lesson99Config"));
    EXPECT_EQ(Top(), UIName::GameOverUI);
}

TEST_F(LessonStartTest, TellsWhenTheAppGoesToTheBackground)
{
    Scenes::Load(0);
    Frames(3);
    std::string heard;
    for (const char* name : { KiteEventName::EventInBack, KiteEventName::EventInMain }) {
        KiteEventManager::Instance().RegisterEventMessage(
            name, On(pupil.Get(), [&heard, name](EventParams data) { heard += data ? name : "nothing"; }));
    }
    Scenes::GoToBackground();
    Scenes::ComeToForeground();
    EXPECT_EQ(heard, "EventInBackEventInMain");
}

}
}

#include "startup/LessonStart.h"
#include "TestHost.h"
#include "app/AppResponse.h"
#include "bundles/AssetBundleLoader.h"
#include "foundation/UIName.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lesson/QSimpleBaseUI.h"
#include "lessons/Lesson.h"
#include "server/ServerUrlManager.h"
#include "startup/CommonToolUI.h"
#include "startup/SDKManager.h"

namespace QuillbayTemplate {
namespace {

// The player as it starts by itself.
class LessonStartTest : public LessonTest {
protected:
    LessonStartTest()
    {
        Scenes::SetList({ "Scenes/Lesson" });
        Load();
    }
    void Load(const char* launchParameters = R"({"envType":1})") // in release the log keeps its errors to itself
    {
        Scenes::Clear();
        Scenes::Create("host")->Add<AppResponse>()->RecesiveAppMsg(launchParameters);
        Scenes::Load(0);
    }
};

TEST_F(LessonStartTest, PlaysTheFirstLessonAgainAndAgainAndKeepsNothing)
{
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
        PlayToTheEnd();
        if (play > 2) {
            EXPECT_EQ(Object::Count(), objects);
            EXPECT_EQ(used(), uses);
        }
        objects = Object::Count();
        uses = used();
        UIHelp::Close(Top());
        LogicMng::Instance()->RestartQuestion();
    }
}

TEST_F(LessonStartTest, ALaunchChoosesTheLessonAndTheQuestion)
{
    Load(R"({"serialNumber":31,"questionNum":4,"envType":1})");
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    EXPECT_EQ(Pupil::Question()->SimpleData->ConfigAnswer, "dog");
    const Ptr<Camera> camera = QuillbayStart::Instance()->MainCamera2D;
    EXPECT_EQ(QuillbayStart::Instance()->UiCanvas->camera, camera);
    EXPECT_NEAR((camera->ToScreen(camera->ToWorld({ 100, 200 })) - Vec2(100, 200)).Length(), 0, 0.01);

    Load(R"({"serialNumber":31,"courseType":1,"envType":1})");
    Frames(2);
    EXPECT_EQ(Launch().courseType, CourseType::Preview) << "and is reported as one";

    Load(R"({"serialNumber":99,"envType":1})");
    Play(1s);
    EXPECT_TRUE(Logged("there is no lesson Lesson99Config"));
    EXPECT_TRUE(Logged("no question that can be played"));
    EXPECT_TRUE(IsOpen(UIName::AlertDialog));
    Picture("no-lesson");
    Picture("no-lesson-tablet", { 1440, 1080 });
}

TEST_F(LessonStartTest, AnAnswerFindsItsServer)
{
    const struct {
        const char *launch, *develop, *release, *asked;
    } cases[] = {
        { "{}", "http://d", "http://r", "http://d" },
        { "{}", "", "http://r", "http://r" },
        { R"({"envType":3})", "http://d", "http://r", "http://r" },
        { "{}", "", "", "" },
    };
    for (const auto& [launch, develop, release, asked] : cases) {
        SDKReportConfig& servers = LessonData::instance().GameConfig.SdkReportConfig;
        servers.develop_url = develop;
        servers.release_url = release;
        Load(launch);
        Frames(2);
        EXPECT_EQ(ServerUrlManager::EnvServerUpReportUrl(), asked);
        EXPECT_EQ(Launch().IsPreView, !*asked) << "then it reports nothing";
    }
}

TEST_F(LessonStartTest, APackagedEvaluationGoesItsOwnWay)
{
    Load(R"({"serialNumber":17,"envType":1})");
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::WayOn()); })) << "a page leads into it";
    Tap(*Pupil::WayOn());
    for (const char* answer : { "青蛙", "雨伞" }) {
        ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
        EXPECT_EQ(Pupil::Question()->SimpleData->ConfigAnswer, answer);
        Answer(false);
        Answer(true);
    }
    ASSERT_TRUE(PlayUntil([] { return Pupil::Question() && Pupil::Question()->SimpleData->ConfigAnswer == "彩虹"; }))
        << "the easier way";
    Answer(true);
    EXPECT_TRUE(PlayUntil([this] { return IsOpen(UIName::EvaResultUI); }));
}

TEST_F(LessonStartTest, HasRoomForNoticesAndAWayOut)
{
    TestHost host;
    host.Answer("HasRecordPermission", "false");
    PlayerScenes::SetList();
    Scenes::Create("host")->Add<AppResponse>()->RecesiveAppMsg(R"({"serialNumber":41,"envType":1})");
    Scenes::Load(PlayerScenes::PackagedLesson);
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    pupil->Answer(true); // aloud
    const Ptr<CommonToolUI> tools = CommonToolUI::Instance();
    EXPECT_TRUE(PlayUntil([tools] { return tools->ToastTemp->IsVisible(); })) << "nobody would hear it";
    Play(3.1s);
    Tap(tools->Btn_back->GetNode());
    EXPECT_EQ(host.asked.back().operation, "CallAndroidUnload");
    EXPECT_FALSE(LogicMng::Instance());
}

TEST_F(LessonStartTest, TellsWhenTheAppGoesToTheBackground)
{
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

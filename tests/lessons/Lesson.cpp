#include "Lesson.h"

#include "bundles/BundleResManager.h"
#include "bundles/BundleUtils.h"
#include "engine/core/Json.h"
#include "engine/core/Random.h"
#include "engine/ui/Pointer.h"
#include "launch/LessonData.h"
#include "lesson/LogicMng.h"
#include "lesson/QSimpleBaseUI.h"
#include "reporting/DataReportManager.h"
#include "reporting/QuillbayNetwork.h"
#include "screens/SoundManager.h"
#include "server/FPBundleConfigData.h"

namespace QuillbayTemplate {

namespace {

// The packages that come with the player; the lesson's text can be another one.
struct LessonResources : BundleResManager {
    std::string LoadConfig(const std::string& path) override
    {
        const std::optional<std::string> text = Resources::ReadText(path + ".txt");
        return text ? *text : Resources::ReadText(path + ".json").value_or("");
    }
};

}

LessonTest::LessonTest()
{
    KiteResManager::Install(Make<LessonResources>());
    LessonData& launch = LessonData::instance();
    launch.FpBundleConfigData
        = ReadRecord<FPBundleConfigData>(BundleUtils::ReadFileFromStreamAssetBundle(LessonConst::FPBundleConfig));
    launch.AppParams.courseType = CourseType::Homework;
    launch.AppParams.IsPreView = true;
    launch.CurrentClassType = ClassType::PresetBundle;
    OpenStage();
}

LessonTest::~LessonTest()
{
    Scenes::Clear();
    LogicMng::Install(nullptr);
    KiteResManager::Install(nullptr);
    KiteEventManager::Instance().UnRegisterAllEvent();
}

void LessonTest::OpenStage()
{
    if (const Ptr<UIBaseManager> old = UIBaseManager::Instance())
        old->GetNode().Destroy();
    Show(R"(<Node name="ui"><Canvas/><UIManager ShowUIRoot="shown" HiddenRoot="hidden"/>
        <Node name="shown" anchors="fill"/><Node name="hidden" anchors="fill"/></Node>)");
}

void LessonTest::Start(std::string_view lesson)
{
    WriteFile(
        "Configs/JsonDataConfig.txt", lesson.empty() ? *Resources::ReadText("Configs/Lesson31Config.txt") : lesson);
    LogicMng::Install(Make<LogicMainMng>());
    LogicMng::Instance()->Init();
    UIBaseManager::Instance()->Init();
    SoundManager::Instance().Init();
    Frames();
    LogicMng::Instance()->StartFirstQuestion();
}

void LessonTest::ReportTo(TestServer& server)
{
    server.Answer([](const TestServer::Request&) { return TestServer::Reply { .body = R"({"code":200})" }; });
    LessonData& launch = LessonData::instance();
    SDKReportConfig& servers = launch.GameConfig.SdkReportConfig;
    servers.develop_url = server.Url("");
    servers.AfterRead();
    launch.AppParams.IsPreView = false;
    launch.AppParams.encodeParams = "pupil";
    DataReportManager::Instance().Init();
    Scenes::Create("Network")->Add<QuillbayNetwork>();
}

bool LessonTest::PlayUntil(const std::function<bool()>& condition, Seconds atMost)
{
    for (int frames = int(atMost.count() * framesPerSecond); !condition(); --frames) {
        if (frames == 0)
            return false;
        Frames();
    }
    return true;
}

void LessonTest::Answer(bool rightly)
{
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); })) << "no question comes";
    const Task<> answer = pupil->Answer(rightly);
    while (!answer.IsDone())
        Frames();
    Frames();
}

bool LessonTest::AnswerUntil(const std::function<bool()>& condition, Seconds atMost)
{
    Task<> answer;
    const auto goOn = [&] {
        if (answer.IsDone() && Pupil::Question())
            answer = pupil->Answer(true);
        return condition();
    };
    return PlayUntil(goOn, atMost);
}

void LessonTest::PlayToTheEnd()
{
    const auto goesOn = [] { return Pupil::Question() || Pupil::WayOn() || Pupil::LessonIsOver(); };
    while (PlayUntil(goesOn, 40s) && !Pupil::LessonIsOver()) {
        if (const Ptr<Node> button = Pupil::WayOn())
            Tap(*button);
        else
            Answer(true);
    }
    EXPECT_TRUE(Pupil::LessonIsOver()) << "it does not go on from question " << LogicMng::Instance()->NowIndex();
}

static void TouchAnything()
{
    const Vec2 size = engine::Screen::Size();
    const Vec2 place { size.x * float(RandomFraction()), size.y * float(RandomFraction()) };
    const int finger = RandomNumber(0, 2);
    switch (RandomNumber(0, 2)) {
    case 0:
        Pointer::Press(place, finger);
        break;
    case 1:
        Pointer::Move(place, finger);
        break;
    default:
        Pointer::Release(place, finger, true);
    }
}

void LessonTest::Interrupt(int questions)
{
    const LogicMng& lesson = *LogicMng::Instance();
    while (lesson.NowIndex() < questions) {
        const int now = lesson.NowIndex();
        const double end = Clock::Time() + (now % 2 ? 9 : 2);
        for (; Clock::Time() < end && lesson.NowIndex() == now; Frames())
            TouchAnything();
        if (lesson.NowIndex() == now)
            LogicMng::Instance()->StartNextQuestion();
    }
    Pointer::LetGo();
}

Ptr<BaseUI> LessonTest::Top() const
{
    const List<Ptr<BaseUI>>& open = UIBaseManager::Instance()->Stack();
    return open.empty() ? nullptr : open.back();
}

bool LessonTest::IsOpen(const std::string& uiName) const { return Top() && Top()->uiName == uiName; }

}

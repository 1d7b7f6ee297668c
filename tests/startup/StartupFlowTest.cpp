#include "Harness.h"
#include "StreamServer.h"
#include "TestHost.h"
#include "app/AppResponse.h"
#include "engine/storage/Resources.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "launch/RemoteConstants.h"
#include "lesson/QSimpleBaseUI.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "lesson/evaluation/GuideUIMgr.h"
#include "pupil/Pupil.h"
#include "reporting/DataReportManager.h"
#include "resources/KiteResManager.h"
#include "resources/LangManager.h"
#include "screens/dialogs/AlertDialog.h"
#include "screens/dialogs/Toasts.h"
#include "speech/XVoice.h"
#include "startup/CommonToolUI.h"
#include "startup/ContentServer.h"
#include "startup/LoadingUI.h"
#include "startup/PackagedConfig.h"
#include "startup/PatchUtils.h"
#include "startup/SDKManager.h"
#include "startup/UpdateCheck.h"

namespace QuillbayTemplate {
namespace {

// The player inside a host app, with servers as good as each test wants them.
class StartupFlowTest : public PlayerTest {
protected:
    StartupFlowTest()
    {
        server.Install(Folder());
        Folders::Set(Folder() / "data", Folder() / "cache", Folder() / "courseware");
        Resources::SetFolders({ Folders::Assets() });
        PlayerScenes::SetList();
        Scenes::Load(PlayerScenes::Launch);
        framesPerSecond = 20;
    }
    ~StartupFlowTest() override
    {
        Scenes::Clear();
        ReleaseModule(false);
        Device::SetNetwork({});
    }

    bool PlayUntil(const std::function<bool()>& condition, Seconds atMost = 20s)
    {
        for (int frames = int(atMost.count() * framesPerSecond); !condition(); --frames) {
            if (frames == 0)
                return false;
            Frames();
        }
        return true;
    }

    static std::string Notice()
    {
        const Ptr<CommonToolUI> tools = Scenes::Find<CommonToolUI>();
        return tools && tools->ToastTemp->IsShown() ? tools->ToastTemp->GetBelow<Text>()->GetText() : "";
    }
    // What the child gets to see: "question", or the notice.
    std::string Start(const char* launch = ContentServer::launch)
    {
        player_send("AppResponse", "RecesiveAppMsg", launch);
        PlayUntil([] { return Pupil::Question() || !Notice().empty(); });
        return Pupil::Question() ? "question" : Notice();
    }
    void Leave()
    {
        Play(3.1s);
        Tap(Scenes::Find<CommonToolUI>()->Btn_back->GetNode());
        Frames(2);
    }

    TestHost host;
    ContentServer server;
};

TEST_F(StartupFlowTest, TheFirstStartDownloadsTheSecondPlaysWhatIsStored)
{
    EXPECT_EQ(Start(), "question");
    EXPECT_FALSE(Scenes::Find<LoadingUI>());
    EXPECT_TRUE(Pupil::Question()->SimpleData->ConfigAnswer == "a");
    EXPECT_EQ(server.CountOf("/pictures.zip"), 1u);
    EXPECT_EQ(server.CountOf("/contentManager/error/add"), 0u) << "a packaged lesson is nothing wrong";
    player_send("AppResponse", "RecesiveAppMsg", R"({"serialNumber":701})");
    Frames();
    EXPECT_TRUE(Logged("先卸载当前的orvix")) << "one lesson after the other";
    EXPECT_EQ(Launch().serialNumber, 700);
    player_send("AppResponse", "RecesiveAppMsg",
        Replace(ContentServer::launch, R"("encodeParams":"e")", R"("encodeParams":"newer")").c_str());
    Frames();
    EXPECT_EQ(Launch().encodeParams, "newer") << "its host may renew what goes with the reports";
    const size_t objects = Object::Count();

    for (int launch = 2; launch <= 3; ++launch) {
        Leave();
        EXPECT_EQ(host.asked.back().operation, "CallAndroidUnload");
        EXPECT_FALSE(LessonData::instance().ReceiveAppDataOver);
        EXPECT_EQ(Start(), "question");
        EXPECT_EQ(Object::Count(), objects);
    }
    EXPECT_EQ(server.CountOf("/pictures.zip"), 1u);
}

TEST_F(StartupFlowTest, AnEvaluationComesLikeALesson)
{
    server.SetFile("Lesson700Config.txt", Files::ReadText(Folders::Assets() + "/Configs/Lesson17Config.txt"));
    EXPECT_EQ(Start(R"({"serialNumber":700,"appId":2,"courseType":5,"envType":3,"encodeParams":"e"})"), "");
    EXPECT_TRUE(Pupil::WayOn()) << "a page leads into it";
    EXPECT_TRUE(EvaluationMgr::instance().TreeNodeList);
}

TEST_F(StartupFlowTest, ALessonMayComeQuestionByQuestion)
{
    StreamServer streaming;
    server.Install(Folder(), streaming.Url(""));
    for (int launch = 1; launch <= 2; ++launch) {
        EXPECT_EQ(Start(), "question");
        EXPECT_EQ(LessonData::instance().CurrentClassType, ClassType::Stream);
        EXPECT_EQ(streaming.Asked().Contains("t-1-4.zip"), launch == 1);
        SDKManager::Instance()->ReleaseAndUnload();
    }
    EXPECT_EQ(Start(R"({"serialNumber":700,"appId":2,"envType":3,"encodeParams":"e"})"), "question");
    EXPECT_TRUE(DataReportManager::Instance().Report()) << "the server says that it is a homework";
    SDKManager::Instance()->ReleaseAndUnload();
    EXPECT_EQ(server.CountOf("/contentManager/content/resource"), 0u);
    while (Logged(" read") || Logged("there is no sound")) { } // its pictures and sounds are none
    streaming.Stop(); // then there may be packages
    EXPECT_EQ(Start(), "question");
    EXPECT_EQ(LessonData::instance().CurrentClassType, ClassType::PresetBundle);
}

// The reports of a live class, say: a patch is there before the class is entered.
TEST_F(StartupFlowTest, ReportsThatAPatchBringsStay)
{
    player_send("AppResponse", "RecesiveAppMsg", ContentServer::launch);
    ASSERT_TRUE(PlayUntil([] { return bool(Scenes::Find<LoadingUI>()); }));
    DataReportManager& reports = DataReportManager::Instance();
    reports.Install(nullptr, Make<ReportDataLiveQueue>());
    const Ptr<ReportDataBaseQueue> queue = reports.Queue();
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    EXPECT_TRUE(queue);
}

TEST_F(StartupFlowTest, APupilGoesOnAfterWhatIsDone)
{
    StreamServer streaming(3);
    streaming.Answer("/pictures/0-2.png", { .status = 404 });
    server.Install(Folder(), streaming.Url(""));
    const int64_t next[] = { 2, 2, 3 }; // the first one is left out
    for (int done = 0; done <= 3; ++done) {
        const std::string number = Format(R"("questionNum":{0},"encodeParams")", done);
        const std::string launch = Replace(ContentServer::launch, R"("encodeParams")", number);
        player_send("AppResponse", "RecesiveAppMsg", launch.c_str());
        EXPECT_TRUE(PlayUntil([] { return Pupil::Question() || Pupil::LessonIsOver(); })) << done;
        EXPECT_EQ(Pupil::LessonIsOver(), done == 3);
        if (done < 3 && Pupil::Question())
            EXPECT_EQ(Pupil::Question()->SimpleData->QId, next[done]) << done;
        SDKManager::Instance()->ReleaseAndUnload();
    }
    while (Logged("")) { }
}

// It has its rules, and a page that leads into it. What lacks a picture keeps nobody out, nor does an earlier start.
TEST_F(StartupFlowTest, AnEvaluationMayComeQuestionByQuestion)
{
    TestServer streaming;
    const auto question = [&](const char* text, const std::string& picture) {
        return Format(R"({"questionType":1,"templateType":1,"panelType":4,"sceneId":42,"data":[
            {"IntroduceMsg":"想一想","Question":"{0}","Option1":"小猫","PicName1":"{1}","Option2":"小狗"}]})",
            text, picture);
    };
    const std::string blind = question("看不见", streaming.Url("/lost.png")), whole = question("这是什么？", "");
    std::string packages;
    for (const char* archive : { "s-42", "t-1-4" }) {
        streaming.Answer(Format("/{0}.zip", archive),
            { .body = StreamServer::Zip({ { Format("{0}-resConfig.json", archive), "{}" } }) });
        packages += Format(R"(,"{0}":[{"sourceId":"1","sourceName":"{1}.zip","sourceUrl":"{2}"}])",
            archive[0] == 's' ? "sceneBundles" : "templateTypeBundles", archive,
            streaming.Url(Format("/{0}.zip", archive)));
    }
    streaming.Answer("/contentManager/question/data/query",
        { .body
            = Format(R"({"code":200,"data":{"courseType":5,"sceneInfos":{"42":{"id":42}},
            "guidePageConfig":{"bgImgUrl":"{3}?v=1.2","playAudioUrl":"{4}","showText":"你好"},
            "questionDataResources":[{0},{1}],
            "pathTree":[{"id":2,"questionDataResources":[{0}],
                "multipathConfig":{"results":[{"jumpWay":{"multipathId":1}}]}},
                {"id":1,"questionDataResources":[{0},{1}],
                "multipathConfig":{"results":[{"jumpWay":{"resultId":7}}]}}]{2}}})",
                blind, whole, packages, streaming.Url("/pond.v2.png"), streaming.Url("/hello.v2.mp3")) });
    streaming.Answer("/pond.v2.png", { .body = std::string(AsText(EncodePng(Pixels(3, 3)))) });
    streaming.Answer("/hello.v2.mp3", { .body = Files::ReadText(Folders::Assets() + "/Audio/Course/banana.mp3") });
    server.Install(Folder(), streaming.Url(""));
    player_send("AppResponse", "RecesiveAppMsg",
        R"({"serialNumber":700,"appId":2,"courseType":5,"envType":3,"questionNum":2})");
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::WayOn()); }));
    EXPECT_EQ(GuideUIMgr::Instance->Bg->GetSprite()->original, Vec2(3, 3));
    EXPECT_EQ(Playing(), std::vector<std::string> { "hello.v2" });
    Tap(*Pupil::WayOn());
    ASSERT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }));
    while (Logged("lost.png") || Logged("本地资源不存在")) { }
    EXPECT_EQ(Pupil::Question()->SimpleData->Question, "这是什么？");
    EXPECT_TRUE(EvaluationMgr::instance().GetNowJumpData());
    EXPECT_EQ(Pupil::Question()->ShowIntroduceText->GetText(), "想一想");
    Picture("start-streamed-evaluation");
}

TEST_F(StartupFlowTest, WhatStreamedPackagesLackThePlayerHas)
{
    StreamServer streaming;
    for (const char* archive : { "t-1-4", "s-42" }) {
        streaming.Answer(Format("/{0}.zip", archive),
            { .body = StreamServer::Zip({ { Format("{0}-resConfig.json", archive), "{}" } }) });
    }
    server.Install(Folder(), streaming.Url(""));
    EXPECT_EQ(Start(), "question");
    Play(2s);
    const Pixels picture = Picture("start-empty-package");
    EXPECT_GT(picture.At(picture.width / 2, 8)[2], 200) << "the sky is there";
    EXPECT_TRUE(KiteResManager::Instance()->LoadAudioClip({}, "Common/right"));
    EXPECT_TRUE(KiteResManager::Instance()->LoadCommonSprite({}, "bgSelect"));
    while (Logged("")) { } // its pictures and sounds are none
}

TEST_F(StartupFlowTest, APlayerThatIsTooOldGetsNoFurther)
{
    server.Answer("/content/resource/list/updateMessage",
        { .body = R"({"code":200,"data":{"isUpdate":true,"message":"update","androidUpdateUrl":"https://a"}})" });
    player_send("AppResponse", "RecesiveAppMsg", ContentServer::launch);
    EXPECT_FALSE(PlayUntil([] { return bool(Pupil::Question()); }, 3s));
    const Ptr<CommonToolUI> tools = Scenes::Find<CommonToolUI>();
    EXPECT_TRUE(tools->UpGradePanel->IsShown());
    EXPECT_EQ(tools->ShowUpGradeText->GetText(), "update");
    EXPECT_EQ(Scenes::Find<LoadingUI>()->InfoLabel->GetText(), "");
    EXPECT_EQ(server.Requests()[0].body, R"({"appId":2,"platformType":2,"sdkVersion":"1.0","encodeParams":"e"})");
}

// Old layouts, other versions and what never came whole make room before anything is fetched.
TEST_F(StartupFlowTest, WhatIsStoredIsUsedOnlyIfItFits)
{
    const std::pair<const char*, bool> files[] = { { "AssetBundle/LessonOld/a", false },
        { "AssetBundle/CommonRes/a", false }, { "AssetBundle/homework/2/Lesson5/a", true },
        { "AssetBundle/homework/2/Lesson700Temp/a", false }, { "hotfix/0.9/a", false },
        { "hotfix/1.0/a.download", false }, { "XsSdk/Chinese/a", false }, { "XsSdk/English/a", true } };
    for (const auto& [file, stays] : files)
        WriteFile(std::string("data/") + file, "a");
    EXPECT_EQ(Start(), "question");
    for (const auto& [file, stays] : files)
        EXPECT_EQ(Files::Exists(Files::Join(Folders::Data(), file)), stays) << file;

    const std::string lesson = "data/AssetBundle/homework/2/Lesson700/";
    const std::string list = Files::ReadText((Folder() / lesson / "Lesson700ResourceConfig.json").string());
    const std::pair<std::string, std::string> spoiled[] = { { "one/more", "a" }, { "one more", "a" },
        { "Lesson700ResourceConfig.json", Replace(list, "\"1.0\"", "\"0.9\"") }, { "sprites-course", "" } };
    size_t downloads = 1;
    for (const auto& [file, content] : spoiled) {
        SDKManager::Instance()->ReleaseAndUnload();
        WriteFile(lesson + file, content);
        EXPECT_EQ(Start(), "question");
        downloads += file != "one/more"; // that is no file of the lesson's own folder
        EXPECT_EQ(server.CountOf("/pictures.zip"), downloads) << file;
    }
}

TEST_F(StartupFlowTest, FilesBesideTheLessonAreFetchedOnceAndChecked)
{
    struct Case {
        const char *fileName, *path;
        size_t requests; // after two starts
    };
    for (const Case& c : { Case { "tool", "/tool", 1 }, { "../tool", "/above", 0 }, { "away", "/away", 4 } }) {
        server.Answer("/tool", { .body = "what the speech service takes" });
        const std::string file
            = Format(R"("sourceId":"{0}","fileName":"{0}","sourceUrl":"{1}")", c.fileName, server.Url(c.path));
        server.Announce(Format(R"("SpeechRecData":{{0}},"CPatchData":{"hasPatch":true,"sourceId":"1",)"
                               R"("fileName":"courseware.patch.bytes","sourceUrl":"{1}"})",
            file, server.Url("/tool")));
        for (int launch = 1; launch <= 2; ++launch) {
            EXPECT_EQ(Start(), "question");
            EXPECT_EQ(Files::Name(XVoice::OffLineResourcePath), "tool"); // the last one that came
            EXPECT_EQ(RemoteConstants::xfVoiceOnOff, c.requests != 1);
            EXPECT_FALSE(PatchUtils::HasPatch("1.0")); // nobody has signed it
            SDKManager::Instance()->ReleaseAndUnload();
        }
        EXPECT_EQ(server.CountOf(c.path), c.requests + 2 * (c.requests == 1)) << c.fileName; // and the patch
    }
    EXPECT_FALSE(Files::Exists(Folders::Data() + "/XsSdk/tool"));
}

TEST_F(StartupFlowTest, TheClassIsEnteredInTheForegroundAndNotWithoutANetwork)
{
    player_send("AppResponse", "RecesiveAppMsg", ContentServer::launch);
    PlayUntil([] { return bool(Scenes::Find<LoadingUI>()); });
    Send(KiteEventName::EventInBack);
    Device::SetNetwork(Reachability::None); // nobody needs it any more once all files are there
    EXPECT_FALSE(PlayUntil([] { return bool(Pupil::Question()); }, 3s));
    Device::SetNetwork({});
    Send(KiteEventName::EventInMain);
    EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }, 3s));
    SDKManager::Instance()->ReleaseAndUnload();

    player_send("AppResponse", "RecesiveAppMsg", ContentServer::launch);
    PlayUntil([] { return bool(Scenes::Find<LoadingUI>()); });
    Scenes::Find<LoadingUI>()->GetNode().Destroy(); // the flow goes on without it
    EXPECT_TRUE(PlayUntil([] { return bool(Pupil::Question()); }, 3s));
    SDKManager::Instance()->ReleaseAndUnload();

    Files::Delete(Folders::Data());
    server.Answer("/pictures.zip", { .delay = 9s });
    Device::SetNetwork(Reachability::None);
    player_send("AppResponse", "RecesiveAppMsg", ContentServer::launch);
    EXPECT_TRUE(Wait([] {
        Loop::RunFrame(0.1); // the download holds a clock that waits for it
        return Notice() == "网络不太好，请检查网络后再试";
    }));
    server.Stop();
}

TEST_F(StartupFlowTest, AShortLossOfTheNetworkCostsNoLesson)
{
    StreamServer streaming;
    server.Install(Folder(), streaming.Url(""));
    streaming.Answer(streaming.Names()[0], { .body = "late", .delay = 1s });
    player_send("AppResponse", "RecesiveAppMsg", ContentServer::launch);
    Device::SetNetwork(Reachability::None);
    bool wasTold = false;
    EXPECT_TRUE(Wait([&wasTold] {
        Loop::RunFrame(0.1); // the download holds a clock that waits for it
        if (!Notice().empty()) {
            wasTold = true;
            Device::SetNetwork({});
        }
        return bool(Pupil::Question());
    }));
    EXPECT_TRUE(wasTold);
    EXPECT_EQ(Notice(), "");
    EXPECT_FALSE(Scenes::Find<AlertDialog>());
    while (Logged(" read") || Logged("there is no sound")) { } // its pictures and sounds are none
}

// Whatever happens, the child gets a lesson or is told, and the next start is as good as the first.
class UnkindServersTest : public StartupFlowTest {
protected:
    static constexpr const char *noLesson = "没有拿到课程，请稍后再试",
                                *notWhole = "课程资源没有下载好，请检查网络后再试",
                                *noList = "没有拿到资源清单，请检查网络后再试", *noSpace = "设备空间不足，请清理后再试";
    struct Case {
        const char* what;
        std::function<void()> happens;
        const char *outcome, *withStored = nullptr; // when the lesson was there before, if that is another road
    };
    const Case cases[10] = {
        { "no JSON", [this] { server.Answer(config, { .body = "<html>" }); }, noLesson },
        { "no files", [this] { server.Answer(config, { .body = R"({"code":200,"data":{}})" }); }, noLesson },
        { "no list", [this] { server.Answer("/Lesson700ResourceConfig.json", { .status = 500 }); }, noList,
            "question" },
        { "no file", [this] { server.Answer(file, { .status = 404 }); }, notWhole, "question" },
        { "no archive", [this] { server.Answer(file, { .body = "PK, or something else" }); }, notWhole },
        { "half a file", [this] { server.Answer(file, { .body = "half a file", .cutAt = 4 }); }, notWhole },
        { "no room", [this] { host.Answer("GetFreeDiskSpace", "50"); }, noSpace, "question" },
        { "nobody", [this] { server.Stop(); }, noLesson, "question" },
        { "no lesson", [this] { server.SetFile("Lesson700Config.txt", "{7"); }, noLesson, noLesson },
        { "another file", [this] { server.Answer("/Lesson700Config.txt", { .body = "{7" }); }, noLesson },
    };

    void PlayAll(const char* Case::* outcome)
    {
        for (const Case& c : cases) {
            if (!(c.*outcome))
                continue;
            SCOPED_TRACE(c.what);
            c.happens();
            EXPECT_EQ(Start(), c.*outcome);
            SDKManager::Instance()->ReleaseAndUnload();
            server.BeKind();
            host.Answer("GetFreeDiskSpace", "5000");
        }
        while (Logged("")) { }
        server.LieAndDawdle();
        EXPECT_EQ(Start(), "question");
    }

private:
    const std::string config = "/contentManager/content/resource", file = "/pictures.zip";
};

TEST_F(UnkindServersTest, KeepTheChildFromItsFirstLesson) { PlayAll(&Case::outcome); }

TEST_F(UnkindServersTest, DoNotMatterWhereTheLessonIsStored)
{
    EXPECT_EQ(Start(), "question");
    SDKManager::Instance()->ReleaseAndUnload();
    PlayAll(&Case::withStored);
}

TEST_F(StartupFlowTest, AStoredLessonBeginsOnce)
{
    EXPECT_EQ(Start(), "question");
    SDKManager::Instance()->ReleaseAndUnload();
    server.Stop();
    int questions = 0;
    KiteEventManager::Instance().RegisterEventMessage(
        KiteEventName::OpenCourseUI, On(SDKManager::Instance().Get(), [&questions](EventParams) { ++questions; }));
    EXPECT_EQ(Start(), "question");
    EXPECT_EQ(questions, 1);
}

TEST_F(StartupFlowTest, InReleaseTheDevicesLogStaysEmptyBetweenTwoLessonsToo)
{
    EXPECT_EQ(Start(), "question");
    std::string log;
    const int listener = Log::Listen([&log](const std::string& line, auto&&...) { log += line + "\n"; });
    SDKManager::Instance()->ReleaseAndUnload();
    Frames(2);
    Log::StopListening(listener);
    EXPECT_EQ(log, "");
}

// ---- The screens

TEST_F(StartupFlowTest, TheChildSeesHowFarItIs)
{
    PackagedConfig::Load();
    LangManager::instance().LoadLangConfig();
    const Ptr<Node> screen = Show("<Node name='screen'><Canvas/></Node>");
    const Ptr<LoadingUI> loading
        = Templates::Load("UI/FollowPackPrefab/LoadingUI")->Clone(screen.Get())->Get<LoadingUI>();
    const Ptr<CommonToolUI> tools
        = Templates::Load("UI/FollowPackPrefab/CommonToolUI")->Clone(screen.Get())->Get<CommonToolUI>();
    tools->InitUI();
    Frames();
    EXPECT_EQ(loading->InfoLabel->GetText(), "正在检查资源...");
    EXPECT_EQ(tools->InfoLabel->GetText(), "1.0");

    struct Case {
        int64_t progress, total;
        const char* text;
        float amount;
    };
    for (const Case& c : { Case { 200, 200, "99.99%", 0.9999f }, { 7, 0, "0.00%", 0 }, { 50, 200, "25.00%", 0.25f } }) {
        loading->LoadProgress(c.progress, c.total, "file");
        Frames();
        EXPECT_EQ(loading->ProgressLabel->GetText(), c.text);
        EXPECT_EQ(loading->ImageProgress->amount, c.amount);
    }
    Tap(tools->Btn_back->GetNode());
    EXPECT_EQ(host.asked.size(), 0u); // nobody leaves by mistake

    showToast("网络有点慢，请等一等");
    Play(3.1s);
    Picture("start-notice");
    auto update = std::make_shared<CUResData>();
    update->message = "有新版本啦，请先更新，再来上课。";
    for (const char* address : { "http://a", "market://details?id=a" }) {
        update->androidUpdateUrl = address;
        Send(KiteEventName::OpenUpGradePanel, std::make_shared<OpenUpGradeEvent>(update));
    }
    Frames();
    Picture("start-update-tablet", { 1440, 1080 });
    closeToast("");
    EXPECT_EQ(Notice(), "");
    Tap(tools->ExitBtn->GetNode());
    EXPECT_EQ(host.asked.back().operation, "CallAndroidUnload");
}

}
}

#include "Harness.h"
#include "StreamServer.h"
#include "bundles/HomeWorkResDownLoadMgr.h"
#include "bundles/SDKStreamABDownload.h"
#include "bundles/StreamStore.h"
#include "bundles/WebGLBundleManager.h"
#include "data/RemoteLesson.h"
#include "engine/core/Json.h"
#include "engine/net/Http.h"
#include "engine/storage/Archive.h"
#include "lesson/evaluation/EvaluationMgr.h"
#include "screens/stack/BaseUI.h"
#include "server/DiskSpace.h"
#include "server/WebGLBundleConstant.h"
#include "startup/PackagedConfig.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <thread>

namespace QuillbayTemplate {
namespace {

using enum ClassErrorStatus;

struct StreamedLessonTest : PlayerTest {
    ~StreamedLessonTest() override { Leave(); }

    // A new launch: none of the last one's managers is left.
    void Leave()
    {
        Scenes::Clear();
        HomeWorkResDownLoadMgr::Install(nullptr);
        KiteResManager::Install(nullptr);
        GearLib::Slot::DisposeAll();
    }
    ClassErrorStatus Start(const std::string& server)
    {
        Leave();
        StreamServer::LaunchAt(server);
        KiteResManager::Install(Make<WebGLBundleManager>());
        HomeWorkResDownLoadMgr::Install(Make<HomeWorkResDownLoadMgr>());
        progress.clear();
        return Run();
    }
    ClassErrorStatus Run()
    {
        const auto status = std::make_shared<ClassErrorStatus>();
        const Task<> start = Download(status,
            On(HomeWorkResDownLoadMgr::Instance().Get(),
                [this](auto, int index, int count) { progress += Format("{0}/{1} ", index, count); }));
        EXPECT_TRUE(Wait([&] { return start.IsDone(); }, 30s));
        return *status;
    }
    static Task<> Download(std::shared_ptr<ClassErrorStatus> status, ResProgressEvent progress)
    {
        *status = ERR_TIP_LESSON_DATA_FAIL;
        if (co_await HomeWorkResDownLoadMgr::Instance()->StartDownLoadConfig({}))
            *status = co_await SDKStreamABDownload::StartDownload(progress);
    }
    size_t Questions() const
    {
        const auto lesson = ConfigParse::ParseJson(KiteResManager::Instance()->LoadConfig("Configs/JsonDataConfig"));
        return lesson ? lesson->WorkList.size() : 0;
    }
    std::string Document(const StreamServer& server)
    {
        const HttpCall call = Http::Get(server.Url("/contentManager/question/data/query"));
        EXPECT_TRUE(Wait([&] { return call.IsDone(); }));
        return call.Answer()->Text();
    }
    int Errors()
    {
        int count = 0;
        while (Logged(""))
            ++count;
        return count;
    }

    std::string progress;
};

TEST_F(StreamedLessonTest, WhatIsStoredIsNotFetchedAgain)
{
    StreamServer server;
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    EXPECT_EQ(Questions(), 2u);
    EXPECT_EQ(server.Asked().size(), server.FileCount() + 3); // the document and two lists
    EXPECT_EQ(progress, "0/12 1/12 2/12 3/12 4/12 5/12 6/12 7/12 8/12 9/12 10/12 11/12 12/12 ");
    const std::string posted = server.Requests()[0].body;
    EXPECT_NE(posted.find(R"("questionIds":[1,2])"), posted.npos) << posted;
    EXPECT_TRUE(Files::FilesIn(Folders::Data() + "/AssetBundle").empty());

    const List<std::string> lists { "query", "s-ResourceConfig.json", "t-ResourceConfig.json" };
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    EXPECT_EQ(server.Asked(), lists);
    EXPECT_EQ(progress, "");

    server.WriteLesson("2");
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    EXPECT_EQ(server.Asked(),
        (List<std::string> {
            "common.zip", "fonts-kaiti", "query", "s-ResourceConfig.json", "t-1-4.zip", "t-ResourceConfig.json" }));

    Files::Delete(WebGLBundleConstant::UnZipTemplateBundlePath() + "common/b");
    Files::Delete(WebGLBundleConstant::UnZipSceneNameBundlePath() + "s-42/s-42-1");
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    EXPECT_EQ(server.Asked(),
        (List<std::string> { "common.zip", "query", "s-42.zip", "s-ResourceConfig.json", "t-ResourceConfig.json" }));
}

TEST_F(StreamedLessonTest, UnkindServersCostNoMoreThanTheirQuestions)
{
    const std::string escaping = StreamServer::Zip({ { "t-1-4-resConfig.json", "{}" }, { "../../escaped", "x" } });
    struct Case {
        const char* path;
        TestServer::Reply reply;
        ClassErrorStatus status;
        size_t questions;
    };
    const Case cases[] = {
        { "/pictures/0-2.png", { .status = 404 }, SUCCESS, 1 },
        { "/pictures/0-2.png", { .body = "half", .cutAt = 2 }, SUCCESS, 1 },
        { "/pictures/0-2.png", { .body = "short", .cutAt = 5, .saidLength = 100 }, SUCCESS, 1 },
        { "/pictures/0-2.png", { .body = "" }, SUCCESS, 1 },
        { "/sounds/1.mp3", { .body = "\n<!DOCTYPE html><title>Hotel</title>" }, SUCCESS, 1 },
        { "/sounds/1.mp3", { .body = "<script>top.location.href=\"http://10.0.0.1/login\"</script>" }, SUCCESS, 1 },
        { "/t-1-4.zip", { .body = "no archive" }, ERR_TIP_DOWNLOAD_ASSET_FAIL, 0 },
        { "/t-1-4.zip", { .body = escaping }, ERR_TIP_DOWNLOAD_ASSET_FAIL, 0 },
        { "/common.zip", { .status = 500 }, SUCCESS, 2 },
        { "/t-ResourceConfig.json", { .status = 500 }, SUCCESS, 2 },
        { "/contentManager/question/data/query", { .body = R"({"code":500})" }, ERR_TIP_LESSON_DATA_FAIL, 0 },
        { "/contentManager/question/data/query", { .body = "[]" }, ERR_TIP_LESSON_DATA_FAIL, 0 },
    };
    for (const Case& c : cases) {
        StreamServer server;
        server.Answer(c.path, c.reply);
        EXPECT_EQ(Start(server.Url("")), c.status) << c.path;
        EXPECT_EQ(Questions(), c.questions) << c.path;
        EXPECT_GT(Errors(), 0) << c.path;
        Files::Delete(Folders::Data());
    }
    EXPECT_FALSE(Files::Exists(Folder().string() + "/escaped"));
}

TEST_F(StreamedLessonTest, WhatFailsOnceIsFetchedAgain)
{
    StreamServer server;
    server.Answer("/pictures/0-2.png", { .body = "a picture", .badMoments = 2 });
    server.Answer("/pictures/1-1.png", { .body = "a picture", .badMoments = 2 });
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    EXPECT_EQ(Questions(), 2u);
    EXPECT_EQ(Errors(), 4);
    EXPECT_TRUE(progress.ends_with("11/12 12/12 ")) << progress;
}

TEST_F(StreamedLessonTest, ATextStaysWithoutAPictureOfItsQuestions)
{
    using namespace QuillbayConstant;
    StreamServer server;
    std::string document = Document(server);
    const std::string types = R"("questionType":{0},"templateType":{1},"panelType":{2})";
    document = Replace(document, Format(types, 1, 1, 4),
        Format(types, int(QuestionType::Reading), int(TemplateType::Reading), int(SubQuestionType::Reading)));
    const std::string archive = Format("t-{0}-{1}", int(TemplateType::Reading), int(SubQuestionType::Reading));
    server.Answer("/contentManager/question/data/query", { .body = Replace(document, "t-1-4", archive) });
    server.Answer("/" + archive + ".zip", { .body = StreamServer::Zip({ { archive + "-resConfig.json", "{}" } }) });
    server.Answer("/pictures/0-2.png", { .status = 404 });
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    EXPECT_EQ(Questions(), 2u);
    EXPECT_GT(Errors(), 0);
}

TEST_F(StreamedLessonTest, APreviewBeginsAnewAlsoWhenOnlyTheServerSaysThatItIsOne)
{
    StreamServer server;
    server.Answer("/contentManager/question/data/query",
        { .body = Replace(Document(server), R"("courseType":2)", R"("courseType":1)") });
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    LessonData::instance().AppParams.questionNum = 1;
    EXPECT_EQ(Run(), SUCCESS);
    EXPECT_EQ(Launch().questionNum, 0);
}

TEST_F(StreamedLessonTest, WhatCannotBePlayedIsLeftOutOfTheEvaluation)
{
    StreamServer server(3);
    Json document = *ParseJson(Document(server));
    Json& questions = document["data"]["questionDataResources"];
    questions[1]["questionType"] = 99; // of a newer player
    document["data"]["pathTree"][0] = Json { { "id", 1 }, { "questionDataResources", questions } };
    document["data"]["evaluationResult"][0]["id"] = 1;
    server.Answer("/contentManager/question/data/query", { .body = document.dump() });
    server.Answer("/pictures/0-2.png", { .status = 404 });
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    EXPECT_EQ(Questions(), 1u);
    EXPECT_GT(Errors(), 0);

    const std::string evaluation = document["data"].dump();
    ASSERT_TRUE(EvaluationMgr::instance().SetDataConfig(Replace(evaluation, "evaluationResult", "none")));
    EXPECT_TRUE(LessonData::instance().HasSkippedQuestions) << "nothing decides on the way, so they lie on it";
    ASSERT_TRUE(EvaluationMgr::instance().SetDataConfig(evaluation));
    EXPECT_FALSE(LessonData::instance().HasSkippedQuestions) << "the pupil may never come to them";
    const Shared<QuillAIContainer> group = EvaluationMgr::instance().NowUseQuillAiContainer();
    SDKStreamABDownload::LeaveOut(*group);
    std::string played;
    for (const Shared<QuillAIBase>& entry : group->WorkList)
        played += Format("{0}:{1} ", entry->Data->questionNum, entry->Data->LogicClassName);
    EXPECT_EQ(played, "1: 2: 3:QuillbayTemplate.SingleLogic ");
    EXPECT_GT(Errors(), 0);
}

TEST_F(StreamedLessonTest, AFullDiskIsNoLesson)
{
    StreamServer server(2, 100'000);
    const auto free = std::exchange(DiskSpace::GetFreeDiskSpace, [] { return int64_t(100); });
    EXPECT_EQ(Start(server.Url("")), ERR_TIP_SPACE_NOTENOUGH);
    DiskSpace::GetFreeDiskSpace = free;

    // No file can grow beyond this, and the host does not know.
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    const rlimit limit { 50'000, before.rlim_max };
    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &limit);
    EXPECT_EQ(Start(server.Url("")), ERR_TIP_DOWNLOAD_ASSET_FAIL);
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, handler);
    EXPECT_GT(Errors(), 0);
    EXPECT_EQ(Start(server.Url("")), SUCCESS);
    EXPECT_EQ(Questions(), 2u);
}

// ---- Killed

// Runs in a process of its own, for the test below.
TEST_F(StreamedLessonTest, DISABLED_Download)
{
    Folders::Set(std::getenv("LESSON_FOLDER"), std::getenv("LESSON_FOLDER"), Folders::App());
    Start(std::getenv("LESSON_SERVER"));
    Errors();
}

TEST_F(StreamedLessonTest, KilledAtAnyMomentItStartsClean)
{
    StreamServer server(8, 50'000, 6);
    const std::string folder = Folder() / "killed";
    const std::string settings[]
        = { "LESSON_FOLDER=" + folder, "LESSON_SERVER=" + server.Url(""), "TMPDIR=" + Folder().string() };
    const char* const environment[] = { settings[0].c_str(), settings[1].c_str(), settings[2].c_str(), nullptr };
    const char* const arguments[] = { "tests", "--gtest_also_run_disabled_tests",
        "--gtest_filter=StreamedLessonTest.DISABLED_Download", nullptr };
    posix_spawn_file_actions_t quiet;
    posix_spawn_file_actions_init(&quiet);
    posix_spawn_file_actions_addopen(&quiet, 1, "/dev/null", O_WRONLY, 0);

    struct Case {
        size_t requests; // of 39, or of 6 when only what has a version is new
        bool isUpdate;
    };
    for (const auto& [requests, isUpdate] :
        { Case { 4, false }, { 7, false }, { 38, false }, { 5, true }, { 6, true } }) {
        if (!isUpdate)
            Files::Delete(folder);
        const std::string version = Format("{0}{1}", requests, isUpdate);
        server.WriteLesson(version);
        const size_t before = server.Requests().size();
        pid_t child = 0;
        ASSERT_EQ(posix_spawn(&child, "/proc/self/exe", &quiet, nullptr, const_cast<char**>(arguments),
                      const_cast<char**>(environment)),
            0);
        EXPECT_TRUE(Wait([&] { return server.Requests().size() >= before + requests; }, 20s));
        std::this_thread::sleep_for(requests * 1ms);
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        Folders::Set(folder, folder, Folders::App());
        Files::DeleteUnfinished(folder); // as every start does
        EXPECT_EQ(Start(server.Url("")), SUCCESS);
        EXPECT_EQ(Questions(), 8u);
        for (const std::string& name : server.Names()) {
            if (const std::string file = StreamStore::FileFor(name); !file.empty())
                EXPECT_GE(Files::Length(file), 50'000) << name;
        }
        for (int i = 0; i < 6; ++i) {
            const std::string package = Format("t-1-4-{0}", i);
            const std::string content = Files::ReadText(StreamStore::FolderOf(package) + "/" + package);
            EXPECT_TRUE(content.starts_with(package + version)) << content.substr(0, 20);
        }
    }
    posix_spawn_file_actions_destroy(&quiet);
}

// ---- What screens get

TEST_F(StreamedLessonTest, ScreensFindFilesBeforePackages)
{
    StreamServer server;
    PackagedConfig::Load();
    KiteResManager::Install(Make<WebGLBundleManager>());
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    const Ptr<BaseUI> screen = Scenes::Create("screen")->Add<BaseUI>();
    const auto entry = std::make_shared<QuillAIBase>();
    const auto question = std::make_shared<DataSimple>();
    entry->SceneId = 42;
    entry->Data = question;
    question->TemplateType = "1";
    question->PanelType = "4";
    WebGLBundleManager::GetCurrentData = On(screen.Get(), [entry] { return entry; });

    const std::string square = R"(<svg xmlns="http://www.w3.org/2000/svg" width="4" height="4"/>)";
    const auto pack
        = [](const std::string& path, const std::string& name, const std::string& file, std::string_view content) {
              ArchiveWriter archive(path + name);
              archive.Add("bundle.json", AsBytes(Format(R"({"name":"{0}"})", name)));
              archive.Add(file, AsBytes(content));
              Files::CreateFolder(path);
              EXPECT_TRUE(archive.Finish());
          };
    using namespace WebGLBundleConstant;
    Files::CreateFolder(UnZipTemplateBundlePath() + "t-1-4");
    Files::CreateFolder(UnZipSceneNameBundlePath() + "s-42");
    pack(UnZipTemplateBundlePath() + "t-1-4/", "t-1-4", "assetbundlemanifest.json", "{}");
    pack(UnZipTemplateBundlePath() + "t-1-4/", "t-1-4-sprites", "star.svg", square);
    pack(UnZipTemplateBundlePath() + "t-1-4/", "t-1-4-ui", "SingleUI.xml", "<Node name=\"SingleUI\"/>");
    pack(UnZipSceneNameBundlePath() + "s-42/", "s-42", "assetbundlemanifest.json", "{}");
    pack(UnZipSceneNameBundlePath() + "s-42/", "s-42-sprites", "farm.svg", square);
    Files::Write(StreamResPath() + "Sprites/cat.png", EncodePng(Pixels(3, 3)));
    Files::Write(StreamResPath() + "Sprites/cat.v2.png", EncodePng(Pixels(5, 5)));

    const Ptr<Sprite> cat = resources->LoadCourseSprite(screen, "https://cdn.example/a/cat.png?v=1.2");
    ASSERT_TRUE(cat);
    EXPECT_EQ(cat->original, Vec2(3, 3));
    EXPECT_EQ(resources->LoadCourseSprite(screen, "https://cdn.example/a/cat.v2.png")->original, Vec2(5, 5));
    std::string kitten = "https://cdn.example/a/";
    for (int i = 0; i < 28; ++i) // longer than names on a disk may be
        kitten += "%E7%8C%AB";
    kitten += ".png?v=1.2";
    EXPECT_TRUE(Files::Write(StreamStore::FileFor(kitten), EncodePng(Pixels(7, 7))));
    EXPECT_EQ(resources->LoadCourseSprite(screen, kitten)->original, Vec2(7, 7));
    EXPECT_TRUE(resources->LoadCommonSprite(screen, "star"));
    EXPECT_TRUE(resources->LoadSceneSprite(screen, "farm"));
    EXPECT_FALSE(resources->LoadSprite(screen, "farm"));
    const Ptr<Node> panel = resources->LoadUiPrefab("SimplePrefab/SingleUI");
    ASSERT_TRUE(panel);
    EXPECT_EQ(panel->Name(), "SingleUI");

    // What the packages lack, the player has itself.
    EXPECT_TRUE(resources->LoadUiPrefab("SimplePrefab/SinglePictureUI"));
    EXPECT_TRUE(resources->LoadBgImage(screen, "https://cdn.example/bg_0.png"));
    EXPECT_FALSE(resources->LoadUiPrefab("SimplePrefab/NobodyHasIt"));

    resources->UnUseAllAssetByBaseUI(screen);
    EXPECT_FALSE(cat);
    EXPECT_TRUE(panel); // until its screen is gone
    WebGLAssetBundleLoader::instance().OrvixUnload();
}

}
}

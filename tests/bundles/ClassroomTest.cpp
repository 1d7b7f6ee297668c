#include "Harness.h"
#include "StreamServer.h"
#include "bundles/ResourceLoader.h"
#include "bundles/classroom/ClassInRunTimeResManager.h"
#include "bundles/classroom/LoadingWebGLABMgr.h"
#include "bundles/classroom/ResDownloadMgr.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "resources/ResourceManager.h"
#include "server/KiteDownloadManager.h"
#include "server/ResConfig.h"

namespace QuillbayTemplate {
namespace {

const std::string sound(
    "RIFF\x34\0\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x40\x1f\0\0\x80\x3e\0\0\2\0\x10\0data\x10\0\0\0xxxxxxxxxxxxxxxx", 60);

struct ClassroomTest : PlayerTest {
    using Reply = TestServer::Reply;

    ClassroomTest()
    {
        LessonData& lesson = LessonData::instance();
        lesson.AppParams.courseType = CourseType::ClassIn;
        lesson.PlayerInfo.UseAssetBundle = 1;
        lesson.GameConfig.SdkServerConfig.down_develop_url = server.Url("");
        server.Answer([this](const TestServer::Request& request) { return ReplyTo(request); });
    }
    ~ClassroomTest() override
    {
        Scenes::Clear();
        KiteResManager::Install(nullptr);
    }

    // Every question is the same one, but for its number; nobody has number 13.
    Reply ReplyTo(const TestServer::Request& request)
    {
        const std::string ending = Files::Extension(request.target);
        if (ending == ".png")
            return { .body = std::string(AsText(picture)) };
        if (ending == ".mp3")
            return { .body = sound };
        if (ending == ".zip") {
            const std::string name = Files::Stem(request.target);
            return { .body = StreamServer::Zip(
                         { { name + "-resConfig.json", R"({"BundleResDatas":[{"ResName":"a"}]})" }, { "a", "a" } }) };
        }
        if (request.method != "POST")
            return { .body = "font" };
        const std::string id = request.body.substr(16, request.body.find(']') - 16); // {"questionIds":[7],…
        asked += id + " ";
        if (id == "13")
            return { .body = R"({"code":500})" };
        std::string room = Replace(description, "https://cdn.example", server.Url(""));
        room = Replace(room, R"("questionId": 4146)", R"("questionId":)" + id);
        room = Replace(
            room, R"("sceneBundles": [])", Format(R"("sceneBundles":[{"sourceUrl":"{0}"}])", server.Url("/s-42.zip")));
        room = Replace(room, R"("templateTypeBundles": [])",
            Format(R"("templateTypeBundles":[{"sourceUrl":"{0}"}])", server.Url("/t-1-4.zip")));
        return { .body = R"({"code":200,"data":)" + room + "}" };
    }

    const std::string description = [] {
        const std::string all = Lesson("classroom.json"); // the first question of it
        const Json room = Json::parse(all);
        return Json {
            { "encodeParams", "x" }, { "questionDataResources", Json::array({ room["questionDataResources"][0] }) }
        }.dump(1);
    }();
    const Bytes picture = EncodePng(Pixels(2, 2));
    std::string asked; // while the server is not looked at
    TestServer server;
};

TEST_F(ClassroomTest, TheQuestionThatWasAskedForLastComesNext)
{
    KiteResManager::Install(Make<ClassInRunTimeResManager>());
    const Ptr<LoadingWebGLABMgr> queue = Scenes::Create("queue")->Add<LoadingWebGLABMgr>();
    for (int question : { 3, 7, 13, 9, 7, 3 })
        queue->Download(question);
    EXPECT_EQ(queue->DownLoadQuestionIdList(), (List<int> { 3, 7, 9, 13 }));
    int calls = 0;
    queue->DownLoadAbs({ 3, 13, 9 }, On(queue.Get(), [&calls] { ++calls; }));
    EXPECT_TRUE(Wait([&] { return calls == 1; }, 20s));
    EXPECT_EQ(asked, "3 7 13 9 "); // 13 was asked for again

    const ResDownloadMgr& questions = ResDownloadMgr::instance();
    EXPECT_FALSE(questions.CheckLocalNeedLoadQNum(7));
    EXPECT_TRUE(questions.CheckLocalNeedLoadQNum(13));
    EXPECT_TRUE(KiteResManager::Instance()->LoadSprite(nullptr, "cat"));
    Files::Delete(Folders::Cache() + "/template/t-1-4/a");
    EXPECT_TRUE(questions.CheckLocalNeedLoadQNum(7));
    while (Logged("")) { }
}

TEST_F(ClassroomTest, SingleFilesComeOneAfterTheOther)
{
    KiteDownloadManager& files = KiteDownloadManager::instance();
    std::string ended;
    const auto note = [&](const std::string& url) { ended += Files::Name(url) + " "; };
    for (const char* name : { "/a.png", "/b/..", "/c.png?v=1" })
        files.AddTask(server.Url(name), Folder() / "files", On(&files, note));
    EXPECT_FALSE(files.IsAllFinish());
    EXPECT_TRUE(Wait([&] { return files.IsAllFinish(); }));
    EXPECT_EQ(ended.size(), std::string("a.png .. c.png?v=1 ").size());
    EXPECT_EQ(server.MostConnections(), 1u);
    EXPECT_EQ(Files::FilesIn((Folder() / "files").string()).size(), 2u);
    EXPECT_TRUE(Logged("e.message==="));
}

TEST_F(ClassroomTest, PackagedFilesServeWithoutPackages)
{
    for (const char* file : { "Sprites/Course/cat.png", "Sprites/EnglishCommon/star.png", "SpritesNoAltas/big.png" })
        WriteFile(file, AsText(picture));
    WriteFile("Configs/a.txt", "packaged");
    KiteResManager::Install(Make<RemoteResManager>());
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    LessonData::instance().BusinessLanguage = LessonData::Language::English;
    EXPECT_TRUE(resources->LoadCommonSprite(nullptr, "star"));
    EXPECT_FALSE(resources->LoadSprite(nullptr, "Course/cat")); // only what was downloaded
    EXPECT_EQ(resources->LoadConfig("Configs/a"), "packaged");
    const auto record = std::make_shared<ResConfig>();
    record->FileContent = "downloaded";
    resources->RecordResource("Configs/a.txt", record);
    EXPECT_EQ(resources->LoadConfig("Configs/a"), "downloaded");
    KiteResManager::Install(Make<ResourceManager>());
    EXPECT_TRUE(KiteResManager::Instance()->LoadSprite(nullptr, "Course/cat"));
    EXPECT_TRUE(KiteResManager::Instance()->LoadSprite(nullptr, "big"));

    ResourceLoader& loader = ResourceLoader::instance();
    const Ptr<BaseUI> one = Scenes::Create("one")->Add<BaseUI>(), two = Scenes::Create("two")->Add<BaseUI>();
    const Ptr<TextAsset> text = loader.Load<TextAsset>(one, "Configs/a");
    EXPECT_EQ(loader.Load<TextAsset>(two, "Configs/a"), text);
    loader.UnUseAllAssetByBaseUI(one);
    EXPECT_TRUE(text);
    loader.UnUseAllAssetByBaseUI(two);
    EXPECT_FALSE(text);
}

}
}

#include "Harness.h"
#include "StreamServer.h"
#include "bundles/ResourceLoader.h"
#include "bundles/classroom/ClassInRunTimeResManager.h"
#include "bundles/classroom/LoadingWebGLABMgr.h"
#include "bundles/classroom/ResDownloadMgr.h"
#include "bundles/classroom/WebGLABDownload.h"
#include "bundles/classroom/WebGLBundleResManager.h"
#include "data/ResLessonData.h"
#include "engine/core/Json.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "resources/ResourceManager.h"
#include "server/KiteDownloadManager.h"
#include "server/ResConfig.h"
#include "startup/PackagedConfig.h"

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

    static std::string Package(const std::string& name, const std::string& file, std::string_view content)
    {
        return StreamServer::Zip({ { "bundle.json", Format(R"({"name":"{0}","folders":["","Sprites/Course"]})", name) },
            { file, std::string(content) } });
    }
    // Of a template or a scene, with one picture: its own name.
    std::string Archive(const std::string& name) const
    {
        const std::string pictures = name + "-sprites";
        return StreamServer::Zip(
            { { name + "-resConfig.json",
                  Format(R"({"BundleResDatas":[{"ResName":"{0}"},{"ResName":"{1}"}]})", name, pictures) },
                { name, Package(name, "assetbundlemanifest.json", "{}") },
                { pictures, Package(pictures, name + ".png", AsText(picture)) } });
    }

    // Every question is the same one, but for its number; nobody has number 13.
    Reply ReplyTo(const TestServer::Request& request)
    {
        const std::string ending = Files::Extension(request.target);
        if (ending == ".png")
            return { .body = std::string(AsText(picture)) };
        if (ending == ".mp3")
            return { .body = sound };
        if (ending == ".zip")
            return { .body = Archive(Files::Stem(request.target)) };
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
    const Ptr<AssetsBundleLoadUI> progress = Templates::Load("UI/AssetsBundleLoadUI")
                                                 ->Clone(Show("<Node name='screen'><Canvas/></Node>").Get())
                                                 ->Get<AssetsBundleLoadUI>();
    queue->LoadUi = progress;
    progress->ShowUI();
    progress->SetProgress(0.4f);
    Frames();
    Picture("live-question-loading");
    Picture("live-question-loading-tablet", { 1440, 1080 });
    LessonData::instance().ClassLiveMessage.NowJumpQNum = 7;
    for (int question : { 3, 7, 13, 9, 7, 3 })
        queue->Download(question);
    EXPECT_EQ(queue->DownLoadQuestionIdList(), (List<int> { 3, 7, 9, 13 }));
    int calls = 0;
    queue->DownLoadAbs({ 3, 13, 9 }, On(queue.Get(), [&calls] { ++calls; }));
    EXPECT_TRUE(Wait([&] { return calls == 1; }, 20s));
    EXPECT_EQ(asked, "3 7 13 9 "); // 13 was asked for again
    EXPECT_EQ(progress->ProgressNum->GetText(), "1.00");
    EXPECT_FALSE(progress->GetNode().IsShown());

    const ResDownloadMgr& questions = ResDownloadMgr::instance();
    EXPECT_FALSE(questions.CheckLocalNeedLoadQNum(7));
    EXPECT_TRUE(questions.CheckLocalNeedLoadQNum(13));
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    EXPECT_TRUE(resources->LoadSprite(nullptr, "cat"));
    const auto entry = std::make_shared<QuillAIBase>();
    const auto question = std::make_shared<DataSimple>();
    entry->Data = question;
    question->TemplateType = "1";
    question->PanelType = "4";
    question->SceneId = 42;
    WebGLBundleManager::GetCurrentData = On(queue.Get(), [entry] { return entry; });
    EXPECT_TRUE(resources->LoadSprite(nullptr, "t-1-4"));
    EXPECT_TRUE(resources->LoadSceneSprite(nullptr, "s-42"));

    // A package that was lost comes again.
    Files::Delete(Folders::Cache() + "/template/t-1-4/t-1-4-sprites");
    EXPECT_TRUE(questions.CheckLocalNeedLoadQNum(7));
    queue->DownLoadAbs({ 7 }, On(queue.Get(), [&calls] { ++calls; }));
    EXPECT_TRUE(Wait([&] { return calls == 2; }, 20s));
    EXPECT_FALSE(questions.CheckLocalNeedLoadQNum(7));
    while (Logged("")) { }
}

TEST_F(ClassroomTest, AWholeLessonIsPlayedFromItsPackages)
{
    LessonData& lesson = LessonData::instance();
    lesson.AppParams.serialNumber = 5;
    lesson.ResLessonData = std::make_shared<ResLessonData>();
    const auto publish = [&](const std::string& name, const std::string& content) {
        auto file = std::make_shared<LessonSingleConfigData>();
        file->sourceName = name;
        file->sourceUrl = server.Url("/lesson/" + name);
        lesson.ResLessonData->configResources.push_back(file);
        server.Answer("/lesson/" + name, { .body = content });
    };
    const std::string question = R"({"CourseName":"U1L5","WorkList":[{"Data":{"DataClassName":"DataSingleSelect",
        "LogicClassName":"SingleLogic","PrefabName":"SimplePrefab/SinglePictureUI","QType":"1","PanelType":"4",
        "Question":"哪一个？","ConfigAnswer":"a","OptionDataList":[{"Option":"a","PicName":"ball"},
        {"Option":"b","PicName":"ball"}]}}]})";
    publish("Lesson5ResourceConfig.json",
        R"({"ResDatas":[{"ResName":"all.zip","Size":9}],"BundleResDatas":[{"ResName":"sprites-course"},{"ResName":"Lesson5Config.txt"}]})");
    publish("all.zip",
        StreamServer::Zip({ { "sprites-course", Package("sprites-course", "Sprites/Course/ball.png", AsText(picture)) },
            { "Lesson5Config.txt", question } }));
    const Task<ClassErrorStatus> download = WebGLABDownload::StartDownload({});
    EXPECT_TRUE(Wait([&] { return download.IsDone(); }, 20s));
    PackagedConfig::Load();
    KiteResManager::Install(Make<WebGLBundleResManager>());
    const Ptr<KiteResManager> resources = KiteResManager::Instance();
    EXPECT_EQ(resources->LoadConfig("Configs/JsonDataConfig"), question);
    EXPECT_TRUE(resources->LoadCourseSprite(nullptr, "ball"));
    EXPECT_TRUE(resources->LoadUiPrefab("SimplePrefab/SinglePictureUI"));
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
    WriteFile("Textures/Sky.json",
        R"({"pages":["page"],"sprites":{"sun":{"width":1,"height":1},"moon":{"x":1,"width":1,"height":1}}})");
    WriteFile("Textures/page.png", AsText(picture));
    const Ptr<Sprite> moon = KiteResManager::Instance()->LoadSprite(nullptr, "Sky/moon");
    ASSERT_TRUE(moon);
    EXPECT_EQ(moon->area.x, 1);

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

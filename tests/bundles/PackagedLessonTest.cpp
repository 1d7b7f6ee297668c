#include "Harness.h"
#include "StreamServer.h"
#include "bundles/ABUtils.h"
#include "bundles/SDKABDownload.h"
#include "data/ResLessonData.h"
#include "engine/storage/Files.h"
#include "launch/RemoteConstants.h"
#include "server/DiskSpace.h"

namespace QuillbayTemplate {
namespace {

using enum ClassErrorStatus;

// A lesson of two packages in one archive, and its configuration.
struct PackagedLessonTest : PlayerTest {
    PackagedLessonTest()
    {
        LessonData& lesson = LessonData::instance();
        lesson.AppParams.appId = 7;
        lesson.AppParams.serialNumber = 5;
        lesson.AppParams.courseType = CourseType::Homework;
        lesson.GameConfig.Version = "1.2";
        lesson.ResLessonData = std::make_shared<ResLessonData>();
        RemoteConstants::tryErrorNumber = 0;
        Publish("1");
    }
    ~PackagedLessonTest() override { RemoteConstants::tryErrorNumber = 2; }

    void Name(const std::string& file)
    {
        auto entry = std::make_shared<LessonSingleConfigData>();
        entry->sourceName = file;
        entry->sourceUrl = server.Url("/" + Files::Name(file));
        LessonData::instance().ResLessonData->configResources.push_back(entry);
    }
    void Publish(const std::string& version, const std::string& name = "packages.zip")
    {
        server.Answer("/Lesson5ResourceConfig.json",
            { .body = Format(R"({"ResDatas":[{"ResName":"{0}","SourceID":"{1}","Size":1000},
            {"ResName":"Lesson5Config.txt","SourceID":"1","Size":10}],"BundleResDatas":[{"ResName":"words"},
            {"ResName":"letters"},{"ResName":"Lesson5Config.txt"}]})",
                  name, version) });
        server.Answer("/packages.zip",
            { .body = StreamServer::Zip({ { "words", "words" + version }, { "letters", "letters" + version } }) });
        server.Answer("/Lesson5Config.txt", { .body = "the lesson" });
        LessonData::instance().ResLessonData->configResources.clear();
        for (const std::string& file :
            { std::string("Lesson5ResourceConfig.json"), name, std::string("Lesson5Config.txt") })
            Name(file);
    }
    ClassErrorStatus Start()
    {
        const auto status = std::make_shared<ClassErrorStatus>();
        const Task<> start = Run(status);
        EXPECT_TRUE(Wait([&] { return start.IsDone(); }, 30s));
        return *status;
    }
    static Task<> Run(std::shared_ptr<ClassErrorStatus> status) { *status = co_await SDKABDownload::StartDownload({}); }
    std::string Stored(const std::string& name) { return Files::ReadText(ABUtils::LocalLessonPath() + "/" + name); }

    TestServer server;
};

TEST_F(PackagedLessonTest, TheFolderIsAsItWasUntilEverythingHasCome)
{
    EXPECT_EQ(Start(), SUCCESS);
    EXPECT_EQ(server.Requests().size(), 3u);
    EXPECT_EQ(Stored("words") + Files::ReadText(ABDataProxy::LocalLConfigPath()), "words1the lesson");
    EXPECT_EQ(Files::FilesIn(ABUtils::LocalLessonPath()).size(), 4u);
    EXPECT_NE(Stored("Lesson5ResourceConfig.json").find(R"("sdkVersion":"1.2")"), std::string::npos);
    EXPECT_EQ(Start(), SUCCESS);
    EXPECT_EQ(server.Requests().size(), 4u); // only the list

    struct Case {
        const char *path, *name;
        TestServer::Reply reply;
        ClassErrorStatus status;
    };
    const Case cases[] = {
        { "/Lesson5ResourceConfig.json", "packages.zip", { .status = 500 }, ERR_TIP_NET_RESCONFIG },
        { "/Lesson5ResourceConfig.json", "packages.zip", { .body = "<html>" }, ERR_TIP_NET_RESCONFIG },
        { "/packages.zip", "packages.zip", { .body = "no archive" }, ERR_TIP_DOWNLOAD_ASSET_FAIL },
        { "/packages.zip", "packages.zip", { .body = StreamServer::Zip({ { "words", "" } }) },
            ERR_TIP_DOWNLOAD_ASSET_FAIL },
        { "/packages.zip", "../packages.zip", { .body = StreamServer::Zip({ { "words", "x" } }) },
            ERR_TIP_DOWNLOAD_ASSET_FAIL },
    };
    for (const Case& c : cases) {
        Publish("2", c.name);
        server.Answer(c.path, c.reply);
        EXPECT_EQ(Start(), c.status) << c.path << c.name;
        EXPECT_EQ(Stored("words") + Stored("letters"), "words1letters1");
        while (Logged("")) { }
        SDKABDownload::DelTempDir("Lesson5");
        SDKABDownload::RegisterLocalResData();
        EXPECT_EQ(Files::ReadText(ABDataProxy::LocalLConfigPath()), "the lesson");
    }
    Publish("2");
    EXPECT_EQ(Start(), SUCCESS);
    EXPECT_EQ(Stored("words") + Stored("letters"), "words2letters2");
}

TEST_F(PackagedLessonTest, OtherLessonsMakeRoom)
{
    static std::string others;
    others = ABUtils::RootPath() + "/homework/7/";
    for (const char* lesson : { "Lesson1", "Lesson2", "Lesson3" })
        Files::Write(others + lesson + "/file", "full");
    const auto free = std::exchange(
        DiskSpace::GetFreeDiskSpace, [] { return int64_t(Files::FolderExists(others + "Lesson2") ? 99 : 101); });
    EXPECT_EQ(Start(), SUCCESS);
    EXPECT_EQ(Files::FoldersIn(others), (List<std::string> { others + "Lesson3", others + "Lesson5" }));

    Publish("2");
    DiskSpace::GetFreeDiskSpace = [] { return int64_t(99); };
    EXPECT_EQ(Start(), ERR_TIP_SPACE_NOTENOUGH);
    EXPECT_EQ(Stored("words"), "words1");
    DiskSpace::GetFreeDiskSpace = free;
    EXPECT_TRUE(Logged("存储空间不足"));
}

}
}

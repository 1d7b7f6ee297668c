#include "Harness.h"
#include "TestServer.h"
#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "server/ResDownload.h"

namespace QuillbayTemplate {
namespace {

using FileType = ResConfig::FileType;

struct DownloadTest : PlayerTest {
    using Downloader = Task<bool> (*)(Shared<ResConfig>, HttpVerb);

    // Whether it worked, or what went wrong.
    std::string Fetch(Downloader download, const Shared<ResConfig>& file, HttpVerb method = {})
    {
        const Task<bool> task = download(file, method);
        EXPECT_TRUE(Wait([&] { return task.IsDone(); }));
        return file->DownloadState ? "done" : file->downloadinfo;
    }
    Shared<ResConfig> File(const std::string& name, TestServer::Reply reply)
    {
        server.Answer("/" + name, std::move(reply));
        return std::make_shared<ResConfig>(name, server.Url("/" + name), "7");
    }
    std::string Zip(const std::string& entry)
    {
        const std::string path = Folder() / "test.zip";
        ArchiveWriter writer(path);
        writer.Add(entry, AsBytes("inside"));
        writer.Finish();
        return Files::ReadText(path);
    }
    TestServer server;
};

TEST_F(DownloadTest, TheNameTellsWhatAFileIs)
{
    struct Case {
        const char *name, *fileName, *extension;
        FileType type;
        ResType resource;
    };
    const Case cases[] = {
        { "a/b/cat.mp3", "cat", ".mp3", FileType::AudioClip, ResType::Res },
        { "cat.svg", "cat", ".svg", FileType::SvgFile, ResType::Res },
        { "a/config.txt", "a/config.txt", ".txt", FileType::ConfigFile, ResType::Config },
        { "ChineseWordJson/27700.json", "27700", ".txt", FileType::svgJson, ResType::Config },
        { "a/t-1-4", "t-1-4", "", FileType::Assetbundle, ResType::Res },
    };
    for (const Case& c : cases) {
        const ResConfig file(c.name, "http://a", "7");
        EXPECT_EQ(file.FileName, c.fileName);
        EXPECT_EQ(file.FileExtension, c.extension);
        EXPECT_EQ(file.ResType, c.type) << c.name;
        EXPECT_EQ(file.ResourceType, c.resource) << c.name;
    }
    LessonData::instance().AppParams.courseType = CourseType::Preview;
    LessonData::instance().GameConfig.SdkServerConfig.preview_develop_url = "http://p";
    const DownloadConfig config;
    EXPECT_EQ(ResConfig("Configs/data.txt", &config, "7").Url, "http://p/preview/card/detail/batch");
    EXPECT_EQ(ResConfig("http://b/cat.png", &config, "7").Url, "http://b/cat.png");
}

TEST_F(DownloadTest, AFailureIsNeverASuccess)
{
    struct Case {
        const char* name;
        TestServer::Reply reply;
        const char *lesson, *homework;
    };
    const std::string nowhere = Zip("../../escaped.txt");
    const Case cases[] = {
        { "a.txt", { .body = R"({"code":200,"data":{"x":1}})" }, "done", "done" },
        { "a.txt", { .body = R"({"code":500,"message":"no"})" }, "download error:500,msg:no",
            "download error:500,msg:no" },
        { "a.txt", { .body = R"({"x":1})" }, "download error:,msg:", "done" },
        { "a.txt", { .body = "<html>" }, "download error:no configuration", "download error:no configuration" },
        { "t-1.zip", { .body = "no archive" }, "t-1、解压失败, 是否需要二次解压？？？", "done" },
        { "t-1.zip", { .body = nowhere }, "t-1、解压失败, 是否需要二次解压？？？", "done" },
        { "a.mp3", { .body = "no sound" }, "download error:no sound", "download error:no sound" },
        { "song.mp3", { .body = std::string(40000, 'x') }, "download error:no sound", "download error:no sound" },
        { "a.png", { .body = "no picture" }, "download error:no picture", "download error:no picture" },
        { "other", { .status = 204 }, "done", "done" },
    };
    for (const Case& c : cases) {
        EXPECT_EQ(Fetch(&ResDownload::Download, File(c.name, c.reply)), c.lesson) << c.name;
        EXPECT_EQ(Fetch(&HomeWorkResDownload::Download, File(c.name, c.reply)), c.homework) << c.name;
    }
    const std::string missing = Fetch(&ResDownload::Download, File("x", { .status = 404 }));
    EXPECT_TRUE(missing.starts_with("download error:HTTP/1.1 404")) << missing;
    while (Logged("")) { } // each left its lines
}

TEST_F(DownloadTest, LessonsKeepTheirFilesByKind)
{
    EXPECT_EQ(Fetch(&ResDownload::Download, File("x/t-1-4", { .body = "bundle" })), "done");
    EXPECT_EQ(Fetch(&ResDownload::Download, File("s-9.zip", { .body = Zip("a/b.txt") })), "done");
    EXPECT_EQ(Fetch(&ResDownload::Download, File("elsewhere", { .body = "bundle" })), "done");
    EXPECT_EQ(Files::ReadText(Folders::Cache() + "/template/t-1-4"), "bundle");
    EXPECT_EQ(Files::ReadText(Folders::Cache() + "/theme/s-9/a/b.txt"), "inside");
    EXPECT_EQ(Files::FilesIn(Folders::Cache() + "/template").size(), 1u);

    const auto asked = File("q.txt", { .body = R"({"code":200,"data":"text"})" });
    asked->DownloadParams = { ToJson(DownloadParams()) };
    EXPECT_EQ(Fetch(&HomeWorkResDownload::Download, asked, HttpVerb::kHttpVerbPOST), "done");
    EXPECT_EQ(asked->FileContent, "text");
    EXPECT_EQ(server.Requests().back().body,
        R"({"questionIds":[0],"platformType":1,"sdkVersion":"","preTempId":null,"classId":null,"userId":null,)"
        R"("courseType":0})");
}

}
}

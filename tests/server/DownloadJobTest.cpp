#include "Harness.h"
#include "TestServer.h"
#include "engine/storage/Archive.h"
#include "launch/RemoteConstants.h"
#include "server/ABDownLoadManager.h"

namespace QuillbayTemplate {
namespace {

struct DownloadJobTest : PlayerTest {
    using Reply = TestServer::Reply;

    DownloadJobTest()
    {
        ABDownLoader::ReportError
            = [](const AssetErrorData& error) { reported += error.errCode + "," + error.errMessage + ";"; };
        reported.clear();
        RemoteConstants::tryErrorNumber = 1;
        RemoteConstants::downloadTimeOut = 300;
    }
    ~DownloadJobTest() override
    {
        ABDownLoader::ReportError = report;
        RemoteConstants::tryErrorNumber = 2;
        RemoteConstants::downloadTimeOut = 40000;
    }

    Shared<ResConfigItemData> File(const std::string& name, const List<std::string>& backups = {})
    {
        auto item = std::make_shared<ResConfigItemData>();
        item->ResName = name;
        item->Size = 100'000;
        item->LocalStorePath = Folder() / "lesson";
        item->SetServerUrl(server.Url("/" + name));
        for (const std::string& backup : backups)
            item->BackupServerUrls.push_back(server.Url(backup));
        return item;
    }
    bool Load(List<Shared<ResConfigItemData>> files, LoadProgressEvent progress = {})
    {
        const auto came = std::make_shared<bool>();
        const Task<> load = Load(came, std::move(files), progress);
        EXPECT_TRUE(Wait([&] { return load.IsDone(); }, 30s));
        return *came;
    }
    static Task<> Load(std::shared_ptr<bool> came, List<Shared<ResConfigItemData>> files, LoadProgressEvent progress)
    {
        *came = co_await ABDownLoadManager::instance().LoadAssetFromNet(std::move(files), progress);
    }
    static Task<> Read(std::shared_ptr<std::string> text, Shared<ResConfigItemData> file)
    {
        *text = co_await ABDownLoadManager::instance().GetNetConfigContent(file);
    }
    std::string Stored(const std::string& name) { return Files::ReadText(Folder().string() + "/lessonTemp/" + name); }
    void ForgetErrors()
    {
        while (Logged("")) { }
    }

    TestServer server;
    static inline std::string reported;
    const decltype(ABDownLoader::ReportError) report = ABDownLoader::ReportError;
};

TEST_F(DownloadJobTest, EachFileTriesAllItsAddressesAgainAndAgain)
{
    const std::string content(100'000, 'x');
    const std::string archive = [&] {
        ArchiveWriter writer((Folder() / "x.zip").string());
        writer.Add("inner/words", AsBytes("inside"));
        writer.Finish();
        return Files::ReadText((Folder() / "x.zip").string());
    }();
    struct Case {
        const char* name;
        Reply reply, backup;
        bool comes;
        size_t requests;
        const char* reported;
    };
    const Case cases[] = {
        { "fine", { .body = content }, {}, true, 1, "" },
        { "refused", { .status = 404 }, { .body = content }, true, 2, "404,服务器未响应;" },
        { "hotel", { .body = "<html>" }, { .body = content }, true, 2, ",a web page came instead of the file;" },
        { "broken.zip", { .body = content }, { .body = archive }, true, 2, ",the archive is broken;" },
        { "slow", { .body = content, .delay = 2s }, { .status = 500 }, false, 4, ",链接超时;500,服务器未响应;" },
        { "empty", {}, { .status = 500 }, false, 4, ",the file is empty;500,服务器未响应;" },
        { "../outside", { .body = content }, { .body = content }, false, 0, "" },
    };
    for (const Case& c : cases) {
        reported.clear();
        const size_t before = server.Requests().size();
        server.Answer(std::string("/") + c.name, c.reply);
        server.Answer("/backup", c.backup);
        EXPECT_EQ(Load({ File(c.name, { "/backup" }) }), c.comes) << c.name;
        EXPECT_EQ(server.Requests().size() - before, c.requests) << c.name;
        EXPECT_EQ(reported, c.reported) << c.name;
        ForgetErrors();
    }
    const size_t before = server.Requests().size();
    EXPECT_TRUE(Load({ File("fine"), File("fine") }));
    EXPECT_EQ(server.Requests().size() - before, 1u) << "a list may name a file twice";
    EXPECT_EQ(Stored("refused"), content);
    EXPECT_EQ(Stored("inner/words"), "inside");
    EXPECT_FALSE(Files::Exists(Folder().string() + "/lessonTemp/broken.zip"));
}

TEST_F(DownloadJobTest, AFileGoesOnWhereItBrokeOff)
{
    std::string content;
    while (content.size() < 100'000)
        content += ToText(content.size()) + " ";
    server.Answer("/file", { .body = content, .lastModified = 784111777, .cutAt = 60'000 });
    EXPECT_TRUE(Load({ File("file") }));
    EXPECT_EQ(server.Requests().back().Header("Range"), "bytes=60000-");
    EXPECT_EQ(Stored("file"), content);

    // A later download goes on as well, by what stands behind the part.
    server.Answer("/later", { .body = content, .lastModified = 784111777, .cutAt = 60'000 });
    RemoteConstants::tryErrorNumber = 0;
    EXPECT_FALSE(Load({ File("later") }));
    const std::string part = Stored("later.download");
    EXPECT_EQ(part.size(), 60'032u);
    EXPECT_EQ(part.substr(60'000), "00000000000000629197085770000000");
    server.Answer("/later", { .body = content, .lastModified = 784111777 });
    EXPECT_TRUE(Load({ File("later") }));
    EXPECT_EQ(server.Requests().back().Header("Range"), "bytes=60000-");
    EXPECT_EQ(Stored("later"), content);

    // A download also goes on after one that was stopped, since the network was gone.
    server.Answer("/stopped", { .body = content, .lastModified = 784111777, .cutAt = 60'000, .silence = 5s });
    const Task<> stopped = Load(std::make_shared<bool>(), { File("stopped") }, {});
    EXPECT_TRUE(Wait([this] { return Stored("stopped.download").size() == 60'000; }));
    ABDownLoadManager::instance().StopDownLoader();
    EXPECT_TRUE(Wait([&] { return stopped.IsDone(); }, 1s));
    server.Answer("/stopped", { .body = content, .lastModified = 784111777 });
    EXPECT_TRUE(Load({ File("stopped") }));
    EXPECT_EQ(server.Requests().back().Header("Range"), "bytes=60000-");
    EXPECT_EQ(Stored("stopped"), content);
    RemoteConstants::tryErrorNumber = 1;

    // Another version has come meanwhile.
    int asked = 0;
    server.Answer([&](const TestServer::Request&) {
        return asked++ ? Reply { .body = content, .lastModified = 784111888 }
                       : Reply { .body = "old" + content, .lastModified = 784111777, .cutAt = 60'000 };
    });
    EXPECT_TRUE(Load({ File("changed") }));
    EXPECT_EQ(Stored("changed"), content);
    ForgetErrors();
}

TEST_F(DownloadJobTest, SoManyAtATimeAndAllStopTogether)
{
    server.Answer(
        [](const TestServer::Request&) { return Reply { .body = std::string(100'000, 'x'), .delay = 20ms }; });
    List<Shared<ResConfigItemData>> files { nullptr, File("") };
    for (int i = 0; i < 10; ++i)
        files.push_back(File(ToText(i)));
    int64_t last = 0;
    const Own<Component> watcher = Make<Component>();
    EXPECT_TRUE(Load(files, On(watcher.Get(), [&](int64_t done, int64_t all, const std::string&) {
        EXPECT_GE(done, last);
        EXPECT_EQ(all, 1'000'000);
        last = done;
    })));
    EXPECT_EQ(last, 1'000'000);
    EXPECT_EQ(server.MostConnections(), size_t(RemoteConstants::asynDownloadCount));
    ForgetErrors();

    server.Answer([](const TestServer::Request&) { return Reply { .body = "x", .delay = 5s }; });
    const auto came = std::make_shared<bool>(true);
    const Task<> load = Load(came, { File("a"), File("b") }, {});
    EXPECT_TRUE(Wait([&] { return server.Requests().size() > 10; }));
    ABDownLoadManager::instance().StopDownLoader();
    EXPECT_TRUE(Wait([&] { return load.IsDone(); }, 1s));
    EXPECT_FALSE(*came);
    ForgetErrors();
}

TEST_F(DownloadJobTest, TheNextRunMayHaveTheSameFilesAtOnce)
{
    server.Answer("/file", { .body = "half a file", .cutAt = 4, .silence = 5s });
    const Task<> left = Load(std::make_shared<bool>(), { File("file") }, {});
    EXPECT_TRUE(Wait([this] { return Files::Length((Folder() / "lessonTemp/file.download").string()) == 4; }));
    GearLib::Slot::DisposeAll();
    server.Answer("/file", { .body = "all of it" });
    EXPECT_TRUE(Load({ File("file") }));
    EXPECT_EQ(Stored("file"), "all of it");
    EXPECT_EQ(reported, "");
}

TEST_F(DownloadJobTest, OnlyWhatIsMissingOrChangedIsDownloaded)
{
    const auto list = [this](const List<std::string>& files) {
        auto made = std::make_shared<ResConfigData>();
        for (const std::string& file : files) {
            made->ResDatas.push_back(File(file.substr(0, 1)));
            made->ResDatas.back()->SourceID = file.substr(1);
        }
        return made;
    };
    const auto missing = [&](const Shared<ResConfigData>& local) {
        std::string names;
        const auto wanted = ABDownLoadManager::CheckDownLoadBundleList(list({ "a1", "b2", "c1" }), local);
        for (const auto& file : wanted->ResDatas)
            names += file->ResName;
        return names;
    };
    EXPECT_EQ(missing(nullptr), "abc");
    EXPECT_EQ(missing(list({ "a1", "b1", "d1" })), "bc");
    EXPECT_EQ(missing(list({ "a1", "b2", "c1" })), "");
    EXPECT_FALSE(ABDownLoadManager::CheckDownLoadBundleList(list({}), nullptr));
    ForgetErrors();

    server.Answer("/b2", { .body = "the second" });
    const auto text = std::make_shared<std::string>();
    const Task<> config = Read(text, File("none", { "/b1", "/b2", "/b3" }));
    EXPECT_TRUE(Wait([&] { return config.IsDone(); }));
    EXPECT_EQ(*text, "the second");
    ForgetErrors();
}

}
}

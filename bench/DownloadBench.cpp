#include "Ratio.h"
#include "StreamServer.h"

#include "bundles/HomeWorkResDownLoadMgr.h"
#include "bundles/SDKStreamABDownload.h"
#include "bundles/WebGLBundleManager.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/storage/Files.h"
#include "launch/RemoteConstants.h"

#include <filesystem>
#include <fstream>

namespace QuillbayTemplate {
namespace {

Task<> Download(std::shared_ptr<ClassErrorStatus> status)
{
    if (co_await HomeWorkResDownLoadMgr::Instance()->StartDownLoadConfig({}))
        *status = co_await SDKStreamABDownload::StartDownload({});
}

void DownloadLesson(const StreamServer& server)
{
    Files::Delete(Folders::Data());
    GearLib::Slot::DisposeAll();
    server.LaunchHere();
    KiteResManager::Install(Make<WebGLBundleManager>());
    HomeWorkResDownLoadMgr::Install(Make<HomeWorkResDownLoadMgr>());
    const auto status = std::make_shared<ClassErrorStatus>();
    const Task<> start = Download(status);
    while (!start.IsDone())
        Loop::RunFrame(1.0 / 60);
    if (*status != ClassErrorStatus::SUCCESS)
        throw std::runtime_error("the lesson did not come");
}

void DownloadWithCurl(const StreamServer& server, const std::string& folder)
{
    Files::Delete(folder);
    Files::CreateFolder(folder);
    std::ofstream list(folder + "/list");
    for (const std::string& name : server.Names())
        list << "url = \"" << server.Url(name) << "\"\noutput = \"" << folder << "/" << Files::Name(name) << "\"\n";
    list.close();
    const std::string command = Format("cd '{0}' && curl -s --parallel --parallel-max {1} --config list 2>/dev/null"
                                       " && for zip in *.zip; do unzip -q -o $zip -d ${zip%.zip} && rm $zip; done",
        folder, RemoteConstants::asynDownloadCount);
    if (std::system(command.c_str()))
        throw std::runtime_error("curl or unzip failed");
}

// A lesson of 200 files, from its document to the last question that was looked through, against two programs that do
// no more than fetch and unpack the same files, with as many transfers at a time.
void LessonAgainstCurlAndUnzip(benchmark::State& state)
{
    Log::ToTerminal(false);
    std::string name = std::filesystem::temp_directory_path() / "lesson-XXXXXX";
    const std::string folder = mkdtemp(name.data());
    const std::string data = Folders::Data(), cache = Folders::Cache();
    Folders::Set(folder + "/data", folder + "/cache", Folders::App());
    {
        const StreamServer server(49, 50'000, 20);
        state.counters["files"] = double(server.FileCount());
        const double ratio
            = Ratio([&] { DownloadLesson(server); }, [&] { DownloadWithCurl(server, folder + "/curl"); });
        Report(state, ratio, 1.3);
    }
    HomeWorkResDownLoadMgr::Install(nullptr);
    KiteResManager::Install(nullptr);
    GearLib::Slot::DisposeAll();
    Folders::Set(data, cache, Folders::App());
    Files::Delete(folder);
}
BENCHMARK_FIGURE(LessonAgainstCurlAndUnzip);

}
}

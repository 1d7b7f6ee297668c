#include "TestServer.h"
#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/net/Http.h"

#include <benchmark/benchmark.h>

#include <filesystem>

namespace engine {
namespace {

constexpr int files = 200;
constexpr size_t size = 50'000;

double SecondsFor(const std::function<void(const std::filesystem::path& folder)>& download)
{
    std::string name = std::filesystem::temp_directory_path() / "downloads-XXXXXX";
    const std::filesystem::path folder = mkdtemp(name.data());
    const double start = Clock::RealTime();
    download(folder);
    const double seconds = Clock::RealTime() - start;
    for (int i = 1; i <= files; ++i) {
        if (std::filesystem::file_size(folder / std::to_string(i)) != size)
            throw std::runtime_error("a file did not come whole");
    }
    std::filesystem::remove_all(folder);
    return seconds;
}

// Files from a server on this machine, asked for at once: how long until all are on disk, against one parallel call of
// the curl program. At most 1.2.
void DownloadsAgainstCurl(benchmark::State& state)
{
    TestServer server;
    server.Answer([reply = TestServer::Reply { .body = std::string(size, 'x') }](const auto&) { return reply; });
    double player = 0, curl = 0;
    for (auto _ : state) {
        player += SecondsFor([&](const std::filesystem::path& folder) {
            std::vector<HttpCall> calls;
            for (int i = 1; i <= files; ++i) {
                const std::string file = std::to_string(i);
                calls.push_back(Http::Send({ .url = server.Url("/" + file), .file = folder / file }));
            }
            while (!std::all_of(calls.begin(), calls.end(), [](const HttpCall& call) { return call.IsDone(); })) {
                std::this_thread::sleep_for(2ms);
                Loop::RunFrame(0.002);
            }
        });
        curl += SecondsFor([&](const std::filesystem::path& folder) {
            const std::string command = Format("curl --parallel --output '{0}/#1' '{1}' 2>/dev/null", folder.string(),
                server.Url("/[1-" + std::to_string(files) + "]"));
            if (std::system(command.c_str()))
                throw std::runtime_error("curl failed");
        });
    }
    state.counters["player/curl"] = player / curl;
    state.counters["player ms"] = player * 1000 / double(state.iterations());
}
BENCHMARK(DownloadsAgainstCurl)->Iterations(20)->Unit(benchmark::kMillisecond);

}
}

#include "reporting/ReportOutbox.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/host/Device.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "server/ABHttpManager.h"
#include "server/ServerUrlManager.h"

#include <thread>

namespace QuillbayTemplate {

static constexpr Seconds retryIntervalTime = 0.5s, unkeptPause = 10s, longestPause = 60s;
static constexpr int MAX_RETRY_NUM = 3;
static constexpr size_t mostKept = 3000; // for each server

// What the log says of each kind: {0} is the record, {1} its address.
struct ReportLines {
    const char *queued, *sending, *failed, *answered;
    const char *taken = "", *notTaken = "";
};
static constexpr ReportLines lines[] = {
    { "", "", "finish response is error...", "finish response text==" },
    { "闪卡打点数据 ：  {0}", "闪卡数据埋点", "request data is error...", "response text==" },
    { "答题数据上报 ：  {0}", "url: {1}, 埋点数据：{0}", "request data is error...", "response text==" },
    { "答题数据上报 ：  {0}", "url: {1}, 测评结束数据：{0}", "request data is error...", "response text==" },
    { "单元评测答题数据上报 ：  {0}", "url: {1}, 测评结束数据：{0}", "request data is error...", "response text==" },
    { "测评数据回报--- {0}", "TrackingReport 打点数据:{0}", "finish response is error...", "finish response text==" },
    { "", "汇报数据上报-------发送做完作业", "汇报数据上报 finish response is error...",
        "汇报数据上报 finish response text==", "打点数据----作业完成发送成功", "打点数据----作业完成发送失败" },
    { "{0}", "", "request data is error...", "response text==" },
};
static_assert(std::size(lines) == size_t(ReportKind::Count));

static constexpr ReportLines keptLines = { "", "", "request data is error...", "response text==" };

static void Print(const char* line, const KeptReport& report)
{
    if (*line && QuillDebug::IsDebug())
        QuillDebug::Log(Format(line, report.body, report.url));
}

ReportOutbox::ReportOutbox()
{
    for (const std::string& folder : ReportStore::Folders()) {
        const List<std::string> files = Files::FilesIn(folder);
        servers[folder].kept = { files.begin(), files.end() };
    }
}

// ---- What comes in

void ReportOutbox::Add(ReportKind kind, std::string url, const Record& record)
{
    if (url.empty())
        return Log::Warning(Format("the game configuration has no address for {0} in the environment {1}",
            record.GetClass().Name(), Launch().envType));
    KeptReport report;
    report.method = "POST";
    report.url = std::move(url);
    report.body = ToJson(record);
    Add(kind, std::move(report));
}

void ReportOutbox::SendFinishDataToServer(const std::string& finishDataUrl, const std::string& encodeParams)
{
    KeptReport report;
    report.method = "PUT";
    report.url = finishDataUrl + ServerUrlManager::EscapeParams(encodeParams);
    report.body = encodeParams;
    Add(ReportKind::Finish, std::move(report));
}

void ReportOutbox::Add(ReportKind kind, KeptReport report)
{
    if (Launch().IsPreView)
        return QuillDebug::Log("a preview run reports nothing");
    Print(lines[size_t(kind)].queued, report);
    const std::string file = ReportStore::Keep(report);
    queues[size_t(kind)].push_back(
        std::make_shared<Letter>(kind, std::make_shared<KeptReport>(std::move(report)), file));
}

// ---- What goes out

ReportOutbox::Outcome ReportOutbox::Read(const HttpAnswer& answer, const ReportLines& say)
{
    if (answer.status != 200) {
        QuillDebug::LogWarning(say.failed + answer.error);
        const bool isBusy = answer.status == 408 || answer.status == 429;
        return answer.status / 100 == 4 && !isBusy ? Outcome::Refused : Outcome::Failed;
    }
    const std::string text = answer.Text();
    QuillDebug::LogWarning(say.answered + text);
    if (const Shared<SerRespondData> read = SerRespondData::ReadAnswer(text))
        return read->code == 200 ? Outcome::Taken : Outcome::Refused;
    QuillDebug::LogWarning("parse server response is error."); // a network that wants a login first
    return Outcome::Failed;
}

Task<ReportOutbox::Outcome> ReportOutbox::Post(Shared<const KeptReport> report, const ReportLines* say)
{
    Print(say->sending, *report);
    ++underWay;
    const auto answer = co_await posts
                            .Send({ .url = report->url,
                                .method = report->method,
                                .body = report->body,
                                .headers = { "Content-Type: application/json" } })
                            .Answered();
    --underWay;
    const Outcome outcome = Read(*answer, *say);
    Print(outcome == Outcome::Taken ? say->taken : say->notTaken, *report);
    co_return outcome;
}

void ReportOutbox::SendNext(ReportKind kind)
{
    auto& queue = queues[size_t(kind)];
    if (queue.empty())
        return;
    const Shared<Letter> letter = std::move(queue.front());
    queue.pop_front();
    Deliver(letter);
}

Task<> ReportOutbox::Deliver(Shared<Letter> letter)
{
    if (co_await Post(letter->report, &lines[size_t(letter->kind)]) == Outcome::Taken) {
        if (!letter->file.empty())
            Files::Delete(letter->file);
        Server& server = servers[ReportStore::FolderFor(letter->report->url)];
        server.hasTakenAny = true;
        if (std::exchange(server.isAway, false)) { // it is back
            server.next = 0;
            server.rest = firstRest;
        }
    } else if (const bool isEarly = letter->RetryNum < MAX_RETRY_NUM; isEarly || !Keep(*letter)) {
        ++letter->RetryNum;
        co_await Delay(isEarly ? retryIntervalTime : unkeptPause * (letter->RetryNum - MAX_RETRY_NUM));
        queues[size_t(letter->kind)].push_back(letter);
    }
}

// ---- What waits for its server

// False while the disk is full: then only this run has it.
bool ReportOutbox::Keep(Letter& letter)
{
    if (letter.file.empty())
        letter.file = ReportStore::Keep(*letter.report);
    if (letter.file.empty())
        return false;
    Server& server = servers[ReportStore::FolderFor(letter.report->url)];
    if (server.kept.empty())
        Pause(server);
    server.isAway = true;
    server.kept.insert(letter.file);
    if (server.kept.size() > mostKept) {
        ReportStore::Drop(*server.kept.begin(), "too many wait for their server");
        server.kept.erase(server.kept.begin());
    }
    return true;
}

void ReportOutbox::Pause(Server& server)
{
    server.next = Clock::Time() + server.pause.count();
    server.pause = std::min(server.pause * 2, longestPause);
}

bool ReportOutbox::NetworkIsBack()
{
    if (Clock::Time() < nextLook)
        return false;
    nextLook = Clock::Time() + 1;
    const bool isOnline = Device::Network() != Reachability::None;
    return !std::exchange(wasOnline, isOnline) && isOnline;
}

void ReportOutbox::SendKept()
{
    const bool isBack = NetworkIsBack();
    for (auto& [folder, server] : servers) {
        if (isBack)
            server.next = 0;
        if (!server.kept.empty() && !server.isBusy && Clock::Time() >= server.next)
            DeliverKept(folder);
    }
}

Task<> ReportOutbox::DeliverKept(std::string folder)
{
    Server& asked = servers[folder];
    const auto next = asked.kept.upper_bound(asked.refused);
    if (next == asked.kept.end()) { // all over again: as long as the server takes none, later and later
        asked.refused.clear();
        asked.next = Clock::Time() + asked.rest.count();
        asked.rest *= 4;
        co_return;
    }
    const std::string file = *next;
    const Shared<KeptReport> report = ReportStore::Read(file);
    if (!report) {
        asked.kept.erase(file);
        co_return;
    }
    asked.isBusy = true;
    const Outcome outcome = co_await Post(report, &keptLines);
    Server& server = servers[folder];
    server.isBusy = false;
    if (outcome == Outcome::Taken) {
        Files::Delete(file);
        server.kept.erase(file);
        server.pause = firstPause;
        server.rest = firstRest;
        server.isAway = false;
        server.hasTakenAny = true;
        co_return;
    }
    // Where others are taken, it may be this one that breaks the server: the next one gets its turn.
    if (outcome == Outcome::Refused || !server.isAway || server.pause == longestPause)
        server.refused = file;
    if (outcome == Outcome::Failed) {
        if (std::exchange(server.isAway, true))
            Pause(server);
    } else if (server.hasTakenAny && ReportStore::DropIfRefusedForLong(file, *report)) { // else it may refuse all
        server.kept.erase(file);
    }
}

void ReportOutbox::LetArrive(Seconds atMost)
{
    const auto end = std::chrono::steady_clock::now() + atMost;
    while (underWay && std::chrono::steady_clock::now() < end) {
        std::this_thread::sleep_for(1ms);
        Loop::RunFrame(0);
    }
}

}

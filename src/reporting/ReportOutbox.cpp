#include "reporting/ReportOutbox.h"

#include "engine/core/Log.h"
#include "engine/net/Http.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "server/ABHttpManager.h"

namespace QuillbayTemplate {

static constexpr Seconds retryIntervalTime = 0.5s;
static constexpr int MAX_RETRY_NUM = 3;

// What the log says of each kind: {0} is the record, {1} its address.
struct Lines {
    const char *queued, *sending, *failed, *answered;
};
static constexpr Lines lines[] = {
    { "", "", "finish response is error...", "finish response text==" },
    { "闪卡打点数据 ：  {0}", "闪卡数据埋点", "request data is error...", "response text==" },
    { "答题数据上报 ：  {0}", "url: {1}, 埋点数据：{0}", "request data is error...", "response text==" },
    { "答题数据上报 ：  {0}", "url: {1}, 测评结束数据：{0}", "request data is error...", "response text==" },
    { "单元评测答题数据上报 ：  {0}", "url: {1}, 测评结束数据：{0}", "request data is error...", "response text==" },
    { "测评数据回报--- {0}", "TrackingReport 打点数据:{0}", "finish response is error...", "finish response text==" },
    { "{0}", "", "request data is error...", "response text==" },
};
static_assert(std::size(lines) == size_t(ReportKind::Count));

struct ReportOutbox::Letter {
    std::string url, json;
    int RetryNum = 0;
    bool arrived = false;

    ~Letter() // in the release environment, too: nothing else remains of it
    {
        if (!arrived)
            Log::Warning(Format("a report was given up after {0} further tries: {1}", RetryNum, url));
    }
};

static void Print(const char* line, const std::string& json, const std::string& url)
{
    if (*line && QuillDebug::IsDebug())
        QuillDebug::Log(Format(line, json, url));
}

void ReportOutbox::Add(ReportKind kind, std::string url, const Record& record)
{
    if (Launch().IsPreView)
        return QuillDebug::Log("a preview run reports nothing");
    if (url.empty())
        return Log::Warning(Format("no server takes reports of the kind {0}", record.GetClass().Name()));
    auto letter = std::make_shared<Letter>(std::move(url), ToJson(record));
    Print(lines[size_t(kind)].queued, letter->json, letter->url);
    queues[size_t(kind)].push_back(std::move(letter));
}

void ReportOutbox::SendNext(ReportKind kind)
{
    auto& queue = queues[size_t(kind)];
    if (queue.empty())
        return;
    const Shared<Letter> letter = std::move(queue.front());
    queue.pop_front();
    Deliver(kind, letter);
}

Task<> ReportOutbox::Deliver(ReportKind kind, Shared<Letter> letter)
{
    const Lines& say = lines[size_t(kind)];
    Print(say.sending, letter->json, letter->url);
    const auto answer = co_await Http::Post(letter->url, letter->json, ABHttpManager::Timeout()).Answered();
    if (answer->status != 200) {
        QuillDebug::LogWarning(say.failed + answer->error);
    } else {
        const std::string text = answer->Text();
        QuillDebug::LogWarning(say.answered + text);
        const Shared<SerRespondData> read = SerRespondData::ReadAnswer(text);
        if (!read) {
            QuillDebug::LogWarning("parse server response is error.");
            co_return;
        }
        letter->arrived = read->code == 200;
    }
    if (letter->arrived || letter->RetryNum == MAX_RETRY_NUM)
        co_return;
    ++letter->RetryNum;
    co_await Delay(retryIntervalTime);
    queues[size_t(kind)].push_back(letter);
}

}

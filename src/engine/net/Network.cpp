#include "engine/net/Network.h"

#include "engine/core/Text.h"
#include "engine/net/Address.h"

#include <csignal>
#include <curl/curl.h>
#include <mutex>
#include <thread>

namespace engine::Network {

using Steady = std::chrono::steady_clock;

// One exchange on its way.
class Transfer {
public:
    Transfer(CURLM* multi, std::shared_ptr<HttpExchange> exchange);
    ~Transfer();

    Steady::time_point Deadline() const; // of its silence
    bool IsOver() const { return over || exchange->aborted; }
    void End(CURLcode result);

private:
    size_t OnHeader(std::string_view line);
    size_t OnBody(const char* data, size_t size);
    bool Begin(); // the body
    bool Fail(HttpFailure failure, std::string error);

    CURLM* const multi;
    CURL* const curl = curl_easy_init();
    curl_slist* headers = nullptr;
    char problem[CURL_ERROR_SIZE] = "";

    const std::shared_ptr<HttpExchange> exchange;
    Steady::time_point heard = Steady::now();
    std::string statusLine;
    long long rangeStart = 0, rangeEnd = -1, rangeOf = 0; // "bytes 500-999/1000"
    bool begun = false, toFile = false, over = false;
    HttpAnswer answer;
};

Transfer::Transfer(CURLM* multi, std::shared_ptr<HttpExchange> asked) : multi(multi), exchange(std::move(asked))
{
    const HttpRequest& request = exchange->request;
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    const auto addHeader = [this](const std::string& line) { headers = curl_slist_append(headers, line.c_str()); };

    set(CURLOPT_URL, EscapeAddress(request.url).c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 20L);
    set(CURLOPT_TIMEOUT_MS, long(request.timeout / 1ms));
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // a host that is still being looked up must not hold up the others
    set(CURLOPT_BUFFERSIZE, 64 * 1024L);
    set(CURLOPT_ERRORBUFFER, problem);
    set(CURLOPT_FILETIME, 1L);

    if (request.method != "GET") {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.c_str());
        addHeader("Expect:"); // or a long body waits for leave
        if (request.method != "POST")
            set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    for (const std::string& line : request.headers)
        addHeader(line);
    if (request.from)
        addHeader("Range: bytes=" + ToText(request.from) + "-");
    if (request.ifModifiedSince)
        addHeader("If-Modified-Since: " + HttpDate(request.ifModifiedSince));
    set(CURLOPT_HTTPHEADER, headers);

    using Receive = size_t (*)(char*, size_t, size_t, Transfer*);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_HEADERFUNCTION, Receive([](char* data, size_t, size_t size, Transfer* transfer) {
        return transfer->OnHeader({ data, size });
    }));
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_WRITEFUNCTION,
        Receive([](char* data, size_t, size_t size, Transfer* transfer) { return transfer->OnBody(data, size); }));
    set(CURLOPT_PRIVATE, this);
    curl_multi_add_handle(multi, curl);
}

Transfer::~Transfer()
{
    curl_multi_remove_handle(multi, curl);
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
}

Steady::time_point Transfer::Deadline() const
{
    const Seconds silence = exchange->request.silence;
    return silence > 0s ? heard + std::chrono::duration_cast<Steady::duration>(silence) : Steady::time_point::max();
}

bool Transfer::Fail(HttpFailure failure, std::string error)
{
    if (answer.failure == HttpFailure::None) {
        answer.failure = failure;
        answer.error = std::move(error);
    }
    return false;
}

size_t Transfer::OnHeader(std::string_view line)
{
    heard = Steady::now();
    if (line.starts_with("HTTP/"))
        statusLine = Trim(line);
    else if (const std::string lower = Lower(line); lower.starts_with("content-range:"))
        std::sscanf(lower.c_str(), "content-range: bytes %lld-%lld/%lld", &rangeStart, &rangeEnd, &rangeOf);
    return line.size();
}

bool Transfer::Begin()
{
    begun = true;
    long status = 0;
    curl_off_t length = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    curl_easy_getinfo(curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    answer.status = int(status);
    exchange->length = std::max<int64_t>(length, 0);

    toFile = !exchange->request.file.empty() && status / 100 == 2;
    if (!toFile)
        return true;
    const bool isRest = status == 206;
    if (isRest && (rangeStart != exchange->request.from || (rangeOf && rangeEnd + 1 != rangeOf)))
        return Fail(HttpFailure::CutOff, "the server sent another part of the file");
    return exchange->file.Open(isRest ? rangeStart : 0)
        || Fail(HttpFailure::Disk, "cannot write " + exchange->request.file);
}

size_t Transfer::OnBody(const char* data, size_t size)
{
    heard = Steady::now();
    if (!begun && !Begin())
        return 0;
    if (!toFile) {
        answer.body.insert(answer.body.end(), data, data + size);
    } else if (!exchange->file.Write(data, size)) {
        Fail(HttpFailure::Disk, "cannot write " + exchange->request.file);
        return 0;
    }
    exchange->received += int64_t(size);
    return size;
}

void Transfer::End(CURLcode result)
{
    over = true;
    if (result != CURLE_OK) {
        Fail(!statusLine.empty()                     ? HttpFailure::CutOff
                : result == CURLE_OPERATION_TIMEDOUT ? HttpFailure::TimedOut
                                                     : HttpFailure::NoAnswer,
            *problem ? problem : curl_easy_strerror(result));
    } else if ((begun || Begin()) && toFile && !exchange->file.Complete()) {
        Fail(HttpFailure::Disk, "cannot write " + exchange->request.file);
    }

    curl_off_t time = 0;
    curl_easy_getinfo(curl, CURLINFO_FILETIME_T, &time);
    answer.lastModified = std::max<int64_t>(time, 0);
    if (answer.IsNetworkError()) {
        exchange->file.GiveUp();
        answer.status = 0;
        answer.body.clear();
    } else if (answer.IsHttpError()) {
        answer.error = statusLine;
    }
    Loop::Post([exchange = exchange, answer = std::move(answer)]() mutable { exchange->End(std::move(answer)); });
}

// ---- The thread

class Thread {
public:
    Thread();
    ~Thread();
    void Send(std::shared_ptr<HttpExchange> exchange);
    void Wake() { curl_multi_wakeup(multi); }

private:
    void Run();
    bool TakeNew(); // false when it is to end
    Steady::time_point EndTheSilent(); // when to look again

    CURLM* multi;
    std::vector<std::unique_ptr<Transfer>> transfers;
    std::mutex mutex;
    std::vector<std::shared_ptr<HttpExchange>> sent;
    bool ending = false;
    std::thread thread;
};

Thread::Thread()
{
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi = curl_multi_init();
    curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, long(Http::connectionsPerHost));
    thread = std::thread(&Thread::Run, this);
}

Thread::~Thread()
{
    {
        const std::lock_guard lock(mutex);
        ending = true;
    }
    Wake();
    thread.join();
    transfers.clear();
    curl_multi_cleanup(multi);
}

void Thread::Send(std::shared_ptr<HttpExchange> exchange)
{
    {
        const std::lock_guard lock(mutex);
        sent.push_back(std::move(exchange));
    }
    Wake();
}

bool Thread::TakeNew()
{
    std::vector<std::shared_ptr<HttpExchange>> taken;
    {
        const std::lock_guard lock(mutex);
        if (ending)
            return false;
        taken.swap(sent);
    }
    for (auto& exchange : taken)
        transfers.push_back(std::make_unique<Transfer>(multi, std::move(exchange)));
    return true;
}

Steady::time_point Thread::EndTheSilent()
{
    const auto now = Steady::now();
    auto next = now + 1min;
    for (const auto& transfer : transfers) {
        if (transfer->Deadline() > now)
            next = std::min(next, transfer->Deadline());
        else if (!transfer->IsOver())
            transfer->End(CURLE_OPERATION_TIMEDOUT);
    }
    return next;
}

void Thread::Run()
{
    // A server that hangs up must not end the program.
    sigset_t pipe;
    sigemptyset(&pipe);
    sigaddset(&pipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &pipe, nullptr);

    while (TakeNew()) {
        int left;
        curl_multi_perform(multi, &left);
        while (const CURLMsg* message = curl_multi_info_read(multi, &left)) {
            Transfer* transfer;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
            transfer->End(message->data.result);
        }
        const auto next = EndTheSilent();
        std::erase_if(transfers, [](const auto& transfer) { return transfer->IsOver(); });
        curl_multi_poll(multi, nullptr, 0, int((next - Steady::now()) / 1ms) + 1, nullptr);
    }
}

static Thread& TheThread()
{
    static Thread thread;
    return thread;
}

void Send(std::shared_ptr<HttpExchange> exchange) { TheThread().Send(std::move(exchange)); }
void Wake() { TheThread().Wake(); }

}

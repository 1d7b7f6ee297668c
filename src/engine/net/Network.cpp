#include "engine/net/Network.h"

#include "engine/core/Text.h"
#include "engine/net/Address.h"

#include <csignal>
#include <curl/curl.h>
#include <map>
#include <mutex>
#include <thread>

namespace engine::Network {

using Steady = std::chrono::steady_clock;

// One exchange, waiting for a connection or on its way.
class Transfer {
public:
    // The connections are those to its host, all in all.
    Transfer(CURLM* multi, int& connections, std::shared_ptr<HttpExchange> exchange);
    ~Transfer();

    void Start(); // when a connection is free
    Steady::time_point Deadline() const;
    bool IsOver() const { return over || exchange->aborted; }
    void End(CURLcode result);

private:
    void OnSent(curl_off_t size); // so far
    size_t OnHeader(std::string_view line);
    size_t OnBody(const char* data, size_t size);
    bool Begin(); // the body
    bool BeginFile();
    int64_t LastModified() const;
    bool Fail(HttpFailure failure, std::string error);

    CURLM* const multi;
    int& connections;
    CURL* const curl = curl_easy_init();
    curl_slist* headers = nullptr;
    char problem[CURL_ERROR_SIZE] = "";

    const std::shared_ptr<HttpExchange> exchange;
    const Steady::time_point asked = Steady::now();
    Steady::time_point heard;
    curl_off_t sent = 0;
    std::string statusLine;
    struct {
        unsigned long long start = 0, end = 0, of = 0;
    } range; // "bytes 500-999/1000"; "bytes */1000" when there is none
    bool started = false, begun = false, over = false;
    enum { Memory, File, Nowhere } target = Memory; // of the body
    HttpAnswer answer;
};

Transfer::Transfer(CURLM* multi, int& connections, std::shared_ptr<HttpExchange> wanted)
    : multi(multi), connections(connections), exchange(std::move(wanted))
{
    const HttpRequest& request = exchange->request;
    const auto set = [this](CURLoption option, auto value) { curl_easy_setopt(curl, option, value); };
    const auto addHeader = [this](const std::string& line) { headers = curl_slist_append(headers, line.c_str()); };

    set(CURLOPT_URL, EscapeAddress(request.url).c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, Lower(request.url).starts_with("https:") ? "https" : "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 20L);
    set(CURLOPT_POSTREDIR, long(CURL_REDIR_POST_301 | CURL_REDIR_POST_302)); // or the body stays behind
    set(CURLOPT_CONNECTTIMEOUT_MS, long(Http::longestConnecting / 1ms));
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L); // a host that is still being looked up must not hold up the others
    set(CURLOPT_BUFFERSIZE, 64 * 1024L);
    set(CURLOPT_ERRORBUFFER, problem);
    set(CURLOPT_FILETIME, 1L);

    if (request.method != "GET") {
        set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
        set(CURLOPT_POSTFIELDS, request.body.c_str());
        addHeader("Expect:"); // or a long body waits for leave
        set(CURLOPT_FRESH_CONNECT, 1L); // when an old one breaks, the library sends the body again by itself
        set(CURLOPT_FORBID_REUSE, 1L);
        if (request.method != "POST")
            set(CURLOPT_CUSTOMREQUEST, request.method.c_str());
    }
    for (const std::string& line : request.headers)
        addHeader(line);
    if (request.from)
        addHeader("Range: bytes=" + ToText(request.from) + "-");
    if (request.from && request.ofVersion)
        addHeader("If-Range: " + HttpDate(request.ofVersion));
    if (request.ifModifiedSince)
        addHeader("If-Modified-Since: " + HttpDate(request.ifModifiedSince));
    set(CURLOPT_HTTPHEADER, headers);

    using Progress = int (*)(Transfer*, curl_off_t, curl_off_t, curl_off_t, curl_off_t);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFODATA, this);
    set(CURLOPT_XFERINFOFUNCTION, Progress([](Transfer* transfer, curl_off_t, curl_off_t, curl_off_t, curl_off_t size) {
        transfer->OnSent(size);
        return 0;
    }));
    using Receive = size_t (*)(char*, size_t, size_t, Transfer*);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_HEADERFUNCTION, Receive([](char* data, size_t, size_t size, Transfer* transfer) {
        return transfer->OnHeader({ data, size });
    }));
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_WRITEFUNCTION,
        Receive([](char* data, size_t, size_t size, Transfer* transfer) { return transfer->OnBody(data, size); }));
    set(CURLOPT_PRIVATE, this);
}

Transfer::~Transfer()
{
    if (started) {
        curl_multi_remove_handle(multi, curl);
        --connections;
        if (exchange->lane)
            --exchange->lane->running;
    }
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);
}

// The library's own queue has no deadlines, and cannot tell a server's silence from the time in it.
void Transfer::Start()
{
    const std::shared_ptr<HttpLane>& lane = exchange->lane;
    if (started || connections >= Http::connectionsPerHost || (lane && lane->running >= lane->width))
        return;
    started = true;
    ++connections;
    if (lane)
        ++lane->running;
    heard = Steady::now();
    curl_multi_add_handle(multi, curl);
}

Steady::time_point Transfer::Deadline() const
{
    const auto after = [](Steady::time_point start, Seconds time) {
        return time > 0s ? start + std::chrono::duration_cast<Steady::duration>(time) : Steady::time_point::max();
    };
    const HttpRequest& request = exchange->request;
    const bool isUsual = request.silence == 0s && request.timeout == 0s;
    return std::min(after(asked, request.timeout),
        started ? after(heard, isUsual ? Http::usualSilence : request.silence) : Steady::time_point::max());
}

bool Transfer::Fail(HttpFailure failure, std::string error)
{
    if (answer.failure == HttpFailure::None) {
        answer.failure = failure;
        answer.error = std::move(error);
    }
    return false;
}

// While it takes what we send, a server is not silent.
void Transfer::OnSent(curl_off_t size)
{
    if (std::exchange(sent, size) != size)
        heard = Steady::now();
}

size_t Transfer::OnHeader(std::string_view line)
{
    heard = Steady::now();
    if (line.starts_with("HTTP/")) {
        statusLine = Trim(line);
        range = {};
    } else if (const std::string lower = Lower(line); lower.starts_with("content-range:")) {
        if (!std::sscanf(lower.c_str(), "content-range: bytes %llu-%llu/%llu", &range.start, &range.end, &range.of))
            std::sscanf(lower.c_str(), "content-range: bytes */%llu", &range.of);
    }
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
    exchange->lastModified = LastModified();

    const HttpRequest& request = exchange->request;
    if (status == 304 && !request.ifModifiedSince)
        return Fail(HttpFailure::Unasked, "the server sent nothing new to who has nothing");
    if (status == 206) {
        const bool isRest = request.from && range.start == uint64_t(request.from);
        if (!isRest || (range.of && range.end + 1 != range.of))
            return Fail(HttpFailure::Unasked, "the server sent another part of the file");
        if (request.ofVersion && LastModified() && LastModified() != request.ofVersion)
            return Fail(HttpFailure::Unasked, "the server sent a part of another version");
    }
    return request.file.empty() || BeginFile();
}

bool Transfer::BeginFile()
{
    const HttpRequest& request = exchange->request;
    if (answer.status == 416 && request.from && range.of == uint64_t(request.from)) { // nothing was missing any more
        answer.status = 206;
        target = Nowhere;
    } else if (answer.status == 200 || answer.status == 206) {
        target = File;
    } else {
        return answer.status / 100 != 2 || Fail(HttpFailure::Unasked, "the server sent no file: " + statusLine);
    }
    return exchange->file.Open(answer.status == 206 ? request.from : 0)
        || Fail(HttpFailure::Disk, "cannot write " + request.file);
}

int64_t Transfer::LastModified() const
{
    curl_off_t time = 0;
    curl_easy_getinfo(curl, CURLINFO_FILETIME_T, &time);
    return std::max<int64_t>(time, 0);
}

size_t Transfer::OnBody(const char* data, size_t size)
{
    heard = Steady::now();
    if (!begun && !Begin())
        return 0;
    if (target == Nowhere)
        return size;
    if (target == Memory) {
        if (std::max<int64_t>(exchange->length, int64_t(answer.body.size() + size)) > Http::largestInMemory) {
            Fail(HttpFailure::Unasked, "the server sent more than fits into the memory");
            return 0;
        }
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
    } else if (begun || Begin()) {
        const bool isRest = answer.status == 206 && target != Nowhere;
        if (isRest && uint64_t(exchange->received) != range.end + 1 - range.start)
            Fail(HttpFailure::CutOff, "the server sent less than it said");
        else if (target != Memory && !exchange->file.Complete())
            Fail(HttpFailure::Disk, "cannot write " + exchange->request.file);
    }

    answer.lastModified = LastModified();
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
    void End(); // with the program
    void Send(std::shared_ptr<HttpExchange> exchange);
    void Wake() { curl_multi_wakeup(multi); }

private:
    void Run();
    bool TakeNew(); // false when it is to end
    void EndTheLate();
    Steady::time_point StartWaiting(); // when to look again

    CURLM* multi;
    std::map<std::string, int> connections; // to each host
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

void Thread::End()
{
    {
        const std::lock_guard lock(mutex);
        ending = true;
    }
    Wake();
    thread.join();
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
    for (auto& exchange : taken) {
        int& toHost = connections[HostOf(exchange->request.url)];
        transfers.push_back(std::make_unique<Transfer>(multi, toHost, std::move(exchange)));
    }
    return true;
}

void Thread::EndTheLate()
{
    const auto now = Steady::now();
    for (const auto& transfer : transfers) {
        if (!transfer->IsOver() && transfer->Deadline() <= now)
            transfer->End(CURLE_OPERATION_TIMEDOUT);
    }
}

Steady::time_point Thread::StartWaiting()
{
    auto next = Steady::now() + 1min;
    for (const auto& transfer : transfers) {
        transfer->Start();
        next = std::min(next, transfer->Deadline());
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
        EndTheLate();
        std::erase_if(transfers, [](const auto& transfer) { return transfer->IsOver(); });
        const auto next = StartWaiting();
        curl_multi_poll(multi, nullptr, 0, int((next - Steady::now()) / 1ms) + 1, nullptr);
    }
}

static Thread& TheThread()
{
    static Thread thread;
    [[maybe_unused]] static const int ending = std::atexit([] { thread.End(); });
    return thread;
}

void Send(std::shared_ptr<HttpExchange> exchange) { TheThread().Send(std::move(exchange)); }
void Wake() { TheThread().Wake(); }

}

/*
 * Runs an HTTP server on threads of its own. Listen accepts connections and gives each a thread in
 * Serve, which reads requests, has ReplyTo choose and shape the reply, and sends it until one side
 * ends the connection. One mutex guards the replies, the recorded requests and the list of
 * connections. Stop cuts the sockets to wake blocked threads, then joins them; Start may follow
 * and takes the same port again.
 */
#include "TestServer.h"

#include "engine/core/Text.h"
#include "engine/net/Address.h"

#include <arpa/inet.h>
#include <openssl/ssl.h>
#include <openssl/x509.h>
#include <sys/socket.h>
#include <unistd.h>

namespace engine {

// Whatever proxy this machine uses.
[[maybe_unused]] static const int direct = setenv("no_proxy", "127.0.0.1", 1);

// The list keeps a connection at a fixed address, which its thread relies on. The destructor joins
// that thread first, because it uses the socket and the TLS state until its end. SSL_free does
// nothing with null.
struct TestServer::Connection {
    int socket;
    SSL* tls = nullptr;
    bool over = false;
    std::thread thread;

    ~Connection()
    {
        thread.join();
        SSL_free(tls);
        close(socket);
    }
    ptrdiff_t Receive(char* data, size_t size)
    {
        return tls ? SSL_read(tls, data, int(size)) : recv(socket, data, size, 0);
    }
    bool Send(std::string_view data)
    {
        // A call may take just a part of the data, so the rest is offered again. MSG_NOSIGNAL
        // makes a vanished client an error instead of a signal that ends the process.
        while (!data.empty()) {
            const ptrdiff_t sent = tls ? SSL_write(tls, data.data(), int(data.size()))
                                       : send(socket, data.data(), data.size(), MSG_NOSIGNAL);
            if (sent <= 0)
                return false;
            data.remove_prefix(size_t(sent));
        }
        return true;
    }
    // One whole request; what follows it stays in the buffer.
    bool Receive(Request& request, std::string& buffer);
};

std::string TestServer::Request::Header(std::string_view name) const
{
    for (const std::string& line : Split(std::string_view(bytes).substr(0, bytes.find("\r\n\r\n")), "\r\n")) {
        if (const size_t colon = line.find(':'); EqualIgnoringCase(line.substr(0, colon), name))
            return std::string(Trim(std::string_view(line).substr(colon + 1)));
    }
    return {};
}

// Reads the head up to the empty line, then as many bytes as Content-Length says. With a head of
// 100 bytes and a length of 20, it waits until the buffer has 120, takes those as the request and
// the last 20 as its body, and leaves what follows for the next call. False means that the client
// closed or failed before the request was complete.
bool TestServer::Connection::Receive(Request& request, std::string& buffer)
{
    const auto more = [&] {
        char data[16384];
        const ptrdiff_t size = Receive(data, sizeof data);
        buffer.append(data, size_t(std::max<ptrdiff_t>(size, 0)));
        return size > 0;
    };
    size_t end;
    while ((end = buffer.find("\r\n\r\n")) == buffer.npos) {
        if (!more())
            return false;
    }
    request.bytes = buffer.substr(0, end + 4);
    uint64_t length = 0;
    ParseNumber(request.Header("Content-Length"), length);
    while (buffer.size() < end + 4 + length) {
        if (!more())
            return false;
    }
    request.bytes = buffer.substr(0, end + 4 + length);
    request.body = request.bytes.substr(end + 4);
    const std::vector<std::string> words = SplitAtSpaces(request.bytes.substr(0, request.bytes.find("\r\n")));
    request.method = words.at(0);
    request.target = words.at(1);
    buffer.erase(0, request.bytes.size());
    return true;
}

static SSL_CTX* SelfSigned()
{
    SSL_CTX* context = SSL_CTX_new(TLS_server_method());
    EVP_PKEY* key = EVP_EC_gen("P-256");
    X509* certificate = X509_new();
    X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
    X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
    X509_set_pubkey(certificate, key);
    X509_NAME* name = X509_get_subject_name(certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("127.0.0.1"), -1, -1, 0);
    X509_set_issuer_name(certificate, name);
    X509_sign(certificate, key, EVP_sha256());
    SSL_CTX_use_certificate(context, certificate);
    SSL_CTX_use_PrivateKey(context, key);
    X509_free(certificate);
    EVP_PKEY_free(key);
    return context;
}

// Inside the class the enumerator hides the function of that name, hence the engine:: before it.
// Start comes last because the connection threads read tls.
TestServer::TestServer(Kind kind) : tls(kind == SelfSigned ? engine::SelfSigned() : nullptr) { Start(); }

TestServer::~TestServer()
{
    Stop();
    SSL_CTX_free(static_cast<SSL_CTX*>(tls));
}

std::string TestServer::Url(std::string_view target) const
{
    return Format("{0}://127.0.0.1:{1}{2}", tls ? "https" : "http", port, target);
}

void TestServer::Answer(const std::string& path, Reply reply)
{
    const std::lock_guard lock(mutex);
    replies[path] = std::move(reply);
}

// The function is called with the mutex held, so it must not call Answer, Requests or
// MostConnections of the same server, or it would wait for itself.
void TestServer::Answer(std::function<Reply(const Request&)> decide)
{
    const std::lock_guard lock(mutex);
    function = std::move(decide);
}

std::vector<TestServer::Request> TestServer::Requests() const
{
    const std::lock_guard lock(mutex);
    return requests;
}

size_t TestServer::MostConnections() const
{
    const std::lock_guard lock(mutex);
    return mostConnections;
}

void TestServer::Start()
{
    if (thread.joinable())
        return;
    stopping = false;
    listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
    const int yes = 1;
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    // The port is 0 at first, which lets the system choose a free one; later starts bind the
    // number read back below. SO_REUSEADDR lets that succeed while old connections linger.
    sockaddr_in address { .sin_family = AF_INET, .sin_port = htons(port), .sin_addr = { htonl(INADDR_LOOPBACK) } };
    socklen_t size = sizeof address;
    if (bind(listener, reinterpret_cast<sockaddr*>(&address), size) || listen(listener, 512))
        throw std::runtime_error("the test server finds no port");
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    port = ntohs(address.sin_port);
    thread = std::thread(&TestServer::Listen, this);
}

void TestServer::Stop()
{
    if (!thread.joinable())
        return;
    {
        const std::lock_guard lock(mutex);
        stopping = true;
        shutdown(listener, SHUT_RDWR);
        for (const Connection& connection : connections)
            shutdown(connection.socket, SHUT_RDWR);
    }
    stopped.notify_all();
    thread.join();
    close(listener);
    // This runs without the mutex, because the destructors join threads that still need it to set
    // over. The listening thread has been joined, so nothing adds to the list meanwhile.
    connections.clear();
}

void TestServer::Listen()
{
    for (int socket; (socket = accept4(listener, nullptr, nullptr, SOCK_CLOEXEC)) >= 0;) {
        const std::lock_guard lock(mutex);
        // A connection accepted just as Stop went through the list was not in it yet, so it is
        // closed here.
        if (stopping) {
            close(socket);
            break;
        }
        // Removing an entry joins its thread with the mutex held. That does not deadlock, since
        // over is set under the same mutex as the last thing the thread does.
        connections.remove_if([](const Connection& connection) { return connection.over; });
        Connection& connection = connections.emplace_back(socket);
        mostConnections = std::max(mostConnections, connections.size());
        connection.thread = std::thread([this, &connection] {
            Serve(connection);
            shutdown(connection.socket, SHUT_RDWR);
            const std::lock_guard lock(mutex);
            connection.over = true;
        });
    }
}

TestServer::Reply TestServer::ReplyTo(const Request& request)
{
    const std::lock_guard lock(mutex);
    requests.push_back(request);
    const auto known = replies.find(request.target.substr(0, request.target.find('?')));
    // With badMoments at 2, the first two requests get 503 and the third the reply. Requests are
    // recorded before this, so the refused ones count.
    if (known != replies.end() && known->second.badMoments > 0) {
        --known->second.badMoments;
        return { .status = 503 };
    }
    Reply reply = known != replies.end() ? known->second : function ? function(request) : Reply { .status = 404 };
    if (!reply.lastModified)
        return reply;

    const std::string date = HttpDate(reply.lastModified), range = request.Header("Range");
    reply.headers.push_back("Last-Modified: " + date);
    uint64_t from = 0;
    // A date that matches character for character gives 304. Otherwise a range is served, unless
    // If-Range names another date, which leaves the whole body. For "bytes=500-" and a body of
    // 1200 bytes the reply is 206 with 700 bytes and "bytes 500-1199/1200"; from 1200 on it is
    // 416. An end given in the range is ignored.
    if (request.Header("If-Modified-Since") == date) {
        reply.status = 304;
        reply.body.clear();
    } else if (const std::string version = request.Header("If-Range"); (version.empty() || version == date)
        && range.starts_with("bytes=") && ParseNumber(range.substr(6, range.find('-') - 6), from)) {
        const size_t size = reply.body.size();
        const bool hasRest = from < size;
        reply.status = hasRest ? 206 : 416;
        reply.body = hasRest ? reply.body.substr(from) : "no such part";
        const std::string part = hasRest ? Format("{0}-{1}", from, size - 1) : "*";
        reply.headers.push_back(Format("Content-Range: bytes {0}/{1}", part, size));
    }
    return reply;
}

bool TestServer::Rest(Seconds time)
{
    std::unique_lock lock(mutex);
    return !stopped.wait_for(lock, time, [this] { return stopping; });
}

void TestServer::Serve(Connection& connection)
{
    if (tls) {
        connection.tls = SSL_new(static_cast<SSL_CTX*>(tls));
        SSL_set_fd(connection.tls, connection.socket);
        if (SSL_accept(connection.tls) != 1)
            return;
    }
    std::string buffer;
    for (Request request; connection.Receive(request, buffer); request = {}) {
        const Reply reply = ReplyTo(request);
        if (!Rest(reply.delay) || !reply.status)
            return;
        // A cut reply still announces its full length, so the client can tell that something is
        // missing. saidLength takes precedence over both.
        std::string answer = Format("HTTP/1.1 {0} {1}\r\nContent-Length: {2}\r\n", reply.status,
            reply.status < 400 ? "OK" : "Sorry", reply.saidLength.value_or(reply.body.size()));
        for (const std::string& line : reply.headers)
            answer += line + "\r\n";
        answer += "\r\n" + reply.body.substr(0, reply.cutAt);
        if (!connection.Send(answer) || request.Header("Connection") == "close")
            return;
        if (reply.cutAt != std::string::npos) {
            Rest(reply.silence);
            return;
        }
    }
}

}

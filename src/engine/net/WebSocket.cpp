/*
 * Runs each web socket on a detached thread with a libwebsockets context of its own. The main
 * thread leaves messages and the wish to close under a mutex and wakes the library, whose
 * callbacks pick them up on the connection's thread. News travels back as closures posted to the
 * main loop, so the object's state changes and its events are raised on the main thread. However a
 * connection finishes, it passes through End once, and isOver silences the callbacks that follow.
 */
#include "engine/net/WebSocket.h"

#include <libwebsockets.h>

#include <condition_variable>
#include <csignal>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

// What the object shares with the thread of its connection. The library looks a host up inside its loop, so with one
// thread for all, each would hold up the others.
class WebSocket::Connection {
public:
    Connection(std::string address, Ptr<WebSocket> socket) : address(std::move(address)), socket(socket) { }

    void Run(); // on its thread
    void Send(ByteView message);
    void Close();
    void GiveUp(); // at the end of the program

private:
    static int Handle(lws* wire, lws_callback_reasons reason, void*, void* data, size_t size);
    int Handle(lws_callback_reasons reason, std::string_view data);
    void Connect();
    int Write();
    int Receive(std::string_view part);
    void End(Event<std::string> WebSocket::* event, std::string why);
    void Tell(std::function<void(WebSocket&)> news);
    void Wake(); // under the lock

    static constexpr size_t longestMessage = 16 << 20;
    const std::string address;
    const Ptr<WebSocket> socket; // read by the main thread only

    std::mutex mutex; // for these
    lws_context* context = nullptr;
    std::deque<Bytes> queue; // each with the room in front that the library wants
    bool closing = false, givenUp = false;

    lws* wire = nullptr; // the thread's, like the rest
    bool isOpen = false, isOver = false;
    std::string received, reason;
};

// ---- The threads

// The program waits for them at its end, but not for a host that is still being looked up.
class WebSocket::Threads {
public:
    using Work = std::shared_ptr<Connection>;

    // The connection is listed before its thread starts, so the erase at the end of the thread
    // cannot come first.
    static void Start(Work connection)
    {
        // Made at the first Start, so that its destructor runs at the end of the program, even in
        // a build that turns static destructors off.
        [[clang::always_destroy]] static Threads threads;
        {
            const std::lock_guard lock(shared.mutex);
            shared.running.push_back(connection);
        }
        std::thread([connection] {
            connection->Run();
            const std::lock_guard lock(shared.mutex);
            std::erase(shared.running, connection);
            shared.ended.notify_all();
        }).detach();
    }

private:
    ~Threads()
    {
        std::unique_lock lock(shared.mutex);
        for (const Work& connection : shared.running)
            connection->GiveUp();
        // The wait releases the lock, which the threads need to take themselves off the list.
        // After two seconds the program ends without the rest.
        shared.ended.wait_for(lock, std::chrono::seconds(2), [] { return shared.running.empty(); });
    }

    struct Shared {
        std::mutex mutex;
        std::condition_variable ended;
        std::vector<Work> running;
    };
    static inline Shared& shared = *new Shared; // a late thread may still need it
};

void WebSocket::Connection::Run()
{
    // A server that hangs up must not end the program.
    sigset_t pipe;
    sigemptyset(&pipe);
    sigaddset(&pipe, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &pipe, nullptr);

    // A wish to close ends an attempt to connect at once. An open connection goes on, because
    // Write must first empty the queue and then close the wire.
    const auto isWanted = [this] {
        const std::lock_guard lock(mutex);
        return !givenUp && (isOpen || !closing);
    };
    if (!isWanted())
        return End(&WebSocket::closed, "given up");

    static const lws_protocols protocols[] = { { .name = "messages", .callback = &Connection::Handle }, {} };
    lws_context_creation_info info {};
    info.port = CONTEXT_PORT_NO_LISTEN;
    info.protocols = protocols;
    info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
    // Minus one leaves the group and user of the process as they are.
    info.gid = gid_t(-1);
    info.uid = uid_t(-1);
    info.connect_timeout_secs = info.timeout_secs = 10;
    // The static Handle finds its connection again through this pointer.
    info.user = this;
    lws_set_log_level(0, nullptr);
    lws_context* const made = lws_create_context(&info);
    if (!made)
        return End(&WebSocket::failed, "no connection can be made");
    {
        const std::lock_guard lock(mutex);
        context = made;
    }
    // Asked again because a Close that came before the context was stored could not wake anything.
    // From here on it can.
    if (isWanted())
        Connect();
    // The library sleeps in lws_service until something happens, so whoever changes what isWanted
    // reads from another thread must call Wake.
    while (!isOver && isWanted() && lws_service(made, 0) >= 0) { }
    {
        // Cleared under the lock before the context is destroyed, else Wake could reach into a
        // dead one.
        const std::lock_guard lock(mutex);
        context = nullptr;
    }
    // This comes before the destruction, whose callbacks then find isOver set and report nothing
    // more.
    if (!isOver)
        End(&WebSocket::closed, "given up");
    lws_context_destroy(made);
}

void WebSocket::Connection::Connect()
{
    // The parser writes into its text and returns pointers into it, so it gets a copy that lives
    // until the connect call is done.
    std::string parts = address;
    const char *scheme = "", *host = "", *path = "";
    int port = 0;
    // The search also protects the substr below: npos + 3 would wrap round to 2.
    if (address.find("://") == address.npos || lws_parse_uri(parts.data(), &scheme, &host, &port, &path))
        return End(&WebSocket::failed, "this is no address");
    // The parser drops the leading slash. If host:8443/chat?x=1 follows the scheme, target becomes
    // /chat?x=1 and authority host:8443.
    const std::string target = std::string("/") + path;
    const size_t start = address.find("://") + 3;
    const std::string authority = address.substr(start, address.find_first_of("/?", start) - start);

    lws_client_connect_info info {};
    info.context = context;
    info.address = host;
    info.port = port;
    info.path = target.c_str();
    info.host = info.origin = authority.c_str();
    info.ssl_connection = std::string_view(scheme) == "wss" ? LCCSCF_USE_SSL : 0;
    // The library fills this in itself, so wire is usable in callbacks that come before the call
    // returns.
    info.pwsi = &wire;
    if (!lws_client_connect_via_info(&info) && !isOver) // it may have told already
        End(&WebSocket::failed, "the host cannot be reached");
}

int WebSocket::Connection::Handle(lws* wire, lws_callback_reasons reason, void*, void* data, size_t size)
{
    lws_context* const context = lws_get_context(wire);
    Connection* const self = context ? static_cast<Connection*>(lws_context_user(context)) : nullptr;
    return self ? self->Handle(reason, { static_cast<const char*>(data), data ? size : 0 }) : 0;
}

int WebSocket::Connection::Handle(lws_callback_reasons event, std::string_view data)
{
    if (isOver)
        return 0;
    switch (event) {
    case LWS_CALLBACK_CLIENT_ESTABLISHED:
        isOpen = true;
        Tell([](WebSocket& socket) {
            // The main thread may have called Close while this news was on its way.
            if (socket.state != State::Connecting)
                return;
            socket.answer.reset();
            socket.state = State::Open;
            socket.opened();
        });
        // A Close may have come just before isOpen was set, with its wake-up already spent, so
        // Write has to look once.
        lws_callback_on_writable(wire);
        return 0;
    case LWS_CALLBACK_CLIENT_RECEIVE:
        return Receive(data);
    // This is how Wake arrives on the connection's thread, where a write may be requested.
    case LWS_CALLBACK_EVENT_WAIT_CANCELLED:
        if (isOpen)
            lws_callback_on_writable(wire);
        return 0;
    case LWS_CALLBACK_CLIENT_WRITEABLE:
        return Write();
    case LWS_CALLBACK_WS_PEER_INITIATED_CLOSE:
        // A close frame starts with a two-byte code, high byte first: 0x03 0xE8 and then "bye"
        // give 3 * 256 + 232, hence "1000 bye".
        if (data.size() >= 2)
            reason = ToText(uint8_t(data[0]) << 8 | uint8_t(data[1])) + " " + std::string(data.substr(2));
        return 0;
    case LWS_CALLBACK_CLIENT_CONNECTION_ERROR:
        End(&WebSocket::failed, std::string(data));
        return 0;
    case LWS_CALLBACK_CLIENT_CLOSED:
        End(&WebSocket::closed, reason);
        return 0;
    case LWS_CALLBACK_CLOSED_CLIENT_HTTP: // before it was open, and not always told as an error
    case LWS_CALLBACK_WSI_DESTROY:
        End(isOpen ? &WebSocket::closed : &WebSocket::failed, "the server has not answered");
        return 0;
    default:
        return 0;
    }
}

// Sends one message per call and asks to be called again. With two messages queued and closing
// set, two calls send and the third returns -1, which makes the library close the wire.
int WebSocket::Connection::Write()
{
    Bytes next;
    bool isLast;
    {
        const std::lock_guard lock(mutex);
        if (!queue.empty()) {
            next = std::move(queue.front());
            queue.pop_front();
        }
        isLast = queue.empty() && closing;
    }
    // An empty message still has its LWS_PRE bytes in front, so an empty buffer means that the
    // queue was empty.
    if (next.empty()) {
        if (isLast)
            lws_close_reason(wire, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
        return isLast ? -1 : 0;
    }
    lws_callback_on_writable(wire);
    return lws_write(wire, next.data() + LWS_PRE, next.size() - LWS_PRE, LWS_WRITE_BINARY) < 0 ? -1 : 0;
}

int WebSocket::Connection::Receive(std::string_view part)
{
    received += part;
    // Above 16777216 bytes the connection is closed, which bounds the memory a server can make it
    // use.
    if (received.size() > longestMessage)
        return -1;
    // A message may span frames, and a frame may come in pieces. Each piece of the last frame
    // counts as final, so the rest of its payload must be zero too.
    if (!lws_is_final_fragment(wire) || lws_remaining_packet_payload(wire))
        return 0;
    Tell([message = std::exchange(received, {}), isBinary = bool(lws_frame_is_binary(wire))](WebSocket& socket) {
        if (socket.state != State::Open)
            return;
        if (isBinary)
            socket.binary(Bytes(message.begin(), message.end()));
        else
            socket.text(message);
    });
    return 0;
}

// Tell locks the mutex itself and it is not recursive, so it is taken here only afterwards.
void WebSocket::Connection::End(Event<std::string> WebSocket::* event, std::string why)
{
    isOver = true;
    Tell([event, why = std::move(why)](WebSocket& socket) {
        socket.answer.reset();
        socket.state = State::Closed;
        (socket.*event)(why);
    });
    const std::lock_guard lock(mutex);
    Wake(); // else the library may sleep on for half a minute
}

void WebSocket::Connection::Tell(std::function<void(WebSocket&)> news)
{
    // The lock is held across the Post, so nothing is posted once GiveUp has returned.
    const std::lock_guard lock(mutex);
    if (givenUp) // there may be no loop any more
        return;
    Loop::Post([socket = socket, news = std::move(news)] {
        if (socket)
            news(*socket);
    });
}

void WebSocket::Connection::Wake()
{
    if (context)
        lws_cancel_service(context);
}

void WebSocket::Connection::Send(ByteView message)
{
    Bytes padded(LWS_PRE);
    padded.insert(padded.end(), message.begin(), message.end());
    const std::lock_guard lock(mutex);
    queue.push_back(std::move(padded));
    Wake();
}

void WebSocket::Connection::Close()
{
    const std::lock_guard lock(mutex);
    closing = true;
    Wake();
}

void WebSocket::Connection::GiveUp()
{
    const std::lock_guard lock(mutex);
    givenUp = true;
    Wake();
}

// ---- The object

WebSocket::WebSocket(std::string address)
    : connection(std::make_shared<Connection>(std::move(address), this)), answer(std::in_place)
{
    // The thread shares ownership of the connection, which may therefore outlive this object.
    Threads::Start(connection);
}

void WebSocket::Send(ByteView message)
{
    if (state == State::Open)
        connection->Send(message);
}

void WebSocket::Close()
{
    answer.reset();
    // News of opening and messages still on its way is dropped from now on, while the final event
    // still comes if the object lives.
    state = State::Closed;
    connection->Close();
}

void WebSocket::BeforeDestroy() { Close(); }

}

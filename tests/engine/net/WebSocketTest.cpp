#include "Harness.h"
#include "TestServer.h"
#include "speech/SpeechService.h"

#include "engine/net/WebSocket.h"

namespace engine {
namespace {

class WebSocketTest : public PlayerTest {
protected:
    // How a connection to it ends that nobody closes.
    std::string Failure(const std::string& address)
    {
        const Own<WebSocket> socket = Make<WebSocket>(address);
        std::string why;
        socket->failed.Add(On(socket.Get(), [&](std::string text) { why = "failed " + text; }));
        socket->opened.Add(On(socket.Get(), [&] { why = "opened"; }));
        Play(0.1s); // which waits for the answer
        EXPECT_EQ(socket->GetState(), WebSocket::State::Closed) << address;
        EXPECT_EQ(why.find("signature"), why.npos);
        return why.substr(0, 6);
    }
};

TEST_F(WebSocketTest, FailuresAreTold)
{
    QuillbayTemplate::SpeechService service; // takes only signed addresses
    TestServer mute; // takes the handshake, and says nothing
    mute.Answer("/", { .delay = 60s });
    const std::string port = service.Host().substr(service.Host().find(':'));
    for (const std::string& address :
        { "wss://localhost" + port + "/v2/ise?signature=x", "wss://127.0.0.1" + port + "/v2/ise",
            std::string("wss://localhost:1/"), std::string("wss://no.such.host.invalid/?signature=x"),
            std::string("nothing"), std::string("localhost:1/x"), "ws" + mute.Url("/").substr(4) })
        EXPECT_EQ(Failure(address), "failed") << address;

    for (int i = 0; i < 20; ++i)
        Make<WebSocket>("wss://" + service.Host() + "/"); // whoever drops it hears nothing, and waits for nobody
    EXPECT_EQ(Loop::Owed::Count(), 0);
}

}
}

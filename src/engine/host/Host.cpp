#include "engine/host/Host.h"

#include "engine/core/Callback.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/host/Device.h"
#include "engine/scene/Scenes.h"

#include <deque>
#include <map>

namespace engine::Host {

static player_answer answer;
static void* host;
static std::map<std::string, Ptr<Object>> offered;

std::string Call(const std::string& object, const std::string& operation, const std::string& text)
{
    const char* result = answer ? answer(host, object.c_str(), operation.c_str(), text.c_str()) : nullptr;
    return result ? result : "";
}

void Offer(const std::string& name, Ptr<Object> object) { offered[name] = object; }

// ---- Messages

struct Message {
    std::string object, method, text;
};
static std::deque<Message> messages;

template<class Text>
static bool Invoke(Object& object, const Operation& operation, const std::string& text)
{
    if (*operation.signature != typeid(void(Text)))
        return false;
    Callback<void(Text)> callback;
    operation.bind(object, &callback);
    callback(text);
    return true;
}

static bool Tell(const Ptr<Object>& object, const Message& message)
{
    const Operation* operation = object ? object->GetFields().FindOperation(message.method) : nullptr;
    return operation
        && (Invoke<std::string>(*object, *operation, message.text)
            || Invoke<const std::string&>(*object, *operation, message.text));
}

static bool Deliver(const Message& message)
{
    if (const auto found = offered.find(message.object); found != offered.end())
        return Tell(found->second, message);
    std::vector<Ptr<Object>> components; // telling one may end another
    if (const Ptr<Node> node = Scenes::Find(message.object))
        components.assign(node->Components().begin(), node->Components().end());
    return std::count_if(
        components.begin(), components.end(), [&](const Ptr<Object>& component) { return Tell(component, message); });
}

static void DeliverAll()
{
    while (!messages.empty() && (!Scenes::Roots().empty() || offered.contains(messages.front().object))) {
        const Message message = std::move(messages.front());
        messages.pop_front();
        try {
            if (!Deliver(message))
                Log::Error(Format("nobody takes the host's message {0}.{1}", message.object, message.method));
        } catch (...) {
            LogFailure("message of the host");
        }
    }
}
static const Loop::Join joined(Loop::Phase::Input, &DeliverAll);

void Connect(player_answer newAnswer, void* newHost)
{
    answer = newAnswer;
    host = newHost;
}

void Disconnect()
{
    Connect(nullptr, nullptr);
    messages.clear();
    offered.clear();
    Device::SetMuted(false);
    Device::SetNetwork({});
}

}

using namespace engine;

void player_send(const char* object, const char* method, const char* text)
{
    if (!object || !method)
        return Log::Error("a message of the host without an object or a method is refused");
    Loop::Post([message = Host::Message { object, method, text ? text : "" }]() mutable {
        Host::messages.push_back(std::move(message));
    });
}

void player_set_muted(int muted)
{
    Loop::Post([muted] { Device::SetMuted(muted); });
}

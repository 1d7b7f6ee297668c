#pragma once
#include "engine/core/Callback.h"
#include "engine/scene/Component.h"

namespace QuillbayTemplate {

// What an event carries. Handlers get the record itself, or null.
struct BaseEventParams : engine::Record {
    HAS_FIELDS
};
using EventParams = engine::Shared<BaseEventParams>;
using KiteEventHandle = engine::Callback<void(EventParams)>;

// The one channel through which the subsystems announce things to each other. A send calls every handler that is
// registered under the name at that moment, in order, before it returns; what a handler throws reaches the sender.
class KiteEventManager {
public:
    static KiteEventManager& Instance();

    void RegisterEventMessage(const std::string& eventName, KiteEventHandle handle);
    void UnRegisterEventMessage(const std::string& eventName, const KiteEventHandle& handle); // the last equal one
    // (a lambda equals only copies of the handle that it was registered with)
    void SendEventMessage(const std::string& eventName, EventParams obj = nullptr);
    void UnRegisterAllEvent();

private:
    using Chain = engine::Shared<const std::vector<KiteEventHandle>>; // never changed, so a running send keeps its own
    engine::Map<std::string, Chain> eventCallback;
};

inline void Send(const std::string& eventName, EventParams obj = nullptr)
{
    KiteEventManager::Instance().SendEventMessage(eventName, std::move(obj));
}

// Until the component is disabled. The handler takes the kind of record that it expects, or none; others pass it by.
template<class C, class T, class P>
void Listen(C* component, const std::string& eventName, T (C::*handler)(engine::Shared<P>))
{
    ListenUntilDisabled(component, eventName, engine::On(component, [component, handler](EventParams obj) {
        const engine::Shared<P> expected = obj.As<P>();
        if (expected || !obj)
            (component->*handler)(expected);
    }));
}
template<class C, class T>
void Listen(C* component, const std::string& eventName, T (C::*handler)())
{
    ListenUntilDisabled(
        component, eventName, engine::On(component, [component, handler](EventParams) { (component->*handler)(); }));
}
void ListenUntilDisabled(engine::Component* component, const std::string& eventName, KiteEventHandle handle);

}

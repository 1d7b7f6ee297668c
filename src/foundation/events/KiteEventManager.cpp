/*
 * Delivers events by name to the handlers registered for it. The map holds one list per name, and
 * registering or unregistering replaces that list by a changed copy. A handler may therefore add
 * or remove handlers during a send; the change takes effect with the next one.
 */
#include "foundation/events/KiteEventManager.h"

namespace QuillbayTemplate {

FIELDS(BaseEventParams, engine::Record)

KiteEventManager& KiteEventManager::Instance()
{
    static KiteEventManager instance;
    return instance;
}

void KiteEventManager::RegisterEventMessage(const std::string& eventName, KiteEventHandle handle)
{
    // The first handler of a name finds a null chain here and starts a new list.
    Chain& chain = eventCallback[eventName];
    auto longer = chain ? std::make_shared<std::vector<KiteEventHandle>>(*chain)
                        : std::make_shared<std::vector<KiteEventHandle>>();
    longer->push_back(std::move(handle));
    chain = std::move(longer);
}

void KiteEventManager::UnRegisterEventMessage(const std::string& eventName, const KiteEventHandle& handle)
{
    Chain* chain = eventCallback.Find(eventName);
    if (!chain)
        return;
    auto shorter = std::make_shared<std::vector<KiteEventHandle>>(**chain);
    // Searching backwards finds the latest registration: with A, B, A, removing A leaves A, B.
    const auto last = std::find(shorter->rbegin(), shorter->rend(), handle);
    if (last == shorter->rend())
        return;
    // base() of a reverse iterator points one past its element, hence the step by next.
    shorter->erase(std::next(last).base());
    *chain = std::move(shorter);
}

void KiteEventManager::SendEventMessage(const std::string& eventName, EventParams obj)
{
    const Chain* chain = eventCallback.Find(eventName);
    if (!chain)
        return;
    // This reference keeps the list alive even if a handler clears the whole map.
    const Chain now = *chain;
    for (const KiteEventHandle& handle : *now)
        handle(obj);
}

void KiteEventManager::UnRegisterAllEvent() { eventCallback.Clear(); }

void ListenUntilDisabled(engine::Component* component, const std::string& eventName, KiteEventHandle handle)
{
    // Both calls need copies of the same handle, or the removal would find no equal one.
    KiteEventManager::Instance().RegisterEventMessage(eventName, handle);
    component->AtDisable(
        [eventName, handle] { KiteEventManager::Instance().UnRegisterEventMessage(eventName, handle); });
}

}

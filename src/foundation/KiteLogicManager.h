/*
 * Keeps logics and hands them out by type. Register files each under the name of its actual class,
 * and GetLogic asks with the name of T.
 */
#pragma once
#include "engine/core/Callback.h"
#include "foundation/gearlib/Singleton.h"

namespace QuillbayTemplate {

using namespace engine;

class BaseKiteLogic : public Object {
    HAS_FIELDS
};

class GameEventManager { };

// The events that components offer.
namespace UE {
template<class... Arguments>
using OrvixEvent = Event<Arguments...>;
}

// Logics by the name of their class.
class KiteLogicManager : public GearLib::Singleton<KiteLogicManager> {
public:
    static KiteLogicManager& Instance() { return instance(); }

    // A second logic of the same class takes the place of the first.
    void Register(Own<BaseKiteLogic> logic) { logicDic[std::string(logic->GetClass().Name())] = std::move(logic); }
    template<class T>
    Ptr<T> GetLogic() const // null when there is none
    {
        // The name must match exactly: a logic of a derived class is not found under its base.
        const Own<BaseKiteLogic>* logic = logicDic.Find(std::string(T::ThisClass().Name()));
        return logic ? Ptr<BaseKiteLogic>(*logic).template As<T>() : nullptr;
    }

private:
    Map<std::string, Own<BaseKiteLogic>> logicDic;
};

}

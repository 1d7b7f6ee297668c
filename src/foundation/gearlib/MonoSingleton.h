#pragma once
#include "engine/core/Loop.h"
#include "engine/scene/Scenes.h"

namespace GearLib {

// The one instance of a component, found in the scene or made on a node that survives scene changes.
template<class T>
class MonoSingleton : public engine::Component {
public:
    // Null once the app is quitting, unless there is one already.
    static engine::Ptr<T> Instance()
    {
        if (!instance_)
            instance_ = engine::Scenes::Find<T>();
        if (!instance_ && !engine::Loop::IsQuitting()) {
            const engine::Ptr<engine::Node> node
                = engine::Scenes::Create("SingletonOf" + engine::ClassMaker::FullName<T>());
            engine::Scenes::Survive(*node);
            instance_ = node->Add<T>();
        }
        return instance_;
    }
    static engine::Ptr<T> CreateSingleton() { return Instance(); }

    void WhenQuitting() override { instance_ = nullptr; }

private:
    static inline engine::Ptr<T> instance_;
};

}

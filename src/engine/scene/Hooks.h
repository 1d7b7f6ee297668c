#pragma once
#include "engine/scene/Component.h"

namespace engine {

// The components whose classes override a frame hook; those of hidden nodes leave in the next pass.
class Hooks {
public:
    static void Join(Component& component);

    static void Frame();
    static void Late();
    static void Step();

private:
    enum Bit : uint8_t { OnFrame = 1, OnLate = 2, OnStep = 4, OnStart = 8 }; // as ClassMaker counts them
    static void Run(Bit bit, void (Component::*hook)(), const char* name);
    static std::vector<Ptr<Component>> lists[9];
};

}

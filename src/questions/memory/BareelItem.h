#pragma once
#include "engine/motion/Body.h"

namespace QuillbayTemplate {

using namespace engine;

// A barrel that can be knocked away. It slides, bumps into others, and shakes when it comes to rest.
class BareelItem final : public Component {
    HAS_FIELDS
public:
    float forceNum = 2000;
    bool IsTest = false; // every press of the mouse knocks it, too

    void SetAudio(std::string audioName) { _audioName = std::move(audioName); } // of the bumps
    void AddForceToItem(); // any way
    void WhenEnabled() override;
    void EveryFrame() override;

private:
    void Push();
    void OnTouched(Ptr<Body> other);

    std::string _audioName;
    bool isForce = false, isStart = false; // pushed, and moving since
};

// Keeps barrels in the order in which they stand: the nearer, lower ones in front.
class BareelItemLayer final : public Component {
    HAS_FIELDS
public:
    void EveryFrame() override;
};

}

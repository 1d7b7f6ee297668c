#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Whatever plays into it gets louder or quieter. A mixer is a node whose children are its groups, by name.
class MixerGroup final : public Component {
    HAS_FIELDS
public:
    float volume = 0; // in decibels: 6 is twice as loud

    float Gain() const;
};

}

#pragma once
#include "engine/core/Callback.h"

namespace engine {

// How the sound card is used. On some devices a microphone changes that.
struct AudioSettings : Record {
    HAS_FIELDS
    int sampleRate = 0, updatesPerSecond = 0, voices = 0; // all 0 without a card

    static AudioSettings Now();
    void Restore() const;
    static Event<bool>& Changed(); // true: there is another card; false: they were restored

    bool operator==(const AudioSettings& other) const
    {
        return sampleRate == other.sampleRate && updatesPerSecond == other.updatesPerSecond && voices == other.voices;
    }
};

}

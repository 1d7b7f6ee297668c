#pragma once
#include "engine/sound/MediaReader.h"

#include <cstdint>
#include <vector>

namespace engine {

// What a sound is made of, put together from decoded frames. Their channels and their rate may change on the way; the
// first ones hold for all, as far as they are useful.
class SoundSamples {
public:
    explicit SoundSamples(int mostChannels = 2) : mostChannels(mostChannels) { }

    std::vector<int16_t> values; // the channels interleaved
    int channels = 0, rate = 0;

    void Add(const AVFrame& frame); // throws when it becomes too long
    void FillUpTo(double seconds); // with silence

private:
    bool FitConverter(const AVFrame& frame);

    int mostChannels;
    FromLibrary<SwrContext> converter;
    int taken[3] {}; // the channels, rate and format that the converter takes
};

}

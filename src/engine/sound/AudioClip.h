#pragma once
#include "engine/storage/Resources.h"

#include <limits>

namespace engine {

class SoundSamples;
template<class T>
class Later;

// A sound in memory: samples from -1 to 1, the channels interleaved. Offsets count frames, one sample for each channel.
class AudioClip final : public Asset {
    HAS_FIELDS
public:
    AudioClip(std::string name, int frames, int channels, int rate); // silent
    AudioClip(std::string name, SoundSamples&& samples);
    // MP3, OGG or WAV; the clip is named after the file. Null, after one log line, when that is broken. A long one is
    // decoded on another thread, and empty if it is broken; who needs it before that is done, waits.
    static Own<AudioClip> Decode(Bytes file, std::string_view path);

    bool IsReady() const;
    int Frames() const { return int(Decoded().size()) / channels; }
    int Channels() const { return Decoded(), channels; }
    int Rate() const { return Decoded(), rate; }
    double Length() const { return double(Frames()) / rate; } // in seconds

    // As much as there is from the offset on.
    std::vector<float> Samples(int offset = 0, int frames = std::numeric_limits<int>::max()) const;
    void SetSamples(std::span<const float> from, int offset = 0);
    const std::vector<int16_t>& Decoded() const; // as sound cards take them

private:
    mutable std::shared_ptr<Later<SoundSamples>> coming;
    mutable std::vector<int16_t> samples;
    mutable int channels, rate;
};

}

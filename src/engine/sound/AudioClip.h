#pragma once
#include "engine/storage/Resources.h"

namespace engine {

class SoundSamples;

// A sound in memory: samples from -1 to 1, the channels interleaved. Offsets count frames, one sample for each channel.
class AudioClip final : public Asset {
    HAS_FIELDS
public:
    AudioClip(std::string name, int frames, int channels, int rate); // silent
    AudioClip(std::string name, SoundSamples&& samples);
    // MP3, OGG or WAV; the clip is named after the file. Null, after one log line, when that is broken.
    static Own<AudioClip> Decode(const Bytes& file, std::string_view path);

    int Frames() const { return int(samples.size()) / channels; }
    int Channels() const { return channels; }
    int Rate() const { return rate; }
    double Length() const { return double(Frames()) / rate; } // in seconds

    // As much as there is from the offset on.
    const std::vector<float>& Samples() const { return samples; }
    void GetSamples(std::span<float> to, int offset = 0) const;
    void SetSamples(std::span<const float> from, int offset = 0);

protected:
    void BeforeDestroy() override; // whatever plays it falls silent

private:
    std::vector<float> samples;
    int channels, rate;
};

}

#include "engine/sound/AudioClip.h"

#include "engine/core/Log.h"
#include "engine/sound/MediaReader.h"
#include "engine/sound/SoundSamples.h"
#include "engine/sound/Speaker.h"
#include "engine/storage/Files.h"

extern "C" {
#include <libavutil/frame.h>
}

namespace engine {

FIELDS(AudioClip, Asset)

static const AssetKind clips(typeid(AudioClip), { ".ogg", ".mp3", ".wav" },
    [](const Bytes& file, const std::string& path) -> Own<Asset> { return AudioClip::Decode(file, path); });

AudioClip::AudioClip(std::string name, int frames, int channels, int rate)
    : samples(size_t(std::max(frames, 0)) * std::max(channels, 1)), channels(std::max(channels, 1)),
      rate(std::max(rate, 1))
{
    this->name = std::move(name);
}

AudioClip::AudioClip(std::string name, SoundSamples&& of)
    : samples(std::move(of.values)), channels(of.channels), rate(of.rate)
{
    this->name = std::move(name);
}

void AudioClip::BeforeDestroy() { Speaker::Forget(*this); }

void AudioClip::GetSamples(std::span<float> to, int offset) const
{
    const size_t start = std::min(size_t(std::max(offset, 0)) * channels, samples.size());
    std::copy_n(samples.begin() + start, std::min(to.size(), samples.size() - start), to.begin());
}

void AudioClip::SetSamples(std::span<const float> from, int offset)
{
    const size_t start = std::min(size_t(std::max(offset, 0)) * channels, samples.size());
    std::copy_n(from.begin(), std::min(from.size(), samples.size() - start), samples.begin() + start);
    Speaker::Forget(*this);
}

Own<AudioClip> AudioClip::Decode(const Bytes& file, std::string_view path)
{
    try {
        MediaReader reader(file, MediaKind::Sound, "mp3,ogg,wav");
        const FromLibrary<AVFrame> frame(av_frame_alloc());
        SoundSamples samples;
        while (reader.Next(*frame))
            samples.Add(*frame);
        if (samples.values.empty())
            throw std::runtime_error("there is no sound in it");
        return Make<AudioClip>(Files::Stem(path), std::move(samples));
    } catch (const std::exception& problem) {
        Log::Error(Format("{0}: the sound cannot be read: {1}", path, problem.what()));
        return nullptr;
    }
}

}

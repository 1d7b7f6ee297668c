#include "engine/sound/AudioClip.h"

#include "engine/core/Later.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/sound/MediaReader.h"
#include "engine/sound/SoundSamples.h"
#include "engine/storage/Files.h"

extern "C" {
#include <libavutil/frame.h>
}

namespace engine {

FIELDS(AudioClip, Asset)

static const AssetKind clips(typeid(AudioClip), { ".ogg", ".mp3", ".wav" },
    [](Bytes file, const std::string& path) -> Own<Asset> { return AudioClip::Decode(std::move(file), path); });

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

// ---- Samples

constexpr float loudest = std::numeric_limits<int16_t>::max();

std::vector<float> AudioClip::Samples(int offset, int frames) const
{
    const size_t size = Decoded().size(), start = std::min(size_t(std::max(offset, 0)) * channels, size);
    std::vector<float> part(std::min(size_t(std::max(frames, 0)) * channels, size - start));
    std::transform(samples.begin() + ptrdiff_t(start), samples.begin() + ptrdiff_t(start + part.size()), part.begin(),
        [](int16_t sample) { return sample / loudest; });
    return part;
}

void AudioClip::SetSamples(std::span<const float> from, int offset)
{
    const size_t size = Decoded().size(), start = std::min(size_t(std::max(offset, 0)) * channels, size);
    std::transform(from.begin(), from.begin() + ptrdiff_t(std::min(from.size(), size - start)),
        samples.begin() + ptrdiff_t(start),
        [](float sample) { return int16_t(std::clamp(sample * loudest, -loudest - 1, loudest)); });
}

// ---- Files

static SoundSamples ReadSound(const Bytes& file)
{
    MediaReader reader(file, MediaKind::Sound, "mp3,ogg,wav");
    const FromLibrary<AVFrame> frame(av_frame_alloc());
    SoundSamples samples;
    while (reader.Next(*frame))
        samples.Add(*frame);
    if (samples.values.empty())
        throw std::runtime_error("there is no sound in it");
    return samples;
}

static void Report(std::string_view path, const std::exception& problem)
{
    Log::Error(Format("{0}: the sound cannot be read: {1}", path, problem.what()));
}

Own<AudioClip> AudioClip::Decode(Bytes file, std::string_view path)
{
    constexpr size_t large = 32 * 1024; // below that, a thread costs more than it saves
    if (file.size() >= large) {
        Own<AudioClip> clip = Make<AudioClip>(Files::Stem(path), 0, 1, 1);
        clip->coming = std::make_shared<Later<SoundSamples>>(
            [file = std::move(file), owed = Loop::Owed()] { return ReadSound(file); });
        return clip;
    }
    try {
        return Make<AudioClip>(Files::Stem(path), ReadSound(file));
    } catch (const std::exception& problem) {
        Report(path, problem);
        return nullptr;
    }
}

bool AudioClip::IsReady() const { return !coming || coming->IsReady(); }

const std::vector<int16_t>& AudioClip::Decoded() const
{
    if (const auto taken = std::exchange(coming, nullptr)) {
        try {
            SoundSamples sound = taken->Take();
            samples = std::move(sound.values);
            channels = sound.channels;
            rate = sound.rate;
        } catch (const std::exception& problem) {
            Report(name, problem);
        }
    }
    return samples;
}

}

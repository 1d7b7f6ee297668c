/*
 * Gathers decoded frames as interleaved 16-bit samples. Add has FitConverter make a converter that
 * suits the frame, then appends what it puts out to the values. The first frame settles channels
 * and rate, and later ones are converted to them.
 */
#include "engine/sound/SoundSamples.h"

extern "C" {
#include <libswresample/swresample.h>
}

#include <algorithm>
#include <stdexcept>

namespace engine {

void SoundSamples::Add(const AVFrame& frame)
{
    if (!FitConverter(frame))
        return;
    const size_t start = values.size();
    const int most = swr_get_out_samples(converter.get(), frame.nb_samples);
    // Room is made for the largest possible output, and the unused rest is cut off below; a
    // negative count is an error and adds nothing.
    values.resize(start + size_t(std::max(most, 0)) * channels);
    auto* to = reinterpret_cast<uint8_t*>(values.data() + start);
    const int count
        = swr_convert(converter.get(), &to, most, const_cast<const uint8_t**>(frame.extended_data), frame.nb_samples);
    values.resize(start + size_t(std::max(count, 0)) * channels);
    if (values.size() > size_t(MediaReader::longest) * rate * channels)
        throw std::runtime_error("the sound is too long");
}

void SoundSamples::FillUpTo(double seconds)
{
    // Whole frames, so that the channels stay aligned: 0.5 seconds at 48000 in stereo are 24000
    // frames, or 48000 values.
    const size_t frames = size_t(std::clamp<double>(seconds, 0, MediaReader::longest) * rate);
    values.resize(std::max(values.size(), frames * channels));
}

bool SoundSamples::FitConverter(const AVFrame& frame)
{
    const int now[] { frame.ch_layout.nb_channels, frame.sample_rate, frame.format };
    if (converter && std::equal(now, now + 3, taken))
        return true;
    constexpr int fastest = 384000; // a few bytes can claim any rate, and the converter would take a gigabyte for it
    if (frame.sample_rate > fastest)
        throw std::runtime_error("the sound has too many samples a second");
    std::copy_n(now, 3, taken);
    // With at most two channels, six at 96000 become two at 48000.
    if (!channels) {
        constexpr int mostRate = 48000; // more is not heard, and a file can claim any
        channels = std::min(frame.ch_layout.nb_channels, mostChannels);
        rate = std::min(frame.sample_rate, mostRate);
    }
    AVChannelLayout layout, theirs = frame.ch_layout;
    av_channel_layout_default(&layout, channels);
    // The library may allocate, reuse or free the context through this pointer, so the owner lets
    // go of it until the call is over.
    SwrContext* fitting = converter.release();
    const bool fits = swr_alloc_set_opts2(&fitting, &layout, AV_SAMPLE_FMT_S16, rate, &theirs,
                          AVSampleFormat(frame.format), frame.sample_rate, 0, nullptr)
            >= 0
        && swr_init(fitting) >= 0;
    converter.reset(fitting);
    return fits;
}

}

#include "engine/sound/AudioClip.h"

#include "engine/core/Log.h"
#include "engine/sound/Speaker.h"
#include "engine/storage/Files.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
}

#include <array>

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

// ---- Decoding

namespace {

struct Input {
    const Bytes& file;
    size_t at = 0;
};

int ReadInput(void* opaque, uint8_t* buffer, int size)
{
    Input& input = *static_cast<Input*>(opaque);
    const size_t count = std::min(size_t(size), input.file.size() - input.at);
    std::copy_n(input.file.begin() + input.at, count, buffer);
    input.at += count;
    return count ? int(count) : AVERROR_EOF;
}

int64_t SeekInput(void* opaque, int64_t offset, int whence)
{
    Input& input = *static_cast<Input*>(opaque);
    if (whence == AVSEEK_SIZE)
        return int64_t(input.file.size());
    const int64_t from = whence == SEEK_SET ? 0 : int64_t(whence == SEEK_CUR ? input.at : input.file.size());
    if (from + offset < 0 || from + offset > int64_t(input.file.size()))
        return AVERROR(EINVAL);
    return int64_t(input.at = size_t(from + offset));
}

// Everything that the library hands out for one file.
class Decoder {
public:
    explicit Decoder(const Bytes& file) : input { file } { }
    ~Decoder()
    {
        av_frame_free(&frame);
        av_packet_free(&packet);
        swr_free(&converter);
        avcodec_free_context(&codec);
        avformat_close_input(&format);
        if (stream)
            av_freep(&stream->buffer);
        avio_context_free(&stream);
    }

    // Returns what went wrong, empty if nothing did.
    std::string Run()
    {
        constexpr int bufferSize = 16384;
        stream = avio_alloc_context(
            static_cast<uint8_t*>(av_malloc(bufferSize)), bufferSize, 0, &input, &ReadInput, nullptr, &SeekInput);
        format = avformat_alloc_context();
        format->pb = stream;
        // Some formats are lists of other files and addresses.
        AVDictionary* options = nullptr;
        av_dict_set(&options, "format_whitelist", "mp3,ogg,wav", 0);
        const int opened = avformat_open_input(&format, nullptr, nullptr, &options);
        av_dict_free(&options);
        if (opened < 0)
            return Explain(opened);
        if (const int found = avformat_find_stream_info(format, nullptr); found < 0)
            return Explain(found);
        const AVCodec* kind = nullptr;
        const int index = av_find_best_stream(format, AVMEDIA_TYPE_AUDIO, -1, -1, &kind, 0);
        if (index < 0)
            return Explain(index);
        codec = avcodec_alloc_context3(kind);
        avcodec_parameters_to_context(codec, format->streams[index]->codecpar);
        codec->pkt_timebase = format->streams[index]->time_base;
        if (const int ready = avcodec_open2(codec, kind, nullptr); ready < 0)
            return Explain(ready);

        packet = av_packet_alloc();
        frame = av_frame_alloc();
        while (av_read_frame(format, packet) >= 0) {
            if (packet->stream_index == index && avcodec_send_packet(codec, packet) >= 0)
                TakeFrames();
            av_packet_unref(packet);
            if (samples.size() > size_t(longest) * rate * channels)
                return "the sound is too long";
        }
        avcodec_send_packet(codec, nullptr);
        TakeFrames();
        return samples.empty() ? "there is no sound in it" : "";
    }

    std::vector<float> samples;
    int channels = 0, rate = 0;

private:
    static constexpr int longest = 30 * 60; // seconds; a small file can claim to be endless

    static std::string Explain(int error)
    {
        char text[AV_ERROR_MAX_STRING_SIZE];
        return av_make_error_string(text, sizeof text, error);
    }

    void TakeFrames()
    {
        while (avcodec_receive_frame(codec, frame) >= 0) {
            if (!FitConverter())
                return;
            const size_t start = samples.size();
            const int most = swr_get_out_samples(converter, frame->nb_samples);
            samples.resize(start + size_t(std::max(most, 0)) * channels);
            auto* to = reinterpret_cast<uint8_t*>(samples.data() + start);
            const int count = swr_convert(
                converter, &to, most, const_cast<const uint8_t**>(frame->extended_data), frame->nb_samples);
            samples.resize(start + size_t(std::max(count, 0)) * channels);
        }
    }

    // A file may change its channels and rate on the way; the first ones hold for the clip.
    bool FitConverter()
    {
        const std::array now { frame->ch_layout.nb_channels, frame->sample_rate, frame->format };
        if (converter && now == taken)
            return true;
        taken = now;
        if (!channels) {
            channels = std::min(frame->ch_layout.nb_channels, 2);
            rate = frame->sample_rate;
        }
        AVChannelLayout layout;
        av_channel_layout_default(&layout, channels);
        return swr_alloc_set_opts2(&converter, &layout, AV_SAMPLE_FMT_FLT, rate, &frame->ch_layout,
                   AVSampleFormat(frame->format), frame->sample_rate, 0, nullptr)
            >= 0
            && swr_init(converter) >= 0;
    }

    Input input;
    std::array<int, 3> taken {};
    AVIOContext* stream = nullptr;
    AVFormatContext* format = nullptr;
    AVCodecContext* codec = nullptr;
    SwrContext* converter = nullptr;
    AVPacket* packet = nullptr;
    AVFrame* frame = nullptr;
};

}

Own<AudioClip> AudioClip::Decode(const Bytes& file, std::string_view path)
{
    av_log_set_level(AV_LOG_QUIET);
    Decoder decoder(file);
    if (const std::string problem = decoder.Run(); !problem.empty()) {
        Log::Error(Format("{0}: the sound cannot be read: {1}", path, problem));
        return nullptr;
    }
    Own<AudioClip> clip = Make<AudioClip>(Files::Stem(path), 0, decoder.channels, decoder.rate);
    clip->samples = std::move(decoder.samples);
    return clip;
}

}

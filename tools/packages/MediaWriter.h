#pragma once
#include "engine/sound/MediaReader.h"

#include <functional>
#include <optional>
#include <span>

struct AVStream;

namespace packages {

// Writes a sound or a film; the path's ending says which format it has. Throws what goes wrong. First it is told what
// comes, then come all samples, then the pictures in their order.
class MediaWriter {
public:
    explicit MediaWriter(const std::string& path);
    MediaWriter(const MediaWriter&) = delete;
    ~MediaWriter();

    void AddSound(int rate); // one channel
    void AddPictures(int width, int height, int rate);

    void Write(std::span<const float> samples); // from -1 to 1
    void Write(const uint8_t* picture); // rows of red, green, blue and a byte that does not count
    void Finish();

private:
    struct Track {
        AVStream* stream = nullptr;
        engine::FromLibrary<AVCodecContext> codec;
    };
    Track Add(const char* encoder, const std::function<void(AVCodecContext&)>& set);
    void Start();
    void Encode(Track& track, const AVFrame* frame); // none: that was all

    std::string path;
    AVFormatContext* format = nullptr;
    std::optional<Track> sound, pictures;
    bool hasStarted = false;
    engine::FromLibrary<AVPacket> packet;
    engine::FromLibrary<AVFrame> frame;
    engine::FromLibrary<SwrContext> resampler;
    engine::FromLibrary<SwsContext> colours;
    int64_t picturesWritten = 0;
};

}

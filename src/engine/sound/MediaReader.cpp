#include "engine/sound/MediaReader.h"

#include "engine/core/Later.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace engine {

void GivesBack::operator()(AVCodecContext* codec) const { avcodec_free_context(&codec); }
void GivesBack::operator()(AVFormatContext* format) const { avformat_close_input(&format); }
void GivesBack::operator()(AVFrame* frame) const { av_frame_free(&frame); }
void GivesBack::operator()(AVPacket* packet) const { av_packet_free(&packet); }
void GivesBack::operator()(SwrContext* converter) const { swr_free(&converter); }
void GivesBack::operator()(SwsContext* converter) const { sws_freeContext(converter); }
void GivesBack::operator()(AVIOContext* stream) const
{
    av_freep(&stream->buffer);
    avio_context_free(&stream);
}

static int Check(int result)
{
    char text[AV_ERROR_MAX_STRING_SIZE];
    if (result < 0)
        throw std::runtime_error(av_make_error_string(text, sizeof text, result));
    return result;
}

// ---- From memory

struct MediaReader::Memory {
    ByteView file;
    size_t at = 0;

    static int Read(void* opaque, uint8_t* buffer, int size)
    {
        Memory& memory = *static_cast<Memory*>(opaque);
        const size_t count = std::min(size_t(size), memory.file.size() - memory.at);
        std::copy_n(memory.file.begin() + ptrdiff_t(memory.at), count, buffer);
        memory.at += count;
        return count ? int(count) : AVERROR_EOF;
    }

    static int64_t Seek(void* opaque, int64_t offset, int whence)
    {
        Memory& memory = *static_cast<Memory*>(opaque);
        const int64_t size = int64_t(memory.file.size());
        if (whence == AVSEEK_SIZE)
            return size;
        const int64_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? int64_t(memory.at) : size;
        if (from + offset < 0 || from + offset > size)
            return AVERROR(EINVAL);
        return int64_t(memory.at = size_t(from + offset));
    }
};

// ---- Opening

MediaReader::MediaReader(ByteView file, MediaKind kind, const char* formats) : memory(new Memory { file })
{
    constexpr int bufferSize = 16384;
    stream.reset(avio_alloc_context(static_cast<uint8_t*>(av_malloc(bufferSize)), bufferSize, 0, memory.get(),
        &Memory::Read, nullptr, &Memory::Seek));
    Open(kind, formats, {});
}

MediaReader::MediaReader(const std::string& path, MediaKind kind, const char* formats)
{
    Open(kind, formats, "file:" + path);
}

MediaReader::~MediaReader() = default;

static AVMediaType TypeOf(MediaKind kind) { return kind == MediaKind::Sound ? AVMEDIA_TYPE_AUDIO : AVMEDIA_TYPE_VIDEO; }

void MediaReader::Open(MediaKind kind, const char* formats, const std::string& address)
{
    av_log_set_level(AV_LOG_QUIET);
    AVFormatContext* opening = avformat_alloc_context();
    opening->pb = stream.get();
    AVDictionary* options = nullptr;
    av_dict_set(&options, "format_whitelist", formats, 0);
    av_dict_set(&options, "protocol_whitelist", "file", 0);
    const int opened = avformat_open_input(&opening, address.c_str(), nullptr, &options);
    av_dict_free(&options);
    Check(opened);
    format.reset(opening);

    constexpr int64_t mostPixels = 4096 * 2304; // a small file can hold gigantic pictures
    std::vector<AVDictionary*> eachStream(format->nb_streams);
    for (AVDictionary*& one : eachStream)
        av_dict_set_int(&one, "max_pixels", mostPixels, 0);
    const int found = avformat_find_stream_info(format.get(), eachStream.data());
    for (AVDictionary*& one : eachStream)
        av_dict_free(&one);
    Check(found);

    const AVCodec* decoder = nullptr;
    index = Check(av_find_best_stream(format.get(), TypeOf(kind), -1, -1, &decoder, 0));
    codec.reset(avcodec_alloc_context3(decoder));
    avcodec_parameters_to_context(codec.get(), format->streams[index]->codecpar);
    codec->pkt_timebase = format->streams[index]->time_base;
    codec->max_pixels = mostPixels;
    Check(avcodec_open2(codec.get(), decoder, nullptr));
    packet.reset(av_packet_alloc());
}

bool MediaReader::Has(MediaKind kind) const
{
    const AVCodec* decoder = nullptr;
    return av_find_best_stream(format.get(), TypeOf(kind), -1, -1, &decoder, 0) >= 0;
}

// ---- Reading

double MediaReader::InSeconds(int64_t time, int of) const
{
    const double start = format->start_time == AV_NOPTS_VALUE ? 0 : double(format->start_time) / AV_TIME_BASE;
    return time == AV_NOPTS_VALUE ? 0 : double(time) * av_q2d(format->streams[of]->time_base) - start;
}

double MediaReader::TimeOf(const AVFrame& frame) const { return InSeconds(frame.best_effort_timestamp, index); }

bool MediaReader::ReadPacket()
{
    av_packet_unref(packet.get());
    if (av_read_frame(format.get(), packet.get()) < 0)
        return false;
    constexpr double longestGap = 60; // more is a damaged time
    if (packet->pts != AV_NOPTS_VALUE) {
        const double its = InSeconds(packet->pts, packet->stream_index)
            + double(packet->duration) * av_q2d(format->streams[packet->stream_index]->time_base);
        end = its < end + longestGap ? std::max(end, its) : end;
    }
    return true;
}

bool MediaReader::Next(AVFrame& frame)
{
    for (;;) {
        if (const int got = avcodec_receive_frame(codec.get(), &frame); got >= 0 || isOver)
            return got >= 0;
        do {
            isOver = !ReadPacket();
        } while (!isOver && packet->stream_index != index);
        avcodec_send_packet(codec.get(), isOver ? nullptr : packet.get()); // a broken one is left out
    }
}

void MediaReader::Seek(double seconds)
{
    const AVStream& of = *format->streams[index];
    const double start = format->start_time == AV_NOPTS_VALUE ? 0 : double(format->start_time) / AV_TIME_BASE;
    av_seek_frame(format.get(), index, int64_t((seconds + start) / av_q2d(of.time_base)), AVSEEK_FLAG_BACKWARD);
    avcodec_flush_buffers(codec.get());
    isOver = false;
}

void MediaReader::SkipToEnd()
{
    while (end < longest && ReadPacket()) { }
}

void MediaReader::Prepare()
{
    static const Later<bool> silence([] {
        std::vector<uint8_t> file;
        for (int frame = 0; frame < 10; ++frame) {
            file.insert(file.end(), { 0xFF, 0xFB, 0x90, 0 }); // MP3, 128 kbit/s, 44100 Hz
            file.resize(file.size() + 413);
        }
        return MediaReader(file, MediaKind::Sound, "mp3").Next(*FromLibrary<AVFrame>(av_frame_alloc()));
    });
}

}

/*
 * Encodes sound and pictures with FFmpeg into one file, whose format follows from its name. Tracks
 * are added first, the first Write begins the file, and Finish ends it; once it has begun, no
 * track can be added. The sound comes in one call, the pictures one by one, and both go through
 * Encode, which writes whatever packets the encoder has ready. Check turns FFmpeg's negative
 * results into exceptions.
 */
#include "MediaWriter.h"

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

#include <stdexcept>
#include <utility>

using namespace engine;

namespace packages {

static void Check(int result, const char* what)
{
    if (result < 0)
        throw std::runtime_error(what);
}

MediaWriter::MediaWriter(const std::string& path) : path(path), packet(av_packet_alloc())
{
    av_log_set_level(AV_LOG_ERROR);
    Check(avformat_alloc_output_context2(&format, nullptr, nullptr, path.c_str()), "there is no such format");
}

MediaWriter::~MediaWriter()
{
    // pb is set only once Start has opened the file, so this also closes one that was never
    // finished.
    if (format && format->pb)
        avio_closep(&format->pb);
    avformat_free_context(format);
}

// ---- What comes

MediaWriter::Track MediaWriter::Add(const char* encoder, const std::function<void(AVCodecContext&)>& set)
{
    const AVCodec* kind = avcodec_find_encoder_by_name(encoder);
    if (!kind)
        throw std::runtime_error(std::string("there is no encoder ") + encoder);
    // The format owns the stream, the track its codec. The settings have to be made before the
    // encoder is opened; the stream gets its parameters only afterwards, when the encoder has
    // completed them.
    Track track { avformat_new_stream(format, nullptr), FromLibrary<AVCodecContext>(avcodec_alloc_context3(kind)) };
    set(*track.codec);
    if (format->oformat->flags & AVFMT_GLOBALHEADER)
        track.codec->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
    track.stream->time_base = track.codec->time_base;
    Check(avcodec_open2(track.codec.get(), kind, nullptr), "the encoder refuses it");
    Check(avcodec_parameters_from_context(track.stream->codecpar, track.codec.get()), "the format refuses it");
    return track;
}

void MediaWriter::AddSound(int rate)
{
    const char* encoder = path.ends_with(".ogg") ? "libvorbis" : path.ends_with(".mp3") ? "libmp3lame" : "aac";
    sound = Add(encoder, [rate](AVCodecContext& codec) {
        codec.sample_rate = rate;
        // This is the first format that the encoder lists; Write converts the samples to it.
        codec.sample_fmt = codec.codec->sample_fmts[0];
        codec.bit_rate = 64000;
        codec.time_base = { 1, rate };
        av_channel_layout_default(&codec.ch_layout, 1);
    });
}

void MediaWriter::AddPictures(int width, int height, int rate)
{
    pictures = Add("libx264", [=](AVCodecContext& codec) {
        codec.width = width;
        codec.height = height;
        // This format halves the colours in both directions, so width and height have to be even.
        codec.pix_fmt = AV_PIX_FMT_YUV420P;
        codec.time_base = { 1, rate };
        codec.gop_size = rate; // each second can be looked for
        codec.colorspace = AVCOL_SPC_BT709;
        codec.color_range = AVCOL_RANGE_MPEG;
        av_opt_set(codec.priv_data, "preset", "veryfast", 0);
        av_opt_set(codec.priv_data, "crf", "23", 0);
    });
}

void MediaWriter::Start()
{
    if (std::exchange(hasStarted, true))
        return;
    Check(avio_open(&format->pb, path.c_str(), AVIO_FLAG_WRITE), "the file cannot be written");
    Check(avformat_write_header(format, nullptr), "the file cannot begin");
}

// ---- What there is

void MediaWriter::Encode(Track& track, const AVFrame* content)
{
    AVCodecContext* codec = track.codec.get();
    Check(avcodec_send_frame(codec, content), "the encoder takes no more");
    // The loop ends when the encoder wants more input or has nothing left. A null content makes it
    // give out what it held back.
    while (avcodec_receive_packet(codec, packet.get()) >= 0) {
        packet->stream_index = track.stream->index;
        if (!packet->duration) // of a picture; without it the last one is cut off
            packet->duration = 1;
        // The header may have changed the stream's time base. At 25 pictures a second, picture 3
        // becomes 1536 if the stream counts 12800 a second.
        av_packet_rescale_ts(packet.get(), codec->time_base, track.stream->time_base);
        Check(av_interleaved_write_frame(format, packet.get()), "the file cannot be written");
    }
}

void MediaWriter::Write(std::span<const float> samples)
{
    Start();
    AVCodecContext& codec = *sound->codec;
    SwrContext* made = nullptr;
    Check(swr_alloc_set_opts2(&made, &codec.ch_layout, codec.sample_fmt, codec.sample_rate, &codec.ch_layout,
              AV_SAMPLE_FMT_FLT, codec.sample_rate, 0, nullptr),
        "the samples cannot be converted");
    resampler.reset(made);
    Check(swr_init(made), "the samples cannot be converted");
    // An encoder with a fixed frame size takes a shorter frame only at the end: 2500 samples in
    // steps of 1024 go as 1024, 1024 and 452. A size of 0 sets no such limit.
    const size_t step = codec.frame_size ? size_t(codec.frame_size) : 1024;
    for (size_t at = 0; at < samples.size(); at += step) {
        const auto part = samples.subspan(at, std::min(step, samples.size() - at));
        frame.reset(av_frame_alloc());
        frame->nb_samples = int(part.size());
        frame->format = codec.sample_fmt;
        frame->sample_rate = codec.sample_rate;
        frame->pts = int64_t(at);
        av_channel_layout_copy(&frame->ch_layout, &codec.ch_layout);
        const auto* from = reinterpret_cast<const uint8_t*>(part.data());
        Check(av_frame_get_buffer(frame.get(), 0), "there is no memory");
        Check(swr_convert(made, frame->extended_data, frame->nb_samples, &from, frame->nb_samples),
            "the samples cannot be converted");
        Encode(*sound, frame.get());
    }
    // This ends the track, so the whole sound has to come in one call.
    Encode(*sound, nullptr);
}

void MediaWriter::Write(const uint8_t* picture)
{
    Start();
    const AVCodecContext& codec = *pictures->codec;
    if (!colours) {
        colours.reset(sws_getContext(codec.width, codec.height, AV_PIX_FMT_RGB0, codec.width, codec.height,
            codec.pix_fmt, SWS_BILINEAR, nullptr, nullptr, nullptr));
        // The full range of the screen becomes the limited range of BT.709, which is what
        // AddPictures has marked the track with; the two have to agree, or players show other
        // colours.
        sws_setColorspaceDetails(colours.get(), sws_getCoefficients(SWS_CS_DEFAULT), 1,
            sws_getCoefficients(SWS_CS_ITU709), 0, 0, 1 << 16, 1 << 16);
    }
    // Each picture gets a new frame, because the encoder may still hold the one before.
    frame.reset(av_frame_alloc());
    frame->width = codec.width;
    frame->height = codec.height;
    frame->format = codec.pix_fmt;
    frame->pts = picturesWritten++;
    Check(av_frame_get_buffer(frame.get(), 0), "there is no memory");
    const uint8_t* const rows[4] { picture }; // the library reads all four
    const int row[4] { codec.width * 4 };
    sws_scale(colours.get(), rows, row, 0, codec.height, frame->data, frame->linesize);
    Encode(*pictures, frame.get());
}

void MediaWriter::Finish()
{
    // If nothing was written, the header is still missing, and the trailer needs it. Pictures that
    // the encoder held back come out here; for the sound, its Write has done that.
    Start();
    if (pictures)
        Encode(*pictures, nullptr);
    Check(av_write_trailer(format), "the file cannot end");
}

}

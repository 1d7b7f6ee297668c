#pragma once
#include "engine/core/Bytes.h"

#include <memory>
#include <string>

struct AVCodecContext;
struct AVFormatContext;
struct AVFrame;
struct AVIOContext;
struct AVPacket;
struct SwrContext;
struct SwsContext;

namespace engine {

// What the library hands out is given back by itself.
struct GivesBack {
    void operator()(AVCodecContext* codec) const;
    void operator()(AVFormatContext* format) const;
    void operator()(AVFrame* frame) const;
    void operator()(AVIOContext* stream) const;
    void operator()(AVPacket* packet) const;
    void operator()(SwrContext* converter) const;
    void operator()(SwsContext* converter) const;
};
template<class T>
using FromLibrary = std::unique_ptr<T, GivesBack>;

enum class MediaKind { Sound, Pictures };

// Decodes the sound or the pictures of a media file, frame by frame, on whichever thread. Throws what is wrong with the
// file.
class MediaReader {
public:
    // Formats as the library calls them; some others are lists of files and addresses.
    MediaReader(ByteView file, MediaKind kind, const char* formats); // it must outlive the reader
    MediaReader(const std::string& path, MediaKind kind, const char* formats);
    MediaReader(const MediaReader&) = delete;
    ~MediaReader();

    bool Has(MediaKind kind) const;
    bool Next(AVFrame& frame); // false at the end
    double TimeOf(const AVFrame& frame) const; // in seconds, from the start of the file
    void Seek(double seconds); // what comes next is at that time, or some way before
    // Of all that was read so far, of whichever kind; whatever the file claims about itself.
    double End() const { return end; }
    void SkipToEnd(); // without decoding

    // The library takes longer than a frame for its first sound: on another thread, it gets one that nobody hears.
    static void Prepare();

    static constexpr int longest = 30 * 60; // seconds; a small file can claim to be endless

private:
    struct Memory;

    void Open(MediaKind kind, const char* formats, const std::string& address);
    bool ReadPacket();
    double InSeconds(int64_t time, int stream) const;

    std::unique_ptr<Memory> memory;
    FromLibrary<AVIOContext> stream; // from the memory
    FromLibrary<AVFormatContext> format;
    FromLibrary<AVCodecContext> codec;
    FromLibrary<AVPacket> packet;
    int index = 0; // of the kind that is decoded
    bool isOver = false;
    double end = 0;
};

}

#include "engine/video/VideoFile.h"

extern "C" {
#include <libavutil/frame.h>
#include <libswscale/swscale.h>
}

namespace engine {

static constexpr const char* formats = "mov,matroska,ogg";

static SoundSamples ReadSound(const std::string& path, bool hasSound)
{
    MediaReader reader(path, hasSound ? MediaKind::Sound : MediaKind::Pictures, formats);
    SoundSamples sound(1); // all of a long film is a lot
    const FromLibrary<AVFrame> frame(av_frame_alloc());
    while (hasSound && reader.Next(*frame)) {
        sound.FillUpTo(std::min(reader.TimeOf(*frame), reader.End())); // it may begin later than the pictures
        sound.Add(*frame);
    }
    if (!sound.rate) {
        sound.rate = 8000;
        sound.channels = 1;
    }
    reader.SkipToEnd();
    sound.FillUpTo(reader.End());
    return sound;
}

VideoFile::VideoFile(const std::string& path) : reader(path, MediaKind::Pictures, formats)
{
    const bool hasSound = reader.Has(MediaKind::Sound);
    thread = std::jthread([this](std::stop_token stop) { Decode(stop); });
    sound = ReadSound(path, hasSound);
    std::unique_lock lock(mutex);
    changed.wait(lock, [this] { return !ready.empty() || isOver; });
    if (ready.empty())
        throw std::runtime_error("there are no pictures in it");
}

// ---- The main thread

const Pixels* VideoFile::Take(double time, bool wait)
{
    constexpr double far = 2; // to go on decoding would take longer than to look for the place
    time += 1e-4; // positions are sums
    std::unique_lock lock(mutex);
    if (time < shown.time || time > wanted + far) {
        sought = shown.time = time;
        ready.clear();
        isOver = false;
        changed.notify_all();
    }
    wanted = time;
    bool isNew = false;
    for (;;) {
        while (!ready.empty() && ready.front().time <= time) {
            used.push_back(std::move(shown.pixels));
            shown = std::move(ready.front());
            ready.pop_front();
            isNew = true;
            changed.notify_all();
        }
        if (!wait || !ready.empty() || isOver)
            return isNew ? &shown.pixels : nullptr;
        changed.wait(lock);
    }
}

// ---- The thread

// A picture is shown until the next one begins, so one is held back until that is known: what nobody will see is not
// converted.
void VideoFile::Decode(std::stop_token stop)
{
    constexpr size_t ahead = 4;
    FromLibrary<AVFrame> held(av_frame_alloc()), next(av_frame_alloc());
    double latest = 0; // when the next one begins: the first one after a search is there at once
    bool hasHeld = false;
    std::unique_lock lock(mutex);
    const auto isNeeded = [this] { return sought || (!isOver && ready.size() < ahead); };
    while (changed.wait(lock, stop, isNeeded) && !stop.stop_requested()) {
        if (const std::optional<double> place = std::exchange(sought, std::nullopt)) {
            lock.unlock();
            reader.Seek(*place);
            latest = *place;
            hasHeld = false;
            lock.lock();
            continue;
        }
        const double due = wanted;
        Picture picture;
        if (!used.empty()) {
            picture.pixels = std::move(used.back());
            used.pop_back();
        }
        lock.unlock();
        const bool hasNext = reader.Next(*next);
        const bool isSeen = hasHeld && (!hasNext || reader.TimeOf(*next) > due);
        if (isSeen) {
            picture.time = std::min(reader.TimeOf(*held), latest);
            Convert(*held, picture.pixels);
            latest = MediaReader::longest;
        }
        std::swap(held, next);
        hasHeld = hasNext;
        lock.lock();
        if (sought)
            continue;
        if (isSeen)
            ready.push_back(std::move(picture));
        else
            used.push_back(std::move(picture.pixels));
        isOver = !hasNext;
        changed.notify_all();
    }
}

void VideoFile::Convert(const AVFrame& frame, Pixels& to)
{
    constexpr double largest = 1920; // more than a screen shows
    const double scale = std::min({ 1.0, largest / frame.width, largest / frame.height });
    const int width = std::max(int(frame.width * scale), 1), height = std::max(int(frame.height * scale), 1);
    if (to.width != width || to.height != height)
        to = Pixels(width, height);
    converter.reset(sws_getCachedContext(converter.release(), frame.width, frame.height, AVPixelFormat(frame.format),
        width, height, AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
    if (!converter)
        return;
    const bool isHd
        = frame.colorspace == AVCOL_SPC_BT709 || (frame.colorspace == AVCOL_SPC_UNSPECIFIED && frame.height >= 720);
    constexpr int plain = 1 << 16;
    sws_setColorspaceDetails(converter.get(), sws_getCoefficients(isHd ? SWS_CS_ITU709 : SWS_CS_ITU601),
        frame.color_range == AVCOL_RANGE_JPEG, sws_getCoefficients(SWS_CS_DEFAULT), 1, 0, plain, plain);
    uint8_t* const rows[4] { to.data.data() }; // the library reads all four
    const int row[4] { width * 4 };
    sws_scale(converter.get(), frame.data, frame.linesize, 0, frame.height, rows, row);
}

}

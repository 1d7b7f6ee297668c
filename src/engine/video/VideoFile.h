#pragma once
#include "engine/graphics/Texture.h"
#include "engine/sound/SoundSamples.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

// A film on this device: all of its sound, and its pictures, which a thread of its own decodes a few ahead.
class VideoFile {
public:
    explicit VideoFile(const std::string& path); // takes a while; throws what is wrong with the file

    SoundSamples sound; // as long as the film, and silent where that has none

    // The picture of a time, until the next call; null when it is the same as last time. While the thread is behind it
    // may be null, too, unless it is waited for.
    const Pixels* Take(double time, bool wait);

private:
    struct Picture {
        double time; // when it begins
        Pixels pixels;
    };

    void Decode(std::stop_token stop);
    void Convert(const AVFrame& frame, Pixels& to);

    MediaReader reader; // this and the next are the thread's
    FromLibrary<SwsContext> converter;

    std::mutex mutex;
    std::condition_variable_any changed;
    std::deque<Picture> ready;
    std::vector<Pixels> used; // to be painted anew
    std::optional<double> sought; // the thread goes there
    double wanted = 0; // what ends before that is not needed any more
    Picture shown {}; // the one that was taken last
    bool isOver = false;
    std::jthread thread; // ends first
};

}

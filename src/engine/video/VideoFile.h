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

    // The picture of a time, if it is another one than last time. While the thread is behind there may be none, unless
    // it is waited for.
    std::optional<Pixels> Take(double time, bool wait);

private:
    struct Picture {
        double time; // when it begins
        Pixels pixels;
    };

    void Decode(std::stop_token stop);
    Pixels Convert(const AVFrame& frame);

    MediaReader reader; // this and the next are the thread's
    FromLibrary<SwsContext> converter;

    std::mutex mutex;
    std::condition_variable_any changed;
    std::deque<Picture> ready;
    std::optional<double> sought; // the thread goes there
    double wanted = 0; // what ends before that is not needed any more
    double shown = 0; // when the picture that was taken last begins
    bool isOver = false;
    std::jthread thread; // ends first
};

}

#pragma once
#include <memory>
#include <vector>

namespace engine {

class AudioClip;

// Brings sounds to the ears. It decides nothing: whoever owns a voice tells when it is over. While the clock is stepped
// by hand no sound card is used, but what would be heard can be recorded.
namespace Speaker {

void SetEars(int count); // nothing is heard without any
void Play(double seconds); // each frame: what a sound card does by itself, and the recording

constexpr int recordingRate = 44100; // one channel
void Record(bool on);
std::vector<float> TakeRecording(); // since it was taken last

}

// One sound that is heard. Without a sound card it is silent, and so is one too many; both may start later on.
class Voice {
public:
    Voice();
    ~Voice();

    bool IsOn() const;
    void Start(const AudioClip& clip, double position, bool loop);
    void Set(float volume, bool loop, bool paused); // each frame; 1 is as loud as the clip
    void Stop();
    void RingOut(); // it has ended, but a sound card is always a little late

    struct Stream;

private:
    std::unique_ptr<Stream> stream;
};

}

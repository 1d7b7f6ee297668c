#pragma once
#include "engine/core/Task.h"
#include "engine/graphics/Texture.h"
#include "engine/sound/AudioSource.h"

namespace engine {

class VideoFile;

// Plays films into the raw image beside it. The sound is the clock: what is seen is always the picture of what is
// heard, after each pause and on a slow device, too.
class VideoPlayer final : public Component {
    HAS_FIELDS
public:
    ~VideoPlayer() override;

    // Until the first picture shows, and size and length are known. False, after one log line, when there is no film.
    Task<bool> Open(std::string path);

    void Play(); // from where it stands
    void Pause();
    void Seek(double seconds);
    // Until that time, where it is held to the very picture; to the end when that is earlier.
    Task<> PlayTo(double seconds, CancelToken token = {});

    bool IsPlaying() const { return sound && sound->IsPlaying(); }
    double Position() const; // in seconds
    double Length() const { return clip ? clip->Length() : 0; }
    Vec2 Size() const; // of its pictures, in pixels

    void AfterFrame() override;

private:
    void ShowPicture();

    std::unique_ptr<VideoFile> file;
    Own<AudioClip> clip;
    Own<Texture> picture;
    Ptr<AudioSource> sound;
    bool hasBegun = false;
};

}

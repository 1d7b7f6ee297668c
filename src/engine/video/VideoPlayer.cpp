#include "engine/video/VideoPlayer.h"

#include "engine/core/Background.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/ui/Image.h"
#include "engine/video/VideoFile.h"

namespace engine {

FIELDS(VideoPlayer, Component)

VideoPlayer::~VideoPlayer() = default;

Task<bool> VideoPlayer::Open(std::string path)
{
    std::unique_ptr<VideoFile> opened;
    try {
        opened = co_await InBackground([path] { return std::make_unique<VideoFile>(path); });
    } catch (const std::exception& problem) {
        Log::Error(Format("{0}: the film cannot be played: {1}", path, problem.what()));
        co_return false;
    }
    file = std::move(opened);
    clip = Make<AudioClip>(Files::Stem(path), std::move(file->sound));
    sound = GetNode().GetOrAdd<AudioSource>();
    sound->clip = clip;
    hasBegun = false;
    picture = Make<Texture>();
    Get<RawImage>()->texture = picture;
    ShowPicture();
    co_return true;
}

Vec2 VideoPlayer::Size() const { return picture ? Vec2(float(picture->Width()), float(picture->Height())) : Vec2(); }

// ---- Playing

// Neither before its beginning nor after its end does the sound know where it is.
double VideoPlayer::Position() const
{
    if (!sound)
        return 0;
    return sound->IsPlaying() || sound->IsPaused() ? sound->Position() : hasBegun ? Length() : 0;
}

void VideoPlayer::Play()
{
    if (!sound || Position() >= Length())
        return;
    if (sound->IsPaused())
        sound->Resume();
    else if (!hasBegun)
        sound->Play();
    hasBegun = true;
}

void VideoPlayer::Pause()
{
    if (sound)
        sound->Pause();
}

void VideoPlayer::Seek(double seconds)
{
    if (!sound)
        return;
    if (!sound->IsPlaying() && !sound->IsPaused()) {
        sound->Play();
        sound->Pause();
    }
    hasBegun = true;
    sound->SetPosition(seconds);
}

Task<> VideoPlayer::PlayTo(double seconds, CancelToken token)
{
    if (Position() >= seconds)
        co_return;
    Play();
    co_await Until([this, seconds] { return Position() >= seconds || !IsPlaying(); }, token);
    if (IsPlaying()) {
        Pause();
        Seek(seconds);
    }
}

// ---- Pictures

void VideoPlayer::ShowPicture()
{
    const Pixels* const next = file->Take(Position(), Clock::IsSteppedByHand());
    if (next && next->width == picture->Width() && next->height == picture->Height())
        picture->SetPart(0, 0, *next);
    else if (next)
        picture->SetPixels(*next);
}

void VideoPlayer::AfterFrame()
{
    if (file)
        ShowPicture();
}

}

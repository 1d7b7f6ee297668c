#include "engine/sound/AudioSource.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/sound/MediaReader.h"
#include "engine/sound/MixerGroup.h"

#include <cmath>

namespace engine {

FIELDS(AudioSource, Component, clip, loop, volume)
FIELDS(AudioListener, Component)

static std::vector<Ptr<AudioSource>> running; // playing or paused, in the order of their start

static void AdvanceAll()
{
    // The frame of the return brings the time that the app was away.
    static bool wasAway;
    const bool isAway = Loop::IsInBackground(), stands = std::exchange(wasAway, isAway) || isAway;
    Speaker::Play(stands ? 0 : Clock::RealFrameTime());
    std::erase_if(running, [stands](const Ptr<AudioSource>& source) { return !source || !source->Advance(!stands); });
}
static const Loop::Join joined(Loop::Phase::Input, &AdvanceAll);

List<Ptr<AudioSource>> AudioSource::All()
{
    List<Ptr<AudioSource>> found;
    std::copy_if(running.begin(), running.end(), std::back_inserter(found),
        [](const Ptr<AudioSource>& source) { return source && source->HasSound(); });
    return found;
}

void AudioSource::Play()
{
    Stop();
    if (!clip || !IsActive())
        return;
    state = State::Playing;
    started = clip;
    position = 0;
    heardAt = Clock::RealTime();
    hasBegun = clip->IsReady();
    running.push_back(this);
    Tune();
}

void AudioSource::Stop()
{
    voice.Stop();
    state = State::Stopped;
    std::erase(running, Ptr<AudioSource>(this));
}

void AudioSource::Pause()
{
    if (!IsPlaying())
        return;
    state = State::Paused;
    Tune();
}

void AudioSource::Resume()
{
    if (!IsPaused())
        return;
    state = State::Playing;
    heardAt = Clock::RealTime();
    Tune();
}

void AudioSource::SetPosition(double seconds)
{
    if (!HasSound())
        return;
    position = std::clamp(seconds, 0.0, started->Length());
    heardAt = Clock::RealTime();
    voice.Stop();
    Tune();
}

void AudioSource::Tune()
{
    if (!started->IsReady())
        return;
    if (!voice.IsOn())
        voice.Start(*started, position, loop);
    voice.Set(std::clamp(volume, 0.f, 1.f) * (output ? output->Gain() : 1), loop,
        state == State::Paused || Loop::IsInBackground());
}

bool AudioSource::Advance(bool isHeard)
{
    // By what a sound card does meanwhile, however long a frame takes, or took before the sound began.
    const double now = Clock::RealTime(), seconds = isHeard && hasBegun ? now - heardAt : 0;
    heardAt = now;
    if (!HasSound()) {
        voice.Stop();
        state = State::Stopped;
        return false;
    }
    hasBegun = started->IsReady();
    if (state == State::Playing && hasBegun) {
        if (!loop) // its end must not be late
            Loop::KeepMoving();
        position += seconds;
        const double length = started->Length();
        if (position >= length - 1e-6) { // frame times are sums
            if (!loop || !length) {
                voice.RingOut();
                state = State::Stopped;
                return false;
            }
            position = std::fmod(position, length);
        }
    }
    Tune();
    return true;
}

// A coroutine of no object: whoever waits goes on when the source is gone.
static Task<> WaitForEnd(Ptr<AudioSource> source, CancelToken token)
{
    const auto isOver = [source] { return !source || !(source->IsPlaying() || source->IsPaused()); };
    if (!isOver())
        co_await Until(isOver, token);
}
Task<> AudioSource::Ended(CancelToken token) { return WaitForEnd(this, std::move(token)); }

void AudioSource::WhenInBackground()
{
    if (HasSound())
        Tune();
}

static int ears = 0;
void AudioListener::WhenEnabled()
{
    MediaReader::Prepare();
    Speaker::SetEars(++ears);
}
void AudioListener::WhenDisabled() { Speaker::SetEars(--ears); }

}

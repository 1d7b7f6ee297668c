#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Speaker.h"

namespace engine {

class MixerGroup;

// Plays one sound at a time. It follows the engine's clock, so it ends on time with or without a sound card.
//
//     source->clip = Resources::Load<AudioClip>("Audio/Common/right");
//     source->Play();
//     co_await source->Ended(token);
class AudioSource final : public Component {
    HAS_FIELDS
public:
    Ptr<AudioClip> clip; // taken away, it ends what plays
    bool loop = false;
    float volume = 1; // 0 to 1
    Ptr<MixerGroup> output; // need not be there

    void Play(); // from the start
    void Stop();
    void Pause();
    void Resume();

    bool IsPlaying() const { return state == State::Playing && HasSound(); } // not while paused, nor after the end
    bool IsPaused() const { return state == State::Paused && HasSound(); }
    double Position() const { return HasSound() ? position : 0; } // in seconds
    void SetPosition(double seconds);

    // Waits until it neither plays nor pauses. A source that is destroyed has ended, too.
    Task<> Ended(CancelToken token = {});

    static List<Ptr<AudioSource>> All(); // what plays or pauses now, in the order of the start

    bool Advance(bool isHeard); // each frame; false when it has ended
    void WhenDisabled() override { Stop(); }
    void WhenInBackground() override;

private:
    enum class State { Stopped, Playing, Paused };

    bool HasSound() const { return state != State::Stopped && started && started == clip; }
    void Tune(); // brings what is heard in line with it

    State state = State::Stopped;
    double position = 0, heardAt = 0; // in the clip, and when that was
    bool hasBegun = false; // a long clip does when it is decoded
    Ptr<AudioClip> started;
    Voice voice;
};

// The ears of the scene: while none is active, sounds run but nothing is heard.
class AudioListener final : public Component {
    HAS_FIELDS
public:
    void WhenEnabled() override;
    void WhenDisabled() override;
};

}

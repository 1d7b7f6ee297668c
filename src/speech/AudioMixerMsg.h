#pragma once
#include "engine/sound/AudioSource.h"

namespace QuillbayTemplate {

using namespace engine;

// Makes a pupil's recording louder while it is played back.
class AudioMixerMsg : public Component {
    HAS_FIELDS
public:
    static inline Ptr<AudioMixerMsg> instance; // of the running scene

    Ptr<Node> AudioMixer;
    Ptr<MixerGroup> MasterAudioMixerGroup; // its group "Master"

    void SetMasterVolume(float volume); // in decibels
    // How much louder, the group says.
    void StrongeAudioVoice(Ptr<AudioSource> source, float volume);
    void StrongeAudioClip(Ptr<AudioClip> clip, float volume);
    void ResumeAudioVoice(Ptr<AudioSource> source);

    void WhenCreated() override { instance = this; }
    void WhenStarted() override;
};

}

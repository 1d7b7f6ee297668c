#pragma once
#include "engine/core/Task.h"
#include "engine/scene/Component.h"

namespace engine {
class AudioClip;
class AudioSource;
}

// Sounds that templates play by themselves.
namespace QuillbayTemplate {

using namespace engine;

// The one of its own node.
class AudioManager final : public Component {
    HAS_FIELDS
public:
    static inline Ptr<AudioManager> instance; // the last one that was made
    Ptr<AudioSource> aud;

    void WhenCreated() override;
    Task<> PlayMagicalAudio(); // after a moment, unless it has only just begun
};

// Any of several, by name.
class AudioPlayMgr final : public Component {
    HAS_FIELDS
public:
    static inline Ptr<AudioPlayMgr> Instance; // the last one that was made
    Ptr<AudioSource> SoundSource;
    List<Ptr<AudioClip>> AudioClipsList;

    void WhenCreated() override { Instance = this; }
    void PlayAudio(std::string audioName);
};

}

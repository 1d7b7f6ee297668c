#include "questions/tiles/AudioManager.h"

#include "engine/scene/Node.h"
#include "engine/sound/AudioSource.h"

namespace QuillbayTemplate {

FIELDS(AudioManager, Component, &AudioManager::PlayMagicalAudio)
FIELDS(AudioPlayMgr, Component, SoundSource, AudioClipsList, &AudioPlayMgr::PlayAudio)

void AudioManager::WhenCreated()
{
    instance = this;
    aud = GetNode().GetOrAdd<AudioSource>();
}

Task<> AudioManager::PlayMagicalAudio()
{
    co_await Delay(0.6s);
    if (!aud->IsPlaying() || aud->Position() > 0.1)
        aud->Play();
}

void AudioPlayMgr::PlayAudio(std::string audioName)
{
    for (const Ptr<AudioClip>& clip : AudioClipsList) {
        if (clip->name != audioName)
            continue;
        SoundSource->clip = clip;
        return SoundSource->Play();
    }
}

}

/*
 * Sends sound sources through the mixer group on the node "Master", and takes them off it again.
 * WhenStarted looks the group up; while there is none, setting the volume and routing a source do
 * nothing.
 */
#include "speech/AudioMixerMsg.h"

#include "engine/scene/Node.h"
#include "engine/sound/MixerGroup.h"
#include "launch/QuillDebug.h"
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(AudioMixerMsg, Component, AudioMixer)

void AudioMixerMsg::WhenStarted()
{
    if (const Ptr<Node> master = AudioMixer ? AudioMixer->Find("Master") : nullptr)
        MasterAudioMixerGroup = master->Get<MixerGroup>();
}

void AudioMixerMsg::SetMasterVolume(float volume)
{
    if (MasterAudioMixerGroup)
        MasterAudioMixerGroup->volume = volume;
}

void AudioMixerMsg::StrongeAudioVoice(Ptr<AudioSource> source, float)
{
    if (source && MasterAudioMixerGroup)
        source->output = MasterAudioMixerGroup;
}

void AudioMixerMsg::StrongeAudioClip(Ptr<AudioClip> clip, float volume)
{
    // A clip has no output of its own, so the source that belongs to it is routed.
    if (const Ptr<AudioSource> source = SoundManager::Instance().GetAudioSourceByClip(clip))
        StrongeAudioVoice(source, volume);
    else
        QuillDebug::LogError("找不到需要增强的AudioSource");
}

void AudioMixerMsg::ResumeAudioVoice(Ptr<AudioSource> source)
{
    // Clears the output whichever group it was.
    if (source)
        source->output = nullptr;
}

}

#pragma once
#include "engine/sound/AudioClip.h"

// Recordings, as 16-bit samples.
namespace QuillbayTemplate::Utils {

using namespace engine;

Bytes ConvertSamplesToBytes(std::span<const float> samples);
Bytes ConvertClipToBytes(Ptr<AudioClip> audioClip); // nothing without a clip
Bytes GetWavBytes(Ptr<AudioClip> audioClip);
Own<AudioClip> ConvertBytesToClip(ByteView rawData);

}

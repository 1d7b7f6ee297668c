#pragma once
#include "engine/sound/AudioClip.h"

// Records one voice at a time. While the clock is stepped by hand no sound card is used: a test tells what is heard.
namespace engine::Microphone {

List<std::string> Devices(); // the first one is used; empty when it cannot be opened

// A clip that fills while it records, and stays until the next start. Null when no device opens. The recording ends by
// itself when the clip is full or the device is gone.
Ptr<AudioClip> Start(int seconds, int rate);
bool IsRecording();
int Position(); // how many samples the clip holds, after the end too
void Stop();

void Hear(Ptr<AudioClip> voice); // for tests: from now on, and from each start on; without one there is no device
void Reset();

}

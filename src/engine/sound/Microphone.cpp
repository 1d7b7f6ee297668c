#include "engine/sound/Microphone.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

namespace engine::Microphone {

static Own<AudioClip> recording;
static bool isRecording;
static int position;

static ALCdevice* device; // none while a test tells what is heard
static Ptr<AudioClip> voice;
static int heard; // samples since the voice began
static double samplesDue;

static ALCdevice* Open(int rate)
{
    constexpr int room = 5; // seconds, for slow frames
    return alcCaptureOpenDevice(nullptr, ALCuint(rate), AL_FORMAT_MONO16, rate * room);
}

List<std::string> Devices()
{
    if (Clock::IsSteppedByHand())
        return voice ? List<std::string> { voice->name } : List<std::string>();
    if (!device) { // the list also names what is not there
        ALCdevice* const tried = Open(16000);
        if (!tried)
            return {};
        alcCaptureCloseDevice(tried);
    }
    List<std::string> names;
    for (const char* name = alcGetString(nullptr, ALC_CAPTURE_DEVICE_SPECIFIER); name && *name;
        name += names.back().size() + 1)
        names.push_back(name);
    return names;
}

Ptr<AudioClip> Start(int seconds, int rate)
{
    Stop();
    recording.Reset();
    position = heard = 0;
    samplesDue = 0;
    if (!Clock::IsSteppedByHand())
        device = Open(rate);
    if (!device && !(Clock::IsSteppedByHand() && voice))
        return nullptr;
    if (device)
        alcCaptureStart(device);
    recording = Make<AudioClip>("microphone", seconds * rate, 1, rate);
    isRecording = true;
    return recording;
}

bool IsRecording() { return isRecording; }
int Position() { return position; }

static std::vector<float> FromDevice()
{
    ALCint ready = 0;
    alcGetIntegerv(device, ALC_CAPTURE_SAMPLES, 1, &ready);
    std::vector<int16_t> samples(size_t(std::max(ready, 0)));
    alcCaptureSamples(device, samples.data(), ready);
    std::vector<float> fresh(samples.size());
    std::transform(samples.begin(), samples.end(), fresh.begin(), [](int16_t sample) { return sample / 32767.f; });
    return fresh;
}

static std::vector<float> FromVoice()
{
    samplesDue += Clock::RealFrameTime() * recording->Rate();
    std::vector<float> fresh(size_t(samplesDue + 1e-6)); // frame times are sums
    samplesDue -= double(fresh.size());
    for (float& sample : fresh) {
        const int64_t at = int64_t(heard++) * voice->Rate() / recording->Rate();
        sample = at < voice->Frames() ? voice->Decoded()[size_t(at) * voice->Channels()] / 32767.f : 0;
    }
    return fresh;
}

static void Fetch()
{
    const std::vector<float> fresh = device ? FromDevice() : voice ? FromVoice() : std::vector<float>();
    recording->SetSamples(fresh, position);
    position = std::min(position + int(fresh.size()), recording->Frames());
}

void Stop()
{
    if (!std::exchange(isRecording, false))
        return;
    if (device) {
        if (recording)
            Fetch(); // the last moment is part of it
        alcCaptureCloseDevice(std::exchange(device, nullptr));
    }
}

static void Record()
{
    if (!isRecording)
        return;
    if (!recording)
        return Stop();
    Loop::KeepMoving(); // whoever listens looks once a frame
    Fetch();
    ALCint isThere = bool(voice);
    if (device)
        alcGetIntegerv(device, ALC_CONNECTED, 1, &isThere);
    if (!isThere || position == recording->Frames())
        Stop();
}
static const Loop::Join joined(Loop::Phase::Input, &Record);

void Hear(Ptr<AudioClip> clip)
{
    voice = clip;
    heard = 0;
}

void Reset()
{
    Stop();
    recording.Reset();
    position = 0;
    Hear(nullptr);
}

}

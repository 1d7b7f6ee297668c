#include "engine/sound/Speaker.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioSettings.h"

#include <AL/al.h>
#include <AL/alc.h>
#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>

#include <cmath>
#include <map>

namespace engine {

namespace Speaker {

enum class Output { None, Card, Recording };

static Output output = Output::None;
static ALCdevice* device = nullptr;
static ALCcontext* context = nullptr;
static unsigned opening = 0;
static double nextTry = 0; // after a card could not be opened
static std::map<ObjectId, ALuint> buffers;
static std::vector<ALuint> ringing, unused; // voices that end by themselves; buffers that some voice may still play

static int ears = 0;
static bool recording = false;
static std::vector<float> recorded;
static double framesDue = 0;

static void Close()
{
    if (context) {
        for (ALuint voice : ringing)
            alDeleteSources(1, &voice);
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
    }
    if (device)
        alcCloseDevice(device);
    device = nullptr;
    context = nullptr;
    buffers.clear();
    ringing.clear();
    unused.clear();
    output = Output::None;
    ++opening; // the voices are gone
}

static const struct AtExit {
    ~AtExit() { Close(); }
} atExit;

static bool Open()
{
    const Output wanted = !Clock::IsSteppedByHand() ? Output::Card : recording ? Output::Recording : Output::None;
    ALCint connected = ALC_TRUE;
    if (output == Output::Card)
        alcGetIntegerv(device, ALC_CONNECTED, 1, &connected);
    if (output == wanted && connected)
        return output != Output::None;
    if (!connected)
        Loop::Post([] { AudioSettings::Changed()(true); });
    if (output != Output::None)
        Close();
    if (wanted == Output::None || (wanted == Output::Card && Clock::RealTime() < nextTry))
        return false;

    const ALCint mono[] = { ALC_FORMAT_CHANNELS_SOFT, ALC_MONO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT,
        ALC_FREQUENCY, recordingRate, 0 };
    device = wanted == Output::Card ? alcOpenDevice(nullptr) : alcLoopbackOpenDeviceSOFT(nullptr);
    context = device ? alcCreateContext(device, wanted == Output::Card ? nullptr : mono) : nullptr;
    if (!context || !alcMakeContextCurrent(context)) {
        Log::Information("no sound card can be used: sounds stay silent");
        Close();
        nextTry = Clock::RealTime() + 60;
        return false;
    }
    output = wanted;
    alListenerf(AL_GAIN, ears > 0);
    return true;
}

void SetEars(int count)
{
    ears = count;
    if (Open())
        alListenerf(AL_GAIN, ears > 0);
}

void Play(double seconds)
{
    std::erase_if(ringing, [](ALuint voice) {
        ALint state = AL_STOPPED;
        alGetSourcei(voice, AL_SOURCE_STATE, &state);
        if (state == AL_PLAYING)
            return false;
        alDeleteSources(1, &voice);
        return true;
    });
    std::erase_if(unused, [](ALuint buffer) {
        alGetError();
        alDeleteBuffers(1, &buffer);
        return alGetError() == AL_NO_ERROR;
    });
    if (!recording)
        return;
    framesDue += seconds * recordingRate;
    const int frames = int(std::lround(framesDue));
    framesDue -= frames;
    const size_t start = recorded.size();
    recorded.resize(start + size_t(frames));
    if (output == Output::Recording)
        alcRenderSamplesSOFT(device, recorded.data() + start, frames);
}

void Record(bool on)
{
    recording = on;
    recorded.clear();
    framesDue = 0;
    if (output == Output::Recording)
        Close();
}

std::vector<float> TakeRecording() { return std::exchange(recorded, {}); }

void Forget(const AudioClip& clip)
{
    if (const auto found = buffers.find(clip.Id()); found != buffers.end()) {
        unused.push_back(found->second);
        buffers.erase(found);
    }
}

static ALuint BufferOf(const AudioClip& clip)
{
    const auto [found, isNew] = buffers.try_emplace(clip.Id());
    if (isNew) {
        const std::vector<int16_t>& samples = clip.Decoded();
        alGenBuffers(1, &found->second);
        alBufferData(found->second, clip.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
            ALsizei(samples.size() * sizeof(int16_t)), clip.Rate());
    }
    return found->second;
}

}

// ---- Settings

FIELDS(AudioSettings, Record, sampleRate, updatesPerSecond, voices)

Event<bool>& AudioSettings::Changed()
{
    static Event<bool> changed;
    return changed;
}

AudioSettings AudioSettings::Now()
{
    AudioSettings now;
    if (Speaker::output == Speaker::Output::Card) {
        alcGetIntegerv(Speaker::device, ALC_FREQUENCY, 1, &now.sampleRate);
        alcGetIntegerv(Speaker::device, ALC_REFRESH, 1, &now.updatesPerSecond);
        alcGetIntegerv(Speaker::device, ALC_MONO_SOURCES, 1, &now.voices);
    }
    return now;
}

void AudioSettings::Restore() const
{
    const ALCint attributes[]
        = { ALC_FREQUENCY, sampleRate, ALC_REFRESH, updatesPerSecond, ALC_MONO_SOURCES, voices, 0 };
    if (Speaker::output == Speaker::Output::Card && sampleRate && alcResetDeviceSOFT(Speaker::device, attributes))
        Changed()(false);
}

// ---- Voices

static constexpr float loudest = 16; // as much as the library takes

bool Voice::IsOn() const { return number && opening == Speaker::opening; }

void Voice::Start(const AudioClip& clip, double position)
{
    Stop();
    if (!Speaker::Open())
        return;
    alGetError();
    ALuint made = 0;
    alGenSources(1, &made);
    if (alGetError() != AL_NO_ERROR)
        return;
    number = made;
    opening = Speaker::opening;
    alSourcei(number, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(number, AL_MAX_GAIN, loudest);
    alSourcei(number, AL_BUFFER, ALint(Speaker::BufferOf(clip)));
    alSourcef(number, AL_SEC_OFFSET, float(position));
}

void Voice::Set(float volume, bool loop, bool paused)
{
    if (!IsOn())
        return;
    alSourcef(number, AL_GAIN, std::clamp(volume, 0.f, loudest));
    alSourcei(number, AL_LOOPING, loop);
    ALint state = AL_STOPPED; // which it stays: a sound card may be a little early, too
    alGetSourcei(number, AL_SOURCE_STATE, &state);
    if (paused && state == AL_PLAYING)
        alSourcePause(number);
    else if (!paused && (state == AL_INITIAL || state == AL_PAUSED))
        alSourcePlay(number);
}

void Voice::Stop()
{
    if (IsOn())
        alDeleteSources(1, &number);
    number = 0;
}

void Voice::RingOut()
{
    if (IsOn()) {
        alSourcei(number, AL_LOOPING, AL_FALSE);
        Speaker::ringing.push_back(number);
    }
    number = 0;
}

}

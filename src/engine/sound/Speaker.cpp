/*
 * Plays clips through OpenAL, on a sound card or, while the clock is stepped by hand and a
 * recording is on, on a loopback device that renders into memory. Voice::Start opens the output if
 * need be and makes a Stream, which Voice::Set then has to refill regularly. Speaker::Play clears
 * away voices that have rung out and renders the recording. The voices share one output; closing
 * it raises a counter, by which a Stream can tell whether its source and buffers still exist.
 */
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

#include <array>
#include <cmath>

namespace engine {

// What the sound library has of a sound: its next three seconds, so that a song isn't in memory twice, and a frame may
// take two and a half.
struct Voice::Stream {
    Stream(const AudioClip& clip, double position, bool loops);
    ~Stream();

    bool Is(ALint state) const;
    bool IsOver() const { return !loops && next >= clip->Decoded().size(); }
    void GoOn(); // in place of what was heard
    void Queue(ALuint piece);

    const Ptr<const AudioClip> clip;
    const bool loops;
    size_t next; // of its samples
    // When it differs from Speaker::opening, the source and the pieces went with their device and
    // must not be touched.
    const unsigned opening; // of the speaker
    ALuint source = 0;
    std::array<ALuint, 6> pieces {};
    double patience = 0; // until when it may ring out
};

namespace Speaker {

enum class Output { None, Card, Recording };

static Output output = Output::None;
static ALCdevice* device = nullptr;
static ALCcontext* context = nullptr;
static unsigned opening = 0;
static double nextTry = 0; // after a card could not be opened
static std::vector<std::unique_ptr<Voice::Stream>> ringing; // that end by themselves

static int ears = 0;
static bool recording = false;
static std::vector<float> recorded;
static double framesDue = 0;

static void Close()
{
    // These go first, while the context is current and the counter unchanged, or their destructors
    // could not delete what they hold.
    ringing.clear();
    if (context) {
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
    }
    if (device)
        alcCloseDevice(device);
    device = nullptr;
    context = nullptr;
    output = Output::None;
    ++opening; // the voices are gone
}

// Declared after the list of ringing voices and so destroyed before it: Close still finds the list
// alive.
[[clang::always_destroy]] static const struct AtExit {
    ~AtExit() { Close(); }
} atExit;

// Makes the output fit the clock and the recording, and tells whether there is one. Another kind
// of output, or a card that is gone, closes the old one, and then IsOn is false for its voices
// until they are started again.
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
    // After a failure no card is tried for 60 seconds, since each start of a voice comes through
    // here.
    if (wanted == Output::None || (wanted == Output::Card && Clock::RealTime() < nextTry))
        return false;

    // A loopback device must be told its format, while a card keeps its own.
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
    // A new context starts with a gain of 1, so the ears have to be applied again.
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
    std::erase_if(
        ringing, [](const auto& voice) { return !voice->Is(AL_PLAYING) || Clock::RealTime() > voice->patience; });
    if (!recording)
        return;
    // What rounding leaves is carried over, or the recording would drift from the clock: a step of
    // 0.001 seconds owes 44.1 frames, so 44 are rendered and 0.1 waits.
    framesDue += seconds * recordingRate;
    const int frames = int(std::lround(framesDue));
    framesDue -= frames;
    const size_t start = recorded.size();
    // The new samples are zero, so time without an output is recorded as silence.
    recorded.resize(start + size_t(frames));
    if (output == Output::Recording)
        alcRenderSamplesSOFT(device, recorded.data() + start, frames);
}

void Record(bool on)
{
    recording = on;
    recorded.clear();
    framesDue = 0;
    // This ends the voices of the last recording; Open makes a new device when it is needed.
    if (output == Output::Recording)
        Close();
}

std::vector<float> TakeRecording() { return std::exchange(recorded, {}); }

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
    // Pairs of a name and a value, ended by a zero.
    const ALCint attributes[]
        = { ALC_FREQUENCY, sampleRate, ALC_REFRESH, updatesPerSecond, ALC_MONO_SOURCES, voices, 0 };
    if (Speaker::output == Speaker::Output::Card && sampleRate && alcResetDeviceSOFT(Speaker::device, attributes))
        Changed()(false);
}

// ---- Voices

static constexpr float loudest = 16; // as much as the library takes

// The position is cut to a whole frame before the channels are multiplied in, or left and right
// could swap: 1.5 seconds at 44100 in stereo give 66150 * 2 = 132300.
Voice::Stream::Stream(const AudioClip& clip, double position, bool loops)
    : clip(&clip), loops(loops), next(size_t(position * clip.Rate()) * clip.Channels()), opening(Speaker::opening)
{
    // Older errors are forgotten, so that the check below speaks of this source alone. When there
    // is none, it stays 0, and Voice::Start gives up the stream.
    alGetError();
    alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR)
        return;
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    // This limit is 1 by default and would cut off louder volumes.
    alSourcef(source, AL_MAX_GAIN, loudest);
    alGenBuffers(ALsizei(pieces.size()), pieces.data());
    std::ranges::for_each(pieces, [this](ALuint piece) { Queue(piece); });
}

Voice::Stream::~Stream()
{
    if (opening != Speaker::opening)
        return;
    alDeleteSources(1, &source);
    alDeleteBuffers(ALsizei(pieces.size()), pieces.data());
}

bool Voice::Stream::Is(ALint state) const
{
    ALint now = AL_STOPPED;
    alGetSourcei(source, AL_SOURCE_STATE, &now);
    return now == state;
}

// Fills a buffer with up to half a second: 22050 samples at 44100 in mono, so six make three
// seconds. A loop goes on from the beginning within the same buffer, which leaves no gap. Without
// a loop the last piece may be shorter, and after it nothing is queued.
void Voice::Stream::Queue(ALuint piece)
{
    const std::vector<int16_t>& all = clip->Decoded();
    const size_t wanted = size_t(clip->Rate()) / 2 * clip->Channels();
    std::vector<int16_t> samples;
    while (samples.size() < wanted && !all.empty() && !IsOver()) {
        next = next < all.size() ? next : 0;
        const size_t size = std::min(wanted - samples.size(), all.size() - next);
        samples.insert(samples.end(), &all[next], &all[next] + size);
        next += size;
    }
    if (samples.empty())
        return;
    alBufferData(piece, clip->Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
        ALsizei(samples.size() * sizeof(int16_t)), clip->Rate());
    alSourceQueueBuffers(source, 1, &piece);
}

// Refills the pieces that were played to their end. Once the clip is over they stay out of the
// queue, but the destructor still finds them in the array.
void Voice::Stream::GoOn()
{
    ALint heard = 0;
    alGetSourcei(source, AL_BUFFERS_PROCESSED, &heard);
    for (ALuint piece; heard > 0; --heard) {
        alSourceUnqueueBuffers(source, 1, &piece);
        Queue(piece);
    }
}

Voice::Voice() = default;
Voice::~Voice() = default;

bool Voice::IsOn() const { return stream && stream->opening == Speaker::opening; }

void Voice::Start(const AudioClip& clip, double position, bool loop)
{
    Stop();
    if (!Speaker::Open())
        return;
    stream = std::make_unique<Stream>(clip, position, loop);
    if (!stream->source)
        Stop();
}

void Voice::Set(float volume, bool loop, bool paused)
{
    if (!IsOn())
        return;
    // The pieces queued ahead were filled for the old loop setting, and a source that stopped with
    // samples left has run dry. Both need a new stream.
    if (stream->loops != loop || (stream->Is(AL_STOPPED) && !stream->IsOver()))
        return Stop(); // the next frame starts it where it should be by now
    stream->GoOn();
    alSourcef(stream->source, AL_GAIN, std::clamp(volume, 0.f, loudest));
    // Only a new or a paused source is started; one that has stopped is at its end.
    if (paused && stream->Is(AL_PLAYING))
        alSourcePause(stream->source);
    else if (!paused && !stream->Is(AL_PLAYING) && !stream->Is(AL_STOPPED)) // a sound card may be a little early, too
        alSourcePlay(stream->source);
}

void Voice::Stop() { stream.reset(); }

// Hands the stream over to Speaker, so the voice is free at once while the queued rest is still
// heard. Play drops it when it stops or after a second.
void Voice::RingOut()
{
    if (IsOn()) {
        stream->patience = Clock::RealTime() + 1; // or a card that hung would play all that it missed at once
        Speaker::ringing.push_back(std::move(stream));
    }
    Stop();
}

}

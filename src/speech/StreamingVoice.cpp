#include "speech/StreamingVoice.h"

#include "engine/core/Clock.h"
#include "engine/sound/Microphone.h"
#include "launch/QuillDebug.h"
#include "speech/Recordings.h"

namespace QuillbayTemplate {

FIELDS(StreamingVoice, XVoice)

void StreamingVoice::AudioClearVoice()
{
    Follow(nullptr);
    _audioRealClip.Reset();
}

bool StreamingVoice::Follow(Ptr<engine::AudioClip> recording)
{
    StopSending();
    _audioClip = recording;
    _lastPosition = _lastVolumePosition = 0;
    return bool(_audioClip);
}

// ---- The microphone

bool StreamingVoice::OpenRecord(const std::string& retry)
{
    if (Follow(Microphone::Start(recordMaxLength, recordFrequency)))
        return true;
    QuillDebug::Log(retry);
    return Follow(Microphone::Start(recordMaxLength, recordFrequency));
}

bool StreamingVoice::CloseRecord()
{
    Microphone::Stop();
    const int length = Microphone::Position();
    if (!_audioClip || !length)
        return false;
    _audioRealClip = Make<engine::AudioClip>(_audioClip->name, length, _audioClip->Channels(), _audioClip->Rate());
    _audioRealClip->SetSamples(_audioClip->Samples(0, length));
    SaveRecordVoiceBytes(Utils::GetWavBytes(_audioRealClip));
    return true;
}

float StreamingVoice::GetMicrophoneVal()
{
    if (!_audioClip)
        return 0;
    const int from = std::exchange(_lastVolumePosition, Microphone::Position());
    const std::vector<float> fresh = _audioClip->Samples(from, _lastVolumePosition - from);
    return fresh.empty() ? 0 : std::max(0.f, *std::ranges::max_element(fresh));
}

// ---- The service

int StreamingVoice::Remaining() const { return _audioClip ? Microphone::Position() - _lastPosition : 0; }

void StreamingVoice::StartSending()
{
    if (_kiteTimer)
        _kiteTimer->Cancel();
    lastTime = Clock::Time();
    due = 1;
    _kiteTimer = KiteTimer::RepeaterTime(interval, Bind(this, &StreamingVoice::SendWhatIsDue));
    SendWhatIsDue();
}

void StreamingVoice::FinishSending() { isComplete = true; }

void StreamingVoice::StopSending()
{
    if (_kiteTimer)
        _kiteTimer->Cancel();
    isComplete = false;
}

void StreamingVoice::SendWhatIsDue()
{
    // By time, not by calls: a slow screen makes few of them.
    const double now = Clock::Time();
    due += (now - std::exchange(lastTime, now)) / interval;
    for (; due > 0.999 && Remaining() > 0; --due) {
        const int count = std::min(Remaining(), Maxlength);
        const Bytes samples = Utils::ConvertSamplesToBytes(_audioClip->Samples(_lastPosition, count));
        _lastPosition += count;
        SendAudio(samples);
    }
    due = std::min(due, 1.0); // what was not used is no right to a flood
    if (isComplete && Remaining() <= 0) {
        StopSending();
        SendEnd();
    }
}

}

#pragma once
#include "engine/core/Bytes.h"
#include "screens/KiteTimer.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

// A front end that hands a recording to its service while it is made: in pieces of 1280 samples, and no more than one
// each 40 ms. What was said before the service was ready follows, and after the stop the rest does, then the end.
class StreamingVoice : public XVoice {
    HAS_FIELDS
public:
    void AudioClearVoice() override;
    float GetMicrophoneVal() override; // the highest since the last call
    Ptr<engine::AudioClip> GetRecordVoiceData() const override { return _audioRealClip; }
    bool AudioIsOpen() const override { return bool(_audioClip); }

protected:
    // The microphone, as whoever owns it uses it.
    bool OpenRecord(const std::string& retry); // the line for the log when it has to be tried twice
    bool CloseRecord(); // keeps what was recorded, and tells everybody; false when there is nothing
    bool Follow(Ptr<engine::AudioClip> recording); // from its beginning; false when there is none

    void StartSending(); // the service is ready
    void FinishSending(); // the recording is complete; while the service is not ready, that is remembered
    void StopSending();
    bool IsSending() const { return _kiteTimer && !_kiteTimer->IsDone(); }

    virtual void SendAudio(ByteView samples) = 0; // of 16 bits each
    virtual void SendEnd() = 0;

private:
    void SendWhatIsDue();
    int Remaining() const;

    static constexpr int recordMaxLength = 30, recordFrequency = 16000; // seconds, Hz
    static constexpr int Maxlength = 1280; // samples in a piece
    static constexpr float interval = 0.04f;

    Own<engine::AudioClip> _audioRealClip; // a finished recording
    int _lastPosition = 0, _lastVolumePosition = 0; // up to where it was sent, and its level taken
    KiteTimer::Timer _kiteTimer;
    double lastTime = 0, due = 0; // in pieces
    bool isComplete = false;
};

}

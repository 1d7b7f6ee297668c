#pragma once
#include "engine/core/Callback.h"
#include "engine/sound/AudioClip.h"
#include "speech/VoiceResult.h"

namespace QuillbayTemplate {

// The one door through which a pupil's voice is recorded and scored. This base answers every call with a harmless
// default: it stands in wherever a service, or the device, offers nothing better. Front ends register themselves beside
// their code.
class XVoice : public Object {
    HAS_FIELDS
public:
    static XVoice& Instance(); // owns the microphone; there for the whole run
    static XVoice& OffLineInstance(); // scores on the device; chosen on first use, until Clear
    static void Clear();

    static inline std::string OffLineResourcePath; // of the unpacked offline service
    static inline bool UseXsRemoteConfig = true; // the server's switch for it
    static bool IsUseOffLine();
    static bool IsUseXF(); // the server's switch for the online service
    static constexpr bool OpenAzure = false; // that service is switched off
    static inline void (*ReportUse)() = nullptr; // of the online service; set by its reporter

    Ptr<engine::AudioClip> AudioClip() const { return _audioClip; } // fills while it is being recorded

    virtual void XVoiceInit() { }
    virtual void StartLocalVoice(
        const std::string& /*text*/, const std::string& /*textType*/, const std::string& /*voicePath*/)
    {
    }
    // The online service's answers as they come, and when it is there.
    virtual void StartRecordVoice(const std::string& /*voiceContent*/, const std::string& /*testType*/,
        Callback<void(const XFResult&)> /*result*/ = {}, Action /*success*/ = {})
    {
    }
    virtual void AudioClearVoice() { }
    virtual void AudioStopAndSendVoice() { } // the attempt is scored
    virtual void AudioStopVoice() { } // the attempt is dropped
    virtual float GetMicrophoneVal() { return 0; }
    virtual bool AudioDataBack() const { return true; }
    virtual bool IsAnswerOwed() const { return false; } // the score of the last attempt may still come
    virtual Ptr<engine::AudioClip> GetRecordVoiceData() const { return nullptr; }
    virtual bool AudioIsOpen() const { return true; }
    virtual std::string AudioErrorCode() const { return "-1"; }
    virtual std::string AudioErrorMessage() const { return {}; }
    virtual void ResetAudioConfig() { }
    virtual void ParseResult(const std::string& resultData); // and tells everybody
    virtual void ParseError(const std::string&) { }
    virtual void OnReady() { }
    virtual void UpdateRecord() { }
    virtual int XRecGetRecordFrequency() const { return 44100; }
    virtual float XRecordDuration() const { return 0; }
    virtual void XRecordPlay(Action) { }
    virtual void Dispose() { }

protected:
    friend class XunFeiResponse;
    static void SaveRecordVoiceBytes(Bytes bytes); // a recording is closed: its WAV file
    static void SendResult(const char* eventName, Shared<VoiceResultData> result); // none is nothing to tell

    Ptr<engine::AudioClip> _audioClip;
    std::string APP_ID, API_SEC, API_KEY; // from the deployment settings
};

}

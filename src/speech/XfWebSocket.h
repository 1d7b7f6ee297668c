#pragma once
#include "engine/net/WebSocket.h"
#include "engine/sound/AudioSettings.h"
#include "speech/StreamingVoice.h"

namespace QuillbayTemplate {

// Owns the microphone: every reading is recorded here. While the web socket service is used, it hears it meanwhile,
// over a connection of its own for each reading.
class XfWebSocket final : public StreamingVoice {
    HAS_FIELDS
public:
    void XVoiceInit() override;
    void StartRecordVoice(const std::string& voiceContent, const std::string& testType,
        Callback<void(const XFResult&)> result = {}, Action success = {}) override;
    void AudioStopAndSendVoice() override;
    void AudioStopVoice() override;
    bool IsAnswerOwed() const override;
    std::string AudioErrorCode() const override { return AudioIsOpen() ? "0" : "1"; }
    std::string AudioErrorMessage() const override { return AudioIsOpen() ? "" : "_audioClip is null"; }
    void ResetAudioConfig() override;
    int XRecGetRecordFrequency() const override;
    float XRecordDuration() const override;
    void XRecordPlay(Action callBack) override;

private:
    void OnAudioConfigurationChanged(bool isOtherDevice);
    void Connect();
    void Disconnect(); // whatever it still says is no longer heard
    std::string SignedAddress() const;
    void Socket_OnOpen();
    void Socket_OnMessage(std::string message);
    void Socket_OnClose(std::string reason);
    void Socket_OnError(std::string message);

    void SendAudio(ByteView samples) override;
    void SendEnd() override;

    std::optional<AudioSettings> _audioConfiguration; // from before the first recording
    std::string host;
    Own<WebSocket> _webSocket;
    Callback<void(const XFResult&)> _resultHandle;
    Action _successHandle;
    std::string _testContent, _category; // what is read, in the service's notation, and how
    bool _isFirstConnect = false; // the next message is the connection's first
    bool isFirstFrame = false;
    std::optional<Loop::Owed> answer; // to the last frame
};

}

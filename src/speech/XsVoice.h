#pragma once
#include "speech/StreamingVoice.h"

namespace QuillbayTemplate {

// The host app's own speech tool, which judges on the device. It hears the recording of the online front end, which
// owns the microphone and is started and stopped first.
class XsVoice : public StreamingVoice {
    HAS_FIELDS
public:
    // How the host is reached; set by its bridge. Without arguments is not the same as with an empty one.
    struct HostBridge {
        void (*Init)();
        void (*Call)(std::optional<std::string> cls, std::string fun, const List<std::string>& args);
    };
    static inline HostBridge Bridge {};

    bool IsUseSelfRecord = false; // with a recording of its own instead

    void XVoiceInit() override;
    void StartLocalVoice(const std::string& text, const std::string& textType, const std::string& voicePath) override;
    void StartRecordVoice(const std::string& voiceContent, const std::string& testType,
        Callback<void(const XFResult&)> result = {}, Action success = {}) override;
    void AudioStopAndSendVoice() override;
    void AudioStopVoice() override;
    bool IsAnswerOwed() const override { return isJudging; }
    std::string AudioErrorCode() const override { return _code; }
    std::string AudioErrorMessage() const override { return _message; }
    void ParseResult(const std::string& resultData) override;
    void ParseError(const std::string& resultData) override;
    void OnReady() override;
    void UpdateRecord() override;
    void Dispose() override;

private:
    void Tell(const char* fun, const List<std::string>& args);
    void SendAudio(ByteView samples) override;
    void SendEnd() override;

    bool _isReady = false;
    bool isJudging = false; // the last attempt
    std::string _code = "0", _message; // of the last error
};

}

/*
 * Passes readings to the host app's speech tool through Bridge.Call and sends its judgement on as
 * an event. The sound comes from the clip of the current XVoice instance, or from a recording of
 * its own when IsUseSelfRecord is set. XVoiceInit must come first, and no sound is streamed until
 * the tool has reported through OnReady.
 */
#include "speech/XsVoice.h"

#include "engine/core/Base64.h"
#include "engine/core/Json.h"
#include "engine/sound/Microphone.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "speech/BizLangConfig.h"

namespace QuillbayTemplate {

FIELDS(XsVoice, StreamingVoice)
ALSO_NAMED(XsVoice, XSAndroidVoice, XSIOSVoice)

static const SpeechConfig& Settings() { return LessonData::instance().GameConfig.SpeechConfig; }

void XsVoice::Tell(const char* fun, const List<std::string>& args)
{
    if (Bridge.Call && !APP_ID.empty()) // else the tool was never set up
        Bridge.Call(Settings().xs_class, fun, args);
}

void XsVoice::XVoiceInit()
{
    APP_ID = Settings().xs_app_id;
    API_SEC = Settings().xs_secret;
    if (APP_ID.empty() || API_SEC.empty() || !Bridge.Call)
        return QuillDebug::Log("XsVoice 没有配置");
    Bridge.Init();
    // The offline path is handed over only here, so it has to be set before XVoiceInit runs. The
    // class is left out on purpose: Tell names one, this call does not.
    Bridge.Call(
        std::nullopt, "initXsRecord", { APP_ID, API_SEC, OffLineResourcePath, ToText(Launch().studentUserId), "0" });
}

void XsVoice::Dispose()
{
    QuillDebug::Log("释放先声");
    Tell("deleteXS", {});
}

// ---- A reading

void XsVoice::StartLocalVoice(const std::string& text, const std::string& textType, const std::string& voicePath)
{
    QuillDebug::Log("XsVoice 开始评测");
    Tell("startLocalVoice", { text, textType, voicePath });
}

void XsVoice::StartRecordVoice(
    const std::string& voiceContent, const std::string& testType, Callback<void(const XFResult&)>, Action)
{
    // Cleared first, so that none of the early returns below leaves an answer owed.
    isJudging = false;
    if (voiceContent.empty()) // only recorded
        return;
    const List<std::string> devices = Microphone::Devices();
    if (devices.empty())
        return QuillDebug::Log("Xs 没有获取到麦克风设备！");
    QuillDebug::Log("Xs 麦克风设备：" + Join(devices, ", "));
    // Follow needs a clip that is already being recorded, which is why the online front end is
    // started first.
    if (IsUseSelfRecord ? !OpenRecord("XsVoice 没有打开录音再尝试开启一次[StartRecordVoice]")
                        : !Follow(Instance().AudioClip()))
        return QuillDebug::Log("XsVoice 录音打开失败[StartRecordVoice]");
    QuillDebug::Log("XsVoice 开始评测");
    Tell("start", { voiceContent, testType });
    // A tool that is not ready gets no sound from UpdateRecord, so no answer is awaited from it.
    isJudging = _isReady;
    UpdateRecord();
}

void XsVoice::UpdateRecord()
{
    if (_isReady)
        StartSending();
}

void XsVoice::AudioStopAndSendVoice()
{
    QuillDebug::Log("XsVoice 录音结束[AudioStopAndSendVoice]");
    if (IsUseSelfRecord && !CloseRecord())
        return QuillDebug::Log("XsVoice 获取录音音频失败[AudioStopAndSendVoice]");
    // While sending, FinishSending sees to the end. If the sending never began, say because
    // OnReady had not come, the tool was still told to start and is stopped directly.
    if (IsSending())
        FinishSending();
    else if (AudioIsOpen())
        SendEnd();
}

void XsVoice::AudioStopVoice()
{
    // Otherwise the microphone belongs to the online front end, which stops it itself.
    if (IsUseSelfRecord)
        Microphone::Stop();
    StopSending();
    isJudging = false;
    // A reading broken off is stopped with "0", one that ran to its end with "1" in SendEnd.
    Tell("stop", { "0" });
}

void XsVoice::SendAudio(ByteView samples)
{
    // The bridge takes only text. The size is that of the raw samples: 3200 bytes become 4268
    // characters, and "3200" is sent along.
    Tell("soundFeedWithCustomAudio", { ToBase64({ samples.begin(), samples.end() }), ToText(samples.size()) });
}

void XsVoice::SendEnd() { Tell("stop", { "1" }); }

// ---- What the tool says

void XsVoice::OnReady()
{
    _isReady = true;
    QuillDebug::Log("XsVoice 语音识别已开启[OnReady]");
}

void XsVoice::ParseResult(const std::string& resultData)
{
    // Before the result is sent, so that a listener who asks IsAnswerOwed hears false.
    isJudging = false;
    SendResult(KiteEventName::XSVoiceResult, BizLangConfig::Instance().ParseXsResult(resultData));
}

void XsVoice::ParseError(const std::string& resultData)
{
    isJudging = false;
    // An error that cannot be read leaves the last code and message in place, but the judging is
    // over either way.
    if (const std::optional<Json> error = ParseJson(resultData, "the speech tool's error")) {
        _code = TextOf(*error, "code");
        _message = TextOf(*error, "message");
    }
    QuillDebug::Log("_code====" + _code + "    _message====" + _message);
}

}

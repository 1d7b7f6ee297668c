/*
 * Records a reading and, where the web socket service is in use, streams it there to be judged.
 * StartRecordVoice opens the recording first and the connection second; the opened socket starts
 * the sending, which goes through SendAudio and ends with SendEnd. Messages come back in
 * Socket_OnMessage, which serves the caller's callback and sends events. A new reading drops the
 * connection of the one before, so XVoiceInit must have read the keys but nothing else needs
 * clearing between readings.
 */
#include "speech/XfWebSocket.h"

#include "engine/net/Address.h"
#include "engine/sound/Microphone.h"
#include "foundation/SecurityUtil.h"
#include "foundation/events/KiteEventName.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "screens/SoundManager.h"
#include "screens/stack/EventParams.h"
#include "speech/BizLangConfig.h"
#include "speech/XfFrames.h"

namespace QuillbayTemplate {

FIELDS(XfWebSocket, StreamingVoice)

FIELDS(XunfeiCommonEntity, Record, app_id)
FIELDS(XunfeiBusinessEntity, Record, sub, ent, category, aus, group, rstcd, cmd, tte, text, aue, auf, ise_unite)
FIELDS(XunfeiDataEntity, Record, status, data, encoding, data_type)
FIELDS(XunfeiEntity, Record, common, business, data)
FIELDS(MiddleBusinessEntity, Record, cmd, aus)
FIELDS(MiddleEntity, Record, business, data)

void XfWebSocket::XVoiceInit()
{
    // Connect tests these four later: with one of them blank a reading is still recorded, but no
    // connection is made.
    const SpeechConfig& settings = LessonData::instance().GameConfig.SpeechConfig;
    host = settings.xf_host;
    APP_ID = settings.xf_app_id;
    API_KEY = settings.xf_api_key;
    API_SEC = settings.xf_api_secret;

    // Removed before it is added, so that a second XVoiceInit does not leave the handler
    // registered twice.
    AudioSettings::Changed().Remove(Bind(this, &XfWebSocket::OnAudioConfigurationChanged));
    AudioSettings::Changed().Add(Bind(this, &XfWebSocket::OnAudioConfigurationChanged));

    // A moment's recording, so that the system asks for leave now and not in the middle of a question.
    if (Microphone::Devices().empty() || !Microphone::Start(1, 16000))
        return;
    KiteTimer::RegisterOnceTime(0.1f, On(this, [this] {
        if (!_audioClip) // else a reading has begun
            Microphone::Stop();
    }));
}

// ---- The sound card

void XfWebSocket::OnAudioConfigurationChanged(bool isOtherDevice)
{
    QuillDebug::Log(isOtherDevice ? "Device was changed" : "Reset was called");
}

// Puts back the sound settings noted before the first recording, and only if they differ from the
// present ones. Before a first reading there is nothing to put back. The noted settings are kept,
// so later calls compare with the same ones.
void XfWebSocket::ResetAudioConfig()
{
    if (!_audioConfiguration)
        return;
    const AudioSettings now = AudioSettings::Now();
    QuillDebug::Log("recordConfigurationBefore=" + ToJson(*_audioConfiguration));
    QuillDebug::Log("recordConfigurationAfter=" + ToJson(now));
    if (now == *_audioConfiguration)
        return;
    QuillDebug::Log("recordConfiguration AudioSettings Reset");
    _audioConfiguration->Restore();
}

// ---- A reading

void XfWebSocket::StartRecordVoice(const std::string& voiceContent, const std::string& testType,
    Callback<void(const XFResult&)> result, Action success)
{
    // Before the callbacks are replaced, so that a late answer to the last reading cannot reach
    // the new caller.
    Disconnect();
    _resultHandle = std::move(result);
    _successHandle = std::move(success);
    _testContent = voiceContent;
    _category = testType;
    const List<std::string> devices = Microphone::Devices();
    if (devices.empty())
        return QuillDebug::Log("Xf 没有获取到麦克风设备！");
    QuillDebug::Log("Xf 麦克风设备：" + Join(devices, ", "));
    // Noted once only: by the second reading the recording itself may have changed the settings.
    if (!_audioConfiguration)
        _audioConfiguration = AudioSettings::Now();
    // Without an open recording there would be nothing to send, so the connection waits for this.
    if (!OpenRecord("没有打开录音再尝试开启一次[StartRecordVoice]"))
        return QuillDebug::Log("录音打开失败[StartRecordVoice]");
    Connect();
}

// The connection is kept, unlike in AudioStopVoice, because the answer is still to come over it.
void XfWebSocket::AudioStopAndSendVoice()
{
    QuillDebug::Log("录音结束，等待评测[AudioStopAndSendVoice]");
    FinishSending();
    if (!CloseRecord())
        QuillDebug::Log("获取录音音频失败[AudioStopAndSendVoice]");
}

// Gives the reading up without an answer. The sending stops before the connection is dropped,
// since SendAudio uses the socket without testing it.
void XfWebSocket::AudioStopVoice()
{
    Microphone::Stop();
    StopSending();
    Disconnect();
}

// ---- The connection

void XfWebSocket::Disconnect()
{
    answer.reset();
    _webSocket.Reset();
}

// The signature covers the host, the date and the request line.
std::string XfWebSocket::SignedAddress() const
{
    std::string date;
    // The call gives back the date it signed, and the address must carry that same date for the
    // signature to match.
    const std::string signature = Utils::Hmacsha256(API_SEC, host, date);
    const std::string authorization
        = Format(R"(api_key="{0}", algorithm="hmac-sha256", headers="host date request-line", signature="{1}")",
            API_KEY, signature);
    return Format("wss://{0}/v2/ise?authorization={1}&date={2}&host={0}", host,
        Base64Helper::EncodeBase64(authorization), EscapeValue(date));
}

// Leaves quietly when the service is not in use, a key is blank, the text is empty or the language
// has no settings. The recording goes on, and as Disconnect has emptied the socket, IsAnswerOwed
// says false.
void XfWebSocket::Connect()
{
    const bool hasKeys = !host.empty() && !APP_ID.empty() && !API_KEY.empty() && !API_SEC.empty();
    const bool canJudge = !_testContent.empty() && BizLangConfig::Instance().XfConfig; // no pinyin
    if (!IsUseXF() || !hasKeys || !canJudge)
        return;
    // Two different firsts: the first message that comes in, and the first frame that goes out.
    _isFirstConnect = isFirstFrame = true;
    _webSocket = Make<WebSocket>(SignedAddress());
    _webSocket->opened.Add(Bind(this, &XfWebSocket::Socket_OnOpen));
    _webSocket->text.Add(Bind(this, &XfWebSocket::Socket_OnMessage));
    _webSocket->closed.Add(Bind(this, &XfWebSocket::Socket_OnClose));
    _webSocket->failed.Add(Bind(this, &XfWebSocket::Socket_OnError));
}

// True from the making of the connection, even before a sample is sent, until it is closed or
// dropped. The guard in "answer" plays no part here.
bool XfWebSocket::IsAnswerOwed() const { return _webSocket && _webSocket->GetState() != WebSocket::State::Closed; }

// Frames need an open connection, so the sending starts here and not in StartRecordVoice. The
// caller is told before the first samples go out.
void XfWebSocket::Socket_OnOpen()
{
    QuillDebug::Log("语音识别已连接[Socket_OnOpen]");
    _successHandle();
    StartSending();
    if (ReportUse)
        ReportUse();
}

// The first packet goes in the long frame with the app id, the language and the text, the others
// in the short one. Three packets followed by SendEnd go out with status 0, 1, 1 and 2.
void XfWebSocket::SendAudio(ByteView samples)
{
    const Bytes data(samples.begin(), samples.end());
    if (std::exchange(isFirstFrame, false)) {
        // Connect opens no socket without XfConfig, hence no test here.
        const XunFeiConfig& language = *BizLangConfig::Instance().XfConfig;
        XunfeiEntity frame;
        frame.common.app_id = APP_ID;
        frame.business.ent = language.Ent;
        frame.business.category = _category;
        // A byte order mark leads the text in the frame; _testContent stays without it.
        frame.business.text = "\uFEFF" + _testContent;
        frame.business.ise_unite = language.IseUnite;
        frame.data.data = data;
        return _webSocket->Send(AsBytes(ToJson(frame)));
    }
    MiddleEntity frame;
    frame.data.status = 1;
    frame.data.data = data;
    _webSocket->Send(AsBytes(ToJson(frame)));
}

// Without a first frame the service does not know what was to be read, so there is nothing to end
// and no answer to wait for. Otherwise the last frame carries no samples, only the end marks.
void XfWebSocket::SendEnd()
{
    if (isFirstFrame) // nothing was recorded
        return Disconnect();
    MiddleEntity frame;
    frame.business.aus = 4;
    frame.data.status = 2;
    _webSocket->Send(AsBytes(ToJson(frame)));
    // Held until a message settles it, the socket closes or Disconnect is called.
    answer.emplace();
}

void XfWebSocket::Socket_OnMessage(std::string message)
{
    // The flag is cleared at once, so only one message for each connection is passed on raw as the
    // default result, whether or not it also holds a judgement.
    const bool isFirst = std::exchange(_isFirstConnect, false);
    if (isFirst) {
        QuillDebug::Log("【缺省】传入" + message);
        Send(KiteEventName::XFDefaultVoiceResult, std::make_shared<XFDefaultVoiceResult>(message));
    }
    // The callback gets each message that can be read as an XFResult, not just the final one. The
    // "answer" in this test is a local that hides the member reset below.
    if (_resultHandle) {
        if (const auto answer = ReadRecord<XFResult>(message, "the speech service's answer"))
            _resultHandle(*answer);
    }
    // Many messages only tell that it listens, or what went wrong.
    const Shared<VoiceResultData> result = BizLangConfig::Instance().ParseXfResult(message);
    // A first message without a result leaves the answer owed, as it may only say that the service
    // listens. A later one settles it even without a result, for instance when it tells of an
    // error.
    const bool isResult = result && result->VoiceData;
    if (!isFirst || isResult)
        answer.reset();
    if (isResult)
        SendResult(KiteEventName::XFVoiceResult, result);
}

// No answer can come any more and further frames would have nowhere to go, so both the waiting and
// the sending end here.
void XfWebSocket::Socket_OnClose(std::string reason)
{
    QuillDebug::Log("语音识别已关闭[Socket_OnClose] " + reason);
    answer.reset();
    StopSending();
}

void XfWebSocket::Socket_OnError(std::string message)
{
    QuillDebug::Log("语音识别连接报错[Socket_OnError]: " + message);
}

// ---- The last recording

int XfWebSocket::XRecGetRecordFrequency() const
{
    // Without a recording the base class gives the rate.
    const Ptr<engine::AudioClip> recording = GetRecordVoiceData();
    return recording ? recording->Rate() : XVoice::XRecGetRecordFrequency();
}

float XfWebSocket::XRecordDuration() const
{
    const Ptr<engine::AudioClip> recording = GetRecordVoiceData();
    return recording ? float(recording->Length()) : 0;
}

// Without a recording the callback runs at once, so that a caller waiting for the end of the sound
// can go on.
void XfWebSocket::XRecordPlay(Action callBack)
{
    const Ptr<engine::AudioClip> recording = GetRecordVoiceData();
    if (recording)
        SoundManager::Instance().PlaySound(recording, false, std::move(callBack));
    else
        callBack();
}

}

#include "questions/reading/ReadFollowLogic.h"

#include "engine/core/Clock.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "reporting/PreviewDataReport.h"
#include "screens/stack/EventParams.h"
#include "speech/BizLangConfig.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

FIELDS(ReadFollowLogic, SimpleBaseLogic)
FIELDS(EvaReadFollowLogic, ReadFollowLogic)
FIELDS(HelloReadFollowLogic, ReadFollowLogic)

using QuillbayConstant::UseLineType;

// The online one owns the microphone, so it always comes first.
static std::array<XVoice*, 2> FrontEnds() { return { &XVoice::Instance(), &XVoice::OffLineInstance() }; }

// Some games bring a logic of their own for each question, and some screens have theirs made ready again.
void ReadFollowLogic::Init()
{
    QuillDebug::Log("ReadfollowLogic Init-----------");
    KiteEventManager& events = KiteEventManager::Instance();
    const std::pair<const char*, KiteEventHandle> heard[] = {
        { KiteEventName::XFVoiceResult, Bind(this, &ReadFollowLogic::XfVoiceResult) },
        { KiteEventName::XSVoiceResult, Bind(this, &ReadFollowLogic::XsVoiceResult) },
        { KiteEventName::AzureVoiceResult, Bind(this, &ReadFollowLogic::AzureVoiceResult) },
        { KiteEventName::OnVoiceResponseCallback, Bind(this, &ReadFollowLogic::BackVoiceDataResult) },
        { KiteEventName::XFDefaultVoiceResult, Bind(this, &ReadFollowLogic::XfDefaultVoiceResult) },
    };
    for (const auto& [name, handle] : heard) {
        events.UnRegisterEventMessage(name, handle);
        events.RegisterEventMessage(name, handle);
    }
}

// ---- The question

void ReadFollowLogic::StartLogic(Shared<DataBase> data)
{
    ReportNow();
    SimpleBaseLogic::StartLogic(data);
    InitData();
    OpenUI(data);
}

void ReadFollowLogic::InitData()
{
    IsPlayingRecord = IsPlayingGuide = MuteType = _isXfResultBack = _isXsResultBack = false;
    _waitForBytes = true;
    _curReadFollowTimes = 0;
    _readNum = 1;
    PreviewFlashCardData = std::make_shared<PreviewFlashCard>();
    ResetData();
    _voiceResultDataList.clear();
    _voiceXsResultDataList.clear();
    _voiceBytes.clear();
    _defaultData.clear();
    CancelTimer();
    _useLineType = UseLineType::UnOpenOffLine;
    const Shared<OptionData> answer = CurrentData ? CurrentData->GetAnswer() : nullptr;
    Character = answer ? BizLangConfig::Instance().ParseReadCharacter(
                             *CurrentData, answer->Option, QuillbayConstant::ContentType(CurrentData->ContentType))
                       : RecordCharacter();
}

bool ReadFollowLogic::IsSentence() const
{
    using enum QuillbayConstant::ContentType;
    switch (QuillbayConstant::ContentType(CurrentData->ContentType)) {
    case PRONUNCIATION:
    case SENTENCE:
    case PHONICS:
    case ARTICLE:
    case ESENTENCE:
        return true;
    default:
        return false;
    }
}

// ---- A reading

void ReadFollowLogic::StartRecord()
{
    IsRecording = true;
    recordingSince = Clock::Time();
    ClearMicAudioClip();
    reader = this;
    XVoice::Instance().StartRecordVoice(Character.XfPhoneticCharacter, ToText(Character.XfReadType));
    XVoice::OffLineInstance().StartRecordVoice(Character.XsPhoneticCharacter, Character.XsReadType);
}

// In the first second nobody has read anything: it was a double tap, or one to begin what had begun by itself.
bool ReadFollowLogic::CanBeHandedIn() const { return IsRecording && Clock::Time() >= recordingSince + 1; }

void ReadFollowLogic::RecordStopItAndSave()
{
    ++_curReadFollowTimes;
    _isXfResultBack = _isXsResultBack = false; // what has come late was about the one before
    if (!XVoice::Instance().AudioIsOpen())
        QuillDebug::Log("录音没有打开[RecordStopItAndSave]");
    MuteType |= XVoice::Instance().GetMicrophoneVal() >= _muteCheckVolume; // since the last look
    StopRecord(true);
    Send(KiteEventName::RecordStopItAndSave, std::make_shared<BaseEventParams>());
}

void ReadFollowLogic::StopRecord(bool isSave)
{
    IsRecording = false;
    for (XVoice* front : FrontEnds())
        isSave ? front->AudioStopAndSendVoice() : front->AudioStopVoice();
    StartTs = Clock::UnixMilliseconds();
}

void ReadFollowLogic::GameAgainData()
{
    QuillDebug::Log("再跟读一次[GameAgainData]");
    _isXfResultBack = _isXsResultBack = MuteType = false;
    _readNum = _curReadFollowTimes + 1; // one that was broken off does not count
}

void ReadFollowLogic::ClearMicAudioClip()
{
    for (XVoice* front : FrontEnds())
        front->AudioClearVoice();
}

Ptr<AudioClip> ReadFollowLogic::ResultVoiceClip() const
{
    const Ptr<AudioClip> recording = XVoice::Instance().GetRecordVoiceData();
    if (!recording)
        QuillDebug::Log("获取录音音频失败[RecordStopItAndSave]");
    return recording;
}

void ReadFollowLogic::PlayRecordAudio(Action callBack) { XVoice::Instance().XRecordPlay(std::move(callBack)); }

// ---- Its end

void ReadFollowLogic::IsMuteVoice(Action newOverAction, int maxTime, bool isOpenMute)
{
    CancelTimer();
    overAction = std::move(newOverAction);
    using Settings = RemoteConstants;
    const bool isSentence = IsSentence();
    TempMaxTime = maxTime >= 1 ? float(maxTime) : isSentence ? Settings::recordMaxTime_ju : Settings::recordMaxTime_zi;
    _muteCheckVolume = isSentence ? Settings::checkReceiveVolume_ju : Settings::checkReceiveVolume_zi;
    _muteCheckInterval = isSentence ? Settings::recSpaceTime_ju : Settings::recSpaceTime_zi;
    _muteCheckNum = isSentence ? Settings::muteMaxNum_ju : Settings::muteMaxNum_zi;

    if (!isOpenMute) {
        _delayTimer = KiteTimer::RegisterOnceTime(
            TempMaxTime, On(this, [this] { EndByItself("【录音】--时间到了。停止录音"); }));
    } else if (isSentence && XVoice::Instance().AudioIsOpen()) { // who reads a sentence may stop to think
        QuillDebug::Log("【录音】==== 句子");
        _delayTimer = KiteTimer::RegisterOnceTime(5, On(this, [this] {
            QuillDebug::Log("【录音】==== 句子，5秒计时到了，开启静音检测");
            MuteDetection();
        }));
    } else {
        QuillDebug::Log("【录音】==== 字、词");
        MuteDetection();
    }
}

void ReadFollowLogic::MuteDetection()
{
    const double now = Clock::Time();
    const auto HasPassed = [now](double time, double since) {
        constexpr double rounding = 1e-3; // frame times are sums
        return now - since >= time - rounding;
    };
    if (!_startRecordTime)
        _startRecordTime = now;
    const float volume = XVoice::Instance().GetMicrophoneVal();
    QuillDebug::Log(Format("【录音】----音量：{0}", volume));
    if (volume >= _muteCheckVolume) {
        QuillDebug::Log("【录音】--语音正在输入。");
        _muteCount = 0;
        if (!_startVoiceTime)
            _startVoiceTime = now;
        if (HasPassed(TempMaxTime, *_startVoiceTime))
            return EndByItself("【录音】--10s时间到了。停止录音");
        MuteType = true;
        QuillDebug::Log("【录音】--有声音，继续检测");
    } else {
        ++_muteCount;
        if (!_startVoiceTime && HasPassed(RemoteConstants::muteOuttime, *_startRecordTime))
            return EndByItself("【录音】--一直检测不到语音。停止录音");
        if (_startVoiceTime && _muteCount >= _muteCheckNum)
            return EndByItself("【录音】--有声音之后，又检测不到语音。停止录音");
        QuillDebug::Log("【录音】--没有声音，继续检测");
    }
    _kiteMuteCheck = KiteTimer::RegisterOnceTime(_muteCheckInterval, Bind(this, &ReadFollowLogic::MuteDetection));
}

void ReadFollowLogic::EndByItself(const char* why)
{
    QuillDebug::Log(why);
    CancelTimer();
    ResetData();
    RecordStopItAndSave();
    overAction();
}

void ReadFollowLogic::CancelTimer()
{
    for (const KiteTimer::Timer& timer : { _delayTimer, _kiteMuteCheck }) {
        if (timer)
            timer->Cancel();
    }
}

void ReadFollowLogic::ResetData()
{
    QuillDebug::Log(Format("use time == {0}", Clock::Time() - _startRecordTime.value_or(0)));
    _startRecordTime.reset();
    _startVoiceTime.reset();
    _muteCount = 0;
}

// ---- Results

// The entry of a reading. What is missing stands for those before it of which nothing came.
template<class T>
static void Put(
    List<T>& list, size_t reading, const std::type_identity_t<T>& entry, const std::type_identity_t<T>& missing)
{
    if (reading >= list.size())
        list.resize(reading + 1, missing);
    list[reading] = entry;
}

static Shared<VoiceResultData> ResultIn(const EventParams& told)
{
    const auto event = told.As<XFVoiceResult>();
    return event ? event->VoiceResultData : nullptr;
}

// Every logic hears of every result: those of other texts are none of its own. Services fold white space.
static bool CheckCharacterSame(const std::string& testStr, const std::string& character)
{
    const auto folded = [](const std::string& text) { return Join(SplitAtSpaces(text), " "); };
    const std::string whole = folded(character);
    return whole.find(folded(BizLangConfig::Instance().GetLangCharacter(testStr))) != whole.npos;
}

ReadFollowLogic::Result ReadFollowLogic::NoResult()
{
    const bool isRecorded = XVoice::Instance().AudioErrorMessage().empty();
    return std::make_shared<QuillbayTemplate::VoiceResultData>(isRecorded ? -1.f : -2.f);
}

void ReadFollowLogic::XfDefaultVoiceResult(EventParams told)
{
    const auto first = told.As<XFDefaultVoiceResult>();
    if (first && reader == this)
        Put(_defaultData, size_t(_readNum - 1), VoiceData(first->DefaultStr), {});
}

void ReadFollowLogic::XfVoiceResult(EventParams told)
{
    const Result result = ResultIn(told);
    const std::string sid = result && result->VoiceData ? result->VoiceData->Sid : "";
    if (sid.empty() || !_curReadFollowTimes || !CheckCharacterSame(result->OriginalStr, Character.XfReadCharacter))
        return;
    for (size_t reading = 0; reading < _defaultData.size(); ++reading) {
        if (_defaultData[reading].Sid != sid)
            continue;
        Put(_voiceResultDataList, reading, result, NoResult());
        _isXfResultBack |= int(reading) + 1 == _curReadFollowTimes;
        return;
    }
}

void ReadFollowLogic::XsVoiceResult(EventParams told)
{
    const Result result = ResultIn(told);
    if (!result || !_curReadFollowTimes || !CheckCharacterSame(result->OriginalStr, Character.XsReadCharacter))
        return;
    Put(_voiceXsResultDataList, size_t(_curReadFollowTimes - 1), result,
        std::make_shared<QuillbayTemplate::VoiceResultData>());
    _isXsResultBack = true;
}

void ReadFollowLogic::AzureVoiceResult(EventParams told)
{
    const Result result = ResultIn(told);
    if (!result || Character.XfReadCharacter.empty())
        return;
    const std::string* const forms[] = { &result->OriginalStr, &result->Lexical, &result->ITN, &result->Display };
    const auto IsOurs
        = [this](const std::string* text) { return CheckCharacterSame(*text, Character.XfReadCharacter); };
    if (result->OriginalStr != "****" && std::none_of(std::begin(forms), std::end(forms), IsOurs))
        return;
    Put(_voiceResultDataList, std::max(_voiceResultDataList.size(), size_t(std::max(_curReadFollowTimes - 1, 0))),
        result, NoResult());
    _isXfResultBack = true;
}

void ReadFollowLogic::BackVoiceDataResult(EventParams told)
{
    const auto recording = told.As<RecordVoiceResult>();
    if (recording && _curReadFollowTimes && reader == this)
        Put(_voiceBytes, size_t(_curReadFollowTimes - 1), recording->Data, Bytes(1));
}

bool ReadFollowLogic::IsResultOwed() const
{
    const auto fronts = FrontEnds();
    return std::any_of(fronts.begin(), fronts.end(), [](const XVoice* front) { return front->IsAnswerOwed(); });
}

ReadFollowLogic::Result ReadFollowLogic::VoiceXfResultData() const
{
    return _voiceResultDataList.empty() ? nullptr : _voiceResultDataList.back();
}

ReadFollowLogic::Result ReadFollowLogic::VoiceXsResultData() const
{
    return _voiceXsResultDataList.empty() ? nullptr : _voiceXsResultDataList.back();
}

ReadFollowLogic::Result ReadFollowLogic::VoiceResultData()
{
    if (_curReadFollowTimes)
        QuillDebug::Log(Format("Azure 结果数据：{0} {1} {2}", _voiceResultDataList.size(),
            _voiceXsResultDataList.size(), _curReadFollowTimes));
    const auto IsThere
        = [this](const Results& results) { return _curReadFollowTimes && int(results.size()) >= _curReadFollowTimes; };
    const Result online = IsThere(_voiceResultDataList) ? VoiceXfResultData() : nullptr;
    const Result offline = IsThere(_voiceXsResultDataList) ? VoiceXsResultData() : nullptr;
    const bool isOfflineBetter = offline && (!online || offline->TotalScore > online->TotalScore);
    _useLineType = isOfflineBetter ? UseLineType::UseOffLine : online ? UseLineType::UseOnLine : UseLineType::UseNo;
    return isOfflineBetter ? offline : online;
}

// ---- Stars

int ReadFollowLogic::CalculateStarNum()
{
    const Result result = VoiceResultData();
    if (result && IsResultBack())
        return result->TotalScore >= float(RemoteConstants::TwoStarScore) ? 3
            : result->TotalScore >= float(RemoteConstants::OneStarScore)  ? 2
                                                                          : 1;
    // Nobody has judged: who has read twice is rewarded.
    const bool hasRead = _curReadFollowTimes >= MaxReadFollowTimes && XVoice::Instance().XRecordDuration() >= 0.5f;
    return hasRead ? std::max(RemoteConstants::failedStarNum, 1) : 1;
}

bool ReadFollowLogic::IsReadAgain() { return CalculateStarNum() <= 1 && GetReadFollowTimes() < MaxReadFollowTimes; }

int HelloReadFollowLogic::CalculateStarNum()
{
    const int stars = ReadFollowLogic::CalculateStarNum();
    return stars == 1 && MuteType ? 2 : stars;
}

}

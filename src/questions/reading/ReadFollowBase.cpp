#include "questions/reading/ReadFollowBase.h"

#include "app/NativeBridge.h"
#include "engine/core/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"
#include "launch/RemoteConstants.h"
#include "questions/reading/ReadFollowLogic.h"
#include "resources/KiteResManager.h"
#include "resources/LangManager.h"
#include "screens/SoundManager.h"
#include "screens/dialogs/LoadingMaskMgr.h"
#include "screens/dialogs/Toasts.h"
#include "speech/AudioMixerMsg.h"
#include "speech/XVoice.h"

namespace QuillbayTemplate {

FIELDS(ReadFollowBase, QSimpleBaseUI, isSimpleType, isOpenMuteVoice, customRecordTime, again, SoundNormal, SoundPlay,
    MicroIphoneNormal, MicroIphonePlay, RecordPlayNormal, RecordPlayPlay, RePlaySoundBtn, MicroIphoneBtn)

static void ActiveLoadingMask(bool active)
{
    if (const Ptr<LoadingMaskMgr> mask = LoadingMaskMgr::Instance())
        mask->ActiveLoadingMask(active);
}

void ReadFollowBase::RegisterEventMessage()
{
    QSimpleBaseUI::RegisterEventMessage();
    Listen(this, KiteEventName::RecordStopItAndSave, &ReadFollowBase::PlayRecord);
    Listen(this, KiteEventName::EventInBack, &ReadFollowBase::AppCallBack);
    Listen(this, KiteEventName::EventInMain, &ReadFollowBase::AppCallIn);
}

// Whoever leaves in the middle is no longer heard.
void ReadFollowBase::WhenDisabled()
{
    CancelAutoNext();
    if (ReadFollowLogic && ReadFollowLogic->IsRecording) {
        StopCheckMuilt();
        ReadFollowLogic->StopRecord(false);
    }
    ActiveLoadingMask(false);
    QSimpleBaseUI::WhenDisabled();
}

void ReadFollowBase::Build()
{
    SimpleLogic = ReadFollowLogic = FindLogic();
    if (!ReadFollowLogic)
        throw std::runtime_error("its logic is not for reading aloud");
    IsCanTouchAudioOrMic = isTryOver = false;
    if (RePlaySoundBtn)
        RePlaySoundBtn->click.Set(Bind(this, &ReadFollowBase::OnReplay));
    if (MicroIphoneBtn)
        MicroIphoneBtn->click.Set(Bind(this, &ReadFollowBase::OnMicrophone));
}

Ptr<ReadFollowLogic> ReadFollowBase::FindLogic() { return SimpleLogic.As<QuillbayTemplate::ReadFollowLogic>(); }

// ---- The looks

static void ShowEither(const Ptr<Image>& normal, const Ptr<Image>& active, bool isActive)
{
    if (normal)
        normal->GetNode().SetShown(!isActive);
    if (active)
        active->GetNode().SetShown(isActive);
}

void ReadFollowBase::OpenSound(bool isOpen) { ShowEither(SoundNormal, SoundPlay, isOpen); }
void ReadFollowBase::OpenMicroIphone(bool isOpen) { ShowEither(MicroIphoneNormal, MicroIphonePlay, isOpen); }
void ReadFollowBase::OpenRecordPlay(bool isOpen) { ShowEither(RecordPlayNormal, RecordPlayPlay, isOpen); }

void ReadFollowBase::EnableSoundUi(bool isEnable)
{
    using namespace ResourcesConstants;
    if (!SoundNormal)
        return;
    SoundNormal->catchesTaps = isEnable;
    SoundNormal->SetSprite(KiteResManager::Instance()->LoadCommonSprite(
        this, isEnable ? SoundEnableSprite : SoundDisableSprite, SoundNormal));
}

void ReadFollowBase::EnableMicroIphone(bool isEnable)
{
    using namespace ResourcesConstants;
    if (!MicroIphoneNormal)
        return;
    const char* const plain = isEnable ? MicroIphoneEnableSprite : MicroIphoneDisableSprite;
    const char* const fun = isEnable ? FunMicroIphoneEnableSprite : FunMicroIphoneDisableSprite;
    MicroIphoneNormal->SetSprite(
        KiteResManager::Instance()->LoadCommonSprite(this, isSimpleType ? plain : fun, MicroIphoneNormal));
}

void ReadFollowBase::SetNormal()
{
    OpenSound(true);
    OpenRecordPlay(false);
    OpenMicroIphone(false);
    EnableSoundUi(true);
    EnableMicroIphone(true);
}

void ReadFollowBase::PlayRecordInit()
{
    OpenSound(false);
    OpenMicroIphone(false);
    EnableSoundUi(false);
    EnableMicroIphone(false);
}

// ---- Hearing and reading

Task<> ReadFollowBase::PlayStemAudio()
{
    StartPlaySound(Sound(stem));
    co_return;
}

void ReadFollowBase::PlaySound() { StartPlaySound(Sound(again)); }

Task<> ReadFollowBase::StartPlaySound(std::string audioName)
{
    co_await PlayStartFunc(audioName);
    if (ReadFollowLogic->IsPlayingGuide)
        QuillDebug::Log("-=-=-= 重新引导了，不自动开始录音了");
    else
        co_await StartRecord();
}

Task<> ReadFollowBase::PlayStartFunc(std::string audioName)
{
    QuillDebug::Log("开始跟读题[PlayStartFunc]");
    QuillDebug::Log(
        Format(" PlayStartFunc... ThisQIsOver:{0} , ThisHasCheckNoRecord:{1}", ThisQIsOver, ThisHasCheckNoRecord));
    isTryOver = false;
    const int number = ++soundsStarted;
    if (ThisHasCheckNoRecord && !CheckRecordPermisson()) {
        QuillDebug::Log("本地检测到没有麦克权限！");
        co_return;
    }
    QuillDebug::Log("清理数据，初始化界面显示[PlayStartFunc]");
    IsCanTouchAudioOrMic = true;
    StopCheckMuilt();
    StopSoundPlay();
    SetNormal();
    QuillDebug::Log("播放音频[PlayStartFunc]");
    co_await PlayAudio(audioName);
    if (number != soundsStarted)
        throw Cancelled();
    OpenSound(false);
}

Task<> ReadFollowBase::StartRecord()
{
    TiSoundHadPlayOver = true;
    PlayRecordTipSound();
    QuillDebug::Log("录音准备开始[PlayStartFunc]");
    QuillDebug::Log(" 提示音播放完成 ");
    QuillDebug::Log("开始录音");
    ReadFollowLogic->StartRecord();
    QuillDebug::Log("开始录音逻辑[PlayStartFunc]");
    if (NativeLinker::OpenMicPermission()) {
        QuillDebug::Log("开始静音检测[PlayStartFunc]");
        ReadFollowLogic->IsMuteVoice({}, customRecordTime, isOpenMuteVoice);
        OpenMicroIphone(true);
    } else {
        QuillDebug::Log("没有权限，停止录音");
        ReadFollowLogic->StopRecord(false);
        CheckRecordPermisson();
    }
    co_return;
}

void ReadFollowBase::StopCheckMuilt()
{
    ReadFollowLogic->CancelTimer();
    ReadFollowLogic->ResetData();
}

void ReadFollowBase::OnReplay()
{
    if (IsCanTouchAudioOrMic)
        StartAnew(Sound(repeated));
}

void ReadFollowBase::OnMicrophone()
{
    if (IsCanTouchAudioOrMic)
        StopReading();
}

void ReadFollowBase::StopReading()
{
    if (!ReadFollowLogic->CanBeHandedIn())
        return;
    PlayRecordInit();
    StopCheckMuilt();
    ReadFollowLogic->RecordStopItAndSave();
}

void ReadFollowBase::StartAnew(const std::string& audioName)
{
    ReadFollowLogic->StopRecord(false);
    StartPlaySound(audioName);
}

// ---- After a reading

Task<> ReadFollowBase::PlayRecord() { return NewPlayRecord(false); }

Task<> ReadFollowBase::NewPlayRecord(bool isNew)
{
    QuillDebug::Log("开始准备播放录音[PlayRecord]");
    IsCanTouchAudioOrMic = false;
    isTryOver = true;
    QuillDebug::Log(Format("录音完毕{0}", Clock::Time()));
    if (!isNew)
        PlayRecordInit();
    const Ptr<AudioClip> recording = ReadFollowLogic->ResultVoiceClip();
    ReadFollowLogic->IsPlayingRecord = true;
    Send(KiteEventName::IsPlayRecord, std::make_shared<StrEventParams>("StartPlayRecord"));
    OpenRecordPlay(bool(recording));
    StopSoundPlay();
    co_await Delay(500ms);

    if (recording) {
        QuillDebug::Log("播放录音[PlayRecord]");
        const auto isOver = std::make_shared<bool>(false);
        ReadFollowLogic->PlayRecordAudio(On(this, [isOver] { *isOver = true; }));
        QuillDebug::Log("增强录音回放");
        const Ptr<AudioSource> source = SoundManager::Instance().GetAudioSourceByClip(recording);
        const Ptr<AudioMixerMsg> mixer = AudioMixerMsg::instance;
        if (mixer)
            mixer->StrongeAudioVoice(source, 20);
        co_await Until([isOver] { return *isOver; });
        if (mixer)
            mixer->ResumeAudioVoice(source);
    } else {
        QuillDebug::Log("没有找到录音音频[PlayRecord]");
        co_await Delay(500ms);
    }

    XVoice::Instance().ResetAudioConfig();
    OpenRecordPlay(false);
    Send(KiteEventName::OnVoiceResponseGet, std::make_shared<BaseEventParams>());
    ReadFollowLogic->IsPlayingRecord = false;
    Send(KiteEventName::IsPlayRecord, std::make_shared<StrEventParams>("StopPlayRecord"));
    TryReadOver();
}

Task<> ReadFollowBase::WaitForData(int waitTimes, int maxTime)
{
    QuillDebug::Log("等待语音识别数据返回[WaitForData]");
    const Ptr<QuillbayTemplate::ReadFollowLogic> logic = ReadFollowLogic;
    const auto IsOver = [logic] { return logic->IsResultBack() || !logic->IsResultOwed(); };
    for (; waitTimes < maxTime && !IsOver(); ++waitTimes) {
        if (waitTimes > 0)
            ActiveLoadingMask(true);
        const double end = Clock::Time() + (waitTimes > 0 ? RemoteConstants::ReadFollowWaitForXfResult : 2);
        co_await Until([IsOver, end] { return IsOver() || Clock::Time() >= end; });
        QuillDebug::Log(Format("是否收到数据111    {0}", logic->IsResultBack()));
    }
}

Task<> ReadFollowBase::TryReadOver()
{
    ReadFollowLogic->SendXfReportData();
    ActiveLoadingMask(false);
    isAgain = ReadFollowLogic->IsReadAgain();
    if (isAgain)
        co_return co_await ReadAgain();
    QuillDebug::Log("停止跟读，准备切下一题[TryReadOver]");
    co_await ShowStars();
    co_await PlayEndAudio();
    co_await PlayOverAni();
    ReadOver();
}

Task<> ReadFollowBase::TryNewReadOver()
{
    ActiveLoadingMask(false);
    isAgain = ReadFollowLogic->IsReadAgain();
    co_await ShowStars();
    if (isAgain)
        SetIntroduceText(*SimpleData); // it was gone for the stars
    else
        co_await PlayOverAni();
}

Task<> ReadFollowBase::ShowStars()
{
    if (!isAgain) {
        ReadFollowLogic->SendReportData();
        IsCanCtrl = false;
    }
    QuillDebug::Log(Format("starNum: {0}", ReadFollowLogic->CalculateStarNum()));
    co_await OpenStarUi();
}

Task<> ReadFollowBase::ReadAgain()
{
    QuillDebug::LogNet("再读一遍[TryReadOver]");
    ReadFollowLogic->GameAgainData();
    co_await PlayReplaySound();
    PlaySound();
}

void ReadFollowBase::ReadOver()
{
    QuillDebug::Log("本题结束[ReadOver]");
    if (!std::exchange(ThisQIsOver, true) && isSimpleType)
        QuestionSuccess();
}

// ---- Leaving the app, and what it may not do

void ReadFollowBase::AppCallBack()
{
    QuillDebug::Log("【********】KiteEventName.EventInBack");
    CancelAutoNext();
}

bool ReadFollowBase::IsSomethingHeard() const { return SoundManager::Instance().HasUseAudio(); }

void ReadFollowBase::AppCallIn()
{
    QuillDebug::Log("【---------】KiteEventName.EventInMain");
    if (ThisQIsOver)
        return QuillDebug::Log("录音log-------当前题已经结束");
    if (!TiSoundHadPlayOver)
        return QuillDebug::Log("录音log-------当前题提示音还未播放完！");
    if (isTryOver)
        return QuillDebug::Log("录音log-------结算状态不进行从新开始！");
    const bool mayRecord = CheckRecordPermisson(), isHeard = IsSomethingHeard();
    QuillDebug::Log(Format("这是安卓..是否有录音权限{0}.....{1}", mayRecord, isHeard));
    if (!mayRecord || isHeard)
        return;
    StartAnew(Sound(again));
    QuillDebug::Log("【重新播放】");
}

bool ReadFollowBase::CheckRecordPermisson()
{
    QuillDebug::Log("检查权限[CheckRecordPermisson]");
    CancelAutoNext();
    const bool mayRecord = NativeLinker::OpenMicPermission();
    QuillDebug::Log(Format("是否获取到麦克风权限:{0}", mayRecord));
    if (mayRecord) {
        closeToast({});
        return true;
    }
    ThisHasCheckNoRecord = true;
    showToast(label(LMap::ERR_TIP_NO_RECORD));
    autoNext = KiteTimer::RegisterOnceTime(
        float(RemoteConstants::noMicphoneJumpQuesTime), Bind(this, &ReadFollowBase::AutoNext), true);
    return false;
}

// The notice about the microphone goes, too: nobody else would take it away.
void ReadFollowBase::CancelAutoNext()
{
    if (!autoNext || autoNext->IsDone())
        return;
    autoNext->Cancel();
    closeToast({});
}

void ReadFollowBase::AutoNext()
{
    QuillDebug::Log("自动切下一题[AutoNext]");
    QuillDebug::Log("语音识别自动切下一题！");
    closeToast({});
    ReadFollowLogic->SDKNoMicReprotData();
    ReadOver();
}

}

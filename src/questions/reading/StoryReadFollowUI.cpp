#include "questions/reading/StoryReadFollowUI.h"

#include "engine/core/Clock.h"
#include "engine/core/Pattern.h"
#include "engine/ui/Image.h"
#include "foundation/DateTimeUtil.h"
#include "foundation/events/KiteEventName.h"
#include "launch/QuillDebug.h"
#include "lesson/QuestionSimpleMgr.h"
#include "questions/reading/ReadFollowCtrlPanel.h"
#include "questions/reading/ReadFollowLogic.h"
#include "resources/KiteResManager.h"
#include "screens/dialogs/LoadingMaskMgr.h"
#include "speech/BizLangConfig.h"

namespace QuillbayTemplate {

FIELDS(
    StoryReadFollowUI, ReadFollowBase, Icon, iconHeight, ShowText, readsQuestion, picturesForWords, Bg, showsProgress)
FIELDS(NewStoryReadFollowUI, StoryReadFollowUI, ReadFollowCtrlPanel)

// Fixed names of screens whose templates say all that differs.
ALSO_NAMED(StoryReadFollowUI, BigPicReadFollowUI, HelloReadFollowUI, CardReadFollowUI, PicCardReadFollowUI,
    PinYinReadFollowUI, EnStoryReadFollowUI)
ALSO_NAMED(NewStoryReadFollowUI, NewBigPicReadFollowUI, NewHelloReadFollowUI, NewCardReadFollowUI,
    NewPicCardReadFollowUI, NewPinYinReadFollowUI, NewEnStoryReadFollowUI, EvaEnStoryReadFollowUI)
ALSO_NAMED(QuestionSimpleMgr, ReadFollowUI)

void StoryReadFollowUI::InitUI(Shared<QuillbayTemplate::DataBase> data)
{
    SetUseProgress(showsProgress);
    ReadFollowBase::InitUI(data);
}

void StoryReadFollowUI::RegisterEventMessage()
{
    ReadFollowBase::RegisterEventMessage();
    Listen(this, KiteEventName::OnVoiceResponseGet, &StoryReadFollowUI::ShowResultData);
}

// Of a text's own colours.
static const Pattern& Tags()
{
    static const Pattern tags("</?[a-z]+(=[^<>]*)?>");
    return tags;
}

void StoryReadFollowUI::Build()
{
    ReadFollowBase::Build();
    isSimpleType = true;
    QuestionCharacter = readsQuestion
        ? BizLangConfig::Instance().ParseReadCharacter(*SimpleData, Tags().Replace(SimpleData->Question, ""),
              QuillbayConstant::ContentType(SimpleData->ContentType))
        : ReadFollowLogic->Character;
    if (QuestionCharacter.LangCharacter.empty())
        QuestionCharacter = ReadFollowLogic->Character;
    ShowPicture();
    ShowWords();
    SetNormal();
}

void StoryReadFollowUI::ShowPicture()
{
    if (!Icon)
        return;
    if (!ShowCoursePicture(Icon, SimpleData->OfAnswer(&OptionData::PicName)) || iconHeight <= 0)
        return;
    const Vec2 size = Icon->GetSprite()->Size();
    Icon->GetNode().SetSize({ size.x / size.y * iconHeight, iconHeight });
}

// Some languages have no notation for the speech services; what is read there is the text as it stands.
std::string StoryReadFollowUI::TextToRead() const
{
    if (readsQuestion && Tags().IsIn(SimpleData->Question)) // they go when those of the reading come
        return SimpleData->Question;
    if (!QuestionCharacter.LangCharacter.empty())
        return QuestionCharacter.LangCharacter;
    const Shared<OptionData> answer = SimpleData->GetAnswer();
    return (readsQuestion && !SimpleData->Question.empty()) || !answer ? SimpleData->Question : answer->Option;
}

void StoryReadFollowUI::ShowWords()
{
    if (!ShowText)
        return;
    const std::string text = TextToRead();
    ShowText->SetText(text);
    ShowText->GetNode().SetShown(!picturesForWords || !Icon || !Icon->GetSprite());
    if (!Bg)
        return;
    const int size = ToUnits(text).size() > 1 ? 160 : 300;
    ShowText->SetFontSize(size);
    ShowText->SetMaxSize(size);
    Bg->SetSprite(KiteResManager::Instance()->LoadTextBgSprite(this, text, Bg));
}

void StoryReadFollowUI::ShowResultData()
{
    if (!readsQuestion || !ShowText)
        return;
    QuillDebug::Log(Format("开始展示句子  是否已经返回----  {0}   时间   {1}", ReadFollowLogic->IsXfResultBack(),
        Utils::ToIsoString(Clock::Now())));
    const auto result = ReadFollowLogic->VoiceResultData();
    if (result && ReadFollowLogic->IsResultBack())
        ShowText->SetText(BizLangConfig::Instance().GetMatchWord(result->ResultMatchWords, QuestionCharacter));
}

// ---- The current layout

void NewStoryReadFollowUI::Build()
{
    StoryReadFollowUI::Build();
    ReadFollowCtrlPanel->Init(
        Bind(this, &NewStoryReadFollowUI::OnSound), Bind(this, &NewStoryReadFollowUI::OnMicrophone));
}

void NewStoryReadFollowUI::OpenSound(bool isOpen)
{
    QuillDebug::Log("播放题干音 -- " + ToText(isOpen));
    isOpen ? ReadFollowCtrlPanel->PlayQuestionSound() : ReadFollowCtrlPanel->PlayQuestionSoundOver();
}

void NewStoryReadFollowUI::OpenMicroIphone(bool isOpen)
{
    QuillDebug::Log("麦克风开启关闭---" + ToText(isOpen));
    isOpen ? ReadFollowCtrlPanel->PlayRecordAni(ReadFollowLogic->TempMaxTime) : ReadFollowCtrlPanel->StopRecordAni();
}

void NewStoryReadFollowUI::OpenRecordPlay(bool isOpen)
{
    isOpen ? ReadFollowCtrlPanel->PlayRecordSoundAni() : ReadFollowCtrlPanel->StopRecordSoundAni();
}

void NewStoryReadFollowUI::OnSound(bool canClick)
{
    if (IsCanTouchAudioOrMic && canClick)
        StartAnew(Sound(repeated));
}

void NewStoryReadFollowUI::OnMicrophone(RecordType type)
{
    if (!IsCanTouchAudioOrMic)
        return;
    if (type == RecordType::Start)
        StartRecord();
    else if (type == RecordType::Stop)
        StopReading();
}

Task<> NewStoryReadFollowUI::PlayStartFunc(std::string audioName)
{
    co_await StoryReadFollowUI::PlayStartFunc(audioName);
    co_await ReadFollowCtrlPanel->PlayCanRecordAni();
}

Task<> NewStoryReadFollowUI::PlayRecord()
{
    PlayRecordInit();
    IsCanTouchAudioOrMic = false; // a reading that is handed in is neither stopped nor begun anew
    isTryOver = true;
    co_await WaitForData(0, 2);
    Send(KiteEventName::OnVoiceResponseGet, std::make_shared<BaseEventParams>());
    co_await TryNewReadOver();
    co_await NewPlayRecord(true);
}

Task<> NewStoryReadFollowUI::TryReadOver()
{
    ReadFollowLogic->SendXfReportData();
    if (isAgain)
        co_await ReadAgain();
    else
        ReadOver();
}

}

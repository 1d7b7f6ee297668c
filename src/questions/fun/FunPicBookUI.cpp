#include "questions/fun/FunPicBookUI.h"

#include "engine/core/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "launch/QuillDebug.h"
#include "lesson/CountingLogic.h"
#include "lesson/LogicMng.h"
#include "questions/fun/FunSpineItem.h"
#include "screens/SoundManager.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(FunPicBookContainerLogic, FunLogicBase)
FIELDS(FunPicBookContainer, QFunBaseUI)
FIELDS(FunPicBookUI, QFunSecondBaseUI, MainItem, GuideItem, sentence, Content, Paper, least, most, PlayBtn, PuaseBtn,
    Corner, DurPixel, guideTime, endTime)
ALSO_NAMED(CountingLogic, PicBookUILogic)

// ---- The book

void FunPicBookContainerLogic::QuestionSuccess()
{
    _isJumpNextQuestion = true;
    FunLogicBase::QuestionSuccess();
}

void FunPicBookContainerLogic::JumpBeforeQuestion()
{
    if (!CanJumpBeforePage() || LogicMng::Instance()->GetNowUseDataBase() != CurrentData) // the lesson has gone on
        return;
    _isJumpNextQuestion = false;
    --series->NowIndex;
    StartNextQuestion();
}

std::string FunPicBookContainer::GetBgName()
{
    const Shared<FunDataContainer> book = FunConstant();
    for (const Shared<TemplateResourcesData>& one :
        book ? book->FunData->GetResourcesDataList() : List<Shared<TemplateResourcesData>>()) {
        if (one->ResourcesType == QuillbayConstant::TemplateResType::Bg && one->GroupID == book->NowIndex)
            return one->ResourcePath;
    }
    return QFunBaseUI::GetBgName();
}

// ---- The page

// The figures of a kind that belong to this page.
template<class T>
static List<Ptr<T>> Deal(Ptr<T> first, List<FunLogicBase::Resource> resources, int page, Ptr<BaseUI> screen)
{
    for (const FunLogicBase::Resource& one : resources) { // or the next page would stop for them
        if (one->GroupID == page + 1 && one->SourceType == QuillbayConstant::SourceType::Spine)
            KiteResManager::Instance()->LoadSpine(screen, one->ResourcePath);
    }
    std::erase_if(resources, [page](const FunLogicBase::Resource& one) { return one->GroupID != page; });
    const List<Ptr<T>> items
        = Utils::AddChildrenInLayoutGroup<T>(first->GetNode().Parent(), &first->GetNode(), int(resources.size()));
    for (size_t i = 0; i < items.size(); ++i)
        items[i]->Init(resources[i], screen);
    return items;
}

void FunPicBookUI::Build()
{
    GameEndClear(); // it may be begun again
    isPause = false;
    ResetBtnState(false);
    PlayBtn->click.Set(Bind(this, &FunPicBookUI::PlayBtnCall));
    PuaseBtn->click.Set(Bind(this, &FunPicBookUI::PuaseBtnCall));
    Corner->click.Set(On(this, [this] {
        if (!Pointer::IsSecondTap())
            JumpNextQuestion();
    }));
    Corner->GetNode().SetShown(Book()->CanJumpNextPage());

    const int page = Book()->Series()->NowIndex;
    mainBodyList = Deal(MainItem, Book()->GetMainBodyListData(), page, this);
    for (const Ptr<FunSpineItem>& one : mainBodyList) {
        one->tapped.Add(Bind(this, &FunPicBookUI::HitSpineItem));
        one->played.Add(Bind(this, &FunPicBookUI::HitSpineRightAniAfter));
    }
    guideList = Deal(GuideItem, Book()->GetCarrierDataList(), page, this);
    for (const Ptr<FunGuideBase>& guide : guideList) {
        guide->SetPlayStartAniCall(Bind(this, &FunPicBookUI::GuideStartAniEnd));
        guide->GetNode().SetShown(false);
    }
    WordDataSet();
}

Task<> FunPicBookUI::PlayStartAudio()
{
    co_await QFunSecondBaseUI::PlayStartAudio();
    PlayMusic();
    isGameOver = false;
    PlaySound();
}

// ---- The words

void FunPicBookUI::WordDataSet()
{
    textStr = Replace(SimpleData->OfAnswer(&OptionData::Option), "\\n", "\n");
    const char separator = textStr.find('|') == std::string::npos ? ' ' : '|';
    strList.clear();
    for (size_t start = 0; start <= textStr.size();) {
        const size_t end = std::min(textStr.find_first_of(std::string { separator, '\n' }, start), textStr.size());
        strList.push_back({ start, end - start });
        start = end + 1;
    }
    timeList.clear();
    for (const std::string& time : Split(SimpleData->Remarks, "|")) {
        timeList.push_back(never);
        ParseNumber(time, timeList.back());
    }

    ShowWord(-1);
    Utils::ResizeContent(&sentence->GetNode());
    const float frame = Paper->Height() - Content->GetNode().Height();
    float seen = least;
    for (const TextLayout::Line& line : sentence->Lines()) {
        if (line.top + line.height <= most)
            seen = std::max(seen, line.top + line.height);
    }
    Paper->SetHeight(frame + seen);
    Content->ScrollTo({});
}

int FunPicBookUI::WordAt(double time) const
{
    int word = -1;
    for (size_t i = 0; i < timeList.size() && timeList.size() > 1; ++i) {
        if (timeList[i] <= time)
            word = int(i);
    }
    return word;
}

static std::string Plain(const std::string& text) { return Replace(text, "|", ""); }

void FunPicBookUI::ShowWord(int word)
{
    index = word;
    if (word < 0 || size_t(word) >= strList.size())
        return sentence->SetText(Plain(textStr));
    const auto [start, length] = strList[word];
    const std::string before = Plain(textStr.substr(0, start)) + "<color=red>";
    sentence->SetText(before + textStr.substr(start, length) + "</color>" + Plain(textStr.substr(start + length)));
    if (!Content->IsDragged()) // else the child moves it
        ShowLine(Length(before));
}

// The one with this character becomes the first that is seen, as far as the text goes.
void FunPicBookUI::ShowLine(size_t place)
{
    const List<Text::Character> characters = sentence->Characters();
    const float hidden = sentence->GetNode().Height() - Content->GetNode().Height();
    if (hidden <= 0 || place >= characters.size())
        return;
    const float above = sentence->GetNode().LocalRect().Top() - characters[place].caret.y;
    Content->ScrollTo({ 0, std::clamp(above / hidden, 0.f, 1.f) });
}

void FunPicBookUI::AfterFrame()
{
    if (isPlayOver || isPause)
        return;
    const Ptr<AudioSource> sound = SoundManager::Instance().GetQuestionSoundAudioResource(_audioSourceCode);
    const int word = sound && sound->IsPlaying() ? WordAt(sound->Position()) : index;
    if (word != index)
        ShowWord(word);
}

// ---- The narration

void FunPicBookUI::PlaySound()
{
    isPlayOver = false;
    SoundManager::Instance().PlayQuestionSound(Sound(Heard::Answer), false, Bind(this, &FunPicBookUI::OnSoundOver));
    _audioSourceCode = KeepSoundCode();
}

void FunPicBookUI::OnSoundOver()
{
    isPlayOver = true;
    ShowWord(-1);
    Content->ScrollTo({});
    if (isGameOver)
        return;
    isFristOver = true;
    ResetBtnState(true);
    StartEndTimer();
    PlayGuideAni();
    StartGuiderTimer();
}

void FunPicBookUI::PlayBtnCall()
{
    if (Pointer::IsSecondTap())
        return;
    if (isPlayOver) {
        endTimer = never;
        PlaySound();
    } else {
        SoundManager::Instance().UnPauseQuestionSound(_audioSourceCode);
    }
    isPause = false;
    ResetBtnState(false);
}

void FunPicBookUI::PuaseBtnCall()
{
    if (Pointer::IsSecondTap())
        return;
    isPause = true;
    ResetBtnState(true);
    SoundManager::Instance().PauseQuestionSound(_audioSourceCode);
}

void FunPicBookUI::ResetBtnState(bool showPlay)
{
    PlayBtn->GetNode().SetShown(showPlay);
    PuaseBtn->GetNode().SetShown(!showPlay);
}

// ---- The characters

bool FunPicBookUI::IsHitedAll() const
{
    return std::ranges::all_of(mainBodyList, [](const auto& one) { return one->Clicked; });
}
bool FunPicBookUI::IsPlayOverAll() const
{
    return std::ranges::all_of(mainBodyList, [](const auto& one) { return one->IsPlayOver; });
}

void FunPicBookUI::HitSpineItem()
{
    if (!isFristOver)
        return;
    guideTimer = endTimer = never;
    for (const Ptr<FunGuideBase>& guide : guideList)
        guide->GetNode().SetShown(false);
}

void FunPicBookUI::HitSpineRightAniAfter()
{
    if (!isFristOver)
        return;
    PlayGuideAni();
    StartGuiderTimer();
    StartEndTimer();
}

void FunPicBookUI::PlayGuideAni()
{
    guideTimer = never;
    for (size_t i = 0; i < std::min(mainBodyList.size(), guideList.size()); ++i) {
        if (mainBodyList[i]->Clicked)
            continue;
        guideList[i]->GetNode().SetShown(true);
        guideList[i]->PlayStartAni();
    }
}

void FunPicBookUI::GuideStartAniEnd(Ptr<FunGuideBase> guide)
{
    guide->GetNode().SetShown(false);
    StartGuiderTimer();
}

void FunPicBookUI::StartGuiderTimer() { guideTimer = IsHitedAll() ? never : Clock::Time() + guideTime; }

void FunPicBookUI::StartEndTimer()
{
    if (isFristOver && isPlayOver && IsHitedAll() && IsPlayOverAll())
        endTimer = Clock::Time() + endTime;
}

// ---- Turning the page

void FunPicBookUI::EveryFrame()
{
    if (isGameOver)
        return;
    for (const PointerEvent& step : Pointer::Steps()) {
        if (step.wentDown)
            fingers.insert(step.finger);
        if (step.wentUp && fingers.erase(step.finger))
            Swipe(step.pressed - step.position);
    }
    if (Clock::Time() >= guideTimer)
        PlayGuideAni();
    if (Clock::Time() >= endTimer) {
        QuillDebug::Log("【绘本】 自动切下一页");
        NextQuestion();
    }
}

void FunPicBookUI::Swipe(Vec2 way)
{
    if (std::abs(way.x) <= DurPixel || std::abs(way.x) <= std::abs(way.y))
        return;
    if (way.x > 30)
        JumpNextQuestion();
    else if (way.x < -30)
        JumpBeforeQuestion();
    else
        QuillDebug::Log("误触");
}

void FunPicBookUI::JumpNextQuestion()
{
    if (isGameOver)
        return;
    if (!Book()->CanJumpNextPage())
        return QuillDebug::Log("【绘本】 没有下一页了");
    NextQuestion();
}

void FunPicBookUI::JumpBeforeQuestion()
{
    if (isGameOver)
        return;
    if (!Book()->CanJumpBeforePage())
        return QuillDebug::Log("【绘本】 没有上一页了");
    GameEndClear();
    Book()->JumpBeforeQuestion();
}

void FunPicBookUI::NextQuestion()
{
    GameEndClear();
    ThisQIsOver = true;
    QuestionSuccess();
}

void FunPicBookUI::GameEndClear()
{
    isGameOver = true;
    fingers.clear();
    guideTimer = endTimer = never;
    StopMusic();
    SoundManager::Instance().StopSoundByCode(_audioSourceCode);
}

}

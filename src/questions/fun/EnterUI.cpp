#include "questions/fun/EnterUI.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Text.h"
#include "launch/QuillDebug.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"

namespace QuillbayTemplate {

FIELDS(EnterItemCtrl, QwItemBase)
FIELDS(EnterUI, QFunSecondBaseUI, ShowOption, ShowAnswerGroup, hintGuide)

// ---- A thing

void EnterItemCtrl::Tell(const char* what) const
{
    QuillDebug::Log(GetNode().Name() + what + ToText(Clock::RealTime()));
}

Task<> EnterItemCtrl::PlayStartAni()
{
    Tell("---播放开始动画");
    co_await QwItemBase::PlayStartAni();
    Tell("---播放完开始动画");
}

Task<> EnterItemCtrl::PlayIdleAni()
{
    Tell("---播放待机动画");
    return QwItemBase::PlayIdleAni();
}

// ---- The scene

void EnterUI::Build()
{
    const Shared<OptionData> answer = SimpleData->GetAnswer();
    ShowOption->SetText(answer ? answer->Option : "");
    Tween::KillAll(*ShowAnswerGroup);
    ShowAnswerGroup->alpha = 0;
    unheeded = 0;
    Scene()->Build(this, *FunLogic());
    Scene()->ShowItems(this, *FunLogic(), SimpleData->OptionDataList, FunLogic()->GetCarrierDataList().size());
    if (const Ptr<FunGuideBase> guide = Scene()->Guide(hintGuide))
        guide->GetNode().SetShown(false);
}

Task<> EnterUI::PlayStartAudio()
{
    PlayMusic();
    co_await PlayUISound(EventData().StartTsAudio);
    co_await PlayStartAni();
    for (const Ptr<QwItemBase>& item : Scene()->ItemList)
        item->GetNode().SetScale(1);
    QSimpleBaseUI::PlayStartAudio();
    if (!AllDone())
        PlayGuideAni();
    else if (!ThisQIsOver) {
        Log::Error("a lead-in has nothing to be set going: it counts as done");
        StopMusic();
        QuestionSuccess();
    }
}

// ---- The answer's word

void EnterUI::ShowAnswerAni(bool on)
{
    Tween::KillAll(*ShowAnswerGroup);
    FadeTo(ShowAnswerGroup, on, 0.1s);
}

// ---- For those who hesitate

List<Ptr<EnterItemCtrl>> EnterUI::Candidates() const
{
    List<Ptr<EnterItemCtrl>> left;
    for (const Ptr<QwItemBase>& item : Scene()->ItemList) {
        const Ptr<EnterItemCtrl> one = item.As<EnterItemCtrl>();
        if (one->CanBeSeen() && !one->CheckIsHitOver())
            left.push_back(one);
    }
    return left;
}

Task<> EnterUI::PlayGuideAni()
{
    constexpr int patience = 8; // hints
    const int number = ++waits;
    co_await Delay(3s);
    const List<Ptr<EnterItemCtrl>> left = Candidates();
    if (number != waits || ThisQIsOver || left.empty())
        co_return;
    const Ptr<EnterItemCtrl> item = left[RandomNumber(0, int(left.size()) - 1)];
    co_await ShowHint(item);
    if (++unheeded >= patience)
        co_await Help(item);
    if (number == waits)
        PlayGuideAni();
}

void EnterUI::Touched()
{
    unheeded = 0;
    PlayGuideAni();
}

Task<> EnterUI::ShowHint(Ptr<EnterItemCtrl> item)
{
    const Ptr<FunGuideBase> guide = Scene()->Guide(hintGuide);
    if (!guide)
        co_return;
    guide->GetNode().SetShown(true);
    guide->GetNode().SetLocalPosition(item->GetNode().LocalPosition());
    co_await guide->PlayRightAni();
    guide->GetNode().SetShown(false);
}

// ---- The end

Task<> EnterUI::CheckEnd()
{
    if (!AllDone() || std::exchange(ThisQIsOver, true))
        co_return;
    IsCanCtrl = false;
    co_await BeforeStars();
    const int stars = FunLogic()->CalculateStarNum();
    PlayGoodAudio(stars);
    co_await PlayStarUI(stars);
    co_await AfterStars();
    StopMusic();
    QuestionSuccess();
}

}

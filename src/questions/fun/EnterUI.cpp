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
#include "screens/SoundManager.h"

namespace QuillbayTemplate {

FIELDS(EnterItemCtrl, QwItemBase)
FIELDS(EnterUI, QFunSecondBaseUI, ShowOption, ShowAnswerGroup, hintGuide)

// ---- A thing

void EnterItemCtrl::Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
    Ptr<QuillbayTemplate::BaseUI> baseUI)
{
    QwItemBase::Init(std::move(resData), std::move(optionData), baseUI);
    Reset();
    PlayMoveInAni();
}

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
    ShowOption->SetText(SimpleData->OfAnswer(&OptionData::Option));
    Tween::KillAll(*ShowAnswerGroup);
    ShowAnswerGroup->alpha = 0;
    Scene()->Build(this, *FunLogic());
    Scene()->ShowItems(this, *FunLogic(), SimpleData->OptionDataList, FunLogic()->GetCarrierDataList().size());
    if (const Ptr<FunGuideBase> hand = Hand())
        hand->GetNode().SetShown(false);
}

Task<> EnterUI::PlayStartAudio()
{
    if (ThisQIsOver) // by some quick fingers
        co_return;
    if (IsDone()) {
        Log::Error("a lead-in has nothing to be set going: it counts as done");
        QuestionSuccess();
        co_return;
    }
    PlayMusic();
    co_await PlayUISound(EventData().StartTsAudio);
    co_await SeeOut(PlayStartAni(), Ct());
    for (const Ptr<QwItemBase>& item : Scene()->ItemList)
        item->GetNode().SetScale(1);
    if (ThisQIsOver)
        co_return;
    QSimpleBaseUI::PlayStartAudio();
    PlayGuideAni();
}

void EnterUI::ShowAnswerAni(bool on)
{
    Tween::KillAll(*ShowAnswerGroup);
    FadeTo(ShowAnswerGroup, on, 0.1s);
}

// ---- For those who hesitate

// What cannot be seen can't be touched, either.
List<EnterUI::Item> EnterUI::Left() const
{
    List<Item> left;
    for (const Ptr<QwItemBase>& one : Scene()->ItemList) {
        const Item item = one.As<EnterItemCtrl>();
        if (item->CanBeSeen() && !item->CheckIsHitOver())
            left.push_back(item);
    }
    return left;
}

Task<> EnterUI::PlayGuideAni()
{
    const int number = ++waits;
    co_await Delay(3s);
    const List<Item> left = Left();
    if (number != waits || ThisQIsOver || left.empty())
        co_return;
    List<Item> first = left;
    std::erase_if(first, [this](const Item& item) { return !IsHintedFirst(*item); });
    const Item item = AnyOf(first.empty() ? left : first);
    if (const Ptr<FunGuideBase> hand = Hand()) {
        hand->GetNode().SetShown(true);
        co_await SeeOut(ShowHint(hand, item), Ct());
        hand->GetNode().SetShown(false);
    }
    if (number == waits)
        PlayGuideAni();
}

Ptr<FunGuideBase> EnterUI::Hand() const { return Scene()->Guide(hintGuide); }

Task<> EnterUI::ShowHint(Ptr<FunGuideBase> hand, Item item)
{
    hand->GetNode().SetLocalPosition(item->GetNode().LocalPosition());
    return hand->PlayRightAni();
}

// ---- The end

Task<> EnterUI::CheckEnd()
{
    if (!IsDone() || std::exchange(ThisQIsOver, true))
        co_return;
    IsCanCtrl = false;
    SoundManager::Instance().StopSound(EventData().StartTsAudio); // quick fingers need not hear the rest
    if (const Ptr<FunGuideBase> hand = Hand())
        hand->GetNode().SetShown(false);
    co_await SeeOut(BeforeStars(), Ct());
    constexpr int stars = 3; // for whoever takes part
    PlayGoodAudio(stars);
    co_await PlayStarUI(stars);
    co_await SeeOut(AfterStars(), Ct());
    StopMusic();
    QuestionSuccess();
}

}

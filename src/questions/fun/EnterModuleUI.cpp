#include "questions/fun/EnterModuleUI.h"

#include "launch/QuillDebug.h"
#include "questions/fun/FunScene.h"

namespace QuillbayTemplate {

FIELDS(EnterWordItemCtrl, EnterItemCtrl)
FIELDS(EnterModuleUI, EnterUI)

// ---- A thing

void EnterWordItemCtrl::Reset()
{
    IsPlayOver = true;
    isDone = false;
    NowPlayIndex = 0;
}

Task<> EnterWordItemCtrl::HintOnce()
{
    QuillDebug::LogWarning("点击石头");
    IsPlayOver = false;
    const SpineAniList steps = ResData->GetRightAniListByKey(PlayKey);
    co_await PlayAniList(OneOf(steps, NowPlayIndex));
    ++NowPlayIndex;
    isDone = size_t(NowPlayIndex) >= steps.size();
    IsPlayOver = !isDone;
}

// ---- The screen

void EnterModuleUI::Build()
{
    EnterUI::Build();
    for (const Ptr<QwItemBase>& item : Scene()->ItemList) {
        item->GetNode().SetScale(0); // until the guide has come
        item->tapped.Add(Bind(this, &EnterModuleUI::ItemHit));
    }
}

Task<> EnterModuleUI::PlayStartAni()
{
    if (const Ptr<FunGuideBase> guide = Scene()->Guide(0))
        co_await guide->PlayMoveInAni();
}

// What was begun is shown first.
bool EnterModuleUI::IsHintedFirst(const EnterItemCtrl& item) const
{
    return static_cast<const EnterWordItemCtrl&>(item).NowPlayIndex > 0;
}

void EnterModuleUI::ItemHit(Ptr<QwItemBase> item)
{
    const Ptr<EnterWordItemCtrl> one = item.As<EnterWordItemCtrl>();
    if (one->IsPlayOver)
        PlayGuideAni();
    DoHit(one);
}

Task<> EnterModuleUI::DoHit(Ptr<EnterWordItemCtrl> item)
{
    if (!item->IsPlayOver)
        co_return;
    ShowAnswerAni(true);
    co_await item->HintOnce();
    ShowAnswerAni(false);
    CheckEnd();
}

Task<> EnterModuleUI::AfterStars()
{
    if (const Ptr<FunGuideBase> guide = Scene()->Guide(0))
        co_await guide->PlayEndAni();
}

}

#include "questions/fun/FunSingleWordFishingCtrl.h"

#include "engine/motion/Tween.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(FunSingleWordFishingCtrl, FunChoiceUI)

// ---- The pond

void FunSingleWordFishingCtrl::Build()
{
    FunChoiceUI::Build();
    // With another seed than the options, else each would always have the same place.
    ShowOptions(Utils::GetRandomPos(
        FunLogic()->GetPointDataList(), int(SimpleData->OptionDataList.size()), Utils::GetRandomSeed()));
    for (const Ptr<QwItemBase>& fish : Scene()->ItemList)
        fish->GetNode().SetScale(0);
}

Task<> FunSingleWordFishingCtrl::PlayEntrance()
{
    const Ptr<FunGuideBase> guide = Scene()->Guide(0);
    if (IsFirst()) {
        Scene()->PlayOtherStartAni();
        if (guide)
            co_await SeeOut(guide->PlayStartAni(), Ct());
    }
    for (const Ptr<QwItemBase>& fish : Scene()->ItemList)
        fish->PlayStartAni();
    Scene()->PlayFishSwimming();
    if (guide)
        guide->PlayIdleAni();
}

// ---- Answers

Task<> FunSingleWordFishingCtrl::PlayRight(Item item)
{
    const Ptr<QwItemBase> fish = item.As<QwItemBase>();
    Tween::KillAll(fish->GetNode());
    fish->SetSelect();
    co_await fish->PlayRightAni();
    co_await Scene()->PlayConnectMainBodyAni(fish->ResData->SuccessGuideData);
}

Task<> FunSingleWordFishingCtrl::PlayWrong(Item item)
{
    const Ptr<QwItemBase> fish = item.As<QwItemBase>();
    fish->PlayErrorAni();
    return Scene()->PlayConnectMainBodyAni(fish->ResData->ErrorGuideData);
}

Task<> FunSingleWordFishingCtrl::PlayExit()
{
    std::vector<Task<>> all;
    for (const Ptr<QwItemBase>& fish : Scene()->ItemList) {
        Tween::KillAll(fish->GetNode());
        all.push_back(fish->PlayEndAni());
    }
    co_await All(std::move(all));
    co_await Scene()->CloseOptionAni();
}

}

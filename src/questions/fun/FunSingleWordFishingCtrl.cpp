#include "questions/fun/FunSingleWordFishingCtrl.h"

#include "engine/core/Random.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "screens/Random.h"

namespace QuillbayTemplate {

FIELDS(FunSingleFishingItemCtrl, QwItemBase, ParentPanel)
FIELDS(FunSingleWordFishingCtrl, FunChoiceUI)

// ---- A fish

bool FunSingleFishingItemCtrl::IsRoundTrip() const
{
    const SpineAniList way = ResData->GetIdleAniListByKey("0");
    return !way.empty() && way[0]->PathData && way[0]->PathData->IsLoop;
}

Task<> FunSingleFishingItemCtrl::PlayMovePath()
{
    GetNode().SetRotation({});
    ParentPanel->SetRotation({});
    return PlayOnWay(ResData->GetIdleAniListByKey("0"), 0);
}

Task<> FunSingleFishingItemCtrl::PlayMovePath(List<Vec2> pathList, Seconds time, Seconds delay)
{
    const Ptr<Node> node = &GetNode();
    List<Vec3> there(pathList.begin(), pathList.end()), back(pathList.rbegin(), pathList.rend());
    node->SetRotation({});
    ParentPanel->SetRotation({});
    Tween::KillAll(*node);
    co_await Sequence::Start(node.Get())
        ->ThenWait(delay)
        ->Then(MoveAlong(node, std::move(there), time))
        ->ThenCall(On(this, [this] { ParentPanel->SetRotation({ 0, 180, 0 }); }))
        ->Then(MoveAlong(node, std::move(back), time))
        ->End(BaseUI->Ct());
}

// ---- The pond

List<FunSingleWordFishingCtrl::Fish> FunSingleWordFishingCtrl::AllFish() const
{
    List<Fish> all;
    for (const Ptr<QwItemBase>& item : Scene()->ItemList)
        all.push_back(item.As<FunSingleFishingItemCtrl>());
    return all;
}

void FunSingleWordFishingCtrl::Build()
{
    FunChoiceUI::Build();
    // With another seed than the options, else each would always have the same place.
    ShowOptions(Utils::GetRandomPos(
        FunLogic()->GetPointDataList(), int(SimpleData->OptionDataList.size()), Utils::GetRandomSeed()));
    for (const Fish& fish : AllFish()) {
        fish->GetNode().SetScale(0);
        fish->ShowMsg->GetNode().SetShown(true);
    }
}

Task<> FunSingleWordFishingCtrl::PlayEntrance()
{
    const Ptr<FunGuideBase> guide = Scene()->Guide(0);
    if (IsFirst()) {
        Scene()->PlayOtherStartAni();
        if (guide)
            co_await guide->PlayStartAni();
    }
    for (const Fish& fish : AllFish())
        fish->PlayStartAni();
    PlayFishSwimming();
    if (guide)
        guide->PlayIdleAni();
}

void FunSingleWordFishingCtrl::PlayFishSwimming()
{
    for (const Fish& fish : AllFish())
        PlayItemMovePath(fish, Seconds(RandomFraction()), fish->GetNode().LocalPosition());
}

Task<> FunSingleWordFishingCtrl::PlayItemMovePath(Fish fish, Seconds delay, Vec3 startPos)
{
    do {
        Tween::KillAll(fish->GetNode());
        fish->GetNode().SetLocalPosition(startPos);
        fish->GetNode().SetScale(1);
        co_await Delay(delay);
        if (ThisQIsOver)
            co_return;
        co_await fish->PlayMovePath();
    } while (!ThisQIsOver && fish->IsRoundTrip());
}

// ---- Answers

Task<> FunSingleWordFishingCtrl::PlayRight(Item item)
{
    const Fish fish = item.As<FunSingleFishingItemCtrl>();
    Tween::KillAll(fish->GetNode());
    co_await fish->PlayRightAni();
    co_await PlayConnectMainBodyAni(fish->ResData->SuccessGuideData);
}

Task<> FunSingleWordFishingCtrl::PlayWrong(Item item)
{
    const Fish fish = item.As<FunSingleFishingItemCtrl>();
    fish->PlayErrorAni();
    return PlayConnectMainBodyAni(fish->ResData->ErrorGuideData);
}

Task<> FunSingleWordFishingCtrl::PlayExit()
{
    std::vector<Task<>> all;
    for (const Fish& fish : AllFish()) {
        Tween::KillAll(fish->GetNode());
        all.push_back(fish->PlayEndAni());
    }
    co_await All(std::move(all));
    co_await CloseOptionAni();
}

Task<> FunSingleWordFishingCtrl::CloseOptionAni()
{
    for (const Fish& fish : AllFish()) {
        fish->ShowMsg->GetNode().SetShown(false);
        ScaleTo(&fish->GetNode(), 0, 0.2s)->SetEase(&Eases::InOutCubic);
    }
    co_await Delay(300ms);
}

}

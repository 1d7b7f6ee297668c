#include "questions/fun/aloud/FunCardReadFollowCtrl.h"

#include "engine/core/Log.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "screens/Random.h"
#include "screens/animation/AniAndPath.h"

namespace QuillbayTemplate {

FIELDS(FunReadFollowFloatBalloonItem, MovingItem)
FIELDS(FunCardReadFollowCtrl, CatchWordUI)

// ---- A balloon

// A picture floats, too. The time is that of the records, since a shot can interrupt what they describe.
float FunReadFollowFloatBalloonItem::PlayIdleLoop(float delay)
{
    Carry(ShowMsg, bone, Keep::Local);
    const SpineAniList list = ResData->GetIdleAniListByKey(PlayKey);
    Utils::PlayAniAndPath(SpineAniPlayCtrl, &GetNode(), list, delay, {}, Vec3(), BaseUI);
    float time = delay;
    for (const Shared<SpineAniData>& ani : list)
        time += ani->PathData ? ani->PathData->DurationTime
            : IsUseSpine      ? SpineAniPlayCtrl->GetAniListTime({ ani })
                              : 0;
    return time;
}

Task<> FunReadFollowFloatBalloonItem::BeShot()
{
    co_await PlayErrorAni();
    if (IsUseSpine)
        SpineAniPlayCtrl->PlayAniList(ResData->GetIdleAniListByKey(PlayKey));
}

// ---- The game

void FunCardReadFollowCtrl::Build()
{
    CatchWordUI::Build();
    if (IsFirst()) {
        Scene()->Build(this, *FunLogic());
        Scene()->Item->GetNode().SetShown(false);
        if (CountItems() < ITEMS_MAX)
            Log::Error(Format("there are looks for {0} of {1} balloons", CountItems(), ITEMS_MAX));
    }
    for (const Ptr<FunGuideBase>& guide : Scene()->GuideCtrlList) {
        guide->GetNode().SetShown(true);
        guide->PlayIdleAni();
    }
}

Task<> FunCardReadFollowCtrl::PlayStartAudio()
{
    if (IsFirst())
        Scene()->PlayOtherStartAni();
    return CatchWordUI::PlayStartAudio();
}

int FunCardReadFollowCtrl::CountItems() { return std::min(ITEMS_MAX, int(FunLogic()->GetCarrierDataList().size())); }

List<CatchWordUI::Thing> FunCardReadFollowCtrl::PlaceItems(const List<Shared<OptionData>>& options)
{
    isShooting = false;
    Scene()->ShowItems(this, *FunLogic(), options, options.size());
    const List<Vec2> places
        = Utils::GetRandomPos(FunLogic()->GetPointDataList(), int(options.size()), Utils::GetRandomSeed());
    List<Thing> balloons;
    for (const Ptr<QwItemBase>& item : Scene()->ItemList) {
        if (balloons.size() < places.size())
            item->GetNode().SetLocalPosition(places[balloons.size()]);
        balloons.push_back(item.As<MovingItem>());
    }
    return balloons;
}

Task<> FunCardReadFollowCtrl::Catch(Thing balloon)
{
    PlayUISound("slingPull");
    if (const Ptr<FunGuideBase> sling = Scene()->Guide(0)) {
        co_await SeeOut(sling->PlayRightAni());
        sling->GetNode().SetShown(false);
    }
    PlayUISound("balloonBoom");
    co_await SeeOut(balloon->PlayRightAni());
    FlyRightText(balloon);
}

// One at a time.
Task<> FunCardReadFollowCtrl::Miss(Thing balloon)
{
    if (std::exchange(isShooting, true))
        co_return;
    if (const Ptr<FunGuideBase> sling = Scene()->Guide(0))
        co_await sling->PlayErrorAni();
    co_await CatchWordUI::Miss(balloon);
    isShooting = false;
}

}

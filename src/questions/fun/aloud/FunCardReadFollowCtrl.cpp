#include "questions/fun/aloud/FunCardReadFollowCtrl.h"

#include "engine/core/Log.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/aloud/FunReadFollowFloatBalloonIMgr.h"
#include "questions/reading/ReadFollowLogic.h"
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
        Balloons()->PlaceBalloons(); // they are there, but none has a word yet
        const int there = int(Balloons()->BalloonItemList.size()), wanted = Balloons()->BALLOONS_MAX;
        if (there < wanted)
            Log::Error(Format("there are looks for {0} of {1} balloons", there, wanted));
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

// A reading goes on. It begins when somebody has left to allow the microphone.
void FunCardReadFollowCtrl::AppCallIn()
{
    if (!ReadFollowLogic->IsRecording)
        CatchWordUI::AppCallIn();
}

Task<> FunCardReadFollowCtrl::Catch(Thing balloon) { return Balloons()->SlingShot(balloon); }

Task<> FunCardReadFollowCtrl::Miss(Thing balloon)
{
    if (IsCaught())
        co_return;
    const int number = ++misses;
    if (const Ptr<FunGuideBase> sling = Scene()->Guide(0)) {
        const Task<> miss = sling->PlayErrorAni();
        co_await Until([&] { return miss.IsDone() || number != misses || IsCaught(); }); // the next shot interrupts it
    }
    co_await CatchWordUI::Miss(balloon);
}

}

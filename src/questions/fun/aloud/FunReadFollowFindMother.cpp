#include "questions/fun/aloud/FunReadFollowFindMother.h"

#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"

namespace QuillbayTemplate {

FIELDS(FunReadFollowFindMother, FunSecondReadFollowBase)
ALSO_NAMED(QwItemBase, FunReadFollowFindMotherItem)

void FunReadFollowFindMother::Build()
{
    FunSecondReadFollowBase::Build();
    const size_t children = FunLogic()->GetCarrierDataList().size();
    Scene()->ShowItems(this, *FunLogic(), {}, children);
    for (const Ptr<QwItemBase>& child : Scene()->ItemList) {
        child->GetNode().SetLocalPosition(child->ResData->GetPos()); // points are for other games
        child->PlayIdleAni();
    }
    Scene()->BuildGuides(this, *FunLogic());
    PlayRecordInit(); // the buttons wait for her, too
}

// She is on her way while it is said what is to be done.
Task<> FunReadFollowFindMother::PlayStartAudio()
{
    std::vector<Task<>> ways;
    for (const Ptr<FunGuideBase>& mother : Scene()->GuideCtrlList)
        ways.push_back(mother->PlayMoveInAni());
    co_await FunSecondReadFollowBase::PlayStartAudio();
    co_await All(std::move(ways));
    StartPlaySound(Sound(Heard::Answer));
}

Task<> FunReadFollowFindMother::StartPlaySound(std::string audioName)
{
    ShowMothers(&FunGuideBase::PlayEndAni);
    return FunSecondReadFollowBase::StartPlaySound(std::move(audioName));
}

Task<> FunReadFollowFindMother::ReadOnceMore()
{
    ShowAll(&FunGuideBase::PlayErrorAni);
    co_await Delay(3s);
    FunSecondReadFollowBase::PlaySound();
}

Task<> FunReadFollowFindMother::PlayOverAni()
{
    ShowAll(&FunGuideBase::PlayRightAni);
    co_await Delay(1.7s);
}

// ---- What they do; then they idle on

void FunReadFollowFindMother::ShowMothers(Ani ani)
{
    for (const Ptr<FunGuideBase>& mother : Scene()->GuideCtrlList)
        mother->ThenIdle((mother.Get()->*ani)());
}

void FunReadFollowFindMother::ShowAll(Ani ani)
{
    ShowMothers(ani);
    for (const Ptr<QwItemBase>& child : Scene()->ItemList)
        child->ThenIdle((child.Get()->*ani)());
}

}

#include "questions/fun/SingleBuildBridgeUI.h"

#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "questions/fun/SingleWordGuideCtrl.h"

namespace QuillbayTemplate {

FIELDS(SingleBuildBridgeUI, FunChoiceUI)

Ptr<SingleWordGuideCtrl> SingleBuildBridgeUI::NowGuideCtrl() const
{
    return Scene()->Guide(0).As<SingleWordGuideCtrl>();
}

void SingleBuildBridgeUI::BuildScene()
{
    FunChoiceUI::BuildScene();
    ShowBridgeRock(true);
    if (const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl())
        guide->GetNode().MoveToFront(); // it stands on the stones
}

void SingleBuildBridgeUI::Build()
{
    FunChoiceUI::Build();
    List<Vec2> places;
    const List<FunLogicBase::Resource> carriers = FunLogic()->GetCarrierDataList(),
                                       points = FunLogic()->GetPointDataList();
    for (size_t i = 0; i < carriers.size(); ++i)
        places.push_back((i < points.size() ? points[i] : carriers[i])->GetPos());
    ShowOptions(places);
    for (const Ptr<QwItemBase>& item : Scene()->ItemList)
        item->GetNode().SetShown(false);
    StartClass();
}

Task<> SingleBuildBridgeUI::StartClass()
{
    const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl();
    if (guide && IsFirst())
        co_await SeeOut(guide->PlayMoveIn(), Ct());
    for (const Ptr<QwItemBase>& item : Scene()->ItemList) {
        item->GetNode().SetShown(true);
        item->PlayMoveInAni();
    }
}

Task<> SingleBuildBridgeUI::PlayStartAudio()
{
    if (IsFirst())
        co_await PlayUISound(EventData().StartTsAudio);
    co_await FunChoiceUI::PlayStartAudio();
}

// ---- Answers

Task<> SingleBuildBridgeUI::PlayRight(Item item)
{
    co_await item.As<QwItemBase>()->PlayRightAni();
    co_await PlayGuideAni();
}

Task<> SingleBuildBridgeUI::PlayWrong(Item item)
{
    if (const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl())
        guide->PlayErrorAni();
    return item.As<QwItemBase>()->PlayErrorAni();
}

Task<> SingleBuildBridgeUI::PlayExit()
{
    const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl();
    if (guide && FunLogic()->GetQuestionType() == QuillbayConstant::FunNowType::End)
        co_await guide->PlayEndAni();
}

// ---- The bridge

void SingleBuildBridgeUI::ShowBridgeRock(bool closeall)
{
    const int now = FunLogic()->Series()->NowIndex;
    for (int i = 0; const Ptr<FunGuideBase> stone = Scene()->Guide(i + 1); ++i) {
        const bool isLaid = !closeall && i <= now;
        stone->GetNode().SetShown(isLaid);
        if (isLaid)
            i == now ? stone->PlayRightAni() : stone->PlayIdleAni();
    }
}

// The animation of this question; the last one serves all others.
static SpineAniList StepOf(const SpineAniList& list, int question)
{
    return OneOf(list, std::min(question, int(list.size()) - 1));
}

Task<> SingleBuildBridgeUI::PlayGuideAni()
{
    const int now = FunLogic()->Series()->NowIndex;
    ShowBridgeRock(false);
    const Ptr<SingleWordGuideCtrl> guide = NowGuideCtrl();
    if (!guide)
        co_return;
    co_await guide->PlayAniList(StepOf(guide->ResData->GetRightAniListByKey("0"), now));
    co_await guide->PlayAniList(StepOf(guide->ResData->GetIdleAniListByKey("0"), now));
}

}

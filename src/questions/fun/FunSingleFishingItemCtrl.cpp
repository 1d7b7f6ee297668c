#include "questions/fun/FunSingleFishingItemCtrl.h"

#include "engine/motion/Tween.h"
#include "lesson/QSimpleBaseUI.h"

namespace QuillbayTemplate {

FIELDS(FunSingleFishingItemCtrl, QwItemBase, ParentPanel)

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

Task<> FunSingleFishingItemCtrl::Swim(Seconds delay, Vec3 startPos)
{
    const Ptr<QSimpleBaseUI> screen = BaseUI.As<QSimpleBaseUI>();
    do {
        Tween::KillAll(GetNode());
        GetNode().SetLocalPosition(startPos);
        GetNode().SetScale(1);
        co_await Delay(delay);
        if (screen->ThisQIsOver)
            co_return;
        co_await PlayMovePath();
    } while (!screen->ThisQIsOver && IsRoundTrip());
}

}

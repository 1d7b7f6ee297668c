#include "questions/fun/SingleSelectJumpUI.h"

#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "launch/QuillDebug.h"
#include "lesson/SimpleBaseLogic.h"
#include "questions/fun/EndlessBackdrop.h"
#include "questions/fun/FunLogicBase.h"
#include "questions/fun/FunScene.h"
#include "questions/fun/QwItemBase.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(SingleSelectJumpUI, FunChoiceUI, ItemParent, world)
ALSO_NAMED(QwItemBase, SingleSelectJumpItem)
ALSO_NAMED(FunGuideBase, SingleSelectJumpGuideCtrl)

// ---- The scene

void SingleSelectJumpUI::BuildScene()
{
    FunChoiceUI::BuildScene();
    const FunLogicBase::Resource background = FunLogic()->GetBgResDataByUid();
    world->SetSprite(
        background ? KiteResManager::Instance()->LoadBgImage(this, background->ResourcePath, world) : nullptr);
    world->at = {};
    MoveDis = {};
    const Ptr<Node> ladder = Ladder();
    const Ptr<FunGuideBase> guide = Scene()->Guide(0);
    stand = guide ? guide->GetNode().LocalPosition() : Vec3();
    ground = ladder ? ladder->LocalPosition() : stand;
    ItemParent->Get<AlphaGroup>()->alpha = 0;
}

Ptr<Node> SingleSelectJumpUI::Ladder() const
{
    return Scene()->Decorations.empty() ? nullptr : &Scene()->Decorations[0]->GetNode();
}

void SingleSelectJumpUI::InitOptionList()
{
    // The other half of the points is for another side, which nothing asks for: it helps out when the first is short.
    const List<FunLogicBase::Resource> points = FunLogic()->GetPointDataList();
    const size_t wanted = std::max(points.size() / 2, SimpleData->OptionDataList.size());
    List<Vec2> places;
    for (size_t i = 0; i < points.size() && places.size() < wanted; ++i) {
        if (const Vec2 place = points[i]->GetPos(); !places.Contains(place))
            places.push_back(place);
    }
    ShowOptions(places);
    for (const Ptr<QwItemBase>& carrier : Scene()->ItemList)
        carrier->tapped.Add(On(this, [](Ptr<QwItemBase>) { QuillDebug::LogError("点击承载物，开始播放动画"); }));
}

Task<> SingleSelectJumpUI::PlayEntrance()
{
    const Ptr<AlphaGroup> words = ItemParent->Get<AlphaGroup>();
    words->catchesTaps = false;
    if (!IsFirst())
        co_await PlayMoveNextPos();
    InitOptionList();
    FadeTo(words, 1, 0.4s)->OnEnd(On(words.Get(), [words] { words->catchesTaps = true; }));

    const Ptr<FunGuideBase> guide = Scene()->Guide(0);
    if (guide)
        co_await guide->PlayMoveInAni();
    if (IsFirst())
        co_await PlayUISound(EventData().StartTsAudio);
}

// ---- The jump, and what follows

// Whatever its animations do with it, then it is there.
static Task<> Go(Ptr<Node> node, Vec3 place, Seconds time, CancelToken ct)
{
    Tween::KillAll(*node);
    MoveTo(node, place, time);
    co_await Delay(time, ct);
    Tween::KillAll(*node);
    node->SetLocalPosition(place);
}

Task<> SingleSelectJumpUI::PlayRight(Item item)
{
    const Vec3 goal = item->GetNode().LocalPosition();
    const Ptr<Node> ladder = Ladder();
    MoveDis = goal - ground;
    if (ladder) {
        ladder->SetShown(false);
        ladder->SetLocalPosition(goal);
    }
    if (const Ptr<FunGuideBase> guide = Scene()->Guide(0)) {
        guide->PlayRightAni();
        co_await Go(&guide->GetNode(), stand + MoveDis, 0.83s, Ct());
        guide->PlayIdleAni();
    }
    if (ladder)
        ladder->SetShown(true);
    co_await Delay(1s);
}

Task<> SingleSelectJumpUI::PlayMoveNextPos()
{
    constexpr Seconds step = 0.4s;
    FadeTo(ItemParent->Get<AlphaGroup>(), 0, step);
    co_await Delay(step + 0.2s);
    if (const Ptr<Node> ladder = Ladder())
        Go(ladder, ground, step, Ct());
    if (const Ptr<FunGuideBase> guide = Scene()->Guide(0))
        Go(&guide->GetNode(), stand, step, Ct());
    const Ptr<EndlessBackdrop> moved = world;
    Animate<Vec2>(
        moved.Get(), [moved] { return moved->at; }, [moved](Vec2 at) { moved->at = at; },
        moved->at - std::exchange(MoveDis, {}).XY(), step);
    co_await Delay(step + 0.2s);
}

Task<> SingleSelectJumpUI::PlayWrong(Item item)
{
    if (const Ptr<FunGuideBase> guide = Scene()->Guide(0))
        guide->PlayErrorAni();
    return Scene()->PlayConnectMainBodyAni(item.As<QwItemBase>()->ResData->ErrorGuideData);
}

}

#include "questions/fun/EnterDragModuleUI.h"

#include "engine/core/Log.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "questions/fun/FunScene.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(EnterDragItemCtrl, EnterItemCtrl)
FIELDS(EnterDragModuleUI, EnterUI)

// ---- A thing

void EnterDragItemCtrl::Reset()
{
    isGiven = false;
    grip.LetGo();
}

Ptr<EnterDragModuleUI> EnterDragItemCtrl::Board() const { return BaseUI.As<EnterDragModuleUI>(); }

void EnterDragItemCtrl::OnBeginDrag(const PointerEvent& event)
{
    if (event.isWheel || isGiven || !Board()->ItemMoveing(this))
        return;
    Tween::KillAll(GetNode());
    GetNode().SetRotation({});
    grip.Take(GetNode(), event);
}

Vec3 EnterDragItemCtrl::TargetPlace() const
{
    const Node& owner = Target->GetNode();
    return owner.FromLocal(owner.LocalRect().Centre());
}

// A thing need not be let go: near its owner is there. Of things that look the same, each owner takes any.
void EnterDragItemCtrl::OnDrag(const PointerEvent& event)
{
    constexpr float near = 250;
    if (!grip.Drag(GetNode(), event))
        return;
    const Vec3 place = GetNode().RootPosition();
    const auto things = GetNode().Parent()->AllBelow<EnterDragItemCtrl>();
    const auto meant = std::ranges::find_if(things, [&](const Ptr<EnterDragItemCtrl>& thing) {
        return thing->Face() == Face() && (place - thing->TargetPlace()).XY().Length() < near;
    });
    if (meant == things.end())
        return;
    std::swap(Target, (*meant)->Target);
    grip.LetGo();
    Board()->ItemMoveOver();
    Board()->ItemSuccess(this);
}

void EnterDragItemCtrl::OnEndDrag(const PointerEvent& event)
{
    if (!grip.Release(event))
        return;
    GetNode().SetLocalPosition(InitPos);
    Board()->ItemMoveOver();
}

// ---- The scene

void EnterDragModuleUI::Build()
{
    EnterUI::Build();
    given.clear();
    NowMoveingItemCtrl = nullptr;
    const List<Ptr<FunGuideBase>>& guides = Scene()->GuideCtrlList;
    if (guides.empty())
        Log::Error("nobody is there to whom things could be dragged");
    for (const Ptr<QwItemBase>& one : Scene()->ItemList) {
        const Ptr<EnterDragItemCtrl> item = one.As<EnterDragItemCtrl>();
        item->Target = guides.empty() ? nullptr : guides[std::min(size_t(item->Index), guides.size() - 1)];
        item->InitPos = item->GetNode().LocalPosition();
        item->GetNode().SetScale(0);
        item->tapped.Add(Bind(this, &EnterDragModuleUI::ItemHit));
    }
}

Task<> EnterDragModuleUI::PlayStartAudio()
{
    for (const Ptr<FunGuideBase>& guide : Scene()->GuideCtrlList)
        guide->PlayMoveInAni();
    return EnterUI::PlayStartAudio();
}

int EnterDragModuleUI::Given(const Ptr<FunGuideBase>& guide) const
{
    return int(std::count(given.begin(), given.end(), guide));
}

int EnterDragModuleUI::Wanted(const Ptr<FunGuideBase>& guide)
{
    return int(guide->ResData->GetRightAniListByKey(guide->PlayKey).size());
}

bool EnterDragModuleUI::IsDone() const
{
    int wanted = 0;
    for (const Ptr<FunGuideBase>& guide : Scene()->GuideCtrlList)
        wanted += Wanted(guide);
    return Scene()->GuideCtrlList.empty() || (wanted && int(given.size()) >= wanted) || EnterUI::IsDone();
}

// ---- Dragging

// A tap gives it to nobody.
void EnterDragModuleUI::ItemHit(Ptr<QwItemBase> item) { Rock(&item->GetNode()); }

bool EnterDragModuleUI::ItemMoveing(Ptr<EnterDragItemCtrl> item)
{
    if (NowMoveingItemCtrl || ThisQIsOver || IsDone())
        return false;
    NowMoveingItemCtrl = item;
    return true;
}

void EnterDragModuleUI::ItemMoveOver()
{
    NowMoveingItemCtrl = nullptr;
    PlayGuideAni();
}

Task<> EnterDragModuleUI::ItemSuccess(Ptr<EnterDragItemCtrl> item)
{
    const Ptr<FunGuideBase> guide = item->Target;
    item->isGiven = true;
    item->GetNode().SetShown(false);
    given.push_back(guide);
    const bool isLast = IsDone();
    ShowAnswerAni(true);
    co_await guide->PlayAniList(
        OneOf(guide->ResData->GetRightAniListByKey(guide->PlayKey), std::min(Given(guide), Wanted(guide)) - 1));
    ShowAnswerAni(false);
    if (isLast)
        CheckEnd();
}

Task<> EnterDragModuleUI::BeforeStars()
{
    co_await Delay(1s);
    std::vector<Task<>> exits;
    for (const Ptr<FunGuideBase>& guide : Scene()->GuideCtrlList)
        exits.push_back(guide->PlayEndAni());
    if (!exits.empty())
        co_await exits.back();
}

// ---- For those who hesitate

// The hand shows a thing whose owner still wants something.
bool EnterDragModuleUI::IsHintedFirst(const EnterItemCtrl& item) const
{
    const Ptr<FunGuideBase>& owner = static_cast<const EnterDragItemCtrl&>(item).Target;
    return Given(owner) < Wanted(owner);
}

// The first thing of the scenery.
Ptr<FunGuideBase> EnterDragModuleUI::Hand() const
{
    return Scene()->Decorations.empty() ? nullptr : Scene()->Decorations[0];
}

Task<> EnterDragModuleUI::ShowHint(Ptr<FunGuideBase> hand, Item item)
{
    hand->GetNode().SetParent(Scene()->UpLayer.Get()); // it goes to somebody, not behind him
    hand->GetNode().SetRootPosition(item->GetNode().RootPosition());
    const Vec3 goal = item.As<EnterDragItemCtrl>()->TargetPlace();
    co_await MoveWorldTo(&hand->GetNode(), goal / Node::unitsInWorldUnit, 1s)->End(Ct());
}

}

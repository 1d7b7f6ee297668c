#include "questions/fun/EnterDragModuleUI.h"

#include "engine/core/Log.h"
#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "questions/fun/FunScene.h"

namespace QuillbayTemplate {

FIELDS(EnterDragItemCtrl, EnterItemCtrl)
FIELDS(EnterDragModuleUI, EnterUI)

// ---- A thing

void EnterDragItemCtrl::Reset()
{
    isGiven = false;
    grip.reset();
}

Ptr<EnterDragModuleUI> EnterDragItemCtrl::Board() const { return BaseUI.As<EnterDragModuleUI>(); }

void EnterDragItemCtrl::OnBeginDrag(const PointerEvent& event)
{
    if (event.isWheel || isGiven || !Board()->ItemMoveing(this))
        return;
    Node& node = GetNode();
    Tween::KillAll(node);
    grip = node.LocalPosition().XY() - node.Parent()->ToLocal(engine::Screen::ToCanvas(event.pressed)).XY();
}

// It need not be let go: near is there.
void EnterDragItemCtrl::OnDrag(const PointerEvent& event)
{
    constexpr float near = 250;
    if (!grip)
        return;
    GetNode().SetLocalPosition(event.On(*GetNode().Parent()) + *grip);
    if ((GetNode().RootPosition() - Target->GetNode().RootPosition()).XY().Length() >= near)
        return;
    grip.reset();
    Board()->ItemMoveOver();
    Board()->ItemSuccess(this);
}

void EnterDragItemCtrl::OnEndDrag(const PointerEvent&)
{
    if (!grip)
        return;
    grip.reset();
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
    if (!Scene()->Decorations.empty()) // the first one shows the way
        Scene()->Decorations[0]->GetNode().SetShown(false);
    for (const Ptr<QwItemBase>& one : Scene()->ItemList) {
        const Ptr<EnterDragItemCtrl> item = one.As<EnterDragItemCtrl>();
        item->Target = guides.empty() ? nullptr : guides[std::min(size_t(item->Index), guides.size() - 1)];
        item->InitPos = item->GetNode().LocalPosition();
        item->GetNode().SetScale(0);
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

bool EnterDragModuleUI::ItemMoveing(Ptr<EnterDragItemCtrl> item)
{
    if (NowMoveingItemCtrl || ThisQIsOver || IsDone())
        return false;
    NowMoveingItemCtrl = item;
    Touched();
    return true;
}

void EnterDragModuleUI::ItemMoveOver()
{
    NowMoveingItemCtrl = nullptr;
    Touched();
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
    guide->PlayIdleAni();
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

// Its owner still wants something.
bool EnterDragModuleUI::IsHintedFirst(const EnterItemCtrl& item) const
{
    const Ptr<FunGuideBase>& owner = static_cast<const EnterDragItemCtrl&>(item).Target;
    return Given(owner) < Wanted(owner);
}

Task<> EnterDragModuleUI::ShowHint(Item item)
{
    if (Scene()->Decorations.empty())
        co_return;
    const Ptr<Node> pointer = &Scene()->Decorations[0]->GetNode();
    pointer->SetShown(true);
    pointer->SetRootPosition(item->GetNode().RootPosition());
    co_await MoveWorldTo(pointer, item.As<EnterDragItemCtrl>()->Target->GetNode().WorldPosition(), 1s)->End(Ct());
    pointer->SetShown(false);
}

Task<> EnterDragModuleUI::Help(Item item)
{
    const Ptr<EnterDragItemCtrl> one = item.As<EnterDragItemCtrl>();
    if (!ItemMoveing(one))
        co_return;
    co_await MoveWorldTo(&one->GetNode(), one->Target->GetNode().WorldPosition(), 1s)->End(Ct());
    NowMoveingItemCtrl = nullptr;
    co_await ItemSuccess(one);
}

}

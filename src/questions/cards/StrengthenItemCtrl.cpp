/*
 * Lets a card be dragged and leaves the judgement to its parent. BeginDragItem decides whether it
 * may be taken, grip moves it, and CheckResult then pairs it or sends it back to its hole. InitUI
 * undoes what PlayCloseAni did, so an item can serve again.
 */
#include "questions/cards/StrengthenItemCtrl.h"

#include "questions/cards/CardFace.h"
#include "questions/cards/PreviewFlashCardIntensifyUI.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(StrengthenItemCtrl, GameFigure, Face, CanvasGroup)

void StrengthenItemCtrl::InitUI(
    StrengthenItemData data, Ptr<Node> holeTransform, Ptr<PreviewFlashCardIntensifyUI> parentUi)
{
    Data = data.Data;
    ParentUI = parentUi;
    HoleTransform = holeTransform;
    grip.LetGo();
    Init(parentUi->ItemLook(), parentUi);
    GetNode().SetRootPosition(HoleTransform->RootPosition());
    Face->Init(*Data, parentUi);
    Face->Show(data.IsImage);
    CanvasGroup->alpha = 1;
    CanvasGroup->interactable = true;
    Carry(&Face->GetNode(), Seen::BySlot);
    PlayMoveInAni();
}

// ---- Dragging

// A tap doesn't take it.
void StrengthenItemCtrl::OnPointerClick(const PointerEvent& event)
{
    ParentUI->OnPointerClick(event);
    if (CanvasGroup->interactable)
        PlayShakeAni();
}

void StrengthenItemCtrl::OnBeginDrag(const PointerEvent& event)
{
    // The parent is asked last because its yes already marks the card as held. A locked card must
    // not get that far.
    if (event.isWheel || !CanvasGroup->interactable || !ParentUI->BeginDragItem(this))
        return;
    Node& node = GetNode();
    // A motion still running would pull against the pointer, and one cut short could leave the
    // card tilted.
    Tween::KillAll(node);
    node.SetRotation({});
    node.MoveToFront();
    ScaleTo(&node, 1.06f, 0.1s);
    grip.Take(node, event);
}

void StrengthenItemCtrl::OnDrag(const PointerEvent& event) { grip.Drag(GetNode(), event); }

void StrengthenItemCtrl::OnEndDrag(const PointerEvent& event)
{
    // Without a hold nothing was dropped, and CheckResult would free a card that is held
    // elsewhere.
    if (!grip.Release(event))
        return;
    ScaleTo(&GetNode(), 1, 0.1s);
    ParentUI->CheckResult(this);
}

void StrengthenItemCtrl::backToOwnPos()
{
    const Vec3 home = GetNode().Parent()->ToLocal(HoleTransform->RootPosition());
    MoveTo(&GetNode(), home, 0.15s);
}

// ---- Motions

Task<> StrengthenItemCtrl::PlayCloseAni()
{
    CanvasGroup->interactable = false;
    co_await PlayRightAni();
    Data = nullptr;
    CanvasGroup->alpha = 0;
}

Task<> StrengthenItemCtrl::PlayShakeAni()
{
    Rock(&GetNode());
    co_await Delay(0.6s);
}

}

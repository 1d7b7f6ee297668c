#include "questions/bullet/BulletItem.h"

#include "engine/graphics/Screen.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "questions/bullet/GameBulletUI.h"

namespace QuillbayTemplate {

FIELDS(BulletItem, Component, WordUI, ball, heldSprite)

Ptr<GameBulletUI> BulletItem::BulletUi() const { return home->GetAbove<GameBulletUI>(); }

void BulletItem::WhenCreated() { home = GetNode().Parent(); }

void BulletItem::GoHome()
{
    finger.reset();
    ball->SetOverrideSprite(nullptr);
    GetNode().SetParent(home.Get());
    GetNode().SetLocalPosition({});
}

void BulletItem::BulletMoveIn(std::string word)
{
    Word = std::move(word);
    WordUI->SetText(Word);
    Tween::KillAll(GetNode());
    GoHome();
    GetNode().SetScale(0);
    if (!Word.empty())
        ScaleTo(&GetNode(), 1, 0.4s)->SetEase(Eases::OutBack)->OnEnd(On(this, [this] { canDragitem = true; }));
}

void BulletItem::BulletMoveOut()
{
    canDragitem = false;
    Tween::KillAll(GetNode());
    GoHome();
    ScaleTo(&GetNode(), 0, 0.1s);
}

// ---- Dragging

void BulletItem::OnBeginDrag(const PointerEvent& event)
{
    if (event.isWheel || !canDragitem || !BulletUi()->Take())
        return;
    Node& node = GetNode();
    node.SetParent(BulletUi()->MidLayer.Get(), Keep::OnScreen);
    finger = event.finger;
    grip = node.LocalPosition().XY() - node.Parent()->ToLocal(Screen::ToCanvas(event.pressed)).XY();
    ball->SetOverrideSprite(heldSprite);
    ScaleTo(&node, 1.06f, 0.1s);
}

void BulletItem::OnDrag(const PointerEvent& event)
{
    if (finger == event.finger)
        GetNode().SetLocalPosition(event.On(*GetNode().Parent()) + grip);
}

void BulletItem::OnEndDrag(const PointerEvent& event)
{
    if (finger != event.finger)
        return;
    finger.reset();
    Drop();
}

Task<> BulletItem::Drop()
{
    const Ptr<GameBulletUI> game = BulletUi();
    const Ptr<Node> node = &GetNode(), target = game->TargetPos;
    const auto PlaceOf = [node](const Ptr<Node>& other) { return node->Parent()->ToLocal(other->RootPosition()); };
    const Vec3 goal = PlaceOf(target);
    if ((goal - node->LocalPosition()).XY().Length() >= target->Width() / 2) {
        ScaleTo(node, 1, 0.1s);
        co_await MoveTo(node, PlaceOf(home), 0.1s)->End(game->Ct());
        GoHome();
        game->PutBack();
        co_return;
    }
    canDragitem = false;
    co_await MoveTo(node, goal, 0.1s)->End(game->Ct());
    co_await ScaleTo(node, 0, 0.2s)->End(game->Ct());
    GoHome();
    game->DragOver(this);
}

}

#include "questions/bullet/BulletItem.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "launch/QuillDebug.h"
#include "questions/bullet/GameBulletUI.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(BulletItem, Component, WordUI, ball, heldSprite)

Ptr<GameBulletUI> BulletItem::BulletUi() const { return home->GetAbove<GameBulletUI>(); }

void BulletItem::WhenCreated() { home = GetNode().Parent(); }

void BulletItem::GoHome()
{
    grip.LetGo();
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
        ScaleTo(&GetNode(), 1, 0.4s)->SetEase(Eases::OutBack)->OnEnd(On(this, [this] {
            canDragitem = true;
            QuillDebug::Log("可以开始拖拽了");
        }));
}

void BulletItem::BulletMoveOut()
{
    canDragitem = false;
    QuillDebug::Log("不能拖拽了");
    Tween::KillAll(GetNode());
    GoHome();
    ScaleTo(&GetNode(), 0, 0.1s);
}

// ---- Dragging

void BulletItem::OnBeginDrag(const PointerEvent& event)
{
    if (event.isWheel || !canDragitem || !BulletUi()->Take(Word))
        return;
    QuillDebug::Log("开始拖拽 __ " + Word);
    Node& node = GetNode();
    Tween::KillAll(node); // it may still shake
    node.SetParent(BulletUi()->MidLayer.Get(), Keep::OnScreen);
    grip.Take(node, event);
    ball->SetOverrideSprite(heldSprite);
    ScaleTo(&node, 1.06f, 0.1s);
}

void BulletItem::OnDrag(const PointerEvent& event) { grip.Drag(GetNode(), event); }

void BulletItem::OnEndDrag(const PointerEvent& event)
{
    if (!grip.Release(event))
        return;
    QuillDebug::Log("结束拖拽 __ " + Word);
    Drop();
}

// A ball has to be dragged: it says no to a tap.
void BulletItem::OnPointerClick(const PointerEvent&)
{
    if (canDragitem && GetNode().Parent() == home) // another finger may hold it
        Shake(&GetNode());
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
        game->PutBack(Word);
        co_return;
    }
    canDragitem = false;
    co_await MoveTo(node, goal, 0.1s)->End(game->Ct());
    co_await ScaleTo(node, 0, 0.2s)->End(game->Ct());
    GoHome();
    game->DragOver(this);
}

}

#include "questions/matching/DragItem.h"

#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"
#include "questions/matching/DragUI.h"

namespace QuillbayTemplate {

FIELDS(DragItem, MatchCard)

void DragItem::Init(Shared<QuillbayTemplate::OptionData> optionData, int index)
{
    MatchCard::Init(std::move(optionData), index);
    isPlaced = isReturning = IsFirstRight = false;
    DragNum = 0;
    LetGo();
}

void DragItem::DragNumRecord(bool isRight) { IsFirstRight |= !DragNum++ && isRight; }

Ptr<DragUI> DragItem::Board() const { return Screen().As<DragUI>(); }

float DragItem::Slip(Vec2) const { return Board()->Slip(); }

void DragItem::OnBeginDrag(const PointerEvent& event)
{
    if (event.isWheel || !Board()->Take(this))
        return;
    Node& node = GetNode();
    Tween::KillAll(node);
    node.SetParent(Board()->Front.Get(), Keep::OnScreen);
    grip.Take(node, event);
    SetLook(CardLook::Chosen);
    ScaleTo(&node, node.Scale() * 1.06f, 0.1s);
    TurnTo(&node, { 0, 0, 4 }, 0.1s);
}

void DragItem::OnDrag(const PointerEvent& event)
{
    if (grip.Drag(GetNode(), event))
        Board()->OnMove(this);
    else
        QuillDebug::Log("拖拽中，非自己，return");
}

void DragItem::OnEndDrag(const PointerEvent& event)
{
    if (event.isCutOff) // nobody has dropped it
        Board()->SendHeldHome();
    else if (grip.Release(event))
        Board()->OnDrop(this, Board()->PlaceAt(*this, event.position));
    else
        QuillDebug::Log("拖拽结束，非自己，return");
}

}

#include "questions/tiles/Item.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "questions/tiles/AnimatedButton.h"
#include "questions/tiles/GameController.h"
#include "screens/animation/Motions.h"

namespace QuillbayTemplate {

FIELDS(Item, ItemBase, AniBtn, currentImg, BgImage, Held, ShowMsg, ShowWord)

void Item::Show(const TileLook& look)
{
    currentImg->SetSprite(look.picture);
    BgImage->SetOverrideSprite(look.background); // the tile may have been one of another kind
    BgImage->colour = look.colour;
    ShowMsg->SetText(look.picture ? look.words : "");
    ShowWord->SetText(look.picture ? "" : look.words);
}

void Item::Appear()
{
    LetGo();
    GetNode().SetShown(true);
    AniBtn->Appear();
}

Task<> Item::Exit()
{
    LetGo();
    co_await AniBtn->Exit();
    GetNode().SetShown(false);
}

// ---- Under the finger

Ptr<GameController> Item::Board() const { return Screen().As<GameController>(); }

TileBoard::Cell Item::Direction(Vec2 way)
{
    if (std::abs(way.x) > std::abs(way.y))
        return { 0, way.x > 0 ? 1 : -1 };
    return { way.y > 0 ? 1 : -1, 0 };
}

void Item::OnBeginDrag(const PointerEvent& event)
{
    if (event.isWheel || Board()->isOperation || Board()->GameIsOver)
        return;
    isHeld = Board()->isOperation = true; // nothing else moves meanwhile
    GetNode().MoveToFront();
    Held->SetShown(true);
    const Ptr<Node> body = &AniBtn->GetNode();
    ScaleTo(body, 1.06f, 0.1s);
    TurnTo(body, { 0, 0, 4 }, 0.1s);
}

Vec2 Item::Way(const PointerEvent& event) const
{
    const Node& parent = *GetNode().Parent();
    PointerEvent start = event;
    start.position = event.pressed;
    return event.On(parent) - start.On(parent);
}

// As far as the neighbour, if there is one.
void Item::OnDrag(const PointerEvent& event)
{
    if (!isHeld)
        return;
    const Vec2 way = Way(event), step = Board()->Step();
    const TileBoard::Cell towards = Direction(way);
    Vec2 offset { towards.column ? std::clamp(way.x, -step.x, step.x) : 0,
        towards.row ? std::clamp(way.y, -step.y, step.y) : 0 };
    if (!Board()->Rules().Has({ cell.row + towards.row, cell.column + towards.column }))
        offset = offset * 0.1f;
    GetNode().SetLocalPosition(Board()->PositionOf(cell) + offset);
}

// Who brings it back to its own place wants no other.
void Item::OnEndDrag(const PointerEvent& event)
{
    if (!isHeld)
        return;
    const Vec2 way = Way(event);
    if (way.Length() < Board()->Step().x / 5)
        return PutBack();
    LetGo();
    const TileBoard::Cell towards = Direction(way);
    Board()->ItemExchange(cell, { cell.row + towards.row, cell.column + towards.column });
}

// A tile has to be dragged, and says so.
void Item::OnPointerClick(const PointerEvent&)
{
    if (!Board()->isOperation && !Board()->GameIsOver)
        Rock(&GetNode());
}

void Item::PutBack()
{
    if (!isHeld)
        return;
    LetGo();
    Board()->ItemExchange(cell, cell);
}

void Item::LetGo()
{
    isHeld = false;
    Held->SetShown(false);
    const Ptr<Node> body = &AniBtn->GetNode();
    ScaleTo(body, 1, 0.1s);
    TurnTo(body, {}, 0.1s);
}

}

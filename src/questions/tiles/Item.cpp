#include "questions/tiles/Item.h"

#include "engine/motion/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "questions/tiles/GameController.h"

namespace QuillbayTemplate {

FIELDS(Item, ItemBase, Body, currentImg, BgImage, Held, ShowMsg)

void Item::Show(const TileLook& look)
{
    currentImg->SetSprite(look.picture);
    BgImage->SetOverrideSprite(look.background); // the tile may have been one of another kind
    BgImage->colour = look.colour;
    ShowMsg->SetText(look.words);
}

void Item::Appear()
{
    LetGo();
    GetNode().SetShown(true);
    Tween::KillAll(*Body);
    Body->GetOrAdd<AlphaGroup>()->alpha = 1;
    Body->SetScale(0.4f);
    ScaleTo(Body, 1, 0.25s)->SetEase(Eases::OutBack);
}

Task<> Item::Exit()
{
    LetGo();
    Tween::KillAll(*Body);
    FadeTo(Body->GetOrAdd<AlphaGroup>(), 0, 0.25s);
    co_await ScaleTo(Body, 1.3f, 0.25s)->End(Ct());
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
    if (event.isWheel || Board()->isOperation)
        return;
    isHeld = Board()->isOperation = true; // nothing else moves meanwhile
    GetNode().MoveToFront();
    Held->SetShown(true);
    ScaleTo(Body, 1.06f, 0.1s);
    TurnTo(Body, { 0, 0, 4 }, 0.1s);
}

// As far as the neighbour, if there is one.
void Item::OnDrag(const PointerEvent& event)
{
    if (!isHeld)
        return;
    const Node& parent = *GetNode().Parent();
    PointerEvent start = event;
    start.position = event.pressed;
    const Vec2 way = event.On(parent) - start.On(parent), step = Board()->Step();
    const TileBoard::Cell towards = Direction(way);
    Vec2 offset { towards.column ? std::clamp(way.x, -step.x, step.x) : 0,
        towards.row ? std::clamp(way.y, -step.y, step.y) : 0 };
    if (!Board()->Rules().Has({ cell.row + towards.row, cell.column + towards.column }))
        offset = offset * 0.1f;
    GetNode().SetLocalPosition(Board()->PositionOf(cell) + offset);
}

void Item::OnEndDrag(const PointerEvent& event)
{
    if (!isHeld)
        return;
    LetGo();
    const TileBoard::Cell towards = Direction(event.position - event.pressed);
    Board()->ItemExchange(cell, { cell.row + towards.row, cell.column + towards.column });
}

void Item::LetGo()
{
    isHeld = false;
    Held->SetShown(false);
    ScaleTo(Body, 1, 0.1s);
    TurnTo(Body, {}, 0.1s);
}

}

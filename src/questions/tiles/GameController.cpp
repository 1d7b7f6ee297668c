#include "questions/tiles/GameController.h"

#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"
#include "questions/tiles/EliminateUICtrl.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(GameController, ItemBase, ItemParent, ItemObj, tableRow, tableColumn, padding)

static constexpr Seconds moveTime = 0.2s;

Vec2 GameController::Step() const { return ItemObj->Size() + padding; }

Vec2 GameController::PositionOf(TileBoard::Cell cell) const
{
    const Vec2 step = Step();
    return { step.x * (float(cell.column) - float(tableColumn - 1) / 2),
        step.y * (float(cell.row) - float(tableRow - 1) / 2) };
}

// ---- The tiles come and go

void GameController::Deal(List<TileLook> kinds)
{
    looks = std::move(kinds);
    rules.emplace(tableRow, tableColumn, int(looks.size()));
    items = Utils::AddChildrenInLayoutGroup<Item>(ItemParent, ItemObj, tableRow * tableColumn);
    for (const Ptr<Item>& item : items)
        item->GetNode().SetShown(false);
    isOperation = true;
}

void GameController::Put(Ptr<Item> item, TileBoard::Cell cell)
{
    item->cell = cell;
    items[Place(cell)] = item;
}

void GameController::ShowTiles()
{
    for (size_t i = 0; i < items.size(); ++i) {
        const Ptr<Item> item = items[i];
        item->cell = { int(i) / tableColumn, int(i) % tableColumn };
        item->Show(looks[size_t(rules->KindAt(item->cell))]);
        Tween::KillAll(item->GetNode());
        item->GetNode().SetLocalPosition(PositionOf(item->cell));
        item->Appear();
    }
}

void GameController::InitItemList()
{
    ShowTiles();
    isOperation = GameIsOver = false;
}

void GameController::EndGame()
{
    GameIsOver = true;
    for (const Ptr<Item>& item : items)
        item->PutBack();
}

Task<> GameController::GameOverAni()
{
    isOperation = true;
    co_await TakeAway(items, 0.6s);
}

Task<> GameController::GameOverAniForTest()
{
    if (isOperation)
        co_return;
    co_await GameOverAni();
    ShowTiles();
    isOperation = false;
}

// However slow the frames are: only those that are gone can come again.
Task<> GameController::TakeAway(List<Ptr<Item>> gone, Seconds time)
{
    std::vector<Task<>> exits;
    for (const Ptr<Item>& item : gone)
        exits.push_back(item->Exit());
    co_await Delay(time);
    co_await All(std::move(exits));
}

Task<> GameController::ReBuildMap()
{
    co_await GameOverAni();
    rules->Deal();
    ShowTiles();
    co_await Delay(0.4s);
}

// ---- A move

void GameController::Exchange(TileBoard::Cell a, TileBoard::Cell b)
{
    rules->Swap(a, b);
    const Ptr<Item> first = GetItem(a), second = GetItem(b);
    Put(first, b);
    Put(second, a);
    MoveTo(&first->GetNode(), PositionOf(b), moveTime);
    MoveTo(&second->GetNode(), PositionOf(a), moveTime);
}

Task<> GameController::ItemExchange(TileBoard::Cell taken, TileBoard::Cell other)
{
    isOperation = true;
    if (!rules->Has(other) || other == taken) {
        co_await MoveTo(&GetItem(taken)->GetNode(), PositionOf(taken), moveTime)->End(Ct());
    } else {
        Exchange(taken, other);
        co_await Delay(moveTime);
        const auto lines = rules->FindLines({ other, taken });
        if (lines.empty()) {
            Exchange(taken, other);
            co_await Delay(moveTime);
        } else {
            co_await RunBoomAni(lines);
        }
    }
    isOperation = false;
}

Task<> GameController::RunBoomAni(std::vector<TileBoard::Cells> lines)
{
    for (; !lines.empty(); lines = rules->FindLines()) {
        for (const TileBoard::Cells& line : lines)
            co_await Remove(line);
        co_await Fall();
    }
    if (rules->FindMove())
        co_return QuillDebug::Log("有可以连成的");
    QuillDebug::Log("重新生成");
    co_await ReBuildMap();
}

Task<> GameController::Remove(TileBoard::Cells line)
{
    Screen().As<EliminateUICtrl>()->GetPlayBoomAudio(rules->KindAt(line[0]), int(line.size()));
    rules->Remove(line);
    List<Ptr<Item>> gone;
    for (const TileBoard::Cell cell : line)
        gone.push_back(GetItem(cell));
    co_await TakeAway(gone, 0.35s);
}

// The tiles that are gone come back at the top, as new ones.
Task<> GameController::Fall()
{
    List<Ptr<Item>> spare = items;
    std::erase_if(spare, [](const Ptr<Item>& item) { return item->GetNode().IsShown(); });
    for (const TileBoard::Fall& fall : rules->Fill()) {
        Ptr<Item> item;
        if (rules->Has(fall.from)) {
            item = GetItem(fall.from);
        } else {
            item = spare.back();
            spare.pop_back();
            item->Show(looks[size_t(rules->KindAt(fall.to))]);
            item->GetNode().SetLocalPosition(PositionOf(fall.from));
            item->Appear();
        }
        Put(item, fall.to);
        MoveTo(&item->GetNode(), PositionOf(fall.to), moveTime);
    }
    co_await Delay(0.35s);
}

}

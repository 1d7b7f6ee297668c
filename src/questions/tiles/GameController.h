#pragma once
#include "questions/tiles/Item.h"

namespace QuillbayTemplate {

// The board of match three, as it is seen: shows what the pupil and the rules do with the tiles. While they move it is
// busy, and nobody can take one.
class GameController : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Node> ItemParent, ItemObj; // holds the tiles; the original of one
    int tableRow = 5, tableColumn = 5;
    Vec2 padding { 10, 10 }; // between them

    bool isOperation = true; // busy
    bool GameIsOver = false; // nobody takes a tile any more

    void Deal(List<TileLook> kinds); // a new board, without tiles
    void InitItemList(); // they appear, and can be taken
    void EndGame(); // whoever holds a tile lets it go
    Task<> GameOverAni(); // all tiles vanish
    Task<> GameOverAniForTest(); // all tiles vanish and come back, if the board is at rest

    const TileBoard& Rules() const { return *rules; }
    Ptr<Item> GetItem(TileBoard::Cell cell) const { return items[Place(cell)]; }
    Vec2 PositionOf(TileBoard::Cell cell) const;
    Vec2 Step() const; // from a tile to the next one

    Task<> ItemExchange(TileBoard::Cell taken, TileBoard::Cell other);

private:
    size_t Place(TileBoard::Cell cell) const { return size_t(cell.row * tableColumn + cell.column); }
    void Put(Ptr<Item> item, TileBoard::Cell cell);
    void Exchange(TileBoard::Cell a, TileBoard::Cell b);
    void ShowTiles();
    Task<> RunBoomAni(std::vector<TileBoard::Cells> lines); // until the board is at rest
    Task<> Remove(TileBoard::Cells line);
    Task<> ReBuildMap();
    Task<> TakeAway(List<Ptr<Item>> gone, Seconds time);
    Task<> Fall();

    std::optional<TileBoard> rules;
    List<TileLook> looks; // by kind
    List<Ptr<Item>> items; // by their cells; none where one is gone
};

}

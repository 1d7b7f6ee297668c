#pragma once
#include <optional>
#include <utility>
#include <vector>

namespace QuillbayTemplate {

// The rules of match three, on plain numbers; the screen shows what happened here. Three or more tiles of a kind beside
// or above each other are a line. Row 0 is the lowest.
class TileBoard {
public:
    struct Cell {
        int row = 0, column = 0;
        bool operator==(const Cell&) const = default;
    };
    using Cells = std::vector<Cell>;
    struct Fall {
        Cell from, to; // from above the board: a new tile
    };

    TileBoard(int rows, int columns, int kinds); // of kinds at least three

    bool Has(Cell cell) const;
    int KindAt(Cell cell) const { return tiles[size_t(cell.row * columns + cell.column)]; }

    void Deal(); // tiles without a line, and with a move
    void Swap(Cell a, Cell b);
    // Lines that cross are one; no tile is in two. Those through the first cells come first, then from the bottom.
    std::vector<Cells> FindLines(const Cells& first = {}) const;
    void Remove(const Cells& line);
    std::vector<Fall> Fill(); // what is left falls, and new tiles follow; in each column from the bottom
    std::optional<std::pair<Cell, Cell>> FindMove() const; // two neighbours that make a line when they are swapped

private:
    static constexpr int none = -1;

    int& At(Cell cell) { return tiles[size_t(cell.row * columns + cell.column)]; }
    Cells LinesThrough(Cell cell) const;

    int rows, columns, kinds;
    std::vector<int> tiles;
};

}

#pragma once
#include "engine/core/List.h"

namespace QuillbayTemplate {

// The rules of the way through the grid, on plain numbers; the screen shows what happens here. Row 0 is the upper one.
class PathBoard {
public:
    struct Cell {
        int row = 0, column = 0;
        bool operator==(const Cell&) const = default;
    };
    using Cells = engine::List<Cell>;
    enum class Step { Left, Right, Up, Down };
    using Steps = engine::List<Step>;

    static constexpr int rows = 3, columns = 5;
    static bool Has(Cell cell);
    static Cell Next(Cell cell, Step step); // may lie beside the board

    static const engine::List<PathBoard> firstBoards; // for those who go step by step
    static PathBoard ForRoute(int steps); // another one each time; its goal is that many steps away, 1 to 4

    PathBoard() = default;
    explicit PathBoard(Cells figures) : figures(std::move(figures)) { }

    // Where they stand: the walker, the goal, one or two stones.
    const Cells& Figures() const { return figures; }
    Cell Walker() const { return figures[0]; }
    Cell Goal() const { return figures[1]; }
    void Put(Cell walker) { figures[0] = walker; }

    Steps FindRoute() const; // the shortest one around the stones; empty when there is none
    // What the walker will pass, from its own cell on, but not where it only goes there and back. The last one may lie
    // beside the board.
    Cells Trace(const Steps& steps) const;

private:
    bool HasStone(Cell cell) const;

    Cells figures;
};

}

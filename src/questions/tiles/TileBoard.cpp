#include "questions/tiles/TileBoard.h"

#include "engine/core/Random.h"

#include <algorithm>
#include <stdexcept>

namespace QuillbayTemplate {

using engine::RandomNumber;

TileBoard::TileBoard(int rows, int columns, int kinds)
    : rows(rows), columns(columns), kinds(kinds), tiles(size_t(rows * columns), none)
{
    if (kinds < 3)
        throw std::runtime_error("three kinds of tiles are the least");
    Deal();
}

bool TileBoard::Has(Cell cell) const
{
    return cell.row >= 0 && cell.row < rows && cell.column >= 0 && cell.column < columns;
}

void TileBoard::Deal()
{
    do {
        std::fill(tiles.begin(), tiles.end(), none);
        for (int column = 0; column < columns; ++column) {
            for (int row = 0; row < rows; ++row) {
                const Cell cell { row, column };
                do
                    At(cell) = RandomNumber(0, kinds - 1);
                while (!LinesThrough(cell).empty());
            }
        }
    } while (!FindMove());
}

void TileBoard::Swap(Cell a, Cell b) { std::swap(At(a), At(b)); }

// ---- Lines

TileBoard::Cells TileBoard::LinesThrough(Cell cell) const
{
    Cells all;
    for (const Cell step : { Cell { 0, 1 }, Cell { 1, 0 } }) {
        Cells line { cell };
        for (const int way : { -1, 1 }) {
            Cell next = cell;
            while (
                next.row += way * step.row, next.column += way * step.column, Has(next) && KindAt(next) == KindAt(cell))
                line.push_back(next);
        }
        if (line.size() >= 3)
            all.insert(all.end(), line.begin() + !all.empty(), line.end()); // the cell itself only once
    }
    return all;
}

std::vector<TileBoard::Cells> TileBoard::FindLines(const Cells& first) const
{
    std::vector<Cells> lines;
    const auto isTaken = [&lines](Cell cell) {
        return std::any_of(lines.begin(), lines.end(),
            [cell](const Cells& line) { return std::find(line.begin(), line.end(), cell) != line.end(); });
    };
    const auto look = [&](Cell cell) {
        Cells line = LinesThrough(cell);
        if (!line.empty() && std::none_of(line.begin(), line.end(), isTaken))
            lines.push_back(std::move(line));
    };
    std::for_each(first.begin(), first.end(), look);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column)
            look({ row, column });
    }
    return lines;
}

std::optional<std::pair<TileBoard::Cell, TileBoard::Cell>> TileBoard::FindMove() const
{
    TileBoard tried = *this;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const Cell cell { row, column };
            for (const Cell other : { Cell { row, column + 1 }, Cell { row + 1, column } }) {
                if (!Has(other))
                    continue;
                tried.Swap(cell, other);
                if (!tried.LinesThrough(cell).empty() || !tried.LinesThrough(other).empty())
                    return { { cell, other } };
                tried.Swap(cell, other);
            }
        }
    }
    return std::nullopt;
}

// ---- After a line

void TileBoard::Remove(const Cells& line)
{
    for (const Cell cell : line)
        At(cell) = none;
}

std::vector<TileBoard::Fall> TileBoard::Fill()
{
    std::vector<Fall> falls;
    for (int column = 0; column < columns; ++column) {
        Cell from { 0, column }; // the next tile that can fall: one of the board, then new ones above it
        for (int row = 0; row < rows; ++row, ++from.row) {
            while (from.row < rows && KindAt(from) == none)
                ++from.row;
            const Cell to { row, column };
            if (from == to)
                continue;
            At(to) = from.row < rows ? std::exchange(At(from), none) : RandomNumber(0, kinds - 1);
            falls.push_back({ from, to });
        }
    }
    return falls;
}

}

#include "questions/path/PathBoard.h"

#include "screens/Random.h"

#include <cstdlib>

namespace QuillbayTemplate {

const List<PathBoard> PathBoard::firstBoards {
    PathBoard({ { 2, 2 }, { 0, 4 }, { 1, 2 } }),
    PathBoard({ { 0, 3 }, { 2, 1 }, { 0, 1 }, { 1, 3 } }),
    PathBoard({ { 0, 1 }, { 2, 4 }, { 0, 3 }, { 2, 2 } }),
    PathBoard({ { 1, 1 }, { 0, 4 }, { 0, 3 }, { 2, 2 } }),
    PathBoard({ { 2, 3 }, { 0, 1 }, { 1, 4 }, { 2, 2 } }),
    PathBoard({ { 1, 1 }, { 1, 4 }, { 0, 3 }, { 2, 2 } }),
};

bool PathBoard::Has(Cell cell) { return cell.row >= 0 && cell.row < rows && cell.column >= 0 && cell.column < columns; }

PathBoard::Cell PathBoard::Next(Cell cell, Step step)
{
    switch (step) {
    case Step::Left:
        return { cell.row, cell.column - 1 };
    case Step::Right:
        return { cell.row, cell.column + 1 };
    case Step::Up:
        return { cell.row - 1, cell.column };
    default:
        return { cell.row + 1, cell.column };
    }
}

bool PathBoard::HasStone(Cell cell) const { return figures.IndexOf(cell) >= 2; }

// No way around a stone is asked for: that would be harder to see.
PathBoard PathBoard::ForRoute(int steps)
{
    Cells all;
    for (int i = 0; i < rows * columns; ++i)
        all.push_back({ i / columns, i % columns });
    for (;;) {
        all = RandomHelper::Shuffle(all);
        const PathBoard board(Cells(all.begin(), all.begin() + 4));
        const Cell from = board.Walker(), to = board.Goal();
        const int distance = std::abs(from.row - to.row) + std::abs(from.column - to.column);
        if (distance == steps && int(board.FindRoute().size()) == steps)
            return board;
    }
}

PathBoard::Steps PathBoard::FindRoute() const
{
    Cells seen { Walker() };
    List<Steps> routes { Steps() }; // to each of them
    for (size_t i = 0; i < seen.size(); ++i) {
        for (const Step step : { Step::Left, Step::Right, Step::Up, Step::Down }) {
            const Cell next = Next(seen[i], step);
            if (!Has(next) || HasStone(next) || seen.Contains(next))
                continue;
            Steps route = routes[i];
            route.push_back(step);
            if (next == Goal())
                return route;
            seen.push_back(next);
            routes.push_back(route);
        }
    }
    return {};
}

PathBoard::Cells PathBoard::Trace(const Steps& steps) const
{
    Cells way { Walker() };
    for (const Step step : steps) {
        const Cell next = Next(way.back(), step);
        if (way.size() > 1 && way[way.size() - 2] == next)
            way.pop_back();
        else
            way.push_back(next);
        if (!Has(next))
            break;
    }
    return way;
}

}

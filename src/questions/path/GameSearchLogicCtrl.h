#pragma once
#include "questions/games/Deck.h"
#include "questions/games/GameFigure.h"
#include "questions/path/PathBoard.h"

namespace engine {
class TouchBox;
class Tween;
}

namespace QuillbayTemplate {

class SearchMoxi;
struct GameSearchData;

// The grid and who stands on it, as they are seen.
class GameSearchLogicCtrl final : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Node> gridPanle, Cell; // holds the cells; the original of one
    Ptr<SearchMoxi> moxiPlayer;
    Ptr<GameFigure> bao, hinder1, hinder2; // the goal, and the stones
    List<Ptr<GameFigure>> smoke; // out of which each of them comes
    Ptr<GameFigure> hua; // flowers for who reaches the goal
    Ptr<Node> PathNodeParent, PathNode; // holds the dots along the planned way; the original of one
    float distance = 198; // from cell to cell
    float dotMoveSpeed = 0.5f; // cells in a second

    Event<> touched; // one of the figures was tapped

    void Init(const GameSearchData& data);
    const PathBoard& Board() const { return board; }
    Vec2 PositionOf(PathBoard::Cell cell) const;

    Task<> Deal(int steps); // for a route of so many; 0: for who goes step by step. All appear
    // True at the goal. Who goes step by step stays where there is nothing; a route that ends there was wrong.
    Task<bool> Walk(PathBoard::Steps steps, bool isRoute);
    void ShowPath(const PathBoard::Steps& steps); // dots along it; none without steps

    void EveryFrame() override;

private:
    List<Ptr<GameFigure>> Figures() const; // in the order of the board's
    void RefreshLayer();
    Task<> Puff(Ptr<GameFigure> puff, Vec2 place, SpineAniList animations);
    Task<> BumpOver(PathBoard::Step step, Ptr<TouchBox> other);
    Task<> ReachGoal();
    void ItemClick();
    void MoxiClick();

    PathBoard board;
    Deck<PathBoard> firstBoards;
    Ptr<Tween> bounce; // of the goal
    Ptr<Sprite> dot;
    List<Vec2> path;
    float passed = 0; // by the dots, in cells
};

}

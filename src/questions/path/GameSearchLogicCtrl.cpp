#include "questions/path/GameSearchLogicCtrl.h"

#include "engine/core/Clock.h"
#include "engine/core/Loop.h"
#include "engine/ui/Image.h"
#include "launch/QuillDebug.h"
#include "questions/path/SearchData.h"
#include "questions/path/SearchMoxi.h"
#include "resources/KiteResManager.h"
#include "screens/SoundManager.h"
#include "screens/animation/Motions.h"
#include "screens/elements/Children.h"

namespace QuillbayTemplate {

FIELDS(GameSearchLogicCtrl, ItemBase, gridPanle, Cell, moxiPlayer, bao, hinder1, hinder2, smoke, hua, PathNodeParent,
    PathNode, distance, dotMoveSpeed, &GameSearchLogicCtrl::ItemClick, &GameSearchLogicCtrl::MoxiClick)

List<Ptr<GameFigure>> GameSearchLogicCtrl::Figures() const { return { moxiPlayer, bao, hinder1, hinder2 }; }

Vec2 GameSearchLogicCtrl::PositionOf(PathBoard::Cell cell) const
{
    return Vec2(float(cell.column - PathBoard::columns / 2), float(PathBoard::rows / 2 - cell.row)) * distance;
}

void GameSearchLogicCtrl::Init(const GameSearchData& data)
{
    const auto cells = Utils::ShowChildren(*gridPanle, *Cell, PathBoard::rows * PathBoard::columns);
    for (int i = 0; i < int(cells.size()); ++i)
        cells[i]->SetLocalPosition(PositionOf({ i / PathBoard::columns, i % PathBoard::columns }));

    const Ptr<BaseUI> screen = Screen();
    const auto Prepare = [screen](const Ptr<GameFigure>& figure, const Shared<TemplateResourcesData>& look) {
        figure->Init(look, screen);
        figure->GetNode().SetShown(false);
    };
    Prepare(moxiPlayer, data.MoxiSpine);
    Prepare(bao, data.BaoSpine);
    Prepare(hinder1, data.HinderSpine);
    Prepare(hinder2, data.HinderSpine);
    Prepare(hua, data.SmallFlower);
    for (const Ptr<GameFigure>& figure : Figures())
        figure->MainBody->SetLocalPosition({ 0, figure == moxiPlayer ? -65.f : -55.f }); // where its feet are
    for (const Ptr<GameFigure>& puff : smoke)
        Prepare(puff, data.SmokSpine);

    firstBoards = Deck(PathBoard::firstBoards);
    dot = data.hintDot.empty() ? nullptr : KiteResManager::Instance()->LoadSprite(screen, data.hintDot);
    ShowPath({});
}

// ---- A round

static void Idle(const Ptr<GameFigure>& figure)
{
    figure->PlayAniList(OneOf(figure->ResData->GetIdleAniListByKey("0"), 0));
}

Task<> GameSearchLogicCtrl::Deal(int steps)
{
    const List<Ptr<GameFigure>> figures = Figures();
    for (const Ptr<GameFigure>& figure : figures)
        figure->GetNode().SetShown(false);
    hua->GetNode().SetShown(false);
    board = steps ? PathBoard::ForRoute(steps) : firstBoards.Draw();
    RefreshLayer();
    co_await Delay(0.2s);
    for (size_t i = 0; i < board.Figures().size(); ++i) {
        const Ptr<GameFigure> figure = figures[i], puff = smoke[i];
        const Vec2 place = PositionOf(board.Figures()[i]);
        figure->GetNode().SetLocalPosition(place);
        PopIn(figure->GetNode());
        if (i >= 2) {
            figure->PlayStartAni();
            Puff(puff, place, puff->ResData->GetIdleAniListByKey("0"));
        } else {
            Puff(puff, place, puff->ResData->GetStartAniListByKey("0"));
        }
    }
    Idle(bao);
    moxiPlayer->StandAt(PositionOf(board.Walker()));
    co_await Delay(0.4s);
}

// Once, whatever the record says.
Task<> GameSearchLogicCtrl::Puff(Ptr<GameFigure> puff, Vec2 place, SpineAniList animations)
{
    puff->GetNode().SetLocalPosition(place);
    puff->GetNode().SetShown(true);
    for (const Shared<SpineAniData>& animation : OneOf(animations, 0)) {
        if (puff->IsUseSpine)
            co_await puff->SpineAniPlayCtrl->PlayOneAni(animation->AniName, 1, animation->AniAudioName);
    }
    puff->GetNode().SetShown(false);
}

// Who stands further down stands in front.
void GameSearchLogicCtrl::RefreshLayer()
{
    for (int row = 0; row < PathBoard::rows; ++row) {
        for (size_t i = board.Figures().size(); i-- > 0;) {
            if (board.Figures()[i].row == row)
                Figures()[i]->GetNode().MoveToFront();
        }
    }
}

// ---- The way

Task<bool> GameSearchLogicCtrl::Walk(PathBoard::Steps steps, bool isRoute)
{
    const PathBoard::Cell start = board.Walker();
    bool isStopped = false;
    for (const PathBoard::Step step : steps) {
        const PathBoard::Cell next = PathBoard::Next(board.Walker(), step);
        const Ptr<TouchBox> other = co_await moxiPlayer->Walk(step, PositionOf(next));
        if (other)
            co_await BumpOver(step, other);
        isStopped = other || !PathBoard::Has(next);
        if (isStopped)
            break;
        board.Put(next);
        QuillDebug::Log(Format("成功移动到目标位置:{0}", next == board.Goal() ? "bao" : "moxi"));
        RefreshLayer();
        if (next == board.Goal()) {
            co_await ReachGoal();
            co_return true;
        }
    }
    if (isRoute && !isStopped)
        co_await moxiPlayer->FailMove();
    if (isRoute)
        board.Put(start);
    moxiPlayer->StandAt(PositionOf(board.Walker()));
    RefreshLayer();
    co_return false;
}

// The edge of the board sounds like a stone.
Task<> GameSearchLogicCtrl::BumpOver(PathBoard::Step step, Ptr<TouchBox> other)
{
    const Ptr<GameFigure> stone = other->Get<GameFigure>();
    moxiPlayer->Fall(step);
    if (stone) {
        Idle(stone);
    } else {
        for (const Shared<SpineAniData>& bump : OneOf(hinder1->ResData->GetIdleAniListByKey("0"), 0))
            SoundManager::Instance().PlayUiSound(bump->AniAudioName);
    }
    co_await Delay(1.6s);
    if (stone)
        stone->PlayStartAni();
}

Task<> GameSearchLogicCtrl::ReachGoal()
{
    ShowPath({});
    hua->GetNode().SetLocalPosition(PositionOf(board.Goal()));
    hua->GetNode().SetShown(true);
    hua->PlayAniList(OneOf(hua->ResData->GetStartAniListByKey("0"), 0));
    bao->GetNode().SetShown(false);
    co_await moxiPlayer->Win();
    moxiPlayer->StandAt(PositionOf(board.Walker()));
}

// ---- The planned way

void GameSearchLogicCtrl::ShowPath(const PathBoard::Steps& steps)
{
    path.clear();
    passed = 0;
    if (!steps.empty()) {
        for (const PathBoard::Cell cell : board.Trace(steps))
            path.push_back(PositionOf(cell));
    }
    const int dots = path.empty() ? 0 : 3 * int(path.size() - 1);
    for (const Ptr<Node>& node : Utils::ShowChildren(*PathNodeParent, *PathNode, dots))
        node->Get<Image>()->SetOverrideSprite(dot);
    EveryFrame();
}

// The dots stream along it, and begin anew at its end.
void GameSearchLogicCtrl::EveryFrame()
{
    if (path.size() < 2)
        return;
    Loop::KeepMoving();
    passed += float(Clock::FrameTime()) * dotMoveSpeed;
    const size_t cells = path.size() - 1;
    for (size_t i = 0; i < 3 * cells; ++i) {
        const float at = std::fmod(passed + float(i) / 3, float(cells));
        const size_t from = std::min(size_t(at), cells - 1);
        PathNodeParent->Child(i)->SetLocalPosition(Mix(path[from], path[from + 1], at - float(from)));
    }
}

// ---- Taps

void GameSearchLogicCtrl::ItemClick()
{
    touched();
    Node* const goal = &bao->GetNode();
    if (!bounce)
        bounce = Sequence::Start(goal)->Then(ScaleTo(goal, 1.5f, 0.5s))->Then(ScaleTo(goal, 1, 0.2s));
}

void GameSearchLogicCtrl::MoxiClick()
{
    touched();
    moxiPlayer->PlayClickAni();
}

}

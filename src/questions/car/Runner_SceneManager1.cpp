#include "questions/car/Runner_SceneManager1.h"

#include "engine/core/Loop.h"
#include "engine/motion/Tween.h"
#include "launch/QuillDebug.h"

namespace QuillbayTemplate {

FIELDS(Runner_SceneManager1, Component, PrefabList, ParentTransform)

static constexpr float laneOfFork = 1074; // from one way to the middle
static const Vec3 place { 0, -350, -180 }; // of the road, below the eye

// ---- Maps

const GameRacingCardMapData& Runner_SceneManager1::Map(RoadKind kind) const
{
    List<Shared<GameRacingCardMapData>> maps = data->MapData;
    std::erase_if(maps, [kind](const auto& map) { return map->MapType != kind; });
    static const GameRacingCardMapData ours;
    return maps.empty() ? ours : *maps[kind == RoadKind::Ordinary ? size_t(NowUseMap) % maps.size() : 0];
}

const GameRacingCardMidBgData& Runner_SceneManager1::NowScenery() const { return Map(scenery).MidData; }

Ptr<Node> Runner_SceneManager1::Find(const std::string& name, RoadKind kind) const
{
    for (const Ptr<Node>& original : PrefabList) {
        if (original->Name() == name)
            return original;
    }
    if (!name.empty())
        QuillDebug::LogWarning("报错找不到对应的预设");
    return PrefabList[size_t(kind)];
}

void Runner_SceneManager1::Use(RoadKind kind) { nowUsed = scenery = kind; }

void Runner_SceneManager1::GoOn() { Use(RoadKind::Ordinary); }

// ---- Pieces

void Runner_SceneManager1::Init(Shared<GameRacingcarData> resources)
{
    DestroyAllRoad();
    data = resources;
    speed = 0;
    holds = NowUseMap = NowRunIndex = left = 0;
    Tween::KillAll(*this);
    Tween::KillAll(*ParentTransform);
    ParentTransform->SetLocalPosition(place);
    Use(RoadKind::Start);
    for (int i = 0; i < 3; ++i)
        Lay(nowUsed);
    nearEnd = -pieces[0]->Length() / 2;
    PlacePieces();
}

void Runner_SceneManager1::DestroyAllRoad()
{
    pieces.clear();
    ParentTransform->DestroyChildren();
}

Ptr<Runner_Chunk1> Runner_SceneManager1::Take(Ptr<Node> original)
{
    for (const Own<Node>& child : ParentTransform->Children()) {
        const Ptr<Runner_Chunk1> piece = child->Get<Runner_Chunk1>();
        if (!child->IsShown() && piece->original == original)
            return piece;
    }
    const Ptr<Runner_Chunk1> made = original->Clone(ParentTransform.Get())->Get<Runner_Chunk1>();
    made->GetNode().SetShown(false);
    made->original = original;
    return made;
}

void Runner_SceneManager1::Lay(RoadKind kind)
{
    const GameRacingCardMapData& map = Map(kind == RoadKind::Fork ? RoadKind::Ordinary : kind);
    const Ptr<Runner_Chunk1> piece
        = Take(Find(kind == RoadKind::Fork ? map.BifurcationRoadName : map.RoadPrefabName, kind));
    piece->RoadType = kind;
    Furnish(*piece);
    pieces.push_back(piece);
    piece->GetNode().SetLocalPosition({ float(NowRunIndex) * laneOfFork, 0, 0 });
    PlacePieces();
    piece->GetNode().MoveToBack(); // it is the farthest
    piece->GetNode().SetShown(true);
}

void Runner_SceneManager1::Furnish(Runner_Chunk1& piece)
{
    if (piece.RoadType == RoadKind::Fork)
        return piece.SetChooseRoad(carDir, NowAnswerIsRight);
    piece.CloseAll();
    if (left <= 0 || (piece.RoadType != RoadKind::Ordinary && piece.RoadType != RoadKind::AfterMistake))
        return;
    piece.CreateObj();
    if (--left > 0)
        return;
    ++NowUseMap;
    GoOn();
}

void Runner_SceneManager1::PlacePieces()
{
    float end = nearEnd;
    for (const Ptr<Runner_Chunk1>& piece : pieces) {
        const float x = piece->GetNode().LocalPosition().x;
        piece->GetNode().SetLocalPosition({ x, 0, end + piece->Length() / 2 });
        end += piece->Length();
    }
}

// ---- The way

void Runner_SceneManager1::AddNextBitfurcationRoad(bool isRight, bool carIsRight)
{
    NowAnswerIsRight = isRight;
    carDir = carIsRight;
    Lay(RoadKind::Fork);
    NowRunIndex += carIsRight ? 1 : -1;
    left = isRight ? data->StarNum : data->ObstacleNum;
    if (left > 0)
        return Use(isRight ? RoadKind::Ordinary : RoadKind::AfterMistake);
    ++NowUseMap;
    GoOn();
}

void Runner_SceneManager1::AddEnd() { Lay(RoadKind::End); }

void Runner_SceneManager1::EnterBifurcationRoad() { MoveXTo(ParentTransform, float(-NowRunIndex) * laneOfFork, 1s); }

// ---- Moving

Task<> Runner_SceneManager1::ChangeSpeed(float to, Seconds time, CancelToken ct)
{
    co_await Animate<float>(this, [this] { return speed; }, [this](float now) { speed = now; }, to, time)->End(ct);
}

void Runner_SceneManager1::EveryStep()
{
    if (pieces.empty())
        return;
    ParentTransform->SetLocalPosition({ ParentTransform->LocalPosition().x, place.y, place.z });
    nearEnd -= Stride() * float(Loop::stepTime);
    if (nearEnd + pieces[0]->Length() < -50) {
        nearEnd += pieces[0]->Length();
        pieces[0]->GetNode().SetShown(false);
        pieces.erase(pieces.begin());
        if (pieces.size() < 3) // after a fork there is one more
            Lay(nowUsed);
    }
    PlacePieces();
}

// Between two steps the road goes on, or it would stand still in every sixth frame of a usual display.
void Runner_SceneManager1::AfterFrame()
{
    const float ahead = Stride() * float(Loop::stepTime * Loop::StepPart());
    ParentTransform->SetLocalPosition({ ParentTransform->LocalPosition().x, place.y, place.z - ahead });
}

}

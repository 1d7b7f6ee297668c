#pragma once
#include "questions/car/Runner_Chunk1.h"

namespace QuillbayTemplate {

// A road that never ends. Its pieces come towards the viewer, one behind the other; one that has gone by is laid again
// at the far end, or another kind of road in its place. At a fork the road goes on beside itself.
class Runner_SceneManager1 final : public Component {
    HAS_FIELDS
public:
    // The originals that maps name. The first ones stand in for those that are missing: start, ordinary road, road
    // after a mistake, end, fork.
    List<Ptr<Node>> PrefabList;
    Ptr<Node> ParentTransform; // above all pieces

    void Init(Shared<GameRacingcarData> data); // the start of the road; it stands still
    void DestroyAllRoad();

    const GameRacingCardMidBgData& NowScenery() const; // of the map that the last new road belongs to
    void GoOn(); // from now on ordinary road is laid
    void AddEnd(); // one piece of it, at the far end
    void AddNextBitfurcationRoad(
        bool isRight, bool carIsRight); // a fork there; then rewards, or obstacles, as often as wanted
    void EnterBifurcationRoad(); // the way that was taken comes under the car

    Task<> SpeedUp(float to, CancelToken ct) { return ChangeSpeed(to, 1s, ct); } // in canvas units a second
    Task<> StopToEnd(CancelToken ct) { return ChangeSpeed(0, 2s, ct); }
    void Hold() { ++holds; } // it stands still until each hold is over
    void Release() { --holds; }

    void EveryStep() override;
    void AfterFrame() override;

private:
    const GameRacingCardMapData& Map(RoadKind kind) const; // the one whose turn it is
    Ptr<Node> Find(const std::string& name, RoadKind kind) const;
    void Use(RoadKind kind);
    void Lay(RoadKind kind);
    Ptr<Runner_Chunk1> Take(Ptr<Node> original); // a piece that lies nowhere
    void Furnish(Runner_Chunk1& piece);
    void PlacePieces();
    Task<> ChangeSpeed(float to, Seconds time, CancelToken ct);
    float Stride() const { return holds ? 0 : speed; }

    Shared<GameRacingcarData> data;
    List<Ptr<Runner_Chunk1>> pieces; // laid, the nearest first
    float nearEnd = 0; // of the first one; the others follow, so that no gap can open
    float speed = 0;
    int holds = 0;
    RoadKind nowUsed {}; // what is laid next
    RoadKind scenery {};
    int NowUseMap = 0; // of the ordinary ones
    int NowRunIndex = 0; // how many forks to the right, less those to the left
    int left = 0; // pieces that still get a reward, or an obstacle
    bool NowAnswerIsRight = false, carDir = false;
};

}

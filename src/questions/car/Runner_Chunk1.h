#pragma once
#include "engine/scene/Node.h"
#include "questions/car/RacingCarData.h"

namespace QuillbayTemplate {

using namespace engine;

// A piece of road, as long as its node is high, with what may stand on its two lanes: a star; a puddle and a stone; or,
// at a fork, the signs to the good way and to the other one. All of it is hidden until it is wanted.
class Runner_Chunk1 final : public Component {
    HAS_FIELDS
public:
    Ptr<Node> LeftPoint, RightPoint; // hold the things of a lane

    Ptr<Node> original; // of which it was made
    RoadKind RoadType {};
    bool IsRewardRoad = false; // something stands on it, since a question was answered

    float Length() const { return GetNode().Height(); }
    void CloseAll();
    void CreateObj(); // one thing, on either lane
    void SetChooseRoad(bool carDir, bool isRight); // the car is on the right lane; the answer was right
};

}

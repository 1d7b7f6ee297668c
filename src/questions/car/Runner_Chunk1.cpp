#include "questions/car/Runner_Chunk1.h"

#include "engine/core/Random.h"

namespace QuillbayTemplate {

FIELDS(Runner_Chunk1, Component, LeftPoint, RightPoint)
ALSO_NAMED(Runner_Chunk1, RoadCtrlBase)

void Runner_Chunk1::CloseAll()
{
    IsRewardRoad = false;
    for (const Ptr<Node>& lane : { LeftPoint, RightPoint }) {
        for (size_t i = 0; lane && i < lane->Children().size(); ++i)
            lane->Child(i)->SetShown(false);
    }
}

void Runner_Chunk1::CreateObj()
{
    CloseAll();
    IsRewardRoad = true;
    const Ptr<Node> lane = RandomNumber(0, 1) ? RightPoint : LeftPoint;
    const int things = lane ? int(lane->Children().size()) : 0;
    if (things)
        lane->Child(RoadType == RoadKind::AfterMistake ? RandomNumber(0, std::min(things, 2) - 1) : 0)->SetShown(true);
}

void Runner_Chunk1::SetChooseRoad(bool carDir, bool isRight)
{
    CloseAll();
    for (const Ptr<Node>& way : { LeftPoint, RightPoint }) {
        const bool isTaken = way == (carDir ? RightPoint : LeftPoint);
        const size_t sign = isTaken == isRight ? 0 : 1;
        if (way && way->Children().size() > sign)
            way->Child(sign)->SetShown(true);
    }
}

}

#pragma once
#include "lesson/SingleLogic.h"
#include "questions/matching/DragUI.h"

namespace QuillbayTemplate {

// Nothing can go wrong, so there are always three stars.
class DragPicLogic : public SingleLogic {
    HAS_FIELDS
public:
    int CalculateStarNum() override { return 3; }
};

NAMED_ENUM(ItemLength, Two, Three)

// Each picture has a place that it flies to as soon as it comes near. Of more than three, the first one is there
// already.
class DragPicTempLateUI : public DragUI {
    HAS_FIELDS
public:
    Ptr<Node> SecondLayer; // for the last of three places

    static Vec3 VectorParse(const std::string& vec); // "x,y"
    void OnMove(Ptr<DragItem> item) override;
    void OnDrop(Ptr<DragItem> item, Ptr<Node>) override { SendHome(item, false); }

protected:
    void Build() override;
};

}

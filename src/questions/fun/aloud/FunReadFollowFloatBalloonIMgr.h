#pragma once
#include "engine/core/List.h"
#include "engine/scene/Node.h"

namespace QuillbayTemplate {

using namespace engine;

// A second slingshot, for scenes that bring one of their own: hidden until it is wanted.
class FunReadFollowFloatBalloonIMgr final : public Component {
    HAS_FIELDS
public:
    static constexpr int BALLOONS_MAX = 5;
    static constexpr float BALLOON_X_GAP = 350, balloonStartGap = 1.7f;

    Ptr<Node> slingAniPlayCtrl;
    Vec3 slingPos; // in the world
    List<float> balloonsStartValues; // in seconds, one for each balloon

    void WhenCreated() override;
    void SetSlingActive(bool isActive) { slingAniPlayCtrl->SetShown(isActive); }
    static float DotToAngle(Vec3 from, Vec3 to); // between two directions, in degrees
    static float CalXGapValue(int index); // the first balloon is in the middle, the others left and right of it
};

}

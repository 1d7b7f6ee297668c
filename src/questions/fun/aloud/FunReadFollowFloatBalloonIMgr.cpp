#include "questions/fun/aloud/FunReadFollowFloatBalloonIMgr.h"

#include <numbers>

namespace QuillbayTemplate {

FIELDS(FunReadFollowFloatBalloonIMgr, Component, slingAniPlayCtrl)

void FunReadFollowFloatBalloonIMgr::WhenCreated()
{
    SetSlingActive(false);
    slingPos = slingAniPlayCtrl->WorldPosition();
    for (int i = 0; i < BALLOONS_MAX; ++i)
        balloonsStartValues.push_back(balloonStartGap * float(i));
}

float FunReadFollowFloatBalloonIMgr::DotToAngle(Vec3 from, Vec3 to)
{
    const float lengths = from.Length() * to.Length();
    const float dot = from.x * to.x + from.y * to.y + from.z * to.z;
    return lengths > 0 ? std::acos(std::clamp(dot / lengths, -1.f, 1.f)) * 180 / std::numbers::pi_v<float> : 0;
}

float FunReadFollowFloatBalloonIMgr::CalXGapValue(int index)
{
    if (index < 1 || index >= BALLOONS_MAX)
        return 0;
    return BALLOON_X_GAP * float((index + 1) / 2) * (index % 2 ? -1 : 1);
}

}

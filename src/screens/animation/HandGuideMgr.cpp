#include "screens/animation/HandGuideMgr.h"

#include "engine/ui/Image.h"

namespace QuillbayTemplate {

FIELDS(HandGuideMgr, Component, HandImage)

void HandGuideMgr::SetHandActive(bool active) { HandImage->GetNode().SetShown(active); }
void HandGuideMgr::SetHandPos(Vec2 pos) { HandImage->GetNode().SetWorldPosition(pos); }

Ptr<Tween> HandGuideMgr::MoveToTarget(Vec2 startPos, Vec2 endPos, Seconds duration, Ease curve, Action overAction)
{
    SetHandPos(startPos);
    SetHandActive(true);
    ThisTween = MoveWorldTo(&HandImage->GetNode(), endPos, duration)->SetEase(curve ? curve : Eases::Linear);
    ThisTween->OnEnd(On(this, [this, overAction] {
        SetHandActive(false);
        ThisTween = nullptr;
        if (overAction)
            overAction();
    }));
    return ThisTween;
}

void HandGuideMgr::Stop()
{
    if (ThisTween)
        ThisTween->Kill();
    SetHandActive(false);
}

}

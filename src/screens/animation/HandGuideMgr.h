#pragma once
#include "engine/motion/Tween.h"

namespace engine {
class Image;
}

namespace QuillbayTemplate {

using namespace engine;

// A hand that shows how something is dragged. Places are in world units.
class HandGuideMgr final : public Component {
    HAS_FIELDS
public:
    Ptr<Image> HandImage; // its pivot is the finger's tip
    Ptr<Tween> ThisTween; // the move that is running

    void SetHandActive(bool active);
    void SetHandPos(Vec2 pos);
    // Evenly, unless a curve is given; then the hand is gone.
    Ptr<Tween> MoveToTarget(Vec2 startPos, Vec2 endPos, Seconds duration, Ease curve = {}, Action overAction = {});
    void Stop(); // and hides it
};

}

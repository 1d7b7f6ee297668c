#pragma once
#include "questions/fun/QwItemBase.h"

namespace QuillbayTemplate {

// A word on a fish.
class FunSingleFishingItemCtrl final : public QwItemBase {
    HAS_FIELDS
public:
    Ptr<Node> ParentPanel; // what turns round

    bool IsRoundTrip() const; // its way ends where it began
    Task<> PlayMovePath(); // along it, once
    Task<> PlayMovePath(List<Vec2> pathList, Seconds time, Seconds delay); // along another one, and back
    // Along its way, from the same place each time, until the question is over; once, if that is no round trip.
    Task<> Swim(Seconds delay, Vec3 startPos);
};

}

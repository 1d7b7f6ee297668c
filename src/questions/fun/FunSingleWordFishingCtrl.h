#pragma once
#include "questions/fun/FunChoiceUI.h"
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
};

// Words swim past on fish, and the right one is caught by those in the boat.
class FunSingleWordFishingCtrl final : public FunChoiceUI {
    HAS_FIELDS
protected:
    void Build() override;
    Task<> PlayEntrance() override;
    Task<> PlayRight(Item item) override;
    Task<> PlayWrong(Item item) override;
    Task<> PlayExit() override;

private:
    using Fish = Ptr<FunSingleFishingItemCtrl>;

    List<Fish> AllFish() const;
    void PlayFishSwimming();
    Task<> PlayItemMovePath(Fish fish, Seconds delay, Vec3 startPos);
    Task<> CloseOptionAni();
};

}

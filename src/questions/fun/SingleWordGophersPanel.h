#pragma once
#include "questions/fun/FunChoiceUI.h"
#include "screens/animation/FunGuideBase.h"

namespace QuillbayTemplate {

// Comes to what was tapped, and strikes.
class HammerCtrl final : public FunGuideBase {
    HAS_FIELDS
public:
    Ptr<Node> Right, Error; // where it hangs for a right and for a wrong one

    Task<> PlayHammerHit(Ptr<Node> target, bool isHintSuccess);
};

// Gophers with words come out of their holes, each at its own moment, and the right one wants to be hit. There may be a
// time for that.
class SingleWordGophersPanel final : public FunChoiceUI {
    HAS_FIELDS
protected:
    void Build() override;
    void BuildScene() override;
    Task<> PlayEntrance() override;
    Task<> PlayRight(Item item) override;
    Task<> PlayWrong(Item item) override;
    Task<> PlayExit() override;

private:
    Task<> StartLimitedTime();
    Task<> ComeUp(Ptr<QwItemBase> gopher);
    void Hit(Item item, bool isRight);
};

}

#pragma once
#include "questions/fun/FunChoiceUI.h"

namespace QuillbayTemplate {

class SingleWordGuideCtrl;

// Each right answer is a stone for the bridge, and a step on it for the first of the characters. The others are the
// stones.
class SingleBuildBridgeUI final : public FunChoiceUI {
    HAS_FIELDS
public:
    Task<> PlayStartAudio() override;
    Task<> PlayErrorSound() override { co_return; } // the character says so

protected:
    void Build() override;
    void BuildScene() override;
    Task<> PlayEntrance() override { co_return; } // it has begun already
    Task<> PlayRight(Item item) override;
    Task<> PlayWrong(Item item) override;
    Task<> PlayExit() override;

private:
    Task<> StartClass(); // the character comes, then the options
    void ShowBridgeRock(bool closeall);
    Task<> PlayGuideAni();

    Ptr<SingleWordGuideCtrl> NowGuideCtrl() const;
};

}

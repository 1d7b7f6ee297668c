#pragma once
#include "questions/fun/QFunSecondBaseUI.h"

namespace QuillbayTemplate {

class QwItemBase;
class SingleWordGuideCtrl;

// Each right answer is a stone for the bridge, and a step on it for the first of the characters. The others are the
// stones.
class SingleBuildBridgeUI : public QFunSecondBaseUI {
    HAS_FIELDS
public:
    Task<> PlayStartAudio() override;
    Task<> PlayIntroduceSound() override { co_return; }
    void EveryFrame() override;

protected:
    void Build() override;

private:
    using Item = Ptr<QwItemBase>;

    Task<> InitData();
    Item Answer() const; // none when it cannot be seen
    void DoClick(Item item);
    Task<> CheckResult(Item item);
    Task<> GoOn(Item right, bool isEarned);
    void ShowBridgeRock(bool closeall);
    Task<> PlayGuideAni();

    Ptr<SingleWordGuideCtrl> NowGuideCtrl() const;
};

}

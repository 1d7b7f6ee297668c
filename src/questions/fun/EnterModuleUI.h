#pragma once
#include "questions/fun/EnterUI.h"

namespace QuillbayTemplate {

// A thing that takes a step with each tap, until it has taken them all.
class EnterWordItemCtrl final : public EnterItemCtrl {
    HAS_FIELDS
public:
    bool IsPlayOver = true; // it waits for a tap
    int NowPlayIndex = 0; // steps that it has taken

    void Reset() override;
    bool CheckIsHitOver() const override { return isDone; }
    Task<> HintOnce(); // a step

private:
    bool isDone = false;
};

// Things are tapped, one step after the other.
class EnterModuleUI : public EnterUI {
    HAS_FIELDS
protected:
    void Build() override;
    Task<> PlayStartAni() override;
    bool IsHintedFirst(const EnterItemCtrl& item) const override;
    Task<> AfterStars() override;

private:
    void ItemHit(Ptr<QwItemBase> item);
    Task<> DoHit(Ptr<EnterWordItemCtrl> item);
};

}

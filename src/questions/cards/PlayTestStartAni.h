#pragma once
#include "screens/animation/SpineAniPlayCtrl.h"

namespace QuillbayTemplate {

// For those who draw figures: the keys A, S and D let one appear and go, in three ways.
class PlayTestStartAni final : public Component {
    HAS_FIELDS
public:
    Ptr<SpineAniPlayCtrl> SpineCtrl;

    void EveryFrame() override { Check(); }

private:
    Task<> Check();
};

}

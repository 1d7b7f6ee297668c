#pragma once
#include "questions/fun/FunChoiceUI.h"

namespace QuillbayTemplate {

// Words swim past on fish, and the right one is caught by those in the boat.
class FunSingleWordFishingCtrl final : public FunChoiceUI {
    HAS_FIELDS
protected:
    void Build() override;
    Task<> PlayEntrance() override;
    Task<> PlayRight(Item item) override;
    Task<> PlayWrong(Item item) override;
    Task<> PlayExit() override;
};

}

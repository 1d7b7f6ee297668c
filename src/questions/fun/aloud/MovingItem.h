#pragma once
#include "engine/ui/Pointer.h"
#include "questions/fun/QwItemBase.h"

namespace QuillbayTemplate {

// Moves past, to be caught if it has a word: then it was given an option.
class MovingItem : public QwItemBase, public TakesPresses {
    HAS_FIELDS
public:
    using QwItemBase::Init;
    void Init(Shared<TemplateResourcesData> resData, Shared<QuillbayTemplate::OptionData> optionData,
        Ptr<QuillbayTemplate::BaseUI> baseUI) override;
    void OnPointerDown(const PointerEvent&) override { tapped(this); } // it may be gone before the finger is lifted
    virtual float PlayIdleLoop(float delay) = 0; // sets off after so many seconds; tells after how many it is gone
    virtual Task<> BeShot() = 0; // without a word: it goes on
};

}

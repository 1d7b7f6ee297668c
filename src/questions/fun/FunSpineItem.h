#pragma once
#include "screens/animation/FunGuideBase.h"

namespace QuillbayTemplate {

// A character that does something when it is tapped, and hears no other tap meanwhile.
class FunSpineItem : public FunGuideBase {
    HAS_FIELDS
public:
    bool IsPlayOver = true; // it waits for a tap
    bool Clicked = false; // since it came; what cannot be tapped counts as tapped
    Event<> tapped, played; // what it does begins, and is over

    void Init(Shared<TemplateResourcesData> resData, Ptr<QuillbayTemplate::BaseUI> baseUI) override;
    Task<> OnClickCall();
    void Rest(); // also when what it did was interrupted
};

}

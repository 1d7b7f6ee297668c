#pragma once
#include "screens/stack/BaseUI.h"

namespace QuillbayTemplate {

// An option, a carrier, a hammer, a balloon: a part of a question's screen that is controlled like one. What it has
// begun ends with the question that its screen shows.
class ItemBase : public BaseUI {
    HAS_FIELDS
public:
    std::string UId; // of the record that describes it
    int Index = 0; // its place among its like

    using BaseUI::InitUI;
    void InitUI() override;
    const CancelToken& Ct() const override;
    Ptr<BaseUI> Screen() const; // or the item that it is a part of

private:
    mutable std::optional<CancelToken> screens; // the screen's token that its own follows
};

}

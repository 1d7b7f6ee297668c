#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace QuillbayTemplate {

using namespace engine;

// A button that can take one click only; further ones go to its gray handler.
class KiteButton : public Button {
    HAS_FIELDS
public:
    Event<> grayHandler;
    bool oneClick = true;
    Ptr<Text> buttonTxt;

    void Click() override
    {
        if (oneClick && isClick)
            return grayHandler();
        isClick = oneClick && IsInteractable(); // else the first click is still to come
        Button::Click();
    }
    void ResetButton() { isClick = false; }

private:
    bool isClick = false;
};

}

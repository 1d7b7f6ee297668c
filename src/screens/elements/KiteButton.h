#pragma once
#include "engine/ui/Button.h"

namespace QuillbayTemplate {

using namespace engine;

// A button that can take one click only; further ones go to its gray handler.
class KiteButton : public Button {
    HAS_FIELDS
public:
    Event<> grayHandler;
    bool oneClick = true;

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

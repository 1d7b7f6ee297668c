#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
}

namespace QuillbayTemplate {

using namespace engine;

class BaseUI;

// The button that leads on from a screen, once there is nothing left to do there.
class NextBtnNode : public Component {
    HAS_FIELDS
public:
    Ptr<Button> NextBtn;

    void InitUI(Ptr<BaseUI> baseUi); // whose OnNextBtn it calls; it cannot be pressed yet
    void SetInteractable(bool enabled);
};

}

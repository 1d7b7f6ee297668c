#pragma once
#include "engine/scene/Component.h"

namespace QuillbayTemplate {

// Clicks the button on its node when a single touch ends inside it, also when something else lies above.
class ImageTouch : public engine::Component {
    HAS_FIELDS
public:
    bool needListen = false;

    void EveryFrame() override;
};

}

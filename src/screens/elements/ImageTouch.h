#pragma once
#include "engine/ui/Camera.h"

namespace QuillbayTemplate {

// Clicks the button on its node when the mouse is pressed or a single touch ends inside it, also when something else
// lies above.
class ImageTouch : public engine::Component {
    HAS_FIELDS
public:
    engine::Ptr<engine::Camera> CameraM; // none: that of its canvas
    bool needListen = false;

    void EveryFrame() override;
};

}

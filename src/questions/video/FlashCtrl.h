#pragma once
#include "engine/core/Task.h"
#include "engine/ui/Image.h"

namespace QuillbayTemplate {

using namespace engine;

// A mask that grows over the screen, or shrinks away.
class FlashCtrl : public Component {
    HAS_FIELDS
public:
    static inline Ptr<FlashCtrl> Instance; // the one that was created last

    Ptr<Image> MaskImage;
    float Time = 0.5f; // seconds

    Task<> PlayInAni() { return Scale(0, 1); }
    Task<> PlayOutAni() { return Scale(1, 0); }
    void WhenCreated() override { Instance = this; }

private:
    Task<> Scale(float from, float to);
};

}

#pragma once
#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"

namespace QuillbayTemplate {

// A background. It covers its rectangle, whatever the shape: as large as it was painted, or larger where that is too
// small, and cut off at the sides. One with a border keeps its clouds at the upper edge and its land where it is: on a
// high screen, the air between them stretches.
class Backdrop final : public engine::Image {
    HAS_FIELDS
public:
    bool HidesAll() const override;

protected:
    bool FillMesh(engine::Mesh& mesh) override;
};

// The next background slides in, and is the one on show from now on. The old one slides out and goes.
engine::Ptr<engine::Tween> SlideInBackground(engine::Ptr<engine::Image>& shown, engine::Ptr<engine::Sprite> next);

}

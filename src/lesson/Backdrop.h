#pragma once
#include "engine/ui/Image.h"

namespace QuillbayTemplate {

// A background. It covers its rectangle, whatever the shape: as large as it was painted, or larger where that is too
// small, and cut off at the sides.
class Backdrop final : public engine::Image {
    HAS_FIELDS
protected:
    bool FillMesh(engine::Mesh& mesh) override;
};

}

#pragma once
#include "engine/ui/Image.h"

namespace QuillbayTemplate {

using namespace engine;

// Covers its rectangle but for a window, through which one sees what lies below. The window takes taps like the rest.
class ImageWithHole : public Image {
    HAS_FIELDS
public:
    Vec2 Center; // of the window, from the node's pivot
    float Height = 200, Width = 100;

protected:
    bool FillMesh(Mesh& mesh) override;
};

}

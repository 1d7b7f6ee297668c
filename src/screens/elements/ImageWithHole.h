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
    float Radius = 0; // of corners that RoundRect fills
    int TriangleNum = 0; // for each

    bool HidesAll() const override { return false; }

    // For a mesh of this image: it makes the corners of the window round.
    void RoundRect(Mesh& mesh) const;
    // So that borders fit into a rectangle of another size than the node's.
    Margins GetAdjustedBorders(Margins border, const Rect& adjustedRect) const;

protected:
    bool FillMesh(Mesh& mesh) override;
};

}

#pragma once
#include "engine/ui/Image.h"

namespace QuillbayTemplate {

using namespace engine;

// The way of a finger: the image's picture at each of many places.
class Trace final : public Image {
    HAS_FIELDS
public:
    float size = 20; // of a dot
    List<Vec2> dots; // local places of the node

protected:
    bool FillMesh(Mesh& mesh) override;
};

}

#pragma once
#include "engine/ui/Image.h"

namespace QuillbayTemplate {

// A background that goes on for ever to both sides. Every other picture is mirrored, so that any picture fits to
// itself.
class EndlessBackdrop final : public engine::Image {
    HAS_FIELDS
public:
    engine::Vec2 at; // how far it has moved; upwards and downwards it goes only as far as it reaches

protected:
    bool FillMesh(engine::Mesh& mesh) override;
};

}

#pragma once
#include "engine/core/Task.h"
#include "engine/graphics/Sprite.h"

namespace engine {
class Image;
}

namespace QuillbayTemplate {

using namespace engine;

// Reads back what the screen shows of a node.
class ScreenShut final : public Component {
    HAS_FIELDS
public:
    Ptr<Image> ShowScreen; // shows it from then on, as large as it was

    Task<Pixels> GetScreenShut(Ptr<Node> item); // 500 pixels wide; nothing when there is nothing to be read
    void Clear();

    static Pixels TextureCut(const Pixels& tex, float ratio); // scaled, each pixel by the nearest one

private:
    Own<Sprite> picture;
};

}

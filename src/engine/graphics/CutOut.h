#pragma once
#include "engine/graphics/Sprite.h"

namespace engine {

// A picture of this size on the canvas, as far as the mask lets it be seen. The mask fills the same rectangle, its
// borders keeping their size. Cut out once, it is drawn like any other picture, however it moves.
Own<Sprite> CutOut(const Sprite& picture, const Sprite& mask, Vec2 size);

}

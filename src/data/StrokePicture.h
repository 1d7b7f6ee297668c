#pragma once
#include "engine/graphics/Texture.h"

namespace QuillbayTemplate {

using namespace engine;

struct DataWriteFollow;

// Draws a character as the content server sends it, without its guide lines and its animation. Where the pupil writes
// only some of the strokes, the others are black.
Pixels DrawStrokes(std::string svg, const DataWriteFollow& data);

}

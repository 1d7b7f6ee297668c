#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"

namespace engine {

// What the first bytes of a picture file tell, whatever it is called and before anything is decoded.
NAMED_ENUM(PictureKind, Null, Png, Jpg, Gif, Bmp, WebP, Svg)
PictureKind KindOfPicture(const Bytes& file);
Vec2 SizeOfPicture(const Bytes& file); // (0, 0) when the file does not say, as a vector picture

}

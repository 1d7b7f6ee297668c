#pragma once
#include "engine/core/Object.h"
#include "foundation/Constants.h"

namespace engine {
class Sprite;
class Texture;
}

namespace QuillbayTemplate {

// Pictures from files that were downloaded. Null, after a log line, for a file that is missing or broken.
namespace FileUtility {
Own<Texture> GetTextureByLocalPath(const std::string& path);
Own<Sprite> GetSpriteByLocalPath(const std::string& path); // its pivot is the lower left corner
}

}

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
NAMED_ENUM(ImageType, Null, Png, Jpg, Gif, Bmp)
ImageType GetImageType(const Bytes& bytes); // by its first eight bytes; fewer are an error
void FileInfo(const std::string& filePath, Bytes& bytes, Vec2& size); // 0, 0 for what is no picture
Own<Texture> GetTextureByLocalPath(const std::string& path);
Own<Sprite> GetSpriteByLocalPath(const std::string& path); // its pivot is the lower left corner
}

}

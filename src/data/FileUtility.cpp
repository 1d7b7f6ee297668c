#include "data/FileUtility.h"

#include "engine/core/Log.h"
#include "engine/graphics/Sprite.h"
#include "engine/storage/Files.h"

namespace QuillbayTemplate::FileUtility {

Own<Texture> GetTextureByLocalPath(const std::string& path)
{
    const std::optional<Bytes> file = Files::Read(path);
    if (!file)
        return Log::Error(path + ": no such file"), nullptr;
    Pixels pixels = DecodePicture(*file, path);
    return pixels ? Make<Texture>(std::move(pixels)) : nullptr;
}

Own<Sprite> GetSpriteByLocalPath(const std::string& path)
{
    Own<Texture> texture = GetTextureByLocalPath(path);
    if (!texture)
        return nullptr;
    Own<Sprite> sprite = Make<Sprite>(std::move(texture));
    sprite->pivot = {};
    return sprite;
}

}

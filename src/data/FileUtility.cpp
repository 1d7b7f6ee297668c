/*
 * Reads local files and tells pictures by their first bytes. FileInfo decodes only what
 * GetImageType recognizes, while the two loaders build on each other, from file to pixels to
 * texture to sprite. GetImageType and FileInfo throw on bad input, but the loaders return null for
 * a missing file.
 */
#include "data/FileUtility.h"

#include "engine/core/Log.h"
#include "engine/graphics/Sprite.h"
#include "engine/storage/Files.h"

namespace QuillbayTemplate::FileUtility {

ImageType GetImageType(const Bytes& bytes)
{
    static const std::pair<std::string_view, ImageType> beginnings[] { { "BM", ImageType::Bmp },
        { "GIF87a", ImageType::Gif }, { "GIF89a", ImageType::Gif }, { "\x89PNG\r\n\x1a\n", ImageType::Png },
        { "\xff\xd8", ImageType::Jpg } };
    // Eight is the length of the PNG signature, the longest one in the table. A shorter file
    // throws even if it starts with "BM".
    if (bytes.size() < 8)
        throw std::invalid_argument("too short for a picture");
    const std::string_view text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    for (const auto& [beginning, type] : beginnings) {
        if (text.starts_with(beginning))
            return type;
    }
    return ImageType::Null;
}

void FileInfo(const std::string& filePath, Bytes& bytes, Vec2& size)
{
    std::optional<Bytes> file = Files::Read(filePath);
    if (!file)
        throw std::runtime_error(filePath + ": no such file");
    bytes = std::move(*file);
    // Cleared before the type is looked at, so the caller has the bytes and a size of 0, 0 even if
    // GetImageType throws.
    size = {};
    if (GetImageType(bytes) != ImageType::Null) {
        const Pixels pixels = DecodePicture(bytes, filePath);
        size = { float(pixels.width), float(pixels.height) };
    }
}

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
    // The sprite takes over the texture, so the caller has just one object to keep.
    Own<Sprite> sprite = Make<Sprite>(std::move(texture));
    sprite->pivot = {};
    return sprite;
}

}

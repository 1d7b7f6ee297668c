#include "engine/graphics/PictureFile.h"

#include "engine/storage/Files.h"

namespace engine {

// Empty past the end.
static std::string_view Part(const Bytes& file, size_t at, size_t size)
{
    return at + size <= file.size() ? AsText(file).substr(at, size) : std::string_view();
}
static bool Starts(const Bytes& file, std::string_view magic) { return Part(file, 0, magic.size()) == magic; }

// 0 past the end.
static uint32_t Big(const Bytes& file, size_t at, int bytes)
{
    uint32_t value = 0;
    for (int i = 0; i < bytes && at + bytes <= file.size(); ++i)
        value = value << 8 | file[at + i];
    return value;
}
static uint32_t Little(const Bytes& file, size_t at, int bytes)
{
    uint32_t value = 0;
    for (int i = bytes; i-- > 0 && at + bytes <= file.size();)
        value = value << 8 | file[at + i];
    return value;
}

PictureKind KindOfPicture(const Bytes& file)
{
    if (Starts(file, "BM"))
        return PictureKind::Bmp;
    if (Starts(file, "GIF89a") || Starts(file, "GIF87a"))
        return PictureKind::Gif;
    if (Starts(file, "\x89PNG\r\n\x1A\n"))
        return PictureKind::Png;
    if (Starts(file, "\xFF\xD8"))
        return PictureKind::Jpg;
    if (Starts(file, "RIFF") && Part(file, 8, 4) == "WEBP")
        return PictureKind::WebP;
    return Trim(Files::WithoutMark(AsText(file))).starts_with('<') ? PictureKind::Svg : PictureKind::Null;
}

// The size stands in the first frame header; other segments are stepped over.
static Vec2 SizeOfJpeg(const Bytes& file)
{
    for (size_t at = 2; at < file.size();) {
        if (file[at++] != 0xFF)
            continue;
        while (at < file.size() && file[at] == 0xFF)
            ++at;
        const uint32_t marker = Big(file, at++, 1);
        if (marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC)
            return { float(Big(file, at + 5, 2)), float(Big(file, at + 3, 2)) };
        if (marker == 0xDA)
            break;
        if (marker > 0x01 && (marker < 0xD0 || marker > 0xD7))
            at += std::max(2u, Big(file, at, 2));
    }
    return {};
}

// One of three layouts: lossy, lossless, or with a header for more than a picture.
static Vec2 SizeOfWebP(const Bytes& file)
{
    const std::string_view part = Part(file, 12, 4);
    if (part == "VP8 ")
        return { float(Little(file, 26, 2) & 0x3FFF), float(Little(file, 28, 2) & 0x3FFF) };
    if (part == "VP8L" && file.size() >= 25)
        return { float((Little(file, 21, 4) & 0x3FFF) + 1), float((Little(file, 21, 4) >> 14 & 0x3FFF) + 1) };
    if (part == "VP8X" && file.size() >= 30)
        return { float(Little(file, 24, 3) + 1), float(Little(file, 27, 3) + 1) };
    return {};
}

static Vec2 ClaimedSize(const Bytes& file)
{
    switch (KindOfPicture(file)) {
    case PictureKind::Png:
        if (Part(file, 12, 4) != "IHDR")
            break;
        return { float(Big(file, 16, 4)), float(Big(file, 20, 4)) };
    case PictureKind::Bmp: // a negative height tells that the upper row comes first
        return { std::abs(float(int32_t(Little(file, 18, 4)))), std::abs(float(int32_t(Little(file, 22, 4)))) };
    case PictureKind::Gif:
        return { float(Little(file, 6, 2)), float(Little(file, 8, 2)) };
    case PictureKind::Jpg:
        return SizeOfJpeg(file);
    case PictureKind::WebP:
        return SizeOfWebP(file);
    case PictureKind::Svg:
    case PictureKind::Null:
        break;
    }
    return {};
}

Vec2 SizeOfPicture(const Bytes& file)
{
    const Vec2 size = ClaimedSize(file);
    return size.x > 0 && size.y > 0 ? size : Vec2 {};
}

}

#include "engine/graphics/CutOut.h"

#include "engine/graphics/ReadBack.h"

namespace engine {

namespace {

// Where a stretched picture shows a place: its borders keep their size.
struct Side {
    float length, picture, first, last;

    float Shown(float at) const
    {
        if (at < first)
            return at;
        if (at > length - last)
            return picture - (length - at);
        return first + (at - first) * (picture - first - last) / std::max(length - first - last, 1.f);
    }
};

}

static float AlphaAt(const Pixels& mask, Vec2 place) // between its pixels, too
{
    const float x = std::clamp(place.x - 0.5f, 0.f, float(mask.width - 1));
    const float y = std::clamp(place.y - 0.5f, 0.f, float(mask.height - 1));
    const int left = int(x), top = int(y);
    const int right = std::min(left + 1, mask.width - 1), bottom = std::min(top + 1, mask.height - 1);
    const auto Row
        = [&](int row) { return Mix<float>(mask.At(left, row)[3], mask.At(right, row)[3], x - float(left)); };
    return Mix(Row(top), Row(bottom), y - float(top)) / 255;
}

Own<Sprite> CutOut(const Sprite& picture, const Sprite& mask, Vec2 size)
{
    Pixels whole = PixelsOf(picture), shape = PixelsOf(mask);
    if (!whole || !shape)
        return nullptr;
    const float unit = mask.pixelsPerUnit / Node::unitsInWorldUnit; // pixels of the mask in a canvas unit
    const Margins& border = mask.border;
    const Side across { size.x * unit, mask.original.x, border.left, border.right };
    const Side down { size.y * unit, mask.original.y, border.top, border.bottom };
    const Vec2 scale = size * Vec2 { unit / picture.original.x, unit / picture.original.y };
    const int width = whole.width, height = whole.height;
    auto cutOut = [seen = std::move(whole), shape = std::move(shape), across, down, scale, cut = picture.cut,
                      maskCut = mask.cut]() mutable {
        for (int y = 0; y < seen.height; ++y) {
            const float row = down.Shown((float(y) + 0.5f + cut.top) * scale.y) - maskCut.top;
            for (int x = 0; x < seen.width; ++x) {
                const float column = across.Shown((float(x) + 0.5f + cut.left) * scale.x) - maskCut.left;
                const float alpha = AlphaAt(shape, { column, row });
                for (int i = 0; i < 4; ++i)
                    seen.At(x, y)[i] = uint8_t(std::lround(float(seen.At(x, y)[i]) * alpha));
            }
        }
        return std::move(seen);
    };
    Own<Sprite> cut = Make<Sprite>(Texture::MakeLater(width, height, std::move(cutOut)));
    cut->original = picture.original;
    cut->cut = picture.cut;
    cut->pixelsPerUnit = picture.pixelsPerUnit;
    return cut;
}

}

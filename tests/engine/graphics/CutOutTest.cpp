/*
 * Checks that CutOut multiplies a picture by a mask whose borders aren't stretched along with its
 * middle. Square builds both sprites, and single pixels of the result are then compared.
 */
#include "Harness.h"

#include "engine/graphics/CutOut.h"

namespace engine {
namespace {

// An opaque sprite, but for its corner pixels, if it has that many borders.
Own<Sprite> Square(int size, float border)
{
    Pixels pixels(size, size);
    std::fill(pixels.data.begin(), pixels.data.end(), uint8_t(255));
    for (const int x : { 0, size - 1 }) {
        for (const int y : { 0, size - 1 })
            std::fill_n(pixels.At(x, y), 4, uint8_t(border > 0 ? 0 : 255));
    }
    Own<Sprite> sprite = Make<Sprite>(Make<Texture>(std::move(pixels)));
    sprite->border = { border, border, border, border };
    return sprite;
}

class CutOutTest : public PlayerTest { };

TEST_F(CutOutTest, TheBordersOfTheMaskKeepTheirSize)
{
    const Own<Sprite> picture = Square(50, 0), mask = Square(10, 4);
    // Two units fall on one pixel of the picture, so the mask's clear corner covers half a pixel
    // each way and dims (0, 0). Stretched without borders, it would cover five pixels and clear
    // (2, 2) as well.
    const Own<Sprite> cut = CutOut(*picture, *mask, { 100, 100 }); // twice as large as it is
    const Pixels seen = cut->texture->GetPixels();
    EXPECT_EQ(cut->Size(), picture->Size());
    EXPECT_LT(seen.At(0, 0)[3], 200);
    EXPECT_LT(seen.At(49, 49)[0], 200) << "colours are multiplied, too";
    for (const auto& [x, y] : { std::pair(25, 25), { 0, 25 }, { 25, 49 }, { 2, 2 } })
        EXPECT_EQ(seen.At(x, y)[3], 255) << x << " " << y;
}

}
}

#include "Harness.h"

#include "engine/graphics/PictureFile.h"
#include "engine/graphics/Texture.h"

namespace engine {
namespace {

Bytes Hex(std::string_view text)
{
    Bytes bytes;
    for (const std::string& part : SplitAtSpaces(text))
        bytes.push_back(uint8_t(std::stoi(part, nullptr, 16)));
    return bytes;
}

TEST(PictureFileTest, TheHeaderTellsKindAndSize)
{
    const std::tuple<const char*, PictureKind, Vec2> cases[] {
        { "42 4D 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 0 2C 1 0 0 38 FF FF FF", PictureKind::Bmp, { 300, 200 } },
        { "47 49 46 38 37 61 2C 1 C8 0", PictureKind::Gif, { 300, 200 } },
        { "47 49 46 38 38 61 2C 1 C8 0", PictureKind::Null, {} },
        // A comment with a false marker in it, a restart marker, fill bytes; then the frame, plain or progressive.
        { "FF D8 FF FE 0 6 FF C0 1 1 FF D0 FF FF C0 0 11 8 0 C8 1 2C", PictureKind::Jpg, { 300, 200 } },
        { "FF D8 FF C2 0 11 8 0 C8 1 2C", PictureKind::Jpg, { 300, 200 } },
        { "FF D8 FF DA 0 2 FF C0 0 11 8 0 C8 1 2C", PictureKind::Jpg, {} },
        { "FF D8 FF E0 0 0 0 0", PictureKind::Jpg, {} },
    };
    for (const auto& [text, kind, size] : cases) {
        const Bytes file = Hex(text);
        EXPECT_EQ(KindOfPicture(file), kind) << text;
        EXPECT_EQ(SizeOfPicture(file), size) << text;
        for (size_t length = 0; length < file.size(); ++length) // cut off anywhere, it stays inside
            SizeOfPicture(Bytes(file.begin(), file.begin() + length));
    }
    const Bytes png = EncodePng(Pixels(300, 200));
    EXPECT_EQ(SizeOfPicture(png), (Vec2 { 300, 200 }));
    EXPECT_EQ(SizeOfPicture(Bytes(png.begin(), png.begin() + 22)), Vec2 {}); // half a size is none
}

}
}

#include "Harness.h"

#include "engine/graphics/PictureFile.h"
#include "engine/graphics/Texture.h"

#include <SDL_image.h>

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
        { "52 49 46 46 0 0 0 0 57 45 42 50 56 50 38 20 0 0 0 0 0 0 0 9D 1 2A 2C 41 C8 0", PictureKind::WebP,
            { 300, 200 } },
        { "52 49 46 46 0 0 0 0 57 45 42 50 56 50 38 4C 0 0 0 0 2F 2B C1 31 0", PictureKind::WebP, { 300, 200 } },
        { "52 49 46 46 0 0 0 0 57 45 42 50 56 50 38 58 0 0 0 0 0 0 0 0 2B 1 0 C7 0 0", PictureKind::WebP,
            { 300, 200 } },
        { "EF BB BF A 3C 73 76 67", PictureKind::Svg, {} },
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

class DecodeTest : public PlayerTest { };

TEST_F(DecodeTest, OnlyWhatLessonsUseIsDecodedAndOnlyInSizesThatFit)
{
    const Bytes png = EncodePng(Pixels(3, 2));
    Bytes huge = png;
    huge[18] = 0x40; // 16387 wide
    const Bytes webp = Hex("52 49 46 46 1A 0 0 0 57 45 42 50 56 50 38 4C D 0 0 0 2F 0 0 0 10 7 10 11 11 88 88 FE 7 0");
    const std::string_view svg = R"(<svg xmlns="http://www.w3.org/2000/svg" width="3" height="2"/>)";
    Bytes jpg(4096);
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 3, 2, 32, SDL_PIXELFORMAT_RGBA32);
    IMG_SaveJPG_RW(surface, SDL_RWFromMem(jpg.data(), int(jpg.size())), 1, 90);
    SDL_FreeSurface(surface);
    for (const Bytes& good : { png, jpg, webp, Bytes(svg.begin(), svg.end()) })
        EXPECT_TRUE(DecodePicture(good, "good"));

    const std::string_view xpm = "/* XPM */\nstatic char *x[] = {\n\"1 1 99999 9\",\n\"a c #000\",\n\"a\"};\n";
    const std::pair<Bytes, const char*> cases[] {
        { Bytes(xpm.begin(), xpm.end()), "no picture that can be read" },
        { Hex("47 49 46 38 39 61 FF FF FF FF 0 0 0 2C 0 0 0 0 FF FF FF FF 0 2 0 3B"), "no picture that can be read" },
        { Hex("42 4D"), "no picture that can be read" },
        { {}, "no picture that can be read" },
        { Bytes(png.begin(), png.begin() + 30), "bad: " },
        { huge, "the picture is too large" },
    };
    for (const auto& [file, problem] : cases) {
        EXPECT_FALSE(DecodePicture(file, "bad"));
        EXPECT_TRUE(Logged(problem)) << problem;
    }
}

}
}

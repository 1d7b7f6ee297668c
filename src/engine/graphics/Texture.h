#pragma once
#include "engine/core/Geometry.h"
#include "engine/storage/Resources.h"

struct SDL_Texture;
typedef struct _cairo cairo_t;

namespace engine {

template<class T>
class Later;

// Pixels in memory: red, green, blue, alpha; the upper row first; colours multiplied by their alpha.
struct Pixels {
    int width = 0, height = 0;
    Bytes data;
    bool areOpaque = false; // all of them, as far as a file said so

    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), data(size_t(width) * height * 4) { }
    uint8_t* At(int x, int y) { return &data[(size_t(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return &data[(size_t(y) * width + x) * 4]; }
    explicit operator bool() const { return width > 0 && height > 0; }
};

// PNG, JPEG, WebP and SVG, whatever the file is called. One log line and nothing for a broken file, or one that claims
// to be gigantic.
Pixels DecodePicture(const Bytes& file, std::string_view name);
Bytes EncodePng(const Pixels& pixels);
bool SavePng(const Pixels& pixels, const std::string& file);
// What Cairo draws on transparent ground.
Pixels DrawPixels(int width, int height, const std::function<void(cairo_t*)>& draw);
// A vector picture with its view box's size times the scale.
Pixels DrawSvg(std::string_view svg, float scale, std::string_view name);
// Only what is painted, whatever its view box: it fills the picture, whose longer side is given.
Pixels DrawPaintedSvg(std::string_view svg, int longerSide, std::string_view name);

class Texture final : public Asset {
    HAS_FIELDS
public:
    Texture() = default;
    explicit Texture(Pixels pixels) { SetPixels(std::move(pixels)); }
    ~Texture() override;

    // Null for a broken file. A large picture is decoded on another thread; who needs it before that is done, waits.
    static Own<Texture> FromFile(Bytes file, const std::string& name);
    // The same for any other picture of this size: what makes it works on copies only.
    static Own<Texture> MakeLater(int width, int height, std::function<Pixels()> make);

    int Width() const { return width; }
    int Height() const { return height; }
    void SetPixels(Pixels pixels); // a new size is fine
    void SetPart(int x, int y, const Pixels& part); // from the upper left corner
    Pixels GetPixels() const { return GetPixels({ 0, 0, float(width), float(height) }); }
    Pixels GetPixels(const Rect& part) const; // from the upper left corner

    bool IsReady() const; // nobody has to wait for it
    bool IsOpaque() const { return isOpaque; } // false until that is known
    SDL_Texture* OnCard(); // null without a window
    static void BringOneToCard(); // that is decoded, before somebody needs it
    size_t Edition() const { return edition; } // a new one with each change; no two textures ever share one

private:
    friend class Card;
    void LeaveCard();

    Pixels& Decoded() const;

    mutable std::shared_ptr<Later<Pixels>> coming;
    mutable Pixels pixels; // until it is drawn for the first time
    int width = 0, height = 0;
    SDL_Texture* onCard = nullptr;
    mutable bool isOpaque = false;
    static inline size_t editions = 0;
    size_t edition = ++editions;
};

}

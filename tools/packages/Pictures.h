#pragma once
#include "engine/graphics/Atlas.h"

namespace packages {

struct Picture {
    std::string name;
    engine::Pixels pixels;
    engine::Margins border; // what keeps its size when the picture is stretched
};

// A vector picture in canvas units. <svg data-border="44"> or "left bottom right top" lets it stretch.
Picture DrawVector(const std::string& path);
// Lines like "apple 🍎"; an emoji is as large as one on a card.
std::vector<Picture> DrawEmoji(const std::string& path);

// Writes pictures into a folder: small ones together as "atlas-0.png" and so on with their table "atlas.json", large
// ones by themselves.
bool WritePictures(std::vector<Picture> pictures, const std::string& folder);

}

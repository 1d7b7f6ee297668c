#pragma once
#include "Pictures.h"

namespace packages {

// Pictures of characters to trace, from lines like "大" and "横 213,584,51 819,617,58"; see content/Sprites/Svg/. They
// are named by the character's code, and by the strokes that are asked if not all are: 22823, 22823_02.
std::vector<Picture> DrawCharacters(const std::string& path);

// A lesson's text names the character, "WriterData": "大", and gets the lines of its strokes. One that has none is told,
// and stays a name: the lesson is played without its question. False when the strokes cannot be read.
bool AddStrokes(std::string& lesson, const std::string& file, const std::string& strokes);

}

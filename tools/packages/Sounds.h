#pragma once
#include <span>
#include <string>

namespace packages {

// One channel of samples from -1 to 1, as MP3 or OGG, whichever the file is called.
bool WriteSound(const std::string& path, std::span<const float> samples, int rate);

// Lines like "apple en-us an apple": a name, a voice of espeak-ng, and what it says.
bool SpeakVoices(const std::string& path, const std::string& folder);

// Lines like "right chime 0.1 c5 e5 g5*3": a name, an instrument, the length of a step in seconds, and notes. A note
// may last several steps; "c4+e4" sound together, "-" is a rest. Lines of one name play together. In "music loop pad …"
// the end rings on over the beginning.
bool PlayEffects(const std::string& path, const std::string& folder);

}

#pragma once
#include <optional>
#include <span>
#include <string>
#include <vector>

namespace packages {

// One channel of samples from -1 to 1, as MP3 or OGG, whichever the file is called.
bool WriteSound(const std::string& path, std::span<const float> samples, int rate);

// What a voice of espeak-ng says, without the silence around it. The folder is for what it leaves on the way.
struct Speech {
    std::vector<float> samples;
    int rate;
};
std::optional<Speech> Speak(const std::string& voice, const std::string& text, const std::string& folder);

// Lines like "apple en-us an apple": a name, a voice of espeak-ng, and what it says.
bool SpeakVoices(const std::string& path, const std::string& folder);

// Lines like "right chime 0.1 c5 e5 g5*3": a name, an instrument, the length of a step in seconds, and notes. A note
// may last several steps; "c4+e4" sound together, "-" is a rest. Lines of one name play together. In "music loop pad …"
// the end rings on over the beginning. The instrument may be a voice of espeak-ng, and the notes its words.
bool PlayEffects(const std::string& path, const std::string& folder);

}

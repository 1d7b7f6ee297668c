#pragma once
#include <string>
#include <vector>

namespace packages {

// Makes the files of one folder of the player's packaged files from their sources: pictures from *.svg, emoji.txt and
// strokes.txt, sounds from voices.txt and effects.txt, films from *.film, further names of templates from names.txt.
// Lessons get the strokes that they name; everything else is copied.
bool BuildFolder(const std::string& folder, const std::vector<std::string>& sources);

// Then, for the player's loaders: a bundle for each folder, the manifest of what needs what, and their list. Other
// folders are old ones, and go.
bool BuildBundles(const std::string& assets, const std::vector<std::string>& folders);

}

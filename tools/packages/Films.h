#pragma once
#include <string>

namespace packages {

// Makes NAME.mp4 from NAME.film, in which lines tell what is seen and said; see content/Video/.
bool MakeFilm(const std::string& path, const std::string& folder);

}

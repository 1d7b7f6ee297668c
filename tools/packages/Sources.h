#pragma once
#include <string>
#include <vector>

namespace packages {

// The lines of a content source as words; empty ones and those that begin with "#" are left out.
struct Line {
    std::string file;
    size_t number;
    std::vector<std::string> words;

    std::string Rest(size_t from) const; // the words from there on, with single blanks
    void Report(const std::string& problem) const; // and the build fails
};
std::vector<Line> ReadLines(const std::string& path);

}

/*
 * Reads a content source into lines of words, each with its file and number so that Report can
 * name the place.
 */
#include "Sources.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"

using namespace engine;

namespace packages {

std::string Line::Rest(size_t from) const
{
    return Join({ words.begin() + ptrdiff_t(std::min(from, words.size())), words.end() }, " ");
}

void Line::Report(const std::string& problem) const { Log::Error(Format("{0}:{1}: {2}", file, number, problem)); }

std::vector<Line> ReadLines(const std::string& path)
{
    std::vector<Line> lines;
    size_t number = 0;
    for (const std::string& text : Split(Files::ReadText(path), "\n")) {
        // Counted before lines are left out, so the number is the one an editor shows.
        ++number;
        if (const std::vector<std::string> words = SplitAtSpaces(text); !words.empty() && !words[0].starts_with('#'))
            lines.push_back({ path, number, words });
    }
    return lines;
}

}

#include "server/ArrivedFile.h"

#include "engine/core/Text.h"
#include "engine/net/Http.h"

#include <fstream>

namespace QuillbayTemplate {

using namespace engine;

static std::string StartOf(const std::string& file)
{
    std::string start(256, '\0');
    std::ifstream stream(file, std::ios::binary);
    stream.read(start.data(), std::streamsize(start.size()));
    start.resize(size_t(stream.gcount()));
    return start;
}

std::string ArrivedFile::ProblemWith(const HttpAnswer& answer, const std::string& file)
{
    if (answer.failure == HttpFailure::TimedOut)
        return "链接超时";
    if (answer.IsNetworkError())
        return answer.error;
    if (answer.IsHttpError())
        return "服务器未响应";
    const std::string start = StartOf(file);
    if (start.empty())
        return "the file is empty";
    // Networks of hotels and schools send their own page instead of anything, and say that all is well.
    const std::string text = Lower(Trim(start));
    static constexpr const char* pages[] = { "<!doctype html", "<html", "<head", "<meta", "<script" };
    const bool isPage = std::ranges::any_of(pages, [&](const char* page) { return text.starts_with(page); });
    return isPage ? "a web page came instead of the file" : "";
}

}

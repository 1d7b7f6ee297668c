#pragma once
#include "TestServer.h"
#include "engine/core/List.h"

namespace QuillbayTemplate {

using namespace engine;

// The content server of a streamed lesson that can be played: questions with a sound and three pictures, the packages
// of their template and their scene, a font, and an archive that brings no list. The packages hold what came with the
// player, and further files that make them large.
class StreamServer : public TestServer {
public:
    using Files = std::vector<std::pair<std::string, std::string>>; // names and contents

    explicit StreamServer(int questions = 2, size_t fileSize = 1000, int packages = 2);

    void WriteLesson(const std::string& version); // of whatever has one
    void LaunchHere() const { LaunchAt(Url("")); } // the lesson that starts next is this one
    static void LaunchAt(const std::string& server);
    List<std::string> Asked(); // what was asked for since the last time, by name
    size_t FileCount() const { return names.size(); }
    const std::vector<std::string>& Names() const { return names; } // of all files, as paths here

    static std::string Zip(const Files& files);

private:
    void AnswerFile(const std::string& path, const std::string& content);

    const int questions, packages;
    const size_t fileSize;
    std::vector<std::string> names;
    size_t seen = 0;
};

}

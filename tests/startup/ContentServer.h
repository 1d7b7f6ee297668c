#pragma once
#include "TestServer.h"

#include <filesystem>

namespace engine {

// Plays the content server and the service. It has one lesson that nobody else has: a question with three pictures.
class ContentServer : public TestServer {
public:
    ContentServer() { BeKind(); }
    void BeKind(); // again
    void LieAndDawdle(); // about sizes, and before it gives the list

    static constexpr const char* launch
        = R"({"serialNumber":700,"appId":2,"courseType":2,"envType":3,"encodeParams":"e"})";

    // Puts a folder as the player is installed there, with settings that lead here, and to another server for streamed
    // lessons.
    void Install(const std::filesystem::path& folder, const std::string& streaming = {});

    // As it comes at its address, "/Lesson700Config.txt", and stands in the lesson's list.
    void SetFile(const std::string& name, std::string content);
    // What the lesson's answer says beside its files: R"("CPatchData":{…})".
    void Announce(const std::string& more);

    size_t CountOf(std::string_view path) const; // requests

private:
    void Describe();

    std::map<std::string, std::string> files;
    std::string announced, list;
};

}

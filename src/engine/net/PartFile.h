#pragma once
#include <cstdint>
#include <fstream>
#include <mutex>
#include <string>

namespace engine {

// A file that is still coming: it stands beside its place as PATH.download and is renamed when it is complete. Only one
// at a time writes to a path. The network's thread writes, any thread may give it up.
class PartFile {
public:
    PartFile(std::string path, bool keep) : path(std::move(path)), keep(keep) { }
    ~PartFile() { GiveUp(); }
    PartFile(const PartFile&) = delete;

    // These tell whether it worked.
    bool Open(int64_t from); // goes on there, and what stood behind is dropped
    bool Write(const char* data, size_t size);
    bool Complete();

    // Nothing more is written. What has come is removed, unless it is to be kept.
    void GiveUp();

private:
    std::string Part() const { return path + ".download"; }
    bool Claim(); // the path
    void End();

    const std::string path;
    const bool keep;
    std::mutex mutex;
    std::ofstream stream;
    bool claimed = false, over = false;
};

}

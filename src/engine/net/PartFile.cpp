/*
 * Writes a download to disk under a claim on its path, kept in one set for the whole program. Open
 * takes the claim; Complete or GiveUp releases it and sets over, after which the calls do nothing.
 * An object's own mutex is taken before pathsMutex, never after it.
 */
#include "engine/net/PartFile.h"

#include <filesystem>
#include <set>

namespace engine {

namespace fs = std::filesystem;

static std::mutex pathsMutex;
static std::set<std::string> pathsInUse;

bool PartFile::Claim()
{
    const std::lock_guard lock(pathsMutex);
    return claimed = pathsInUse.insert(path).second;
}

void PartFile::End()
{
    over = true;
    if (claimed) {
        const std::lock_guard lock(pathsMutex);
        pathsInUse.erase(path);
    }
}

bool PartFile::Open(int64_t from)
{
    const std::lock_guard lock(mutex);
    if (over || !Claim())
        return false;
    std::error_code error;
    if (from) {
        // On an error file_size returns the largest value, so the comparison alone would let a
        // missing part pass. With from at 1000, a part of 1500 bytes is cut to 1000 and one of 800
        // is refused.
        if (fs::file_size(Part(), error) < uintmax_t(from) || error)
            return false;
        fs::resize_file(Part(), uintmax_t(from), error);
    } else {
        fs::create_directories(fs::path(path).parent_path(), error);
    }
    stream.open(Part(), std::ios::binary | (from ? std::ios::app : std::ios::trunc));
    return !error && stream;
}

bool PartFile::Write(const char* data, size_t size)
{
    const std::lock_guard lock(mutex);
    return !over && stream.write(data, std::streamsize(size)).flush();
}

bool PartFile::Complete()
{
    const std::lock_guard lock(mutex);
    if (over)
        return false;
    stream.close();
    std::error_code error;
    if (stream)
        fs::rename(Part(), path, error);
    // The claim stays after a failure, so that GiveUp can still clean up.
    if (!stream || error)
        return false;
    End();
    return true;
}

void PartFile::GiveUp()
{
    const std::lock_guard lock(mutex);
    if (over)
        return;
    stream.close();
    std::error_code error;
    // Without the claim the part may be another writer's.
    if (claimed && !keep)
        fs::remove(Part(), error);
    End();
}

}

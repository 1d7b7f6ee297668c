#pragma once
#include "engine/core/Bytes.h"
#include "engine/core/List.h"

#include <ctime>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct zip;
struct zip_source;

namespace engine {

struct DropZip {
    void operator()(zip* archive) const; // changes that were not finished are forgotten
};

struct ArchiveEntry {
    std::string name; // a path with slashes; a folder's ends with one
    uint64_t size = 0;
    std::time_t time = 0;
    uint32_t crc = 0;
    size_t index = 0;

    bool IsFolder() const { return name.ends_with('/'); }
};

// Reads a zip archive. What goes wrong leaves one log line.
class ArchiveReader {
public:
    // Few bytes can hold very many, so a call unpacks no more than the limit.
    static constexpr uint64_t usualLimit = 1 << 30;
    explicit ArchiveReader(std::string_view path, const std::string& password = {}, uint64_t limit = usualLimit);
    explicit ArchiveReader(std::vector<uint8_t> content, const std::string& password = {}, uint64_t limit = usualLimit);

    explicit operator bool() const { return bool(archive); }
    const List<ArchiveEntry>& Entries() const { return entries; }
    const ArchiveEntry* Find(std::string_view name) const;

    std::optional<std::vector<uint8_t>> Read(const ArchiveEntry& entry) const;
    // Puts an entry, or all of them, below the folder; one that would leave it is refused. Progress runs after each.
    bool Unpack(const ArchiveEntry& entry, std::string_view folder) const;
    bool Unpack(std::string_view folder, const std::function<void(size_t done, size_t count)>& progress = {}) const;

private:
    void Open(const std::string& password);
    bool Stream(const ArchiveEntry& entry, const std::function<bool(ByteView)>& take) const;
    void Report(std::string_view entry, std::string_view problem) const;

    std::vector<uint8_t> content;
    std::string path; // for log lines
    uint64_t limit;
    std::unique_ptr<zip, DropZip> archive;
    List<ArchiveEntry> entries;
};

// Writes one; it stands at its path once it is finished, and until then whatever stood there.
class ArchiveWriter {
public:
    explicit ArchiveWriter(std::string_view path, int level = 6, std::string password = {}); // 0: not compressed

    bool AddFolder(std::string_view name, std::time_t time = std::time(nullptr));
    bool Add(std::string_view name, ByteView content, std::time_t time = std::time(nullptr));
    bool AddFile(std::string_view name, std::string_view file, std::time_t time = std::time(nullptr));
    bool Finish();

private:
    bool Check(bool fine);
    bool Add(std::string_view name, zip_source* source, std::time_t time);

    std::string path, password;
    int level;
    std::vector<std::vector<uint8_t>> contents; // read when the archive is finished
    std::unique_ptr<zip, DropZip> archive;
};

}

/*
 * Reads and writes zip archives with libzip. A reader lists its entries when it opens, and both
 * Read and Unpack get their bytes through Stream, which holds each entry to the size it declares.
 * A writer collects entries in an archive under an unfinished name; libzip reads their content
 * only when Finish closes it, and then the file is moved to its place. After a failure the writer
 * lets go of its archive, so later calls just return false.
 */
#include "engine/storage/Archive.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"

#include <zip.h>

#include <array>
#include <cstring>

namespace engine {

static std::string Explain(zip_error_t& error)
{
    const std::string text = zip_error_strerror(&error);
    // Frees the text that the error may own, so it was copied before.
    zip_error_fini(&error);
    return text;
}

void DropZip::operator()(zip* archive) const { zip_discard(archive); }

// ---- Reading

ArchiveReader::ArchiveReader(std::string_view file, const std::string& password, uint64_t limit)
    : path(file), limit(limit)
{
    int code = 0;
    archive.reset(zip_open(path.c_str(), ZIP_RDONLY, &code));
    if (!archive) {
        zip_error_t error;
        zip_error_init_with_code(&error, code);
        Report({}, Explain(error));
        return;
    }
    Open(password);
}

ArchiveReader::ArchiveReader(std::vector<uint8_t> bytes, const std::string& password, uint64_t limit)
    : content(std::move(bytes)), path("archive"), limit(limit)
{
    zip_error_t error;
    zip_error_init(&error);
    // The 0 leaves the bytes with this object. They are declared before the archive and so outlive
    // it, which libzip needs, as it reads from them at any time.
    zip_source_t* source = zip_source_buffer_create(content.data(), content.size(), 0, &error);
    archive.reset(source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr);
    if (!archive) {
        // Only a successful open takes over the source.
        zip_source_free(source);
        Report({}, Explain(error));
        return;
    }
    Open(password);
}

void ArchiveReader::Report(std::string_view entry, std::string_view problem) const
{
    Log::Error(Format(entry.empty() ? "{0}: {2}" : "{0}: {1}: {2}", path, entry, problem));
}

void ArchiveReader::Open(const std::string& password)
{
    zip_set_default_password(archive.get(), password.empty() ? nullptr : password.c_str());
    const zip_int64_t count = zip_get_num_entries(archive.get(), 0);
    for (zip_int64_t i = 0; i < count; ++i) {
        zip_stat_t stat;
        zip_stat_init(&stat);
        // An entry that cannot be read is left out, so a place in the list may differ from the
        // index in the archive, which is kept for opening.
        if (zip_stat_index(archive.get(), zip_uint64_t(i), 0, &stat) == 0)
            entries.push_back({ Replace(stat.name, "\\", "/"), stat.size, stat.mtime, stat.crc, size_t(i) });
    }
}

const ArchiveEntry* ArchiveReader::Find(std::string_view name) const
{
    const auto found = std::find_if(
        entries.begin(), entries.end(), [name](const ArchiveEntry& entry) { return entry.name == name; });
    return found == entries.end() ? nullptr : &*found;
}

// Hands the content over in parts of up to 64 KiB, so a large entry is never in memory as a whole
// here. Parts may have been taken before it fails, and the caller has to throw them away.
bool ArchiveReader::Stream(const ArchiveEntry& entry, const std::function<bool(ByteView)>& take) const
{
    if (entry.size > limit) {
        Report(entry.name, "is too large");
        return false;
    }
    const std::unique_ptr<zip_file_t, decltype(&zip_fclose)> file(
        zip_fopen_index(archive.get(), entry.index, 0), &zip_fclose);
    if (!file) {
        Report(entry.name, zip_strerror(archive.get()));
        return false;
    }
    std::array<uint8_t, 65536> part;
    zip_int64_t count;
    // The declared size may be wrong, so the bytes are counted down: of 100000, a first part of
    // 65536 leaves 34464, and a larger part after that is refused.
    for (uint64_t left = entry.size; (count = zip_fread(file.get(), part.data(), part.size())) > 0; left -= count) {
        if (uint64_t(count) > left) {
            Report(entry.name, "is larger than it says");
            return false;
        }
        if (!take({ part.data(), size_t(count) }))
            return false;
    }
    if (count < 0)
        Report(entry.name, zip_file_strerror(file.get()));
    return count == 0;
}

std::optional<std::vector<uint8_t>> ArchiveReader::Read(const ArchiveEntry& entry) const
{
    std::vector<uint8_t> read;
    const bool whole = Stream(entry, [&read](ByteView part) {
        read.insert(read.end(), part.begin(), part.end());
        return true;
    });
    return whole ? std::optional(std::move(read)) : std::nullopt;
}

bool ArchiveReader::Unpack(const ArchiveEntry& entry, std::string_view folder) const
{
    // IsPlainPath takes no empty part, so a folder loses its last slash first: "a/b/" is checked
    // as "a/b".
    const std::string_view name = std::string_view(entry.name).substr(0, entry.name.size() - entry.IsFolder());
    if (!IsPlainPath(name)) {
        Report(entry.name, "would leave its folder");
        return false;
    }
    const std::string place = Files::Join(folder, name);
    if (entry.IsFolder())
        return Files::CreateFolder(place);
    FileWriter file(place);
    // If the stream breaks off, Finish is not called and the destructor of the file removes what
    // was written.
    return Stream(entry, [&file](ByteView part) { return file.Write(part); }) && file.Finish();
}

bool ArchiveReader::Unpack(std::string_view folder, const std::function<void(size_t, size_t)>& progress) const
{
    // The declared sizes together must keep to the limit before anything is written. Subtracting
    // cannot overflow as a sum could: with a limit of 100, entries of 60 and 50 leave 40, and the
    // second is refused.
    uint64_t left = limit;
    for (const ArchiveEntry& entry : entries) {
        if (entry.size > left) {
            Report(entry.name, "is too large");
            return false;
        }
        left -= entry.size;
    }
    if (!archive || !Files::CreateFolder(folder))
        return false;
    for (size_t i = 0; i < entries.size(); ++i) {
        // Entries that were unpacked before a failure stay in the folder.
        if (!Unpack(entries[i], folder))
            return false;
        if (progress)
            progress(i + 1, entries.size());
    }
    return true;
}

// ---- Writing

ArchiveWriter::ArchiveWriter(std::string_view path, int level, std::string password)
    : path(path), password(std::move(password)), level(level)
{
    int code = 0;
    archive.reset(zip_open(Files::Unfinished(path).c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code));
    if (!archive) {
        zip_error_t error;
        zip_error_init_with_code(&error, code);
        Log::Error(Format("{0}: {1}", path, Explain(error)));
    }
}

// Every step of writing passes through here. The first failure is logged while the archive can
// still explain it, and then the archive is dropped with all its changes.
bool ArchiveWriter::Check(bool fine)
{
    if (!fine && archive)
        Log::Error(Format("{0}: {1}", path, zip_strerror(archive.get())));
    if (!fine)
        archive.reset();
    return fine;
}

bool ArchiveWriter::AddFolder(std::string_view name, std::time_t time)
{
    if (!archive)
        return false;
    const zip_int64_t index = zip_dir_add(archive.get(), std::string(name).c_str(), ZIP_FL_ENC_UTF_8);
    return Check(index >= 0 && zip_file_set_mtime(archive.get(), zip_uint64_t(index), time, 0) == 0);
}

bool ArchiveWriter::Add(std::string_view name, ByteView content, std::time_t time)
{
    if (!archive)
        return false;
    // The source only points at this copy, which must last until Finish. When the outer vector
    // grows, the inner ones are moved and their bytes stay where they are.
    const std::vector<uint8_t>& copy = contents.emplace_back(content.begin(), content.end());
    return Add(name, zip_source_buffer(archive.get(), copy.data(), copy.size(), 0), time);
}

bool ArchiveWriter::AddFile(std::string_view name, std::string_view file, std::time_t time)
{
    // The file, too, is read only when the archive is closed, so it must stay until Finish.
    return archive && Add(name, zip_source_file(archive.get(), std::string(file).c_str(), 0, -1), time);
}

bool ArchiveWriter::Add(std::string_view name, zip_source* source, std::time_t time)
{
    // A name that is there already gets the new content. The source belongs to the archive only if
    // this succeeds, or else it is freed here.
    const zip_int64_t added
        = zip_file_add(archive.get(), std::string(name).c_str(), source, ZIP_FL_ENC_UTF_8 | ZIP_FL_OVERWRITE);
    if (added < 0) {
        zip_source_free(source);
        return Check(false);
    }
    const zip_uint64_t index(added);
    return Check(
        zip_set_file_compression(archive.get(), index, level ? ZIP_CM_DEFLATE : ZIP_CM_STORE, zip_uint32_t(level)) == 0
        && zip_file_set_mtime(archive.get(), index, time, 0) == 0
        && (password.empty() || zip_file_set_encryption(archive.get(), index, ZIP_EM_AES_256, password.c_str()) == 0));
}

bool ArchiveWriter::Finish()
{
    if (!archive || !Check(zip_close(archive.get()) == 0))
        return false;
    // A successful close has freed the archive, so the pointer must not discard it again; after a
    // failed one it is still open, and Check drops it.
    archive.release(); // closed
    return Files::Move(Files::Unfinished(path), path);
}

}

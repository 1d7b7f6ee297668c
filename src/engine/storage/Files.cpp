#include "engine/storage/Files.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <cerrno>
#include <csignal>
#include <cstring>
#include <filesystem>
#include <unistd.h>

namespace engine {

namespace fs = std::filesystem;

static constexpr std::string_view unfinished = ".~new";
static bool IsUnfinished(std::string_view path) { return Contains(path, unfinished); }

// The name of a half-written file ends with the number of the process that writes it.
static bool IsAnothersWork(const std::string& name)
{
    // In "a.json.~new1234" the writer is 1234; signal 0 is not delivered and only asks whether
    // that process exists. The name must contain the mark. Files of this very process do not count
    // as another's, so DeleteUnfinished takes them as well.
    const pid_t writer = std::atoi(name.c_str() + name.find(unfinished) + unfinished.size());
    return writer > 0 && writer != getpid() && kill(writer, 0) == 0;
}

bool IsPlainPath(std::string_view path)
{
    // The length of 3 is given because the zero character belongs to the set and would otherwise
    // end it.
    if (path.empty() || path.front() == '/' || path.find_first_of(std::string_view("\\:\0", 3)) != path.npos
        || IsUnfinished(path))
        return false;
    const std::vector<std::string> parts = Split(path, "/");
    return std::none_of(parts.begin(), parts.end(),
        [](const std::string& part) { return part.empty() || part == "." || part == ".."; });
}

// ---- Folders

namespace Folders {

struct Places {
    std::string data, cache, app;
};

// A variable that is set but empty counts as unset. With HOME at "/root" and no XDG_CACHE_HOME,
// the cache is "/root/.cache/courseware"; without HOME it lies below "/tmp".
static std::string Home(const char* variable, const char* otherwise)
{
    const char* set = std::getenv(variable);
    const char* home = std::getenv("HOME");
    return (set && *set ? std::string(set) : std::string(home ? home : "/tmp") + otherwise) + "/courseware";
}

static Places& Current()
{
    std::error_code error;
    static Places places { Home("XDG_DATA_HOME", "/.local/share"), Home("XDG_CACHE_HOME", "/.cache"),
        (fs::read_symlink("/proc/self/exe", error).parent_path() / "courseware").string() };
    return places;
}

const std::string& Data() { return Current().data; }
const std::string& Cache() { return Current().cache; }
const std::string& App() { return Current().app; }
std::string Assets() { return App() + "!assets"; }

void Set(std::string data, std::string cache, std::string app)
{
    // Replaces the strings in place, so references that Data, Cache or App gave out before show
    // the new places.
    Current() = { std::move(data), std::move(cache), std::move(app) };
}

}

// ---- Files

namespace Files {

static bool Report(std::string_view path, const std::error_code& error)
{
    if (error)
        Log::Error(Format("{0}: {1}", path, error.message()));
    return !error;
}

static fs::path Local(std::string_view path)
{
    return path.starts_with("file://") ? path.substr(std::strlen("file://")) : path;
}

bool Exists(std::string_view path)
{
    std::error_code error;
    return fs::is_regular_file(Local(path), error);
}

bool FolderExists(std::string_view path)
{
    std::error_code error;
    return fs::is_directory(Local(path), error);
}

int64_t Length(std::string_view path)
{
    std::error_code error;
    const uintmax_t length = fs::file_size(Local(path), error);
    // A failure looks like an empty file here.
    return error ? 0 : int64_t(length);
}

static List<std::string> In(std::string_view folder, bool folders)
{
    List<std::string> found;
    std::error_code error;
    for (fs::directory_iterator entry(Local(folder), error); !error && entry != end(entry); entry.increment(error)) {
        // Has its own error, so that one unreadable entry is skipped and does not end the listing.
        std::error_code unreadable;
        if ((folders ? entry->is_directory(unreadable) : entry->is_regular_file(unreadable))
            && !IsUnfinished(entry->path().filename().string()))
            found.push_back(entry->path().string());
    }
    // The file system gives no fixed order.
    std::sort(found.begin(), found.end());
    return found;
}
List<std::string> FilesIn(std::string_view folder) { return In(folder, false); }
List<std::string> FoldersIn(std::string_view folder) { return In(folder, true); }

bool CreateFolder(std::string_view path)
{
    std::error_code error;
    fs::create_directories(Local(path), error);
    return Report(path, error);
}

bool Move(std::string_view from, std::string_view to)
{
    std::error_code error;
    fs::rename(Local(from), Local(to), error);
    // A rename cannot cross disks, so the content is copied beside the target first and renamed
    // there: the target is never half written. Afterwards either the failed copy or the source is
    // removed, and trouble with that does not change the result.
    if (error == std::errc::cross_device_link) { // the cache may lie on another disk
        const fs::path beside = Unfinished(Local(to).string());
        fs::copy(Local(from), beside, fs::copy_options::recursive | fs::copy_options::overwrite_existing, error);
        if (!error)
            fs::rename(beside, Local(to), error);
        std::error_code ignored;
        fs::remove_all(error ? beside : Local(from), ignored);
    }
    return Report(from, error);
}

bool Delete(std::string_view path)
{
    std::error_code error;
    // A path that does not exist is no error, so deleting twice succeeds.
    fs::remove_all(Local(path), error);
    return Report(path, error);
}

void DeleteUnfinished(std::string_view folder)
{
    // Collected first, since deleting during the walk would pull folders away from under the
    // iterator.
    std::vector<fs::path> found;
    std::error_code error;
    fs::recursive_directory_iterator entry(Local(folder), fs::directory_options::skip_permission_denied, error);
    for (; !error && entry != end(entry); entry.increment(error)) {
        const std::string name = entry->path().filename().string();
        if (IsUnfinished(name) && !IsAnothersWork(name))
            found.push_back(entry->path());
    }
    for (const fs::path& path : found)
        fs::remove_all(path, error);
}

std::optional<std::vector<uint8_t>> Read(std::string_view path)
{
    // A missing file gives no log line, unlike one that cannot be read.
    if (!Exists(path))
        return std::nullopt;
    std::vector<uint8_t> content(size_t(Length(path)));
    std::FILE* file = std::fopen(Local(path).c_str(), "rb");
    const bool whole = file && std::fread(content.data(), 1, content.size(), file) == content.size();
    // Kept before closing, which may change it.
    const int problem = errno;
    if (file)
        std::fclose(file);
    if (whole)
        return content;
    Report(path, std::error_code(problem, std::generic_category()));
    return std::nullopt;
}

std::string ReadText(std::string_view path)
{
    const std::optional<std::vector<uint8_t>> content = Read(path);
    // A missing or unreadable file gives the same empty text as an empty one.
    return std::string(content ? WithoutMark(AsText(*content)) : "");
}

// The mark is the UTF-8 byte order mark, three bytes long.
std::string_view WithoutMark(std::string_view text) { return text.substr(text.starts_with("\xEF\xBB\xBF") ? 3 : 0); }

bool Write(std::string_view path, ByteView content)
{
    FileWriter file(path);
    return file.Write(content) && file.Finish();
}
bool Write(std::string_view path, std::string_view content) { return Write(path, AsBytes(content)); }

// Stays in the folder of the target, so the final rename need not cross disks, and the process
// number keeps two writing processes apart.
std::string Unfinished(std::string_view path) { return std::string(path).append(unfinished) + ToText(getpid()); }

std::string Join(std::string_view folder, std::string_view name)
{
    const bool apart = !folder.empty() && !folder.ends_with('/');
    return std::string(folder).append(apart ? "/" : "").append(name);
}
// Without a slash rfind gives npos, and adding 1 wraps to 0: the whole path is the name.
std::string Name(std::string_view path) { return std::string(path.substr(path.rfind('/') + 1)); }
std::string Stem(std::string_view path)
{
    const std::string name = Name(path);
    // Only the last dot counts: "b.tar.gz" has the stem "b.tar" and the extension ".gz".
    return name.substr(0, name.rfind('.'));
}
std::string Extension(std::string_view path)
{
    const std::string name = Name(path);
    const size_t dot = name.rfind('.');
    return dot == name.npos || dot + 1 == name.size() ? std::string() : name.substr(dot);
}
std::string Folder(std::string_view path)
{
    const size_t slash = path.rfind('/');
    return std::string(path.substr(0, slash == path.npos ? 0 : slash));
}

}

// ---- Whole or not at all

FileWriter::FileWriter(std::string_view place)
    : path(Files::Local(place)), beside(Files::Unfinished(path)), file(nullptr)
{
    // An empty folder means the current one or the root and needs no creating. If creating fails,
    // the file stays null, and Write and Finish return false.
    const std::string folder = Files::Folder(path);
    if (folder.empty() || Files::FolderExists(folder) || Files::CreateFolder(folder))
        Check(file = std::fopen(beside.c_str(), "wb"));
}

FileWriter::~FileWriter()
{
    if (!file)
        return;
    // Still open means never finished, so the half-written file goes.
    std::fclose(file);
    std::remove(beside.c_str());
}

bool FileWriter::Check(bool fine)
{
    if (fine)
        return true;
    // The message comes first, as closing and removing may change errno. With the file null
    // afterwards, later calls fail without another log line.
    Log::Error(Format("{0}: {1}", path, std::strerror(errno)));
    if (file) {
        std::fclose(file);
        std::remove(beside.c_str());
        file = nullptr;
    }
    return false;
}

bool FileWriter::Write(ByteView content)
{
    return file && Check(std::fwrite(content.data(), 1, content.size(), file) == content.size());
}

bool FileWriter::Finish(bool surviveCrash)
{
    // The content must have left the buffer, and for surviveCrash have reached the disk, before
    // the rename makes it visible; otherwise the final name could stand for an incomplete file.
    if (!file || !Check(std::fflush(file) == 0 && (!surviveCrash || fsync(fileno(file)) == 0)))
        return false;
    // Set to null, so that the destructor leaves the finished file alone.
    std::fclose(std::exchange(file, nullptr));
    if (Files::Move(beside, path))
        return true;
    std::remove(beside.c_str());
    return false;
}

}

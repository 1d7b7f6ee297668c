#pragma once
#include "engine/core/Bytes.h"
#include "engine/core/List.h"

#include <cstdint>
#include <cstdio>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A relative path that stays below its folder, whatever a server or a lesson calls its files, and is none that the
// writers below use for what is not finished yet.
bool IsPlainPath(std::string_view path);

// Where things lie on this device; no path ends with a slash. A host app may set its own places.
namespace Folders {

const std::string& Data(); // stays until the app is removed
const std::string& Cache(); // the system may empty it
const std::string& App(); // the program itself
std::string Assets(); // what came with it: read-only, right beside it with "!assets" in its name

void Set(std::string data, std::string cache, std::string app);

}

// Plain files, read and written within the call. What goes wrong leaves one log line, but for a missing file that is
// read. Addresses with "file://" are paths, too.
namespace Files {

bool Exists(std::string_view path); // a file
bool FolderExists(std::string_view path);
int64_t Length(std::string_view path); // 0 when missing
List<std::string> FilesIn(std::string_view folder); // their paths, by name
List<std::string> FoldersIn(std::string_view folder);

bool CreateFolder(std::string_view path); // with its parents
bool Move(std::string_view from, std::string_view to); // replaces a file
bool Delete(std::string_view path); // a file, or a folder with all that is in it; missing is fine
void DeleteUnfinished(std::string_view folder); // what a killed program left, also in the folders below; no list has it

std::optional<std::vector<uint8_t>> Read(std::string_view path); // none when missing
std::string ReadText(std::string_view path); // without a byte-order mark; empty when missing
std::string_view WithoutMark(std::string_view text);
// Whole or not at all: the old file stays until the new one is complete. Creates the folder.
bool Write(std::string_view path, ByteView content);
bool Write(std::string_view path, std::string_view content);

// Where something is written until it is complete: beside its place, under a name that nothing else can have.
std::string Unfinished(std::string_view path);

// Parts of paths and of web addresses.
std::string Join(std::string_view folder, std::string_view name);
std::string Name(std::string_view path); // after the last slash
std::string Stem(std::string_view path); // the name without its extension
std::string Extension(std::string_view path); // with its dot; empty when there is none
std::string Folder(std::string_view path); // before the last slash

}

// Writes a file piece by piece beside its place and puts it there at the end; whoever does not finish leaves no trace.
class FileWriter {
public:
    explicit FileWriter(std::string_view path);
    FileWriter(const FileWriter&) = delete;
    ~FileWriter();

    bool Write(ByteView content);
    bool Finish(bool surviveCrash = false); // of the whole machine: that takes its time

private:
    bool Check(bool fine);

    std::string path, beside;
    std::FILE* file;
};

}

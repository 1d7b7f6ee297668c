/*
 * Tests path checks, file operations and the key-value store, above all what is left after
 * something fails. FullDisk makes writes fail by a size limit on files, and a half-written file
 * under the unfinished name plays the part of a crash. In both cases the old content must still be
 * read, and FilesIn must not list the unfinished file.
 */
#include "Harness.h"

#include "engine/storage/Files.h"
#include "engine/storage/KeyValues.h"

#include <csignal>
#include <sys/resource.h>

namespace engine {
namespace {

// No file can grow beyond the limit meanwhile.
class FullDisk {
public:
    explicit FullDisk(rlim_t bytes)
    {
        // Beyond the limit the system sends this signal, which would end the process. Ignored, it
        // leaves the write to fail with an error. It stays ignored afterwards.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        // Lowers the soft limit alone. A lowered hard limit could not be raised again by an
        // ordinary process.
        const rlimit limit { bytes, before.rlim_max };
        setrlimit(RLIMIT_FSIZE, &limit);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before); }

private:
    rlimit before;
};

class FilesTest : public PlayerTest {
protected:
    std::string In(std::string_view name) { return Files::Join(Folder().string(), name); }
};

TEST_F(FilesTest, NamesFromOutsideStayBelowTheirFolder)
{
    // Dots are harmless as part of a longer name; only a part that is exactly "." or ".." leads
    // elsewhere.
    for (const char* plain : { "a.png", "汉字/水.svg", "a/b..c/.d", "..." })
        EXPECT_TRUE(IsPlainPath(plain)) << plain;
    // The given length keeps the zero byte in "a\0b", which would otherwise become a plain "a".
    // Unfinished names are refused too, so no outside name can meet a half-written file.
    for (const std::string& path : { std::string(), std::string("/etc/passwd"), std::string("../a"),
             std::string("a/../../b"), std::string("a//b"), std::string("a/"), std::string("."), std::string("..\\a"),
             std::string("C:a"), std::string("a\0b", 3), Files::Unfinished("a") })
        EXPECT_FALSE(IsPlainPath(path)) << path;
}

TEST_F(FilesTest, TakesPathsAndAddressesApart)
{
    // The last dot of the last part begins the extension: "star.big.png" gives ".png", while the
    // dot in "a.b/c" belongs to the folder.
    const struct {
        const char *path, *folder, *name, *stem, *extension;
    } cases[] = {
        { "/data/t-1-2/star.big.png", "/data/t-1-2", "star.big.png", "star.big", ".png" },
        { "https://host.example/audio/right.mp3", "https://host.example/audio", "right.mp3", "right", ".mp3" },
        { "Sprites/Common/star", "Sprites/Common", "star", "star", "" },
        { "a.b/c", "a.b", "c", "c", "" },
        { "folder/", "folder", "", "", "" },
    };
    for (const auto& [path, folder, name, stem, extension] : cases) {
        EXPECT_EQ(Files::Folder(path), folder);
        EXPECT_EQ(Files::Name(path), name);
        EXPECT_EQ(Files::Stem(path), stem);
        EXPECT_EQ(Files::Extension(path), extension);
    }
}

TEST_F(FilesTest, WritesReadsMovesAndDeletes)
{
    // Three bytes of byte order mark and two characters of three bytes make 9. Length counts the
    // mark, but ReadText leaves it out.
    EXPECT_TRUE(Files::Write(In("new/folder/a.txt"), "\xEF\xBB\xBF你好"));
    EXPECT_EQ(Files::ReadText("file://" + In("new/folder/a.txt")), "你好");
    EXPECT_EQ(Files::Length(In("new/folder/a.txt")), 9);
    EXPECT_TRUE(Files::Write(In("new/b.txt"), "b"));
    // The target exists already and is replaced.
    EXPECT_TRUE(Files::Move(In("new/b.txt"), In("new/folder/a.txt")));
    EXPECT_EQ(Files::ReadText(In("new/folder/a.txt")), "b");
    EXPECT_EQ(Files::FoldersIn(In("new")), (List<std::string> { In("new/folder") }));
    EXPECT_TRUE(Files::FilesIn(In("new")).empty());
    EXPECT_TRUE(Files::Delete(In("new")));
    EXPECT_FALSE(Files::FolderExists(In("new")));

    // Deleting what is not there counts as done, and a missing text reads as empty, but a missing
    // file cannot be moved.
    EXPECT_TRUE(Files::Delete(In("new")));
    EXPECT_EQ(Files::ReadText(In("new/b.txt")), "");
    EXPECT_FALSE(Files::Read(Folder().string()));
    EXPECT_FALSE(Files::Move(In("missing"), In("b")));
    EXPECT_TRUE(Logged("missing"));
}

TEST_F(FilesTest, AFullDiskLosesNothingThatWasThere)
{
    ASSERT_TRUE(Files::Write(In("score.txt"), "three stars"));
    ASSERT_TRUE(KeyValues::Set("lesson", "5"));
    {
        // 20 bytes are too few for the long text and for the store's file alike. The limit ends
        // with this block, before the checks below.
        const FullDisk full(20);
        EXPECT_FALSE(Files::Write(In("score.txt"), std::string(100000, 'x')));
        EXPECT_TRUE(Logged("score.txt"));
        EXPECT_FALSE(KeyValues::Set("lesson", "6"));
        EXPECT_TRUE(Logged("keyvalues.json"));
    }
    EXPECT_EQ(Files::ReadText(In("score.txt")), "three stars");
    EXPECT_EQ(KeyValues::Get("lesson"), "5");
    // The one file is score.txt, as the store keeps its own in the folder "data".
    EXPECT_EQ(Files::FilesIn(Folder().string()).size(), 1u) << "no half of a file is left";
}

TEST_F(FilesTest, KeptTextsSurviveACrashWhileOneIsWritten)
{
    EXPECT_EQ(KeyValues::Get("lesson"), "");
    EXPECT_TRUE(KeyValues::Set("lesson", "五"));
    EXPECT_TRUE(KeyValues::Set("used", "true"));
    const std::string left = In("data/keyvalues.json.~new"); // by the crash
    WriteFile("data/keyvalues.json.~new", R"({"texts":{"lesson":"si)");
    EXPECT_EQ(Files::FilesIn(In("data")).size(), 1u);
    EXPECT_EQ(KeyValues::Get("lesson"), "五");
    // The leftover of the crash must not get in the way of the next write.
    EXPECT_TRUE(KeyValues::Set("lesson", "6"));
    EXPECT_EQ(KeyValues::Get("lesson"), "6");
    EXPECT_EQ(KeyValues::Get("used"), "true");

    // Makes a folder with an unfinished name, so the cleaning has to go into subfolders and remove
    // folders with their content, yet spare the finished "b".
    WriteFile("data/a/b.~new/c", "");
    WriteFile("data/a/b", "whole");
    Files::DeleteUnfinished(In("data"));
    EXPECT_FALSE(Files::Exists(left) || Files::FolderExists(In("data/a/b.~new")));
    EXPECT_EQ(Files::ReadText(In("data/a/b")), "whole");

    // \xE6 begins a character of three bytes in UTF-8, but a plain letter follows.
    EXPECT_FALSE(KeyValues::Set("les\xE6son", "7"));
    EXPECT_TRUE(Logged("broken characters"));
}

}
}

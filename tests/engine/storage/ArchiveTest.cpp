/*
 * Tests zip archives from writing to unpacking, with passwords, names that climb out of the
 * target, size limits and damage. MakeArchive gives each file the text "in " and its own name, so
 * the expected content and size follow from the name alone. ArchiveReader is opened from a path or
 * from bytes, and failures show as an empty or false result with a line in the log.
 */
#include "Harness.h"

#include "engine/storage/Archive.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

class ArchiveTest : public PlayerTest {
protected:
    std::string In(std::string_view name) { return Files::Join(Folder().string(), name); }
    // Each call writes the same a.zip anew. A name that ends in a slash becomes a folder.
    std::string MakeArchive(const std::vector<std::string>& names, const std::string& password = {})
    {
        ArchiveWriter writer(In("a.zip"), 6, password);
        for (const std::string& name : names)
            EXPECT_TRUE(name.ends_with('/') ? writer.AddFolder(name) : writer.Add(name, AsBytes("in " + name)));
        EXPECT_TRUE(writer.Finish());
        return In("a.zip");
    }
};

TEST_F(ArchiveTest, PacksAndUnpacks)
{
    const std::string path = MakeArchive({ "empty/", "a.txt", "汉字/水.txt" }, "secret");
    // Longer than what replaces it, so a file that was overwritten but not cut would show its old
    // tail.
    ASSERT_TRUE(Files::Write(In("old/a.txt"), "an older and longer text"));
    List<size_t> steps;
    const ArchiveReader reader(*Files::Read(path), "secret");
    // Packs both numbers into one: 13 is the first of three entries, and the folder counts as one.
    EXPECT_TRUE(reader.Unpack(In("old"), [&](size_t done, size_t count) { steps.push_back(done * 10 + count); }));
    EXPECT_EQ(steps, (List<size_t> { 13, 23, 33 }));
    EXPECT_TRUE(Files::FolderExists(In("old/empty")));
    EXPECT_EQ(Files::ReadText(In("old/a.txt")), "in a.txt");
    EXPECT_EQ(Files::ReadText(In("old/汉字/水.txt")), "in 汉字/水.txt");

    const ArchiveEntry* entry = reader.Find("a.txt");
    ASSERT_TRUE(entry);
    EXPECT_EQ(entry->size, 8u);
    EXPECT_NEAR(double(entry->time), double(std::time(nullptr)), 5);
    EXPECT_EQ(AsText(*reader.Read(*entry)), "in a.txt");

    EXPECT_FALSE(ArchiveReader(path, "guess").Unpack(In("new")));
    EXPECT_TRUE(Logged("a.txt: Wrong password"));
    EXPECT_FALSE(Files::Exists(In("new/a.txt")));
}

TEST_F(ArchiveTest, RefusesWhatWouldLeaveTheFolder)
{
    // The target is the folder "in", so climbing names would land beside it: "in/../../out.txt"
    // goes down one level and up two.
    for (const char* name : { "../out.txt", "in/../../out.txt", "/out.txt", "..\\out.txt", "../out/" }) {
        EXPECT_FALSE(ArchiveReader(MakeArchive({ name })).Unpack(In("in"))) << name;
        EXPECT_TRUE(Logged("would leave its folder"));
        EXPECT_FALSE(Files::Exists(In("out.txt")) || Files::FolderExists(In("out")));
    }
}

TEST_F(ArchiveTest, EveryNameGetsItsFile)
{
    // If "a" were first written under a longer name such as "a.new", it must not destroy the entry
    // that is really called so.
    EXPECT_TRUE(ArchiveReader(MakeArchive({ "a.new", "a", "a.download" })).Unpack(In("in")));
    for (const char* name : { "a.new", "a", "a.download" })
        EXPECT_EQ(Files::ReadText(In(std::string("in/") + name)), std::string("in ") + name);
}

TEST_F(ArchiveTest, UnpacksNoMoreThanTheLimit)
{
    const std::string path = MakeArchive({ "a", "b" }); // four bytes each
    // The limit holds for the sum: 4 + 4 fit into 8 exactly, while with 7 the second entry fails
    // and not even the folder appears.
    EXPECT_TRUE(ArchiveReader(path, {}, 8).Unpack(In("in")));
    EXPECT_FALSE(ArchiveReader(path, {}, 7).Unpack(In("out")));
    EXPECT_TRUE(Logged("b: is too large"));
    EXPECT_FALSE(Files::FolderExists(In("out")));
    const ArchiveReader small(path, {}, 3);
    EXPECT_FALSE(small.Read(small.Entries()[0]));
    EXPECT_TRUE(Logged("a: is too large"));

    std::vector<uint8_t> liar = *Files::Read(path);
    const std::string_view text = AsText(liar);
    // This mark opens each record in the central directory of a zip, and the unpacked size stands
    // 24 bytes after it. Only bytes change, so the view into the vector stays valid.
    for (size_t at = text.find("PK\1\2"); at != text.npos; at = text.find("PK\1\2", at + 1))
        liar[at + 24] = 1; // the size that the list of entries tells
    const ArchiveReader reader(liar, {}, 3);
    // A claimed size of 1 passes the limit of 3, so the real size has to be noticed when the
    // archive is opened or read.
    EXPECT_FALSE(reader && reader.Read(reader.Entries()[0]));
    EXPECT_TRUE(Logged("larger than it says"));
}

TEST_F(ArchiveTest, BrokenArchivesGiveNothing)
{
    const std::string path = MakeArchive({ "a.txt" });
    std::vector<uint8_t> content = *Files::Read(path);
    // The list of entries stands at the end of a zip and stays whole, so the damage shows only
    // when the entry is read.
    content[40] ^= 1; // in the middle of the text
    const ArchiveReader damaged(content);
    EXPECT_FALSE(damaged.Read(damaged.Entries()[0]));
    EXPECT_TRUE(Logged("a.txt: "));
    // Half of the file has lost that list, so even opening fails.
    content.resize(content.size() / 2);
    EXPECT_FALSE(ArchiveReader(content));
    EXPECT_TRUE(Logged("archive: "));
    EXPECT_FALSE(ArchiveReader(In("missing.zip")).Unpack(In("in")));
    EXPECT_TRUE(Logged("missing.zip: No such file"));
}

}
}

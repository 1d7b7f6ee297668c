#include "engine/host/Patch.h"
#include "Harness.h"
#include "engine/storage/Files.h"
#include "launch/LessonData.h"
#include "startup/PatchUtils.h"
#include "startup/TestHotFix.h"

namespace QuillbayTemplate {
namespace {

using namespace PatchUtils;

class PatchTest : public PlayerTest {
protected:
    PatchTest()
    {
        Run(Format("openssl genpkey -algorithm ed25519 -out {0}/key", Folder().string()));
        LessonData::instance().GameConfig.PatchPublicKey = Sign("1.0");
    }
    ~PatchTest() override { Patch::Revert(); }

    static void Run(const std::string& command) { ASSERT_EQ(std::system(command.c_str()), 0) << command; }
    std::string Sign(const std::string& version) // gives the public key
    {
        Run(Format("{0} {1}/key {2} {3} {1}/patch >{1}/public", SIGN_PATCH, Folder().string(), version, TEST_PATCH));
        return Read("public");
    }
    std::string Read(const char* name) const { return Files::ReadText((Folder() / name).string()); }
    static int TwoAndThree()
    {
        return Own<TestHotFix>(static_cast<TestHotFix*>(CreateByName("TestHotFix", TestHotFix::ThisClass())))
            ->Add(2, 3);
    }
};

TEST_F(PatchTest, OnlyWhatWeHaveSignedForThisVersionIsRun)
{
    const std::string good = Read("patch");
    std::string changed = good;
    changed[100] ^= 1;
    Sign("1");
    const std::pair<const char*, std::string> refused[] = {
        { "changed", changed },
        { "unsigned", Files::ReadText(TEST_PATCH) },
        { "for another version", Read("patch") },
        { "short", "short" },
    };
    for (const auto& [what, content] : refused) {
        Files::Write(PatchLocalPath("1.0"), content);
        Files::Write(PatchConfigLocalPath("1.0"), R"({"sourceId":"7"})");
        EXPECT_FALSE(LoadLocalPatch("1.0")) << what;
        EXPECT_TRUE(Logged("no valid signature"));
        EXPECT_TRUE(Files::FilesIn(PatchLocalDir("1.0")).empty()); // so it is fetched again
        EXPECT_EQ(TwoAndThree(), 6);
    }
    for (int launch = 1; launch <= 2; ++launch) {
        Files::Write(PatchLocalPath("1.0"), good);
        EXPECT_TRUE(LoadLocalPatch("1.0"));
        EXPECT_EQ(TwoAndThree(), 5);
        Patch::Revert();
        EXPECT_EQ(TwoAndThree(), 6);
    }
    EXPECT_TRUE(Patch::Apply(AsBytes(Files::ReadText(TEST_PATCH) + "newer"))); // with a class of the same name
    EXPECT_EQ(TwoAndThree(), 5);
    LessonData::instance().GameConfig.PatchPublicKey.clear();
    EXPECT_FALSE(LoadLocalPatch("1.0"));
    EXPECT_TRUE(Logged("no valid signature"));
}

}
}

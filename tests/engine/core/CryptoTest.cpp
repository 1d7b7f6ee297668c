/*
 * Checks the hashing, AES and identifier helpers from outside: digests against fixed hex strings,
 * AES by a round trip for three key lengths and by one fixed result, and guids and ids by
 * collecting a thousand of each in sets.
 */
#include "Harness.h"

#include "engine/core/Crypto.h"
#include "engine/core/Pattern.h"
#include "engine/core/Random.h"

#include <set>

namespace engine {
namespace {

class CryptoTest : public PlayerTest { };

TEST_F(CryptoTest, GivesThePublishedResults)
{
    EXPECT_EQ(ToHex(Md5({})), "d41d8cd98f00b204e9800998ecf8427e");
    WriteFile("abc", "abc");
    EXPECT_EQ(ToHex(*Md5OfFile(Folder() / "abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_FALSE(Md5OfFile(Folder() / "missing"));
    EXPECT_EQ(ToHex(HmacSha256(AsBytes("Jefe"), AsBytes("what do ya want for nothing?"))),
        "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");

    const std::string_view vector = "0123456789abcdef", text = "你好, world";
    for (size_t size : { 16, 24, 32 }) {
        const std::string key(size, 'k');
        const std::vector<uint8_t> secret = EncryptAes(AsBytes(text), AsBytes(key), AsBytes(vector));
        // Two characters of three bytes and seven of one byte make 13 bytes, which padding fills
        // up to one block of 16.
        EXPECT_EQ(secret.size(), 16u);
        EXPECT_EQ(AsText(*DecryptAes(secret, AsBytes(key), AsBytes(vector))), text);
        EXPECT_FALSE(DecryptAes(ByteView(secret).first(15), AsBytes(key), AsBytes(vector)));
    }
    EXPECT_EQ(ToHex(EncryptAes(AsBytes("abc"), AsBytes("0123456789abcdef"), AsBytes(vector))),
        "a0e69686d97ad28fde5a4f3d3eeb455b");
    EXPECT_THROW(EncryptAes({}, AsBytes("short"), AsBytes(vector)), std::invalid_argument);
}

TEST_F(CryptoTest, NoTwoNamesAreAlike)
{
    std::set<std::string> guids;
    std::set<int64_t> ids;
    for (int i = 0; i < 1000; ++i) {
        // The same seed in each round would repeat a guid drawn from that generator, so 1000
        // distinct ones show that NewGuid doesn't depend on it.
        SeedRandom(5);
        guids.insert(NewGuid());
        ids.insert(NewId());
        // The set is sorted, so its first id is the smallest so far.
        EXPECT_GT(*ids.begin(), 0);
    }
    EXPECT_EQ(guids.size() + ids.size(), 2000u);
    EXPECT_TRUE(Pattern("^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$").IsIn(*guids.begin()));
}

}
}

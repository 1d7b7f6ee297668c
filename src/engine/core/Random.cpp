/*
 * Draws chance from two sources: a fast generator for numbers and fractions, which SeedRandom can
 * make repeatable, and OpenSSL's random bytes for ids. The generator takes its first seed from
 * NewId.
 */
#include "engine/core/Random.h"

#include "engine/core/Crypto.h"
#include "engine/core/Text.h"

#include <openssl/rand.h>

#include <random>
#include <stdexcept>

namespace engine {

static std::mt19937_64& Generator()
{
    static std::mt19937_64 generator { uint64_t(NewId()) };
    return generator;
}

int RandomNumber(int low, int high)
{
    if (high < low)
        throw std::invalid_argument(Format("no number lies between {0} and {1}", low, high));
    return std::uniform_int_distribution(low, high)(Generator());
}
// The upper 53 bits fit a double exactly, so the largest result is (2^53 - 1) / 2^53, just below
// 1.
double RandomFraction() { return double(Generator()() >> 11) / double(1ull << 53); }
void SeedRandom(uint64_t seed) { Generator().seed(seed); }

std::vector<uint8_t> RandomBytes(size_t count)
{
    std::vector<uint8_t> bytes(count);
    if (RAND_bytes(bytes.data(), int(count)) != 1)
        throw std::runtime_error("the system gives no random bytes");
    return bytes;
}

std::string NewGuid()
{
    std::vector<uint8_t> bytes = RandomBytes(16);
    bytes[6] = uint8_t((bytes[6] & 0x0f) | 0x40);
    bytes[8] = uint8_t((bytes[8] & 0x3f) | 0x80);
    std::string text = ToHex(bytes);
    // From the back, so that no dash shifts the places still to come.
    for (size_t dash : { 20, 16, 12, 8 })
        text.insert(dash, 1, '-');
    return text;
}

int64_t NewId()
{
    uint64_t id = 0;
    for (uint8_t byte : RandomBytes(8))
        id = id << 8 | byte;
    // The shift clears the top bit, which would be the sign.
    return int64_t(id >> 1);
}

}

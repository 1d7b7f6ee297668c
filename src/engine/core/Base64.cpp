/*
 * Turns bytes into Base64 text and back, three bytes to four digits at a time. Both directions
 * gather 24 bits in one number and share one alphabet, which values holds in reverse, with -1 for
 * what is no digit.
 */
#include "engine/core/Base64.h"

#include <array>

namespace engine {

static constexpr std::string_view digits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
static constexpr auto values = [] {
    std::array<int8_t, 256> of {};
    of.fill(-1);
    for (size_t i = 0; i < digits.size(); ++i)
        of[uint8_t(digits[i])] = int8_t(i);
    return of;
}();

std::string ToBase64(const std::vector<uint8_t>& bytes)
{
    std::string text;
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3) {
        const size_t count = std::min<size_t>(3, bytes.size() - i);
        uint32_t bits = 0;
        for (size_t j = 0; j < 3; ++j)
            bits = bits << 8 | (j < count ? bytes[i + j] : 0);
        // A short last group is filled up with zero bits and gets '=' for what is missing: the
        // single byte 0x4D gives the bits 0x4D0000 and so "TQ==".
        for (size_t j = 0; j < 4; ++j)
            text += j <= count ? digits[bits >> (18 - 6 * j) & 63] : '=';
    }
    return text;
}

bool FromBase64(std::string_view text, std::vector<uint8_t>& bytes)
{
    std::vector<uint8_t> result;
    result.reserve(text.size() / 4 * 3);
    uint32_t bits = 0;
    size_t count = 0, padding = 0;
    for (char c : text) {
        if (c == ' ' || c == '\t' || c == '\r' || c == '\n')
            continue;
        const int digit = values[uint8_t(c)];
        // Once a '=' was seen, a digit fails, so padding can only end the text.
        if (c == '=' && padding < 2) {
            ++padding;
        } else if (digit < 0 || padding) {
            return false;
        } else {
            bits = bits << 6 | uint32_t(digit);
        }
        if (++count % 4 == 0) {
            // A '=' has shifted nothing in, so the digits are moved up here: "TQ==" becomes
            // 0x4D0000 again, of which one byte is taken.
            bits <<= 6 * padding;
            for (size_t i = 0; i < 3 - padding; ++i)
                result.push_back(uint8_t(bits >> (16 - 8 * i)));
            bits = 0;
        }
    }
    if (count % 4)
        return false;
    bytes = std::move(result);
    return true;
}

}

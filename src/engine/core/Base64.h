/*
 * Converts bytes to padded Base64 text and back; a failed decoding leaves the output untouched.
 */
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

std::string ToBase64(const std::vector<uint8_t>& bytes);
bool FromBase64(std::string_view text, std::vector<uint8_t>& bytes); // white space is skipped

}

#pragma once
#include "engine/core/Bytes.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {

std::vector<uint8_t> Md5(ByteView content);
std::optional<std::vector<uint8_t>> Md5OfFile(const std::string& path); // none when it cannot be read
std::vector<uint8_t> HmacSha256(ByteView key, ByteView content);
bool IsSigned(ByteView content, ByteView signature, ByteView publicKey); // with Ed25519
std::string ToHex(ByteView bytes); // in lower case

// AES in CBC mode with PKCS#7 padding; the key has 16, 24 or 32 bytes, the initialisation vector 16. Other lengths
// throw.
std::vector<uint8_t> EncryptAes(ByteView content, ByteView key, ByteView vector);
std::optional<std::vector<uint8_t>> DecryptAes(ByteView content, ByteView key, ByteView vector); // none: a wrong key

}

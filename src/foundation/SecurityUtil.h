#pragma once
#include "engine/core/Bytes.h"

#include <string>
#include <vector>

namespace QuillbayTemplate {

using namespace engine;

namespace Base64Helper {
std::string EncodeBase64(std::string_view code);
std::string DecodeBase64(std::string_view code); // throws for anything else
}

// Texts and files as other programs encrypt and digest them. What cannot be decrypted throws.
namespace SecurityUtil {

inline std::string ivString; // 16 characters, of the game configuration

std::string Encrypt(std::string_view content, std::string_view keyString); // a key of 16, 24 or 32 characters
std::string Decrypt(std::string_view crypted, std::string_view keyString);
std::string SyncTSDecrypt(std::string_view encrypted, std::string_view passphrase); // OpenSSL's salted form
void DeriveKeyAndIV(std::string_view passphrase, ByteView salt, std::vector<uint8_t>& key,
    std::vector<uint8_t>& iv); // they are digests of the other two
std::string DecryptStringFromBytesAes(ByteView cipherText, ByteView key, ByteView iv);
std::string CalcMD5(std::string_view str);
std::string CalcFileMD5(const std::string& path); // empty when it is missing

}

// Signs the request line of the speech service on that host; the date goes along with it.
namespace Utils {
std::string Hmacsha256(std::string_view key, std::string_view host, std::string& date);
}

}

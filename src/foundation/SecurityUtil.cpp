/*
 * Encrypts, decrypts, digests and signs texts, with Base64 as the written form of binary results
 * and hex for MD5. Encrypt and Decrypt share ivString, which must hold the same value for both and
 * be set before either is called. SyncTSDecrypt takes its salt from the message instead and
 * derives key and vector from it. The decrypting methods all end in Plain, which turns a failure
 * into an exception.
 */
#include "foundation/SecurityUtil.h"

#include "engine/core/Base64.h"
#include "engine/core/Clock.h"
#include "engine/core/Crypto.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "foundation/DateTimeUtil.h"

#include <stdexcept>

namespace QuillbayTemplate {

using Data = std::vector<uint8_t>;

// Gives the callers an exception in place of FromBase64's false, so that they need no check of
// their own.
static Data FromCode(std::string_view code)
{
    Data bytes;
    if (!FromBase64(code, bytes))
        throw std::invalid_argument("this is no Base64");
    return bytes;
}

static std::string Plain(ByteView content, ByteView key, ByteView vector)
{
    const std::optional<Data> plain = DecryptAes(content, key, vector);
    if (!plain)
        throw std::invalid_argument("wrong key, or damaged text");
    return std::string(Files::WithoutMark(AsText(*plain)));
}

std::string Base64Helper::EncodeBase64(std::string_view code) { return ToBase64({ code.begin(), code.end() }); }
std::string Base64Helper::DecodeBase64(std::string_view code) { return FromUnits(ToUnits(AsText(FromCode(code)))); }

std::string SecurityUtil::Encrypt(std::string_view content, std::string_view keyString)
{
    return ToBase64(EncryptAes(AsBytes(content), AsBytes(keyString), AsBytes(ivString)));
}
std::string SecurityUtil::Decrypt(std::string_view crypted, std::string_view keyString)
{
    return Plain(FromCode(crypted), AsBytes(keyString), AsBytes(ivString));
}

std::string SecurityUtil::DecryptStringFromBytesAes(ByteView cipherText, ByteView key, ByteView iv)
{
    // The exception carries the name of the first empty argument. Decrypt goes straight to Plain
    // and does not pass this check.
    for (const auto& [name, argument] : { std::pair("cipherText", cipherText), { "key", key }, { "iv", iv } }) {
        if (argument.empty())
            throw std::invalid_argument(name);
    }
    return Plain(cipherText, key, iv);
}

void SecurityUtil::DeriveKeyAndIV(std::string_view passphrase, ByteView salt, Data& key, Data& iv)
{
    // Each round digests the previous digest, the passphrase and the salt; in the first the
    // previous digest is empty. MD5 yields 16 bytes, so three rounds fill the 48: 32 for the key,
    // then 16 for the vector.
    Data digest, derived;
    while (derived.size() < 48) {
        digest.insert(digest.end(), passphrase.begin(), passphrase.end());
        digest.insert(digest.end(), salt.begin(), salt.end());
        digest = Md5(digest);
        derived.insert(derived.end(), digest.begin(), digest.end());
    }
    key.assign(derived.begin(), derived.begin() + 32);
    iv.assign(derived.begin() + 32, derived.begin() + 48);
}

// The salt stands after a mark of eight bytes.
std::string SecurityUtil::SyncTSDecrypt(std::string_view encrypted, std::string_view passphrase)
{
    // Bytes 0 to 7 are the mark, 8 to 15 the salt, and the cipher text starts at 16. A text of
    // exactly 16 bytes passes the length check but then throws for its empty cipherText.
    const Data bytes = FromCode(encrypted);
    if (bytes.size() < 16)
        throw std::invalid_argument("the text is too short");
    Data key, iv;
    DeriveKeyAndIV(passphrase, ByteView(bytes).subspan(8, 8), key, iv);
    return DecryptStringFromBytesAes(ByteView(bytes).subspan(16), key, iv);
}

std::string SecurityUtil::CalcMD5(std::string_view str) { return ToHex(Md5(AsBytes(str))); }

std::string SecurityUtil::CalcFileMD5(const std::string& path)
{
    const std::optional<Data> digest = Md5OfFile(path);
    return digest ? ToHex(*digest) : "";
}

std::string Utils::Hmacsha256(std::string_view key, std::string_view host, std::string& date)
{
    // The date is set first because it is part of the signed line. The caller has to send this
    // very string, as a date formatted later could differ and no longer fit the signature.
    date = ToGMTString(Clock::Now());
    const std::string line = Format("host: {0}\ndate: {1}\nGET /v2/ise HTTP/1.1", host, date);
    return ToBase64(HmacSha256(AsBytes(key), AsBytes(line)));
}

}

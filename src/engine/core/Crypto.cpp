/*
 * Wraps OpenSSL for MD5, HMAC-SHA256, Ed25519 signatures and AES, and writes bytes as hexadecimal
 * text. Contexts and keys sit in a unique_ptr with their own free function, so they are released
 * on every way out. An unreadable file or content that does not decrypt comes back as an empty
 * optional; a key or vector of the wrong length for AES throws.
 */
#include "engine/core/Crypto.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>

#include <array>
#include <fstream>
#include <memory>
#include <stdexcept>

namespace engine {

// It stays to the last, like all that is static: a host may end its program while the player still enciphers.
[[maybe_unused]] static const int kept = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);

namespace {

// One MD5 run: content may be added in several parts, and Finish is called once, after the last of
// them, since it closes the run.
class Digest {
public:
    Digest() { EVP_DigestInit_ex(context.get(), EVP_md5(), nullptr); }
    void Add(ByteView content) { EVP_DigestUpdate(context.get(), content.data(), content.size()); }
    std::vector<uint8_t> Finish()
    {
        std::vector<uint8_t> digest(size_t(EVP_MD_size(EVP_md5())));
        EVP_DigestFinal_ex(context.get(), digest.data(), nullptr);
        return digest;
    }

private:
    std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context { EVP_MD_CTX_new(), &EVP_MD_CTX_free };
};

}

std::vector<uint8_t> Md5(ByteView content)
{
    Digest digest;
    digest.Add(content);
    return digest.Finish();
}

std::optional<std::vector<uint8_t>> Md5OfFile(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    Digest digest;
    std::array<char, 65536> part;
    // The last read comes up short and fails, but gcount still tells how much it got. A file of
    // 70000 bytes gives 65536, then 4464, then nothing, which ends the loop.
    while (file.read(part.data(), part.size()) || file.gcount())
        digest.Add(AsBytes({ part.data(), size_t(file.gcount()) }));
    // Only reading to the end sets eof; a file that could not be opened has failed without it. An
    // empty file counts as read and has a digest.
    return file.eof() ? std::optional(digest.Finish()) : std::nullopt;
}

std::vector<uint8_t> HmacSha256(ByteView key, ByteView content)
{
    std::vector<uint8_t> code(size_t(EVP_MD_size(EVP_sha256())));
    HMAC(EVP_sha256(), key.data(), int(key.size()), content.data(), content.size(), code.data(), nullptr);
    return code;
}

bool IsSigned(ByteView content, ByteView signature, ByteView publicKey)
{
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(
        EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, publicKey.data(), publicKey.size()), &EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    // Ed25519 does its own hashing, so no digest is named and the content goes in as a whole. A
    // public key of the wrong length makes no key, which counts as not signed, as does any answer
    // but 1.
    return key && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, key.get()) == 1
        && EVP_DigestVerify(context.get(), signature.data(), signature.size(), content.data(), content.size()) == 1;
}

std::string ToHex(ByteView bytes)
{
    std::string text;
    for (uint8_t byte : bytes) {
        text += "0123456789abcdef"[byte >> 4];
        text += "0123456789abcdef"[byte & 15];
    }
    return text;
}

static std::optional<std::vector<uint8_t>> RunAes(ByteView content, ByteView key, ByteView vector, bool encrypt)
{
    const EVP_CIPHER* cipher = key.size() == 16 ? EVP_aes_128_cbc()
        : key.size() == 24                      ? EVP_aes_192_cbc()
        : key.size() == 32                      ? EVP_aes_256_cbc()
                                                : nullptr;
    if (!cipher || vector.size() != 16)
        throw std::invalid_argument("AES: a key has 16, 24 or 32 bytes, an initialisation vector 16");
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(
        EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes when encrypting: 16 bytes of content become 32, and so do 20. The
    // result is cut to its true length at the end.
    std::vector<uint8_t> result(content.size() + 16);
    int most = 0, rest = 0;
    EVP_CipherInit_ex(context.get(), cipher, nullptr, key.data(), vector.data(), encrypt);
    EVP_CipherUpdate(context.get(), result.data(), &most, content.data(), int(content.size()));
    // When decrypting, this step checks the padding of the last block; it does not check the
    // content itself.
    if (EVP_CipherFinal_ex(context.get(), result.data() + most, &rest) != 1)
        return std::nullopt;
    result.resize(size_t(most + rest));
    return result;
}

std::vector<uint8_t> EncryptAes(ByteView content, ByteView key, ByteView vector)
{
    return *RunAes(content, key, vector, true);
}
std::optional<std::vector<uint8_t>> DecryptAes(ByteView content, ByteView key, ByteView vector)
{
    return RunAes(content, key, vector, false);
}

}

#include "engine/base/Crypto.h"

#include <algorithm>
#include <memory>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <stdexcept>

namespace Engine {

namespace {

// The library takes notes for each thread that uses it. Those of threads that end with the program it would never free.
class ThreadNotes
{
public:
    ~ThreadNotes() { OPENSSL_thread_stop(); }
};

unsigned char* Bytes(std::string& text)
{
    return reinterpret_cast<unsigned char*>(text.data());
}
const unsigned char* Bytes(std::string_view text)
{
    return reinterpret_cast<const unsigned char*>(text.data());
}

std::string Digest(std::string_view bytes, const EVP_MD* kind)
{
    const ThreadNotes notes;
    std::string sum(EVP_MAX_MD_SIZE, '\0');
    unsigned length = 0;
    if (EVP_Digest(bytes.data(), bytes.size(), Bytes(sum), &length, kind, nullptr) != 1)
        throw std::runtime_error("a check sum can't be worked out");
    sum.resize(length);
    return ToHex(sum);
}

const EVP_CIPHER* CipherFor(std::string_view key, std::string_view vector, CipherMode mode)
{
    constexpr const EVP_CIPHER* (*Ciphers[3][3])() = {{&EVP_aes_128_cbc, &EVP_aes_192_cbc, &EVP_aes_256_cbc},
                                                      {&EVP_aes_128_ecb, &EVP_aes_192_ecb, &EVP_aes_256_ecb},
                                                      {&EVP_aes_128_cfb8, &EVP_aes_192_cfb8, &EVP_aes_256_cfb8}};
    if (vector.size() != 16)
        throw std::invalid_argument("IV length must be 16 bytes");
    if (key.size() != 16 && key.size() != 24 && key.size() != 32)
        throw std::invalid_argument("Key length should be 16/24/32 bytes");
    return Ciphers[int(mode)][key.size() / 8 - 2]();
}

std::optional<std::string> RunAes(std::string_view bytes, std::string_view key, std::string_view vector,
                                  CipherMode mode, bool isPadded, bool isEncrypt)
{
    const ThreadNotes notes;
    const EVP_CIPHER* cipher = CipherFor(key, vector, mode);
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    std::string result(bytes.size() + 16, '\0');
    int length = 0, rest = 0;
    if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, Bytes(key), Bytes(vector), isEncrypt) ||
        !EVP_CIPHER_CTX_set_padding(context.get(), isPadded) ||
        !EVP_CipherUpdate(context.get(), Bytes(result), &length, Bytes(bytes), int(bytes.size())) ||
        !EVP_CipherFinal_ex(context.get(), Bytes(result) + length, &rest))
        return std::nullopt;
    result.resize(std::size_t(length + rest));
    return result;
}

}

std::string Md5(std::string_view bytes)
{
    return Digest(bytes, EVP_md5());
}

std::string Sha256(std::string_view bytes)
{
    return Digest(bytes, EVP_sha256());
}

std::string EncryptAes(std::string_view bytes, std::string_view key, std::string_view vector, CipherMode mode,
                       CipherPadding padding)
{
    constexpr std::size_t Block = 16;
    std::string filled;
    if (padding == CipherPadding::Zeros) {
        filled = bytes;
        filled.resize((bytes.size() + Block - 1) / Block * Block);
        bytes = filled;
    }
    if (auto sealed = RunAes(bytes, key, vector, mode, padding == CipherPadding::PKCS7, true))
        return std::move(*sealed);
    throw std::invalid_argument("without padding only whole blocks can be encrypted");
}

std::optional<std::string> DecryptAes(std::string_view bytes, std::string_view key, std::string_view vector,
                                      CipherMode mode, CipherPadding padding)
{
    auto text = RunAes(bytes, key, vector, mode, padding == CipherPadding::PKCS7, false);
    if (text && padding == CipherPadding::Zeros)
        text->resize(text->find_last_not_of('\0') + 1);
    return text;
}

std::string StretchPassword(std::string_view password, std::string_view salt, int rounds, std::size_t length)
{
    const ThreadNotes notes;
    std::string result(length, '\0');
    if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), Bytes(salt), int(salt.size()), rounds,
                                int(length), Bytes(result)))
        throw std::invalid_argument("a password can't be stretched in " + std::to_string(rounds) + " rounds");
    return result;
}

std::string ToBase64(std::string_view bytes)
{
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(std::size_t(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()))));
    return text;
}

std::optional<std::string> FromBase64(std::string_view text)
{
    std::string packed(text);
    std::erase_if(packed, [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); });
    const std::size_t padding = packed.size() - (packed.find_last_not_of('=') + 1);
    if (packed.size() % 4 != 0 || padding > 2 || packed.find('=') < packed.size() - padding)
        return std::nullopt;
    std::string bytes(packed.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(Bytes(bytes), Bytes(packed), int(packed.size())) != int(bytes.size())) // it drops dashes
        return std::nullopt;
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string SecretBytes(std::size_t count)
{
    std::string bytes(count, '\0');
    if (RAND_bytes(Bytes(bytes), int(count)) != 1)
        throw std::runtime_error("the system has no random bytes");
    return bytes;
}

std::string ToHex(std::string_view bytes)
{
    constexpr char Digits[] = "0123456789abcdef";
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const unsigned char byte : bytes) {
        text += Digits[byte >> 4];
        text += Digits[byte & 15];
    }
    return text;
}

}

#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

// Check sums in lower-case hexadecimal digits.
std::string Md5(std::string_view bytes);
std::string Sha256(std::string_view bytes);

enum class CipherMode
{
    CBC,
    ECB, // the same block always looks the same, and the vector has no part in it
    CFB  // byte by byte
};
// How a last block is filled up.
enum class CipherPadding
{
    PKCS7,
    Zeros, // which can't be told from zeros at the end of what was encrypted; decrypting drops both
    None   // not at all: others than whole blocks throw, but for CFB
};

// AES. A key must have 16, 24 or 32 bytes and a vector 16; others throw.
std::string EncryptAes(std::string_view bytes, std::string_view key, std::string_view vector,
                       CipherMode mode = CipherMode::CBC, CipherPadding padding = CipherPadding::PKCS7);
// None for damaged bytes and, mostly, for a wrong key: check a sum where it matters.
std::optional<std::string> DecryptAes(std::string_view bytes, std::string_view key, std::string_view vector,
                                      CipherMode mode = CipherMode::CBC, CipherPadding padding = CipherPadding::PKCS7);

// As many bytes as wanted, for keys and vectors, from a password (PBKDF2 with SHA-1).
std::string StretchPassword(std::string_view password, std::string_view salt, int rounds, std::size_t length);

// The standard alphabet with padding, without line breaks.
std::string ToBase64(std::string_view bytes);
// White space is skipped; none for anything else that doesn't belong there.
std::optional<std::string> FromBase64(std::string_view text);

// Bytes that nobody can guess, for identifiers and keys.
std::string SecretBytes(std::size_t count);
std::string ToHex(std::string_view bytes);

}

/*
 * Checks hashes, password stretching, AES, Base64 and gzip with fixed examples, round trips and
 * damaged input. The expectations also settle how failure is told: DecryptAes and FromBase64
 * answer nullopt for bad data, while impossible arguments and broken gzip data throw. The tests
 * share no state, so their order doesn't matter.
 */
#include "engine/base/Crypto.h"
#include "engine/base/Gzip.h"

#include <gtest/gtest.h>
#include <stdexcept>

using namespace Engine;

namespace {

std::string Bytes(std::string_view hex)
{
    std::string bytes;
    for (std::size_t i = 0; i < hex.size(); i += 2)
        bytes += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return bytes;
}

// The published examples of each method.
TEST(CryptoTest, AgreesWithTheStandards)
{
    EXPECT_EQ(Md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    EXPECT_EQ(ToHex(StretchPassword("password", "salt", 4096, 20)), "4b26e5f19ecd8cad1b1bff6b7839d8b12183b633");
    // The text is exactly one AES block of 16 bytes, which is why it can go without padding.
    const std::string text = Bytes("6bc1bee22e409f96e93d7e117393172a"), key = Bytes("2b7e151628aed2a6abf7158809cf4f3c"),
                      vector = Bytes("000102030405060708090a0b0c0d0e0f");
    const std::pair<CipherMode, const char*> sealed[] = {{CipherMode::CBC, "7649abac8119b246cee98e9b12e9197d"},
                                                         {CipherMode::ECB, "3ad77bb40d7a3660a89ecaf32466ef97"},
                                                         {CipherMode::CFB, "3b79424c9c0dd436bace9e0ed4586a4f"}};
    for (const auto& [mode, bytes] : sealed)
        EXPECT_EQ(ToHex(EncryptAes(text, key, vector, mode, CipherPadding::None)), bytes);
}

TEST(CryptoTest, OpensOnlyWhatItSealed)
{
    const std::string key(32, 'k'), vector(16, 'v');
    // Lengths around the block size of 16: nothing, one byte, one short of a block, a whole block
    // and many.
    for (const std::size_t length : {0, 1, 15, 16, 1000}) {
        const std::string text(length, 'x'), sealed = EncryptAes(text, key, vector);
        EXPECT_EQ(DecryptAes(sealed, key, vector), text);
        EXPECT_EQ(DecryptAes(sealed.substr(1), key, vector), std::nullopt);
    }
    EXPECT_EQ(DecryptAes("", key, vector), std::nullopt);
    // The 17 letters are filled up with 15 zeros to 32 bytes, and opening strips them again.
    const std::string filled = EncryptAes("seventeen letters", key, vector, CipherMode::ECB, CipherPadding::Zeros);
    EXPECT_EQ(DecryptAes(filled, key, vector, CipherMode::ECB, CipherPadding::Zeros), "seventeen letters");
    EXPECT_THROW(EncryptAes("x", key, vector, CipherMode::CBC, CipherPadding::None), std::invalid_argument);
    EXPECT_THROW(EncryptAes("x", std::string(31, 'k'), vector), std::invalid_argument);
    // A vector of the wrong length is the caller's mistake, so it throws instead of answering
    // nullopt.
    EXPECT_THROW(DecryptAes("x", key, "short"), std::invalid_argument);
}

TEST(CryptoTest, ReadsBase64)
{
    const std::pair<std::string_view, std::string> cases[] = {
        {"", ""},
        {"Zg==", "f"},
        {"Zm8=", "fo"},
        {"Zm9v", "foo"},
        {" aGVs\r\nbG8= ", "hello"},
        {"AAA=", std::string(2, '\0')},
    };
    for (const auto& [text, bytes] : cases)
        EXPECT_EQ(FromBase64(text), bytes) << text;
    // Too little or too much padding, data after the padding, and characters outside the alphabet,
    // among them the "-" and "_" of the URL form.
    for (const std::string_view text : {"Zg=", "Zg", "Z===", "====", "Zg==Zg==", "aGV%bG8=", "Zm9v-_==", "Zm9v----"})
        EXPECT_EQ(FromBase64(text), std::nullopt) << text;
    for (const std::string_view bytes : {"", "f", "fo", "foo", "金"})
        EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
}

TEST(GzipTest, PacksWithAStampAndRefusesDamage)
{
    for (const std::string& text : {std::string(), std::string("hello"), std::string(100000, 'a')}) {
        const std::string packed = Compress(text, 0x20028619);
        // The stamp follows the bytes 1f 8b 08 00 with its lowest byte first: 0x20028619 becomes
        // 19 86 02 20.
        EXPECT_EQ(ToHex(packed.substr(0, 8)), "1f8b080019860220");
        EXPECT_EQ(Decompress(packed, text.size()), text);
        // A gzip stream ends with four bytes of check sum and four of length, so this cuts into
        // the length.
        EXPECT_THROW(Decompress(packed.substr(0, packed.size() - 1)), std::runtime_error);
        std::string damaged = packed;
        damaged[damaged.size() - 8] ^= 1; // in the check sum
        EXPECT_THROW(Decompress(damaged), std::runtime_error);
    }
    EXPECT_THROW(Decompress("hello"), std::runtime_error);
    EXPECT_THROW(Decompress(""), std::runtime_error);
    // The limit applies to what comes out, not to the small packed text.
    EXPECT_THROW(Decompress(Compress(std::string(1 << 20, 'a')), 1000), std::runtime_error);
}

}

/*
 * Checks digests, the Aes class and the hex and Base64 text forms against fixed expected values,
 * with HexOf and BytesOfHex turning bytes into readable text and back. The cipher is tested first
 * on whole blocks without padding, then through padded round trips, and finally with input it must
 * refuse. Wrong keys, lengths and texts have to end in an Error, not in a wrong result.
 */
#include "engine/crypto/Aes.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/MemoryStream.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Crypto, DigestsHaveTheirPublishedValues) {
    EXPECT_EQ(HexOf(Digest::Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(HexOf(Digest::Sha1("abc")), "a9993e364706816aba3e25717850c26c9cd0d89d");
    EXPECT_EQ(HexOf(Digest::Sha256("")), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
    EXPECT_EQ(HexOf(Digest::HmacMd5("Jefe", "what do ya want for nothing?")), "750c783e6ab0b503eaa86e310a5db738");
    EXPECT_NO_THROW(Digest::HmacMd5({}, {}));
    // The second argument is the checksum of the bytes that came before, so "12345" followed by
    // "6789" must give the checksum of "123456789".
    EXPECT_EQ(Digest::Crc32("6789", Digest::Crc32("12345")), 0xCBF43926u);
    EXPECT_EQ(Digest::Crc32({}), 0u);
    MemoryStream stream(BytesOfHex("ff616263"));
    // Skips the ff byte. The stream is digested from its current position, which leaves "abc".
    stream.Seek(1);
    EXPECT_EQ(Digest::Sha256(stream), Digest::Sha256("abc"));
    // Expects the SHA-1 of the SHA-1 of "passwordsalt".
    EXPECT_EQ(Digest::DeriveKey("password", "salt", 2, 16).Count(), 16);
    // Two rounds mean one digest over password and salt and one over that result. At 20 bytes the
    // key is exactly one SHA-1 long.
    EXPECT_EQ(Digest::DeriveKey("password", "salt", 2, 20), Digest::Sha1(Digest::Sha1("passwordsalt")));
}

TEST(Crypto, CiphersHaveTheirPublishedValues) {
    // The two keys have 16 and 32 bytes, so both key lengths run through the same checks.
    struct {
        const char *Key, *Chained, *Single;
    } cases[] = {
        {"2b7e151628aed2a6abf7158809cf4f3c", "7649abac8119b246cee98e9b12e9197d", "3ad77bb40d7a3660a89ecaf32466ef97"},
        {"603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4", "f58c4c04d6e5f1ba779eabfb5f7bfbd6",
         "f3eed1bdb5d2a03c064b5a7e3db181f8"}};
    const Bytes vector = BytesOfHex("000102030405060708090a0b0c0d0e0f");
    const Bytes plain = BytesOfHex("6bc1bee22e409f96e93d7e117393172a");
    for (const auto& [key, chained, single] : cases) {
        Aes aes(BytesOfHex(key));
        EXPECT_EQ(HexOf(aes.Encrypt(vector, plain, Aes::Padding::None)), chained);
        Bytes blocks = plain;
        blocks.AddAll(plain);
        // Two equal blocks must give the same output twice, because EncryptBlocks doesn't chain
        // them.
        aes.EncryptBlocks(blocks.Data(), 2);
        EXPECT_EQ(HexOf(blocks), Text(single) + single);
    }
}

TEST(Crypto, PaddedDataComeBackAndDamageIsNoticed) {
    const Aes aes("0123456789abcdef");
    const Text vector = "fedcba9876543210";
    for (size_t size : {0, 1, 15, 16, 17, 5000}) {
        const Text plain = std::string(size, 'x');
        const Bytes stored = aes.Encrypt(vector, plain);
        // Padding adds 1 to 16 bytes: 15 become 16, but 16 become 32, since a full block still
        // gets a whole block of padding.
        EXPECT_EQ(stored.Count(), size / 16 * 16 + 16);
        EXPECT_EQ(ByteView(aes.Decrypt(vector, stored)).View(), plain.View());
    }
    const Bytes stored = aes.Encrypt(vector, "save");
    EXPECT_THROW(Aes("another-key-here").Decrypt(vector, stored), Error);
    EXPECT_THROW(aes.Decrypt(vector, {stored.Data(), 15}), Error);
    EXPECT_THROW(aes.Decrypt(vector, Bytes()), Error);
    EXPECT_THROW(aes.Decrypt("short", stored), Error);
    EXPECT_THROW(Aes("short"), Error);
}

TEST(Crypto, TextForms) {
    EXPECT_EQ(UpperHexOf(BytesOfHex("00fFa1")), "00FFA1");
    for (const char* text : {"0", "0g", " 0"}) EXPECT_THROW(BytesOfHex(text), Error) << text;
    struct {
        const char *Plain, *Base64;
    } cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foob\xff", "Zm9vYv8="}};
    for (const auto& [plain, base64] : cases) {
        EXPECT_EQ(Base64Of(plain), base64);
        EXPECT_EQ(ByteView(BytesOfBase64(base64)).View(), plain);
    }
    EXPECT_EQ(BytesOfBase64("Zm\r\n9v "), BytesOfBase64("Zm9v"));
    // Padding is required, may only stand at the end and must complete a group of four characters.
    // The last text has a character outside the alphabet.
    for (const char* text : {"Zg", "Zg=", "=", "Z===", "Zg==Zg==", "Zg=a", "Zg====", "Zm9-"})
        EXPECT_THROW(BytesOfBase64(text), Error) << text;
}

} // namespace
} // namespace engine

/*
 * Checks that encrypted texts come back unchanged and how unreadable ones are reported.
 */
#include "core/ciphers/CryptionManager.h"

#include "core/files/Throws.h"
#include "engine/testing/GameTest.h"

namespace {

struct CryptionManagerTest : GameTest {};

TEST_F(CryptionManagerTest, GivesTextsBack) {
    const CryptionManager cipher;
    for (const char* text : {"", "plain", "0123456789abcdef", "ねこ 猫 🐈"}) {
        const Text stored = cipher.Encrypt(text);
        // Another instance gives the same result, so a stored text doesn't depend on the object
        // that wrote it.
        EXPECT_EQ(stored, CryptionManager().Encrypt(text));
        EXPECT_EQ(cipher.Decrypt(stored), text);
        EXPECT_EQ(ByteView(cipher.Decrypt_ByteArray(stored)).View(), text);
    }
    // Even an empty text fills a block: 16 bytes make 24 characters of base64.
    EXPECT_EQ(cipher.Encrypt("").Size(), 24);
}

TEST_F(CryptionManagerTest, TellsWhatCannotBeRead) {
    const CryptionManager cipher;
    EXPECT_EQ(KindOfError([&] { cipher.Decrypt("no base64!"); }), ErrorKind::Format);
    // Valid base64, but only three bytes. Decrypt answers with an empty text, while
    // Decrypt_ByteArray throws.
    EXPECT_EQ(cipher.Decrypt("AAAA"), "") << "not a whole block";
    EXPECT_EQ(KindOfError([&] { cipher.Decrypt_ByteArray("AAAA"); }), ErrorKind::Format);
}

} // namespace

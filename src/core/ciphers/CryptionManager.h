#pragma once

#include "core/Prelude.h"

// Encrypts texts to Base64 and decrypts them. The same text always gives the same result.
//     const Text stored = CryptionManager().Encrypt(text);
class CryptionManager {
public:
    CryptionManager(); // uses the keys from the settings
    CryptionManager(Text key, Text vector) : Key(std::move(key)), IV(std::move(vector)) {}

    Text Key, IV; // 32 and 16 bytes

    Text Encrypt(const Text& plain) const;
    // Both throw if the text isn't Base64. If decryption fails, Decrypt returns an empty text, and Decrypt_ByteArray
    // throws.
    Text Decrypt(const Text& encrypted) const;
    Bytes Decrypt_ByteArray(const Text& encrypted) const;
};

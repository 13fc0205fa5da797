#pragma once

#include "core/Prelude.h"

// Enciphers texts into Base64 texts and back. The same text always gives the same result.
//     const Text stored = CryptionManager().Encrypt(text);
class CryptionManager {
public:
    CryptionManager(); // with the keys of the settings
    CryptionManager(Text key, Text vector) : Key(std::move(key)), IV(std::move(vector)) {}

    Text Key, IV; // 32 and 16 bytes

    Text Encrypt(const Text& plain) const;
    // Both throw when the text is no Base64. What can't be deciphered is empty for the first and throws for the second.
    Text Decrypt(const Text& encrypted) const;
    Bytes Decrypt_ByteArray(const Text& encrypted) const;
};

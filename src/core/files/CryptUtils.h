#pragma once

#include "core/Prelude.h"

// Encrypts and decrypts stored files. The keys are in the settings.
namespace CryptUtils {

Bytes EncryptRJ128(const Bytes& bytes);
// Throws if the bytes weren't created by EncryptRJ128.
Bytes DecryptRJ128(const Bytes& bytes);

// Decrypts Base64 text. The result is padded with zeros to the length of the Base64 text.
Bytes DecryptRJ256(std::string_view text);

} // namespace CryptUtils

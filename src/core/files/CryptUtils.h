#pragma once

#include "core/Prelude.h"

// The ciphers of stored files. The keys are settings.
namespace CryptUtils {

Bytes EncryptRJ128(const Bytes& bytes);
// Throws when the bytes are no output of EncryptRJ128.
Bytes DecryptRJ128(const Bytes& bytes);

// Deciphers Base64 text. The result is as long as the text: zeros follow the plain bytes.
Bytes DecryptRJ256(std::string_view text);

} // namespace CryptUtils

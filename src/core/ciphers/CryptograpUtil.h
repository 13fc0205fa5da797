#pragma once

#include "core/Prelude.h"

// Hashes as hexadecimal texts. The functions named CRC return a SHA-256 hash in upper case.
namespace CryptograpUtil {

// Returns the MD5 hash in lower case, or an empty text if there is no such file.
Text getFileHash(const Text& filePath);

// Returns an empty text if there is no such file, and null if it can't be read.
Text GetFileCRC(const Text& filePath);
Text GetByteCRC(const Bytes& bytes);
// Hashes the text with its length in front, as in binary records.
Text GetStringCRC(const Text& target);

} // namespace CryptograpUtil

#pragma once

#include "core/Prelude.h"

// Digests as hexadecimal texts. What is called a CRC here is a SHA-256 digest in upper case.
namespace CryptograpUtil {

// MD5, in lower case; empty when there is no such file.
Text getFileHash(const Text& filePath);

// Empty when there is no such file, absent when it cannot be read.
Text GetFileCRC(const Text& filePath);
Text GetByteCRC(const Bytes& bytes);
// Of the text behind its length, as binary records hold it.
Text GetStringCRC(const Text& target);

} // namespace CryptograpUtil

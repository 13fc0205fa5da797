#pragma once

#include "engine/values/ByteView.h"

namespace engine {
class Stream;
}

// Hash functions, for bytes and for the rest of a stream.
namespace engine::Digest {

Bytes Md5(ByteView bytes);
Bytes Sha1(ByteView bytes);
Bytes Sha256(ByteView bytes);
Bytes Md5(Stream& stream);
Bytes Sha256(Stream& stream);
Bytes HmacMd5(ByteView key, ByteView bytes);
Bytes HmacSha256(ByteView key, ByteView bytes);

// Derives a key of up to 20 bytes from a password: PBKDF1 with SHA-1.
Bytes DeriveKey(ByteView password, ByteView salt, int rounds, size_t size);

// The CRC-32 of zip and PNG files. To continue with more bytes, pass the last result.
uint32_t Crc32(ByteView bytes, uint32_t before = 0);

} // namespace engine::Digest

#pragma once

#include "engine/values/ByteView.h"

namespace engine {

// Compresses MessagePack bytes, as in saves and stages:
//     const Bytes stored = Lz4::Pack(MessagePack::Write(record));
//     record = MessagePack::Read<Record>(Lz4::Unpack(stored));
namespace Lz4 {

constexpr size_t LongestPlain = 63; // up to this size, data stay uncompressed
Bytes Pack(ByteView plain);
// Accepts compressed and uncompressed bytes.
Bytes Unpack(ByteView packed);

} // namespace Lz4

} // namespace engine

#pragma once

#include "engine/values/ByteView.h"

namespace engine {

// The compressed form of MessagePack bytes, as saves and stages keep it:
//     const Bytes stored = Lz4::Pack(MessagePack::Write(record));
//     record = MessagePack::Read<Record>(Lz4::Unpack(stored));
namespace Lz4 {

constexpr size_t LongestPlain = 63; // up to so many bytes stay as they are
Bytes Pack(ByteView plain);
// Takes packed and plain bytes.
Bytes Unpack(ByteView packed);

} // namespace Lz4

} // namespace engine

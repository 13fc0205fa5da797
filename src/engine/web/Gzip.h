#pragma once

#include "engine/values/ByteView.h"

namespace engine {

Bytes Gzip(ByteView plain);
// Throws if the data are damaged, or longer than the limit when decompressed.
Bytes Gunzip(ByteView packed, size_t limit);

} // namespace engine

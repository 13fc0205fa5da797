#pragma once

#include "engine/values/ByteView.h"

namespace engine {

Bytes Gzip(ByteView plain);
// Throws when the data are damaged or grow beyond the limit.
Bytes Gunzip(ByteView packed, size_t limit);

} // namespace engine

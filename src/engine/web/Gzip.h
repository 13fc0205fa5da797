#pragma once

#include "engine/values/List.h"

namespace engine {

Bytes Gzip(const Bytes& plain);
// Throws when the data are damaged or grow beyond the limit.
Bytes Gunzip(const Bytes& packed, size_t limit);

} // namespace engine

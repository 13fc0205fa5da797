#pragma once

#include <cstdint>

namespace StorageUtils {

// Returns the free storage space in whole megabytes.
int64_t GetAvailableStorageByteMB();
inline int64_t GetFreeDiscSpaceMB() { return GetAvailableStorageByteMB(); }

} // namespace StorageUtils

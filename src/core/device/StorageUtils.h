#pragma once

#include <cstdint>

namespace StorageUtils {

// What can still be stored, in whole megabytes.
int64_t GetAvailableStorageByteMB();
inline int64_t GetFreeDiscSpaceMB() { return GetAvailableStorageByteMB(); }

} // namespace StorageUtils

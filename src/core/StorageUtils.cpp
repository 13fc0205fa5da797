/*
 * Reports the free space at the bridge's temporary path, in units of 1048576 bytes.
 */
#include "core/StorageUtils.h"

#include "core/ZUNBridge.h"
#include "engine/files/Files.h"

int64_t StorageUtils::GetAvailableStorageByteMB() {
    return (Files::FreeSpace(ZUNBridge::getTempPath()) + 1023) / 1048576;
}

/*
 * Asks for the free space at the temporary folder and converts it to megabytes of 1048576 bytes.
 */
#include "core/device/StorageUtils.h"

#include "core/device/ZUNBridge.h"
#include "engine/platform/Device.h"

int64_t StorageUtils::GetAvailableStorageByteMB() {
    return (Device::Get().FreeSpace(ZUNBridge::getTempPath()) + 1023) / 1048576;
}

/*
 * Puts the path of the temporary folder in front of the name and leaves the writing to the base
 * class.
 */
#include "core/files/ZUNTempFileBinaryWriter.h"

#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"

// GetBasePath is static, so it can run before the base class is constructed.
ZUNTempFileBinaryWriter::ZUNTempFileBinaryWriter(const Text& name, bool append)
    : ZUNFileBinaryWriter(Files::Join(GetBasePath(), name), append) {}

Text ZUNTempFileBinaryWriter::GetBasePath() { return ZUNBridge::getTempPath(); }

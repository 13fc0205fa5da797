/*
 * Resolves a name to a full path, and leaves opening the file to the base class.
 */
#include "core/files/ZUNDataBinaryWriter.h"

#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"

// The last argument turns off the creation of the folder.
ZUNDataBinaryWriter::ZUNDataBinaryWriter(const Text& name, const Text& path, bool append)
    : ZUNFileBinaryWriter(Files::Join(path.IsEmpty() ? GetBasePath() : path, name), append, false) {}

Text ZUNDataBinaryWriter::GetBasePath() { return ZUNBridge::getDataPath(); }

/*
 * Builds a full path from a folder and a name, and opens a file stream on it for the inherited
 * read methods.
 */
#include "core/files/ZUNDataBinaryReader.h"

#include "core/device/ZUNBridge.h"
#include "engine/files/FileStream.h"
#include "engine/files/Files.h"

ZUNDataBinaryReader::ZUNDataBinaryReader(const Text& name, const Text& path) {
    const Text full = Files::Join(path.IsEmpty() ? GetBasePath() : path, name);
    // Opened in the body, since the joined path serves both the stream and the error messages.
    Open(std::make_unique<FileStream>(full), full);
}

Text ZUNDataBinaryReader::GetBasePath() { return ZUNBridge::getDataPath(); }

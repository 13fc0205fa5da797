/*
 * Opens a reader on a file in the temporary folder and first creates the folder that the file
 * belongs in.
 */
#include "core/files/ZUNTempFileBinaryReader.h"

#include "core/device/ZUNBridge.h"
#include "engine/files/FileStream.h"
#include "engine/files/Files.h"

ZUNTempFileBinaryReader::ZUNTempFileBinaryReader(const Text& name) {
    const Text full = Files::Join(GetBasePath(), name);
    // The name may contain subfolders, so this makes the folder of the full path.
    Files::MakeFolder(Files::FolderOf(full));
    Open(std::make_unique<FileStream>(full), full);
}

Text ZUNTempFileBinaryReader::GetBasePath() { return ZUNBridge::getTempPath(); }

/*
 * Resolves a name to a full path for the base class, which stores the file on closing.
 */
#include "core/files/ZUNEncryptDataWriter.h"

#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"

ZUNEncryptDataWriter::ZUNEncryptDataWriter(const Text& name, const Text& path, bool mkdir)
    : ZUNAssetEncryptDataWriter(Files::Join(path.IsEmpty() ? ZUNBridge::getDataPath() : path, name)) {
    // The folder can be made after the base constructor, which only prepares memory. It's needed
    // when Close() writes.
    if (mkdir) Files::MakeFolder(Files::FolderOf(Path()));
}

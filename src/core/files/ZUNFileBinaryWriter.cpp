/*
 * Opens a file stream for the inherited write methods, either to extend the file or to start it
 * anew.
 */
#include "core/files/ZUNFileBinaryWriter.h"

#include "engine/files/FileStream.h"
#include "engine/files/Files.h"

ZUNFileBinaryWriter::ZUNFileBinaryWriter(const Text& path, bool append, bool mkdir) {
    // Comes before the stream is opened, which needs the folder.
    if (mkdir) Files::MakeFolder(Files::FolderOf(path));
    Open(std::make_unique<FileStream>(path, append ? FileMode::Append : FileMode::Create), path);
}

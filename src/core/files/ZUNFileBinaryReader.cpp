/*
 * Reads straight from a file stream, and can delete the file when the reader is closed or
 * destroyed.
 */
#include "core/files/ZUNFileBinaryReader.h"

#include "engine/files/FileStream.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"

ZUNFileBinaryReader::ZUNFileBinaryReader(const Text& path, bool closeOnDelete)
    : ZUNBinaryReader(std::make_unique<FileStream>(path), path), m_CloseOnDelete(closeOnDelete) {}

// By the time the base destructor runs, this override is out of reach, so it is called here.
ZUNFileBinaryReader::~ZUNFileBinaryReader() { ZUNFileBinaryReader::Close(); }

void ZUNFileBinaryReader::Close() {
    // The stream is released first, as some platforms refuse to delete an open file.
    ZUNBinaryReader::Close();
    if (!m_CloseOnDelete) return;
    // A failed deletion is only logged, so this Error doesn't escape from the destructor.
    try {
        Files::Delete(Path());
    } catch (const Error& error) {
        Log::Warning(error.what());
    }
}

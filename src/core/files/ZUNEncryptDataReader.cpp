/*
 * Resolves a name to a full path; the base class then reads and decrypts the file.
 */
#include "core/files/ZUNEncryptDataReader.h"

#include "engine/files/Files.h"

ZUNEncryptDataReader::ZUNEncryptDataReader(const Text& name, const Text& path, MODE mode)
    : ZUNAssetEncryptDataReader(Files::Join(path.IsEmpty() ? getBasePath() : path, name), mode) {}

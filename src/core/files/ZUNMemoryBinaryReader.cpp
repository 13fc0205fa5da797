/*
 * Moves the given bytes into a memory stream for the inherited read methods; the name serves as
 * the path in error messages.
 */
#include "core/files/ZUNMemoryBinaryReader.h"

#include "engine/files/MemoryStream.h"

ZUNMemoryBinaryReader::ZUNMemoryBinaryReader(Bytes buffer, const Text& name)
    : ZUNBinaryReader(std::make_unique<MemoryStream>(std::move(buffer)), name) {}

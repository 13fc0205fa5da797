#pragma once

#include "core/files/ZUNBinaryWriter.h"

// Writes a file by its full path.
class ZUNFileBinaryWriter : public ZUNBinaryWriter {
public:
    explicit ZUNFileBinaryWriter(const Text& path, bool append = false, bool mkdir = true);
};

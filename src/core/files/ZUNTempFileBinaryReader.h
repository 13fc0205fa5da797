#pragma once

#include "core/files/ZUNBinaryReader.h"

// Reads a file by its name in the folder for temporary files.
class ZUNTempFileBinaryReader : public ZUNBinaryReader {
public:
    explicit ZUNTempFileBinaryReader(const Text& name);
    static Text GetBasePath();
};

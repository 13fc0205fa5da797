#pragma once

#include "core/files/ZUNFileBinaryWriter.h"

// Writes a file by its name in the folder for temporary files.
class ZUNTempFileBinaryWriter : public ZUNFileBinaryWriter {
public:
    explicit ZUNTempFileBinaryWriter(const Text& name, bool append = false);
    static Text GetBasePath();
};

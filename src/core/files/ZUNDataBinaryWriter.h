#pragma once

#include "core/files/ZUNFileBinaryWriter.h"

// Writes a file by its name in the data folder or in another folder, which must exist.
class ZUNDataBinaryWriter : public ZUNFileBinaryWriter {
public:
    explicit ZUNDataBinaryWriter(const Text& name, const Text& path = {}, bool append = false);
    static Text GetBasePath();
};

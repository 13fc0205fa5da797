#pragma once

#include "core/files/ZUNBinaryReader.h"

// Reads a file by its name in the data folder or in another folder.
class ZUNDataBinaryReader : public ZUNBinaryReader {
public:
    explicit ZUNDataBinaryReader(const Text& name, const Text& path = {});
    static Text GetBasePath();
};

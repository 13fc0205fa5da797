#pragma once

#include "core/files/ZUNBinaryReader.h"

// Reads a file that is built into the program's resources.
class ZUNResourceBinaryReader : public ZUNBinaryReader {
public:
    explicit ZUNResourceBinaryReader(const Text& name);
};

using ZUNAssetOrResourceBinaryReader = ZUNResourceBinaryReader;

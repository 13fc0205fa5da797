#pragma once

#include "core/files/ZUNBinaryReader.h"

// Reads bytes in memory.
class ZUNMemoryBinaryReader : public ZUNBinaryReader {
public:
    explicit ZUNMemoryBinaryReader(Bytes buffer, const Text& name = {});
};

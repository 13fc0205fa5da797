#pragma once

#include "core/files/ZUNAssetEncryptDataWriter.h"

// Writes an enciphered file by its name in the data folder, or in another one.
class ZUNEncryptDataWriter : public ZUNAssetEncryptDataWriter {
public:
    explicit ZUNEncryptDataWriter(const Text& name, const Text& path = {}, bool mkdir = true);
};

#pragma once

#include "core/files/ZUNAssetEncryptDataWriter.h"

// Writes an encrypted file by its name in the data folder or in another folder.
class ZUNEncryptDataWriter : public ZUNAssetEncryptDataWriter {
public:
    explicit ZUNEncryptDataWriter(const Text& name, const Text& path = {}, bool mkdir = true);
};

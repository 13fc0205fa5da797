#pragma once

#include "core/files/ZUNBinaryWriter.h"

// Writes an enciphered file by its full path. Closing stores it as a whole: until then, and when that fails, the file
// stays as it was, and closing may be tried again.
class ZUNAssetEncryptDataWriter : public ZUNBinaryWriter {
public:
    explicit ZUNAssetEncryptDataWriter(const Text& filepath);
    // Stores too, unless an error has cut the record short.
    ~ZUNAssetEncryptDataWriter() override;
    void Close() override;

private:
    const Bytes* m_Content;
    int m_Errors;
};

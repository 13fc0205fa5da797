#pragma once

#include "core/files/ZUNBinaryWriter.h"

// Writes an encrypted file by its full path. The file is replaced as a whole by Close(). If that fails, the old file
// remains, and Close() can be called again.
class ZUNAssetEncryptDataWriter : public ZUNBinaryWriter {
public:
    explicit ZUNAssetEncryptDataWriter(const Text& filepath);
    // Closes the file, unless the destructor runs because of an exception: then the record is incomplete.
    ~ZUNAssetEncryptDataWriter() override;
    void Close() override;

private:
    const Bytes* m_Content;
    int m_Errors;
};

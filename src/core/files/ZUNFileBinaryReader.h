#pragma once

#include "core/files/ZUNBinaryReader.h"

// Reads a file by its full path.
class ZUNFileBinaryReader : public ZUNBinaryReader {
public:
    // Opens the file. With closeOnDelete, Close() deletes it.
    explicit ZUNFileBinaryReader(const Text& path, bool closeOnDelete = false);
    ~ZUNFileBinaryReader() override;
    void Close() override;

private:
    bool m_CloseOnDelete;
};

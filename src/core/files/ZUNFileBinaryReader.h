#pragma once

#include "core/files/ZUNBinaryReader.h"

// Reads a file by its full path.
class ZUNFileBinaryReader : public ZUNBinaryReader {
public:
    // With closeOnDelete the file is deleted as soon as it is closed.
    explicit ZUNFileBinaryReader(const Text& path, bool closeOnDelete = false);
    ~ZUNFileBinaryReader() override;
    void Close() override;

private:
    bool m_CloseOnDelete;
};

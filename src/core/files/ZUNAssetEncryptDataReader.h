#pragma once

#include "core/files/ZUNBinaryReader.h"

// Reads an encrypted file by its full path. The constructor decrypts the whole file, and throws if it is damaged.
class ZUNAssetEncryptDataReader : public ZUNBinaryReader {
public:
    enum class MODE { RJ128, RJ256 };

    explicit ZUNAssetEncryptDataReader(const Text& filepath, MODE mode = MODE::RJ128);

    static Bytes Decrypt(const Bytes& bytes, MODE mode = MODE::RJ128);
    static Text getBasePath();
};

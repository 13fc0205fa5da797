#pragma once

#include "core/files/ZUNBinaryReader.h"

// Reads an enciphered file by its full path. It is deciphered at once, so a damaged file throws here.
class ZUNAssetEncryptDataReader : public ZUNBinaryReader {
public:
    enum class MODE { RJ128, RJ256 };

    explicit ZUNAssetEncryptDataReader(const Text& filepath, MODE mode = MODE::RJ128);

    static Bytes Decrypt(const Bytes& bytes, MODE mode = MODE::RJ128);
    static Text getBasePath();
};

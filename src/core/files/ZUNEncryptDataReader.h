#pragma once

#include "core/files/ZUNAssetEncryptDataReader.h"

// Reads an encrypted file by its name in the data folder or in another folder. Used for the saves and the purchase
// journal.
class ZUNEncryptDataReader : public ZUNAssetEncryptDataReader {
public:
    explicit ZUNEncryptDataReader(const Text& name, const Text& path = {}, MODE mode = MODE::RJ128);
};

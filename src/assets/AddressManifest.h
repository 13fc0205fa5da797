#pragma once

#include "assets/CipherMode.h"

namespace Types {

// The entry of a bundle in a catalog.
struct AddressManifest {
    Text Hash; // of the content, 32 hexadecimal digits
    uint32_t CRC = 0;
    int64_t FileSize = 0;
    List<Text> Dependencies; // bundles that must be loaded first
    Bytes Salt;              // of the encryption
    List<Text> Labels;
    List<Text> SpriteAtlasName;
    CipherMode CM = CipherMode::Strong;

    Bytes ConvertedHash() const;
    bool Equals(const Text& hash, uint32_t crc, int64_t size) const {
        return Hash == hash && CRC == crc && FileSize == size;
    }
    bool Equals(const Bytes& hash, uint32_t crc, int64_t size) const;

    // Returns the bundle's file name, which is the same on the server, in the package and on the device.
    Text FileName(const Text& bundleName) const;

    DESCRIBED(AddressManifest);
};

} // namespace Types

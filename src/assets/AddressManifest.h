#pragma once

#include "assets/CipherMode.h"

namespace Types {

// What a catalog tells of one bundle.
struct AddressManifest {
    Text Hash; // of the content, 32 hexadecimal digits
    uint32_t CRC = 0;
    int64_t FileSize = 0;
    List<Text> Dependencies; // bundles that must be loaded before this one
    Bytes Salt;              // of its cipher
    List<Text> Labels;
    List<Text> SpriteAtlasName;
    CipherMode CM = CipherMode::Strong;

    Bytes ConvertedHash() const;
    bool Equals(const Text& hash, uint32_t crc, int64_t size) const {
        return Hash == hash && CRC == crc && FileSize == size;
    }
    bool Equals(const Bytes& hash, uint32_t crc, int64_t size) const;

    // The name of the bundle's file, on the server, in the package and on the device.
    Text FileName(const Text& bundleName) const;

    DESCRIBED(AddressManifest);
};

} // namespace Types

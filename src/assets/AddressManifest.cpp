/*
 * Defines how a bundle's entry is stored, and derives the bytes of its hash and its file name from
 * it.
 */
#include "assets/AddressManifest.h"

#include "engine/crypto/TextForms.h"
#include "engine/text/Format.h"

namespace Types {

// Values are recognized by their position, so changing the order of the fields would misread
// existing catalogs.
DESCRIBE(AddressManifest, POSITIONAL, FIELD(Hash), FIELD(CRC), FIELD(FileSize), FIELD(Dependencies), FIELD(Salt),
         FIELD(Labels), FIELD(SpriteAtlasName), FIELD(CM));

Bytes AddressManifest::ConvertedHash() const { return BytesOfHex(Hash); }

bool AddressManifest::Equals(const Bytes& hash, uint32_t crc, int64_t size) const {
    return Equals(HexOf(hash), crc, size);
}

Text AddressManifest::FileName(const Text& bundleName) const {
    // "ui/main" with mode 1 and a hash starting with "ab12" becomes "ui/main_1_ab12....bundle".
    // New content thus gets a new name.
    return Format("{0}_{1}_{2}.bundle", bundleName, static_cast<int32_t>(CM), Hash);
}

} // namespace Types

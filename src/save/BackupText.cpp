/*
 * Packs a record with LZ4 and writes it as uppercase hexadecimal digits, and undoes both steps in
 * reverse order.
 */
#include "save/BackupText.h"

#include "engine/crypto/TextForms.h"
#include "engine/describe/Lz4.h"

namespace Data {

Text ToBackupText(ByteView record) { return UpperHexOf(Lz4::Pack(record)); }

Bytes FromBackupText(const Text& text) {
    const std::string_view digits = text.View();
    // Integer division drops an odd digit: 7 / 2 * 2 = 6.
    return Lz4::Unpack(BytesOfHex(digits.substr(0, digits.size() / 2 * 2))); // ignores an incomplete last byte
}

} // namespace Data

/*
 * Computes the MD5 hash once, on construction, and keeps its bytes for later reads.
 */
#include "core/ciphers/ZUNMD5.h"

#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"

ZUNMD5::ZUNMD5(const Text& strToEncrypt) {
    if (strToEncrypt.IsAbsent()) ThrowAbsent("the text of a digest");
    m_HashBytes = Digest::Md5(strToEncrypt);
}

ZUNMD5::ZUNMD5(int32_t numToEncrypt) {
    uint8_t bytes[4];
    // Shifting fixes the byte order on every machine: 258 gives 2, 1, 0, 0.
    for (int i = 0; i < 4; ++i) bytes[i] = static_cast<uint8_t>(numToEncrypt >> 8 * i);
    m_HashBytes = Digest::Md5(ByteView(bytes, 4));
}

Text ZUNMD5::ToString() const { return HexOf(m_HashBytes); }

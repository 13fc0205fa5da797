/*
 * Replaces the key stream of the base class with a cheaper one, whose fixed part is built once in
 * the constructor.
 */
#include "assets/SeekableAesStream_Fast.h"

#include "engine/crypto/TextForms.h"
#include "engine/files/Setting.h"

namespace Types {

namespace {

const Setting s_Pattern("Keys.BundlePattern", 8); // four bytes in hexadecimal

} // namespace

SeekableAesStream_Fast::SeekableAesStream_Fast(Shared<Stream> baseStream, const Text& password, const Bytes& salt,
                                               uint8_t salt2)
    : SeekableAesStream(std::move(baseStream), password, salt) {
    const Bytes pattern = BytesOfHex(s_Pattern.Get());
    // The four pattern bytes repeat four times to fill a block.
    for (size_t i = 0; i < BlockSize; ++i) m_FixedKey[i] = pattern[i % 4] ^ salt2;
}

void SeekableAesStream_Fast::MakeKeys(int64_t firstBlock, uint8_t* keys, size_t blocks) {
    for (size_t i = 0; i < blocks; ++i) {
        uint8_t* key = keys + i * BlockSize;
        // Blocks 0, 32, 64 and so on, or 16 bytes in every 512.
        if ((firstBlock + i) % 32 == 0) SeekableAesStream::MakeKeys(firstBlock + i, key, 1);
        else std::copy_n(m_FixedKey, BlockSize, key);
    }
}

} // namespace Types

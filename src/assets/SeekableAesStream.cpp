/*
 * Combines the bytes of another stream with a key stream that depends only on their position.
 * Reading and writing therefore share Cipher, and no state has to follow a seek.
 */
#include "assets/SeekableAesStream.h"

#include "engine/crypto/Digest.h"

namespace Types {

SeekableAesStream::SeekableAesStream(Shared<Stream> baseStream, const Text& password, const Bytes& salt)
    : baseStream(std::move(baseStream)), m_Aes(Digest::DeriveKey(password, salt, 100, 16)) {}

size_t SeekableAesStream::Read(uint8_t* to, size_t count) {
    // Taken before reading, which moves the position past these bytes.
    const int64_t position = Position();
    const size_t got = baseStream->Read(to, count);
    Cipher(to, got, position);
    return got;
}

void SeekableAesStream::Write(const uint8_t* from, size_t count) {
    // The caller's bytes are const, so a copy is encrypted.
    Bytes stored = ByteView(from, count).Copy();
    Cipher(stored.Data(), count, Position());
    baseStream->Write(stored.Data(), count);
}

void SeekableAesStream::Close() {
    if (autoDisposeBaseStream) baseStream->Close();
}

void SeekableAesStream::Cipher(uint8_t* bytes, size_t count, int64_t position) {
    uint8_t keys[64 * BlockSize];
    while (count > 0) {
        // At position 20 with 30 bytes, 4 are skipped in block 1 and 3 blocks of keys are made.
        const size_t skipped = position % BlockSize, taken = std::min(count, sizeof keys - skipped);
        MakeKeys(position / BlockSize, keys, (skipped + taken + BlockSize - 1) / BlockSize);
        for (size_t i = 0; i < taken; ++i) bytes[i] ^= keys[skipped + i];
        bytes += taken;
        position += taken;
        count -= taken;
    }
}

void SeekableAesStream::MakeKeys(int64_t firstBlock, uint8_t* keys, size_t blocks) {
    std::fill_n(keys, blocks * BlockSize, 0);
    // The counter is little-endian and starts at 1 for block 0.
    for (size_t i = 0; i < blocks; ++i)
        for (int byte = 0; byte < 8; ++byte)
            keys[i * BlockSize + byte] = static_cast<uint8_t>((firstBlock + 1 + static_cast<int64_t>(i)) >> byte * 8);
    m_Aes.EncryptBlocks(keys, blocks);
}

} // namespace Types

#pragma once

#include "assets/SeekableAesStream.h"

namespace Types {

// Like SeekableAesStream, but only one block in 32 is encrypted with AES. The others are combined with a fixed key.
class SeekableAesStream_Fast : public SeekableAesStream {
public:
    SeekableAesStream_Fast(Shared<Stream> baseStream, const Text& password, const Bytes& salt, uint8_t salt2);

protected:
    void MakeKeys(int64_t firstBlock, uint8_t* keys, size_t blocks) override;

private:
    uint8_t m_FixedKey[BlockSize];
};

} // namespace Types

#pragma once

#include "core/Prelude.h"
#include "engine/crypto/Aes.h"
#include "engine/files/Stream.h"

namespace Types {

// Decrypts and encrypts another stream with AES-128 in counter mode, so that reading can start anywhere. Length and
// positions are those of the other stream.
class SeekableAesStream : public Stream {
public:
    SeekableAesStream(Shared<Stream> baseStream, const Text& password, const Bytes& salt);

    // Whether closing this stream also closes the other one.
    bool autoDisposeBaseStream = true;

    bool CanRead() const override { return baseStream->CanRead(); }
    bool CanWrite() const override { return baseStream->CanWrite(); }
    bool CanSeek() const override { return baseStream->CanSeek(); }
    int64_t Length() override { return baseStream->Length(); }
    int64_t Position() override { return baseStream->Position(); }
    int64_t Seek(int64_t offset, SeekFrom from = SeekFrom::Begin) override { return baseStream->Seek(offset, from); }
    void SetLength(int64_t length) override { baseStream->SetLength(length); }
    size_t Read(uint8_t* to, size_t count) override;
    void Write(const uint8_t* from, size_t count) override;
    void Flush() override { baseStream->Flush(); }
    void Close() override;

protected:
    static constexpr size_t BlockSize = Aes::BlockSize;

    // Writes the key stream of consecutive blocks, which are counted from 0.
    virtual void MakeKeys(int64_t firstBlock, uint8_t* keys, size_t blocks);

private:
    void Cipher(uint8_t* bytes, size_t count, int64_t position);

    Shared<Stream> baseStream;
    Aes m_Aes;
};

} // namespace Types

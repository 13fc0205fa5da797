#pragma once

#include "engine/values/ByteView.h"

struct evp_cipher_ctx_st;

namespace engine {

// AES with a key of 16 or 32 bytes. Not thread-safe.
//     Bytes stored = Aes(key).Encrypt(vector, plain);
class Aes {
public:
    static constexpr size_t BlockSize = 16;
    // PKCS#7 padding, or none: then the length must be a multiple of the block size.
    enum class Padding { Counted, None };

    explicit Aes(ByteView key);
    ~Aes();
    Aes(const Aes&) = delete;
    Aes& operator=(const Aes&) = delete;

    // CBC mode with an initialisation vector of 16 bytes. Decrypt throws a format error if the data can't be the output
    // of Encrypt; with a wrong key it may also return wrong bytes.
    Bytes Encrypt(ByteView vector, ByteView plain, Padding padding = Padding::Counted) const;
    Bytes Decrypt(ByteView vector, ByteView stored, Padding padding = Padding::Counted) const;

    // Encrypts blocks in place (ECB mode), for keystreams.
    void EncryptBlocks(uint8_t* blocks, size_t count);

private:
    Bytes Run(ByteView vector, ByteView input, Padding padding, bool encrypt) const;

    Bytes m_Key;
    evp_cipher_ctx_st* m_Blocks = nullptr;
};

} // namespace engine

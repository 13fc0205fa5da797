#pragma once

#include "engine/values/ByteView.h"

struct evp_cipher_ctx_st;

namespace engine {

// AES with a key of 16 or 32 bytes. One thread at a time.
//     Bytes stored = Aes(key).Encrypt(vector, plain);
class Aes {
public:
    static constexpr size_t BlockSize = 16;
    // What fills the last block: bytes that tell their number, or nothing, and then the length must fit.
    enum class Padding { Counted, None };

    explicit Aes(ByteView key);
    ~Aes();
    Aes(const Aes&) = delete;
    Aes& operator=(const Aes&) = delete;

    // Chained blocks (CBC) with a start vector of 16 bytes. Decrypt throws a format error when the data cannot be the
    // output of Encrypt; a wrong key may also give wrong bytes.
    Bytes Encrypt(ByteView vector, ByteView plain, Padding padding = Padding::Counted) const;
    Bytes Decrypt(ByteView vector, ByteView stored, Padding padding = Padding::Counted) const;

    // Many single blocks in place (ECB), for keystreams.
    void EncryptBlocks(uint8_t* blocks, size_t count);

private:
    Bytes Run(ByteView vector, ByteView input, Padding padding, bool encrypt) const;

    Bytes m_Key;
    evp_cipher_ctx_st* m_Blocks = nullptr;
};

} // namespace engine

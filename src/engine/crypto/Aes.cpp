/*
 * Enciphers and deciphers with AES through OpenSSL. Encrypt and Decrypt share Run, which chains
 * the blocks from a start vector (CBC) and makes a new context for each call. EncryptBlocks
 * instead enciphers each block on its own (ECB), in place, with a context that is made on first
 * use and kept in m_Blocks until the destructor.
 */
#include "engine/crypto/Aes.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <memory>

namespace engine {

namespace {
[[noreturn]] void ThrowRefused() { ThrowError(ErrorKind::NotSupported, "this system refuses the cipher"); }
} // namespace

Aes::Aes(ByteView key) : m_Key(key.Copy()) {
    if (key.Size != 16 && key.Size != 32)
        ThrowError(ErrorKind::Argument, "an AES key has 16 or 32 bytes, this one " + std::to_string(key.Size));
}

Aes::~Aes() {
    EVP_CIPHER_CTX_free(m_Blocks);
    // Unlike a plain memset before the memory is freed, this call isn't optimized away.
    OPENSSL_cleanse(m_Key.Data(), m_Key.Count());
}

Bytes Aes::Encrypt(ByteView vector, ByteView plain, Padding padding) const { return Run(vector, plain, padding, true); }
Bytes Aes::Decrypt(ByteView vector, ByteView stored, Padding padding) const {
    // Counted padding adds at least one byte, so even empty data are stored as a full block.
    if (stored.Size == 0 && padding == Padding::Counted) ThrowError(ErrorKind::Format, "no enciphered data");
    return Run(vector, stored, padding, false);
}

Bytes Aes::Run(ByteView vector, ByteView input, Padding padding, bool encrypt) const {
    if (vector.Size != BlockSize)
        ThrowError(ErrorKind::Argument, "a start vector has 16 bytes, this one " + std::to_string(vector.Size));
    // Only enciphering with padding may take a length that isn't a multiple of 16.
    if ((!encrypt || padding == Padding::None) && input.Size % BlockSize != 0)
        ThrowError(ErrorKind::Format, "enciphered data come in blocks of 16 bytes, not " + std::to_string(input.Size));
    // Leaves room for one more block, so that the output's size also fits into OpenSSL's int
    // lengths.
    if (input.Size > INT32_MAX - BlockSize) ThrowError(ErrorKind::Argument, "too much data for one cipher call");

    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    const EVP_CIPHER* cipher = m_Key.Count() == 16 ? EVP_aes_128_cbc() : EVP_aes_256_cbc();
    if (!context || EVP_CipherInit_ex(context.get(), cipher, nullptr, m_Key.Data(), vector.Data, encrypt) != 1)
        ThrowRefused();
    // Has to follow the initialization, which sets up the context for the cipher.
    EVP_CIPHER_CTX_set_padding(context.get(), padding == Padding::Counted);

    // Padding adds up to a whole block: 16 bytes become 32, and 20 also become 32. The surplus is
    // cut off at the end.
    Bytes output = Bytes::OfSize(input.Size + BlockSize);
    int count = 0, last = 0;
    if (EVP_CipherUpdate(context.get(), output.Data(), &count, input.Data, static_cast<int>(input.Size)) != 1)
        ThrowRefused();
    // When deciphering with counted padding, this checks and removes it, and fails if it doesn't
    // fit.
    if (EVP_CipherFinal_ex(context.get(), output.Data() + count, &last) != 1)
        ThrowError(ErrorKind::Format, "the data cannot be deciphered: they are damaged, or the key is another");
    output.Resize(count + last);
    return output;
}

// The count is in blocks, not bytes. No state passes from one block to the next, so the context
// can be reused without a new start.
void Aes::EncryptBlocks(uint8_t* blocks, size_t count) {
    if (!m_Blocks) {
        m_Blocks = EVP_CIPHER_CTX_new();
        const EVP_CIPHER* cipher = m_Key.Count() == 16 ? EVP_aes_128_ecb() : EVP_aes_256_ecb();
        if (!m_Blocks || EVP_EncryptInit_ex(m_Blocks, cipher, nullptr, m_Key.Data(), nullptr) != 1) ThrowRefused();
        EVP_CIPHER_CTX_set_padding(m_Blocks, 0);
    }
    constexpr size_t AtOnce = 1 << 20; // in parts, because the library's lengths are ints
    for (; count > 0; blocks += AtOnce * BlockSize) {
        // 2,500,000 blocks are done as twice 1,048,576 and then 402,848.
        const size_t now = std::min(count, AtOnce);
        int written;
        if (EVP_EncryptUpdate(m_Blocks, blocks, &written, blocks, static_cast<int>(now * BlockSize)) != 1)
            ThrowRefused();
        count -= now;
    }
}

} // namespace engine

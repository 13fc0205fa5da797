#include "engine/crypto/Digest.h"

#include "engine/files/Stream.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <zlib.h>

namespace engine::Digest {
namespace {

class Sum {
public:
    explicit Sum(const EVP_MD* kind) : m_Context(EVP_MD_CTX_new()) {
        if (!m_Context || EVP_DigestInit_ex(m_Context, kind, nullptr) != 1) {
            EVP_MD_CTX_free(m_Context);
            ThrowError(ErrorKind::NotSupported, "this system refuses the digest");
        }
    }
    ~Sum() { EVP_MD_CTX_free(m_Context); }
    Sum(const Sum&) = delete;
    Sum& operator=(const Sum&) = delete;

    void Add(ByteView bytes) { EVP_DigestUpdate(m_Context, bytes.Data, bytes.Size); }
    Bytes Finish() {
        Bytes digest = Bytes::OfSize(EVP_MD_CTX_get_size(m_Context));
        EVP_DigestFinal_ex(m_Context, digest.Data(), nullptr);
        return digest;
    }

private:
    EVP_MD_CTX* m_Context;
};

Bytes Of(const EVP_MD* kind, ByteView bytes) {
    Sum sum(kind);
    sum.Add(bytes);
    return sum.Finish();
}

Bytes Of(const EVP_MD* kind, Stream& stream) {
    Sum sum(kind);
    Bytes block = Bytes::OfSize(1 << 16);
    while (const size_t count = stream.Read(block.Data(), block.Count())) sum.Add({block.Data(), count});
    return sum.Finish();
}

} // namespace

Bytes Md5(ByteView bytes) { return Of(EVP_md5(), bytes); }
Bytes Sha1(ByteView bytes) { return Of(EVP_sha1(), bytes); }
Bytes Sha256(ByteView bytes) { return Of(EVP_sha256(), bytes); }
Bytes Md5(Stream& stream) { return Of(EVP_md5(), stream); }
Bytes Sha256(Stream& stream) { return Of(EVP_sha256(), stream); }

static Bytes Hmac(const EVP_MD* kind, ByteView key, ByteView bytes) {
    Bytes digest = Bytes::OfSize(EVP_MD_get_size(kind));
    // The library doesn't accept a null pointer, even for an empty key.
    const void* start = key.Data ? key.Data : digest.Data();
    if (!HMAC(kind, start, static_cast<int>(key.Size), bytes.Data, bytes.Size, digest.Data(), nullptr))
        ThrowError(ErrorKind::NotSupported, "this system refuses the digest");
    return digest;
}

Bytes HmacMd5(ByteView key, ByteView bytes) { return Hmac(EVP_md5(), key, bytes); }
Bytes HmacSha256(ByteView key, ByteView bytes) { return Hmac(EVP_sha256(), key, bytes); }

Bytes DeriveKey(ByteView password, ByteView salt, int rounds, size_t size) {
    Sum first(EVP_sha1());
    first.Add(password);
    first.Add(salt);
    Bytes key = first.Finish();
    if (size > static_cast<size_t>(key.Count())) ThrowError(ErrorKind::Argument, "a derived key has up to 20 bytes");
    for (int i = 1; i < rounds; ++i) key = Sha1(key);
    key.Resize(size);
    return key;
}

uint32_t Crc32(ByteView bytes, uint32_t before) {
    return static_cast<uint32_t>(
        crc32_z(before, bytes.Data ? bytes.Data : reinterpret_cast<const Bytef*>(""), bytes.Size));
}

} // namespace engine::Digest

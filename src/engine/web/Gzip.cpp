/*
 * Compresses and decompresses whole buffers in memory with zlib, in the gzip format. Packing needs
 * one call, since the largest possible size is known beforehand; unpacking grows its buffer step
 * by step up to the caller's limit.
 */
#include "engine/web/Gzip.h"

#include <zlib.h>

namespace engine {

namespace {

constexpr int c_GzipWindow = 15 + 16; // 16 selects the gzip format

} // namespace

Bytes Gzip(ByteView plain) {
    z_stream stream = {};
    if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, c_GzipWindow, 8, Z_DEFAULT_STRATEGY) != Z_OK)
        ThrowError(ErrorKind::State, "no memory to compress");
    // deflateBound gives an upper bound, so a single call with Z_FINISH completes the stream.
    Bytes packed = Bytes::OfSize(deflateBound(&stream, plain.Size));
    stream.next_in = const_cast<uint8_t*>(plain.Data);
    stream.avail_in = plain.Size;
    stream.next_out = packed.Data();
    stream.avail_out = packed.Count();
    deflate(&stream, Z_FINISH);
    packed.Resize(stream.total_out);
    deflateEnd(&stream);
    return packed;
}

Bytes Gunzip(ByteView packed, size_t limit) {
    z_stream stream = {};
    if (inflateInit2(&stream, c_GzipWindow) != Z_OK) ThrowError(ErrorKind::State, "no memory to decompress");
    stream.next_in = const_cast<uint8_t*>(packed.Data);
    stream.avail_in = packed.Size;
    Bytes plain = Bytes::Empty();
    int code = Z_OK;
    while (code == Z_OK && stream.total_out < limit) {
        // 100 packed bytes start with room for 464, then 928, and so on, never above the limit.
        plain.Resize(std::min(limit, std::max<size_t>(stream.total_out * 2, packed.Size * 4 + 64)));
        stream.next_out = plain.Data() + stream.total_out;
        stream.avail_out = plain.Count() - stream.total_out;
        code = inflate(&stream, Z_NO_FLUSH);
    }
    plain.Resize(stream.total_out);
    inflateEnd(&stream);
    // Z_OK here means that the limit stopped the loop. Input that breaks off ends in Z_BUF_ERROR
    // instead and counts as damaged.
    if (code == Z_OK) ThrowError(ErrorKind::Overflow, "the decompressed data are too long");
    if (code != Z_STREAM_END) ThrowError(ErrorKind::Format, "the compressed data are damaged");
    return plain;
}

} // namespace engine

/*
 * Wraps one LZ4 block in a MessagePack extension, so that the first byte and the type tell packed
 * data from plain ones. Short input passes through as a copy, and so does anything without this
 * frame when unpacking. The length in the frame is checked against the block before memory is
 * reserved, and against the result after decompressing.
 */
#include "engine/describe/Lz4.h"

#include "engine/describe/AnyValue.h"
#include "engine/describe/PackReader.h"

#include <lz4.h>

namespace engine::Lz4 {

namespace {

constexpr int8_t PackedType = 99;
// An extension header with the length of the rest, the type, and the uncompressed length as a number.
constexpr size_t HeaderSize = 11;

void PutLength(uint8_t* at, size_t length) {
    // Puts the highest byte first, as MessagePack wants: 300 becomes 00 00 01 2C.
    for (int shift = 24; shift >= 0; shift -= 8) *at++ = static_cast<uint8_t>(length >> shift);
}

} // namespace

Bytes Pack(ByteView plain) {
    if (plain.Size <= LongestPlain) return plain.Copy();
    if (plain.Size > LZ4_MAX_INPUT_SIZE) ThrowError(ErrorKind::Overflow, "too much data for one LZ4 block");
    const int most = LZ4_compressBound(static_cast<int>(plain.Size));
    Bytes packed = Bytes::Empty();
    packed.Reserve(HeaderSize + most);
    uint8_t* at = packed.Data();
    const int size = LZ4_compress_default(reinterpret_cast<const char*>(plain.Data),
                                          reinterpret_cast<char*>(at + HeaderSize), static_cast<int>(plain.Size), most);
    at[0] = 0xC9;
    // The 5 are the code 0xD2 and its four length bytes; the type byte doesn't count. A block of
    // 100 bytes gives 105 here.
    PutLength(at + 1, static_cast<size_t>(size) + 5);
    at[5] = PackedType;
    at[6] = 0xD2;
    PutLength(at + 7, plain.Size);
    // LZ4 wrote straight into the reserved memory, so the count must be set by hand.
    RawEntries(&packed).Count = static_cast<int32_t>(HeaderSize) + size;
    return packed;
}

Bytes Unpack(ByteView packed) {
    const uint8_t first = packed.Size ? packed.Data[0] : 0;
    const bool isExtension = (first >= 0xC7 && first <= 0xC9) || (first >= 0xD4 && first <= 0xD8);
    if (!isExtension) return packed.Copy();
    PackReader reader(packed, PackRules::Strict);
    const PackReader::Token frame = reader.Next();
    if (frame.ExtensionType != PackedType) return packed.Copy();
    if (reader.Position() != packed.Size) ThrowError(ErrorKind::Format, "LZ4 frame: there are bytes behind it");

    PackReader content(frame.Content, PackRules::Strict);
    int32_t length = 0;
    content.Value(TypeOf<int32_t>, &length);
    const size_t blockSize = frame.Content.size() - content.Position();
    // A compressed byte can stand for at most 255 bytes.
    if (length < 0 || static_cast<size_t>(length) > blockSize * 255)
        ThrowError(ErrorKind::Format, "LZ4 frame: the block can't hold " + std::to_string(length) + " bytes");
    Bytes plain = Bytes::Empty();
    plain.Reserve(length);
    const int size = LZ4_decompress_safe(frame.Content.data() + content.Position(),
                                         reinterpret_cast<char*>(plain.Data()), static_cast<int>(blockSize), length);
    // Damaged blocks give a negative size, which never equals the length.
    if (size != length) ThrowError(ErrorKind::Format, "LZ4 frame: the block does not give what the frame announces");
    RawEntries(&plain).Count = length;
    return plain;
}

} // namespace engine::Lz4

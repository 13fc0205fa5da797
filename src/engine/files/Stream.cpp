/*
 * Builds bulk reads and length checks on the virtual methods, relying on Read to return less than
 * asked only at the end.
 */
#include "engine/files/Stream.h"

namespace engine {

namespace {
[[noreturn]] void ThrowEnd(int64_t asked, int64_t left) {
    ThrowError(ErrorKind::EndOfStream,
               "the data ends early: " + std::to_string(asked) + " expected, " + std::to_string(left) + " bytes left");
}
} // namespace

Bytes Stream::ReadAll() {
    Bytes all = Bytes::Empty();
    size_t count = 0;
    // For 10,000 bytes, it reads 4096, then 5904 of 8192, and stops.
    for (size_t block = 4096;; block *= 2) {
        all.Resize(count + block);
        const size_t got = Read(all.Data() + count, block);
        count += got;
        if (got < block) break;
    }
    all.Resize(count);
    return all;
}

void Stream::ReadFully(uint8_t* to, size_t count) {
    const size_t got = Read(to, count);
    if (got < count) ThrowEnd(count, got);
}

void Stream::Expect(int64_t count, size_t size) {
    const int64_t left = std::max<int64_t>(Length() - Position(), 0);
    // Divides, because count * size could overflow. With 10 bytes left and size 4, 2 elements pass
    // and 3 throw.
    if (count < 0 || static_cast<uint64_t>(count) > left / size) ThrowEnd(count, left);
}

} // namespace engine

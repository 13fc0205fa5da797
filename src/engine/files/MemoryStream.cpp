/*
 * Moves a position through a growing block of bytes, which SetLength and Write keep within
 * INT32_MAX.
 */
#include "engine/files/MemoryStream.h"

namespace engine {

int64_t MemoryStream::Seek(int64_t offset, SeekFrom from) {
    const int64_t start = from == SeekFrom::Begin ? 0 : from == SeekFrom::Current ? m_Position : Length();
    // At position 10, an offset of -10 from there leads to 0, and -11 throws.
    if (offset < -start) ThrowError(ErrorKind::Argument, "a position before the stream's beginning");
    return m_Position = start + offset;
}

void MemoryStream::SetLength(int64_t length) {
    if (length < 0 || length > INT32_MAX) ThrowError(ErrorKind::Argument, "a stream in memory takes up to 2 GB");
    m_Content.Resize(length);
    // Shortening pulls the position back to the new end; lengthening leaves it.
    m_Position = std::min(m_Position, length);
}

size_t MemoryStream::Read(uint8_t* to, size_t count) {
    // A position beyond the end would give a negative number, which turns huge as a size_t.
    const int64_t left = std::max<int64_t>(Length() - m_Position, 0);
    count = std::min<size_t>(count, left);
    std::copy_n(m_Content.Data() + m_Position, count, to);
    m_Position += count;
    return count;
}

void MemoryStream::Write(const uint8_t* from, size_t count) {
    const int64_t end = m_Position + count;
    if (end > INT32_MAX) ThrowError(ErrorKind::Argument, "a stream in memory takes up to 2 GB");
    // With 4 bytes and position 6, writing 3 bytes makes the length 9.
    if (end > Length()) m_Content.Resize(end);
    std::copy_n(from, count, m_Content.Data() + m_Position);
    m_Position = end;
}

} // namespace engine

/*
 * Declares a stream whose bytes are held in one block, so that data can be written, read back
 * through the Stream interface, or taken as a whole with Content, whatever the position is.
 */
#pragma once

#include "engine/files/Stream.h"

namespace engine {

// A stream in memory, which grows when it is written to.
class MemoryStream : public Stream {
public:
    MemoryStream() : m_Content(Bytes::Empty()) {}
    explicit MemoryStream(Bytes content) : m_Content(std::move(content)) {}

    const Bytes& Content() const { return m_Content; }

    bool CanRead() const override { return true; }
    bool CanWrite() const override { return true; }
    int64_t Length() override { return m_Content.Count(); }
    int64_t Position() override { return m_Position; }
    int64_t Seek(int64_t offset, SeekFrom from = SeekFrom::Begin) override;
    void SetLength(int64_t length) override;
    size_t Read(uint8_t* to, size_t count) override;
    void Write(const uint8_t* from, size_t count) override;

private:
    Bytes m_Content;
    // Never negative, but Seek may leave it beyond the length.
    int64_t m_Position = 0;
};

} // namespace engine

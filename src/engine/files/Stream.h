#pragma once

#include "engine/values/ByteView.h"

namespace engine {

enum class SeekFrom { Begin, Current, End };

// Bytes that can be read, written and sought in: files, memory, or another stream seen through a cipher.
// Failures throw. One thread at a time.
class Stream {
public:
    virtual ~Stream() = default;

    virtual bool CanRead() const = 0;
    virtual bool CanWrite() const = 0;
    virtual bool CanSeek() const { return true; }

    virtual int64_t Length() = 0;
    virtual int64_t Position() = 0;
    // The new position. It may lie behind the end.
    virtual int64_t Seek(int64_t offset, SeekFrom from = SeekFrom::Begin) = 0;
    virtual void SetLength(int64_t length) = 0;

    // Returns how many bytes came: fewer than asked for only at the end, 0 there.
    virtual size_t Read(uint8_t* to, size_t count) = 0;
    virtual void Write(const uint8_t* from, size_t count) = 0;
    virtual void Flush() {}
    // Throws when what was written cannot be stored. Doing it again does nothing.
    virtual void Close() {}

    void WriteAll(ByteView bytes) { Write(bytes.Data, bytes.Size); }
    // What is left; empty at the end.
    Bytes ReadAll();
    // All of it, or the end-of-stream error.
    void ReadFully(uint8_t* to, size_t count);
    // Throws the end-of-stream error unless count things of this size can still follow. Ask before making room for
    // a count that the stream itself told.
    void Expect(int64_t count, size_t size = 1);
};

} // namespace engine

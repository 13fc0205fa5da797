#pragma once

#include "engine/values/ByteView.h"

namespace engine {

enum class SeekFrom { Begin, Current, End };

// A stream of bytes: a file, memory, or another stream behind a cipher. Failures throw. Not thread-safe.
class Stream {
public:
    virtual ~Stream() = default;

    virtual bool CanRead() const = 0;
    virtual bool CanWrite() const = 0;
    virtual bool CanSeek() const { return true; }

    virtual int64_t Length() = 0;
    virtual int64_t Position() = 0;
    // Returns the new position, which may be beyond the end.
    virtual int64_t Seek(int64_t offset, SeekFrom from = SeekFrom::Begin) = 0;
    virtual void SetLength(int64_t length) = 0;

    // Returns the number of bytes read. It is less than "count" only if the stream ends before, and 0 at the end.
    virtual size_t Read(uint8_t* to, size_t count) = 0;
    virtual void Write(const uint8_t* from, size_t count) = 0;
    virtual void Flush() {}
    // Throws if written data can't be stored. Calling it again does nothing.
    virtual void Close() {}

    void WriteAll(ByteView bytes) { Write(bytes.Data, bytes.Size); }
    // Reads the rest of the stream.
    Bytes ReadAll();
    // Reads exactly "count" bytes, or throws the end-of-stream error.
    void ReadFully(uint8_t* to, size_t count);
    // Throws the end-of-stream error if the stream is too short for this many elements. Call it before allocating
    // memory for a count that was read from the stream.
    void Expect(int64_t count, size_t size = 1);
};

} // namespace engine

#pragma once

#include "engine/files/Stream.h"
#include "engine/values/Text.h"

#include <cstdio>

namespace engine {

enum class FileMode {
    Read,   // an existing file
    Create, // a new or emptied file, to write and read
    Append, // an existing or new file; everything written goes to its end
};

// An open file. To replace a file in a crash-safe way, use Files::Write.
class FileStream : public Stream {
public:
    explicit FileStream(std::string_view path, FileMode mode = FileMode::Read);
    ~FileStream() override;
    FileStream(const FileStream&) = delete;
    FileStream& operator=(const FileStream&) = delete;

    const Text& Path() const { return m_Path; }

    // CanRead and CanWrite are false once the file is closed.
    bool CanRead() const override { return m_File && m_Mode != FileMode::Append; }
    bool CanWrite() const override { return m_File && m_Mode != FileMode::Read; }
    int64_t Length() override;
    int64_t Position() override;
    int64_t Seek(int64_t offset, SeekFrom from = SeekFrom::Begin) override;
    void SetLength(int64_t length) override;
    size_t Read(uint8_t* to, size_t count) override;
    void Write(const uint8_t* from, size_t count) override;
    void Flush() override;
    void Close() override;

private:
    enum class Step { None, Read, Write };
    // Returns the file if it is open and allows the operation; otherwise throws.
    FILE* File(bool can = true);
    void Begin(Step step);

    Text m_Path;
    FILE* m_File = nullptr;
    FileMode m_Mode;
    Step m_Last = Step::None;
};

} // namespace engine
